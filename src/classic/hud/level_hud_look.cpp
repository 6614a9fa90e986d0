/*
 * Builds the classic HUD from code: one LevelHud component, and one canvas that holds the progress
 * panel, the booster column, the guide bar and two buttons. Each helper makes its branch of the
 * canvas and stores in the hud the references that LevelHud later works with, mostly without
 * asking whether they are set. What belongs to a later moment, such as the coin, the guide and the
 * skip button, is built at once but hidden. The booster counts are refreshed last, when the list
 * of boosters is full.
 */
#include "classic/boosters/booster.h"
#include "classic/boosters/head_start_boosters.h"
#include "classic/content/look.h"
#include "classic/hud/level_hud.h"
#include "core/player/player_data.h"
#include "core/popups/popup_pieces.h"

namespace classic {

namespace ui = engine::ui;
using engine::Ref;
using Match3::BoosterType;

namespace {

const engine::Color Chocolate{0.42f, 0.2f, 0.12f, 1};
const engine::TextStyle OnRibbon{.outline = 0.08f, .outlineColor = {0.35f, 0.05f, 0.2f, 1}};
const engine::TextStyle Number{.outline = 0.09f, .outlineColor = {0.45f, 0.1f, 0.28f, 1}};

void BuildProgress(const ui::Builder& canvas, LevelHud& hud) {
    const auto left =
        canvas.Empty({.name = "progress", .at = {178, 0}, .size = {300, 900}, .anchor = ui::Left});
    // The outermost object is the one that slides, so the ribbon and the panel beneath it leave
    // and return together.
    hud.progress = left;
    const auto back =
        left.Image({.name = "panel", .picture = "ui/panel_orange", .at = {0, -40}, .size = {284, 730}});
    const auto ribbon =
        left.Image({.name = "level", .picture = "ui/ribbon_magenta", .at = {0, 342}, .size = {316, 116}});
    const auto title = ribbon.Row({.name = "title", .at = {0, 8}, .spacing = 12});
    // The word's length depends on the language and the number's on the level, so the row as a
    // whole is held to 192, well within the ribbon's 316.
    Popup::ShrinkToWidth(title, 192);
    title.Text({.key = "level", .fontSize = 42, .style = OnRibbon});
    hud.TextLevel = title.Text({.name = "number", .text = "1", .fontSize = 48, .style = OnRibbon});

    // Hung by its upper edge: it starts 60 below the top of the panel and, being 176 high, ends at
    // 236.
    const auto moves = back.Image({.name = "moves",
                                   .picture = "ui/button_purple",
                                   .at = {0, -60},
                                   .size = {216, 176},
                                   .anchor = ui::Top,
                                   .pivot = {0.5f, 1}});
    moves.Text({.key = "moves", .at = {0, 56}, .size = {180, 40}, .fontSize = 34, .style = Number});
    hud.TextMoveCount =
        moves.Text({.name = "count", .at = {0, -14}, .size = {190, 110}, .fontSize = 106, .style = Number});

    hud.goals = back.Column({.name = "goals", .at = {0, -110}, .size = {240, 440}, .spacing = 4});
    // It shares its place with the goals above. That works because OnFestivalStart shrinks the
    // goals before the coin grows.
    const auto coins = back.Empty({.name = "coins", .at = {0, -110}, .size = {220, 300}});
    hud.bonusCoin = coins;
    hud.bonusCoinImage =
        coins.Image({.name = "coin", .picture = "icons/coin", .at = {0, 50}, .size = {140, 140}});
    hud.bonusCoinText =
        coins.Text({.name = "count", .at = {0, -66}, .size = {210, 90}, .fontSize = 76, .color = Chocolate});
    coins.Hidden();
}

// What sets one booster apart from the next. The guide is a text key, which ShowBoosterGuide looks
// up when the booster is selected.
struct Kind {
    BoosterType type;
    const char *picture, *guide;
};
// The order here is the order in the column and in boosterUI.
constexpr Kind Kinds[] = {{BoosterType::Shuffle, "icons/shuffle", "shuffle_guide"},
                          {BoosterType::Hammer, "icons/hammer", "hammer_guide"},
                          {BoosterType::HBomb, "icons/h_bomb", "h_rocket_guide"},
                          {BoosterType::VBomb, "icons/v_bomb", "v_rocket_guide"},
                          {BoosterType::CandyPack, "icons/candy_pack", "bomb_guide"}};

// The two bombs share a class and differ only by the boosterType that BuildBooster sets
// afterwards. A type without a case of its own becomes a hammer, so a new entry in Kinds may need
// a case here too.
Ref<Booster> AddBooster(const ui::Builder& at, BoosterType type) {
    switch (type) {
    case BoosterType::Shuffle: return at.Add<BoosterShuffle>();
    case BoosterType::CandyPack: return at.Add<BoosterCandyPack>();
    case BoosterType::HBomb:
    case BoosterType::VBomb: return at.Add<BoosterRocket>();
    default: return at.Add<BoosterMagicHammer>();
    }
}

// What the next shuffle costs, where there is none left.
Ref<engine::SceneObject> AddPrice(const ui::Builder& button) {
    // The number is written once, from the constant, and isn't updated later.
    const auto price = button.Row({.name = "price", .at = {0, -56}, .spacing = 2});
    price.Image({.picture = "icons/gem", .size = {40, 40}});
    price.Text(
        {.name = "number", .text = std::to_string(BoosterShuffle::Price), .fontSize = 38, .style = Number});
    return price.Hidden();
}

Ref<Booster> BuildBooster(const ui::Builder& column, const Kind& kind) {
    const auto place = column.Empty({.name = std::string(engine::NameOf(kind.type)), .size = {160, 150}});
    // At 230 across against the button's 146, the glow reaches well beyond the button on all
    // sides.
    const auto glow = place.Image(
        {.name = "selected", .picture = "effects/soft_dot", .size = {230, 230}, .color = {1, 0.9f, 0.4f, 1}});
    const auto button = place.Button({.name = "use", .picture = "ui/button_round", .size = {146, 146}});
    // The booster sits on the place that holds both glow and button, not on the button itself.
    const Ref<Booster> booster = AddBooster(place, kind.type);
    booster->boosterType = kind.type;
    booster->textGuide = kind.guide;
    booster->button = button;
    // The player's click passes false to UseBooster. The lesson in TutorialController makes the
    // same call with true.
    button.OnClick(booster, &Booster::UseBooster, false);
    booster->selectEffect = glow.Hidden();
    booster->itemImage =
        button.Image({.name = "picture", .picture = kind.picture, .size = {96, 96}, .keepsAspect = true});
    booster->TextBoosterCount = Popup::AddBadge(button, {46, -44}, "3");
    // The badge as a whole, not just its digits: hiding this object hides both.
    booster->buttonNumberObj = booster->TextBoosterCount->object->Parent();
    // The plus lies exactly where the badge does, and the lock almost there, so the three are
    // meant to be seen in turn and not together.
    booster->buttonBuy =
        button.Image({.name = "buy", .picture = "ui/mark_plus", .at = {46, -44}, .size = {58, 58}});
    // The other kinds keep an empty cost, so code that uses it has to ask first.
    if (kind.type == BoosterType::Shuffle) booster->cost = AddPrice(button);
    booster->lockMark =
        button.Image({.name = "lock", .picture = "icons/lock", .at = {40, -40}, .size = {60, 60}}).Hidden();
    return booster;
}

void BuildBoosters(const ui::Builder& canvas, LevelHud& hud) {
    const auto column =
        canvas.Column({.name = "boosters", .at = {-120, -60}, .anchor = ui::Right, .spacing = 2});
    hud.panel = column;
    // The level is read once, while the HUD is built, and the locks reflect that moment.
    const int level = game::PlayerData::Current().match3Data.level;
    for (const Kind& kind : Kinds) {
        const Ref<Booster> booster = BuildBooster(column, kind);
        // A booster opens at its unlock level, not after it: if that is 11, a player at 10 finds
        // it locked and a player at 11 doesn't. Shuffle is never locked here.
        if (kind.type != BoosterType::Shuffle && level < BoosterUtility::GetIngameUnlockLevel(kind.type))
            booster->SetLocked();
        hud.boosterUI.push_back(booster);
    }
}

void BuildGuide(const ui::Builder& canvas, LevelHud& hud) {
    const auto bar = canvas.Image({.name = "guide", // beside the board, all of which can be chosen
                                   .picture = "ui/toast",
                                   .at = {190, 72},
                                   .size = {350, 120},
                                   .anchor = ui::BottomLeft});
    hud.guide = bar;
    // The hammer and the blank text only fill the space. ShowBoosterGuide sets both before each
    // use.
    hud.guideIcon = bar.Image(
        {.name = "icon", .picture = "icons/hammer", .at = {-122, 0}, .size = {74, 74}, .keepsAspect = true});
    hud.guideText = bar.Text({.name = "text", .text = " ", .at = {42, 0}, .size = {232, 96}, .fontSize = 34});
    bar.Hidden();
}

} // namespace

Ref<LevelHud> BuildLevelHud(const engine::Builder& scene, Ref<engine::Camera> camera) {
    const ui::Builder place(scene.Child("hud"));
    auto hud = place.Add<LevelHud>();
    const auto canvas = place.Canvas({.name = "panels", .camera = camera, .order = HudOrder});
    BuildProgress(canvas, *hud);
    BuildBoosters(canvas, *hud);
    BuildGuide(canvas, *hud);
    const auto gear = canvas.Button({.name = "settings",
                                     .picture = "ui/button_round",
                                     .at = {-100, -70}, // the lessons' "skip" covers all of it
                                     .size = {96, 96},
                                     .anchor = ui::TopRight,
                                     .icon = "icons/settings",
                                     .iconSize = {54, 54}});
    // A click goes straight to OpenSettings; the conditions in MayOpenSettings are for the back
    // key.
    gear.OnClick(hud, &LevelHud::OpenSettings);
    hud->settingButton = gear;
    const auto skip = canvas.Button({.picture = "ui/button_green",
                                     .key = "skip",
                                     .at = {-40, 60},
                                     .size = {260, 110},
                                     .anchor = ui::BottomRight,
                                     .pivot = {1, 0}});
    skip.OnClick(hud, &LevelHud::SkipFestival);
    // The hud keeps the group, not the button, because its alpha fades the picture and the word on
    // it as one.
    hud->skipButton = skip.Add<ui::CanvasGroup>();
    skip.Hidden();
    // Replaces the "3" that each badge was built with. It runs through boosterUI, so it has to
    // come after BuildBoosters.
    hud->UpdateTextBoosterCount();
    return hud;
}

} // namespace classic
