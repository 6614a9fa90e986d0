#include "app/popup_gallery.h"

#include "core/popups/popup_dark_effect.h"
#include "core/popups/popup_pieces.h"
#include "flow/looks/out_of_moves_look.h"
#include "flow/looks/pre_game_look.h"
#include "flow/looks/reward_look.h"
#include "flow/looks/settings_look.h"
#include "flow/looks/win_look.h"
#include "match3/view/screen/goals_panel.h"

using namespace engine;
using Popup::Hue;

namespace {

void Pieces(ui::Builder& build) {
    Popup::AddLight(build, {.mood = Popup::Mood::Win});
    auto panel = build.Panel({.picture = "ui/panel_orange", .size = {1180, 760}});
    Popup::AddRibbon(panel, {.key = "level_complete", .hue = Hue::Blue});
    Popup::AddCloseButton(panel);
    Popup::AddChick(panel, {.at = {-490, 380}, .face = Popup::Chick::Face::Happy});
    Popup::AddChick(panel, {.at = {-490, -310},
                            .size = 160,
                            .face = Popup::Chick::Face::Sad,
                            .leftWing = -50,
                            .rightWing = -50});
    Popup::AddGoalCard(panel, {-300, 270}, "pieces/red", 28);
    Popup::AddGoalCard(panel, {-50, 270}, "pieces/blue", 8);
    Popup::AddSticker(panel, {.text = "+70%", .at = {420, 220}});
    Popup::AddSticker(panel, {.text = "×2", .at = {200, 220}, .hue = Hue::Yellow, .icon = "icons/coin"});
    Popup::AddPlank(panel, {0, -110}, {1000, 46});
    Popup::AddPlank(panel, {300, 60}, {300, 96});
    Popup::AddGlow(panel, {300, 0}, 300, {1, 0.7f, 0, 1});
    auto card = Popup::AddShopCard(panel, {-300, -60}, {240, 240}, true);
    card.Image({.picture = "ui/coins_heap", .size = {200, 150}});
    Popup::AddBadge(card, {100, -80}, "3");
    Popup::AddShopCard(panel, {0, -60}, {240, 240}).Image({.picture = Popup::GemsPicture(2000)});
    Popup::AddButton(panel, Popup::ButtonKind::Pay,
                     {.text = "4,99 €", .at = {-330, -230}, .size = {260, 112}});
    Popup::AddButton(panel, Popup::ButtonKind::Ad, {.text = "+3", .at = {0, -230}, .size = {260, 112}});
    Popup::AddButton(panel, Popup::ButtonKind::Plain,
                     {.key = "settings", .at = {330, -230}, .size = {260, 112}});
    Popup::AddMainButton(panel, {.key = "continue"});
}

void PreGame(ui::Builder& build, ZVMatch3::Difficulty difficulty) {
    const game::PreGameLook look = game::AddPreGameLook(build);
    for (const auto& title : {look.TextLevel, look.TextLevelHard, look.TextLevelNightmare})
        title->SetText("Level 24");
    game::ShowDifficulty(look.scenery, difficulty);
    const char* goals[] = {"pieces/red", "pieces/blue", "obstacles/box_0"};
    for (const char* picture : goals) {
        auto goal = ui::Builder(*look.goals).Make(game::GoalOnLine);
        goal->image->sprite = GetSprite(picture);
        goal->label->SetNumber(28);
    }
    const char* boosters[] = {"pieces/vertical_rocket", "pieces/bomb", "pieces/disco_ball"};
    for (int i = 0; i < 3; i++) {
        const game::ShelfBooster booster = game::AddShelfBooster(ui::Builder(*look.boosters));
        booster.picture->sprite = GetSprite(boosters[i]);
        booster.badge->SetActive(i == 0);
        booster.plus->SetActive(i == 1);
        booster.tick->SetActive(i == 2);
        booster.glow->SetActive(i == 2);
    }
}

void Win(ui::Builder& build) {
    const game::WinLook look = game::AddWinLook(build);
    look.coin.bonusText->SetNumber(245);
    look.gem.bonusText->SetNumber(1);
    look.coin.more->label->SetText("+490");
    look.coin.counterText->SetNumber(350);
    look.gem.counterText->SetNumber(61);
}

void OutOfMoves(ui::Builder& build) {
    const game::OutOfMovesLook look = game::AddOutOfMovesLook(build);
    for (const char* picture : {"pieces/red", "pieces/blue"}) {
        auto goal = ui::Builder(*look.goals).Make(ZVMatch3::GoalWidget);
        goal->genericChipImage->sprite = GetSprite(picture);
        goal->collectedCount->SetNumber(7);
        goal->completeTickMark->SetActive(false);
    }
}

void Reward(ui::Builder& build) {
    const game::RewardLook look = game::AddRewardLook(build);
    look.titleRibbon->SetActive(true);
}

struct Shown {
    const char* name;
    void (*build)(ui::Builder& build);
};
constexpr Shown looks[] = {
    {"pieces", Pieces},
    {"pre_game", [](ui::Builder& build) { PreGame(build, ZVMatch3::Difficulty::Normal); }},
    {"pre_game_hard", [](ui::Builder& build) { PreGame(build, ZVMatch3::Difficulty::Hard); }},
    {"pre_game_nightmare", [](ui::Builder& build) { PreGame(build, ZVMatch3::Difficulty::Nightmare); }},
    {"win", Win},
    {"out_of_moves", OutOfMoves},
    {"reward", Reward},
    {"settings", [](ui::Builder& build) { game::AddSettingsLook(build); }},
};

class PopupGallery : public Component {
public:
    Ref<ui::RectTransform> names, stage;

    void Open(int which) {
        names->object->SetActive(false);
        const Template<ui::RectTransform> look{looks[which].name, [which](Builder& build) {
                                                   auto place =
                                                       ui::Builder(build).Empty({.anchor = ui::Fill});
                                                   looks[which].build(place);
                                                   return Ref<ui::RectTransform>(place);
                                               }};
        shown = Instantiate(look, stage->object);
        for (const auto& button : shown->object->AllInChildren<ui::Button>())
            if (button->object->name == "close") button->onClick += {this, &PopupGallery::Close};
    }
    void Close() {
        Destroy(shown->object);
        names->object->SetActive(true);
    }

private:
    Ref<ui::RectTransform> shown;
};

} // namespace

void PopupGalleryRecipe(Builder& build) {
    auto camera = build.Child("camera").At({0, 0, -10}).Add<Camera>();
    camera->isMain = true;
    ui::Builder canvas = ui::Builder(build).Canvas({.camera = camera});
    canvas.Image({.picture = "backgrounds/level_garden", .size = {2520, 1080}});
    auto darkness = canvas.Make(game::PopupDarkEffectTemplate);
    darkness->SetActiveImmediately(true);
    darkness->image->object->SetActive(true);
    auto gallery = canvas.Add<PopupGallery>();
    gallery->stage = canvas.Empty({.name = "stage", .anchor = ui::Fill});
    auto names = canvas.Grid({.cell = {330, 84}, .columns = 5, .spacing = {16, 16}});
    gallery->names = names;
    for (int i = 0; i < int(std::size(looks)); i++)
        names
            .Button(
                {.name = looks[i].name, .picture = "ui/button_blue", .text = looks[i].name, .fontSize = 34})
            .OnClick(gallery, &PopupGallery::Open, i);
}
