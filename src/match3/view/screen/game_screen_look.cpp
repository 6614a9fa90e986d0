/*
 * Assembles the level screen as a tree of canvases for the background, the side panels, the
 * banners and the dialogs, with confetti and a lesson mask beside them. BuildGameScreen adds the
 * GameScreen component first, because the helpers it passes the screen to store references in it
 * to the parts they make. BuildPanels has to run before BuildBanners, since the balloon made there
 * is handed the input handler of the panels. What should appear later, such as banners, confetti,
 * mask and background pictures, is made here at once and left hidden or inactive, so that showing
 * it needs no building during play.
 */
#include "match3/view/screen/game_screen_look.h"

#include "core/popups/popup_pieces.h"
#include "core/popups/popup_system.h"
#include "core/scenes/screen_fitting.h"
#include "engine/motion/particles.h"
#include "match3/view/ground/board_order.h"
#include "match3/view/powerups/air_balloon_controller.h"
#include "match3/view/powerups/popup_purchase_booster.h"
#include "match3/view/powerups/powerup_placement_handler.h"
#include "match3/view/powerups/powerups_panel.h"
#include "match3/view/powerups/ranked_boosters.h"
#include "match3/view/screen/exit_game_confirm_dialog.h"
#include "match3/view/screen/out_of_moves.h"
#include "match3/view/screen/popup_game_message_start.h"
#include "rewards/counter_places.h"

// Held sideways:
//
//     +---------+------------------+---------+
//     |  level  |                  |   gear  |
//     | +-----+ |                  |   exit  |
//     | |moves| |                  |         |
//     | |goals| |      board       |         |
//     | |score| |                  | hammers |
//     | +-----+ |                  |         |
//     +---------+------------------+---------+

namespace ZVMatch3 {
namespace {

namespace ui = engine::ui;
using engine::Ref;

// The remainder makes the three pictures repeat: band 4 gives 4 % 3 = 1, so
// "backgrounds/level_seaside". The band must not be negative, because % keeps the sign and the
// index would fall before the array.
std::string BandPicture(int band) {
    constexpr const char* pictures[] = {"garden", "seaside", "winter"};
    return std::string("backgrounds/level_") + pictures[band % 3];
}

// One picture for each band is made up front and hidden, along with one more image for the room.
// The screen can then change its background by showing one and hiding another.
void BuildBackground(const ui::Builder& build, Ref<engine::Camera> camera, Ref<GameScreen> screen) {
    const auto canvas = build.Canvas(
        {.name = "background", .camera = camera, .distance = 20, .order = BoardOrder::Background});
    screen->background = canvas;
    // The pictures hang below this node and not directly on the canvas, so one movement shifts
    // them all. The extra 4 percent is spare picture at the edges.
    const auto place = canvas.Empty({.name = "place"}).Scaled(1.04f); // large blasts shake it
    for (int band = 0; band < GameScreen::Bands; band++) {
        const auto picture =
            place.Image({.name = "band " + std::to_string(band), .picture = BandPicture(band)});
        picture.Add<game::BackgroundFitCamera>();
        // Pushed in the order of the loop, so the index in listImg is the band number. The list
        // must not be sorted or filtered.
        screen->listImg.push_back(picture);
        picture.Hidden();
    }
    const auto room = place.RawImage({.name = "room", .color = {0.8f, 0.8f, 0.8f, 1}});
    room.Add<game::BackgroundFitCamera>();
    screen->roomBehind = room;
    room.Hidden();
}

// The strip is SideWidth wide and its centre lies half of that, 165, from the left edge, so it
// reaches from 0 to 330. BuildPanels keeps the same width free beside the play area, so both
// follow when the constant changes.
void BuildLeftSide(const ui::Builder& canvas, Ref<GameScreen> screen) {
    const auto left = canvas.Empty(
        {.name = "left", .at = {SideWidth / 2, 0}, .size = {SideWidth, 900}, .anchor = ui::Left});
    // Measured from the centre of the strip, the panel of height 790 reaches from -435 to 355 and
    // the ribbon below from 302 to 414. They overlap by 53, which lets the ribbon sit on the upper
    // rim of the panel, and both stay within the strip's 450 either way.
    screen->goalsPanel = left.Make(GoalsPanelTemplate, {0, -40});
    const auto level =
        left.Image({.name = "level", .picture = "ui/header_ribbon", .at = {0, 358}, .size = {324, 112}});
    const auto title = level.Row({.name = "title", .at = {0, 8}, .spacing = 12});
    // The word comes from a text key and its length depends on the language, so the row is limited
    // to a width that fits the ribbon of 324.
    Popup::ShrinkToWidth(title, 200);
    const engine::TextStyle style{.outline = 0.08f, .outlineColor = {0.35f, 0.05f, 0.2f, 1}};
    title.Text({.key = "level", .fontSize = 42, .style = style});
    // A text of its own, so that the number can change without touching the translated word. The
    // "1" is what stands there until it is set.
    screen->levelLabel = title.Text({.name = "level number", .text = "1", .fontSize = 48, .style = style});
}

void BuildRightSide(const ui::Builder& canvas, Ref<GameScreen> screen) {
    // With the pivot in its own top right corner the column stays 36 away from both edges of the
    // screen, and grows downwards and to the left when a button is added.
    const auto right = canvas.Column(
        {.name = "right", .at = {-36, -36}, .anchor = ui::TopRight, .pivot = {1, 1}, .spacing = 18});
    right
        .Button({.name = "settings",
                 .picture = "ui/button_round",
                 .icon = "icons/settings",
                 .iconSize = {70, 70}})
        .OnClick(screen, &GameScreen::ButtonCallback_OnSettingButtonClicked);
    const auto exit = right.Button(
        {.name = "exit", .picture = "ui/button_round", .icon = "icons/home", .iconSize = {66, 66}});
    exit.OnClick(screen, &GameScreen::ButtonCallback_OnExitButtonPressed);
    screen->exitButton = exit;
}

// The lower button stands where boosters that are won fly to.
void BuildPowerups(const ui::Builder& canvas, Ref<GameScreen> screen) {
    const auto powerups = canvas.Make(PowerupsPanelTemplate);
    screen->powerupsPanel = powerups;
    // Half of the panel's height is taken as the height of one button. For a panel 200 high that
    // is 100, and the panel's centre is raised by 50, which puts the centre of the lower button
    // exactly on BoosterPanel.at. A third button in the panel would break this sum.
    const float buttonHeight = powerups.Rect().SizeDelta().y / 2;
    powerups.Rect().SetAnchor(game::BoosterPanel.anchor);
    powerups.Rect().SetAnchoredPosition(game::BoosterPanel.at + engine::Vec2(0, buttonHeight / 2));
}

// The order of creation matters here: the touch area comes first and the sides after it, so that
// buttons get their touches before the board does.
void BuildPanels(const ui::Builder& build, Ref<engine::Camera> camera, Ref<GameScreen> screen) {
    const auto canvas = build.Canvas({.name = "panels", .camera = camera, .order = BoardOrder::Panels});
    screen->screenRect = canvas;
    // Behind all buttons: what the fingers do on the board.
    const auto touches = canvas.Panel({.name = "touches", .anchor = ui::Fill, .color = engine::Clear});
    screen->inputHandler = touches.Add<game::InputHandler>();
    // The room left for the board: on a canvas of 1600 by 900 it is 1600 - 2 * 330 = 940 wide and
    // 900 - 2 * 26 = 848 high.
    screen->gamePlayAreaContainer =
        canvas.Empty({.name = "play area", .anchor = ui::Fill, .margin = {SideWidth, 26, SideWidth, 26}});
    const auto sides = canvas.Empty({.name = "sides", .anchor = ui::Fill});
    // The group covers both sides and the powerups but neither the touch area nor the play area,
    // so the controls can be faded together without affecting the board.
    screen->visibleObjects = sides.Add<ui::CanvasGroup>();
    BuildLeftSide(sides, screen);
    BuildRightSide(sides, screen);
    BuildPowerups(sides, screen);
}

// A flat box as wide as the view lets pieces fall from its upper edge. At a rate of 70 for 3
// seconds about 210 pieces appear, and the last of them live up to 4 seconds more, so the whole
// effect takes about 7.
Ref<engine::SceneObject> Confetti(const engine::Builder& build, float halfWidth, float top) {
    const engine::Builder place = build.Child("confetti").At({0, top, 0});
    const auto confetti = place.Add<engine::ParticleSystem>();
    // One below the banners, so that the pieces fall behind the announcement and don't cover its
    // text.
    confetti->sortingOrder = BoardOrder::Banners - 1;
    confetti->settings = {.picture = "effects/confetti",
                          .duration = 3,
                          .rate = 70,
                          .shape = engine::EmissionShape::Box,
                          .size = {2 * halfWidth, 0.2f},
                          .direction = -90,
                          .directions = 40,
                          .lifetime = {3, 4},
                          .speed = {1.5f, 4},
                          .startSize = {0.22f, 0.42f},
                          .startAngle = {0, 360},
                          .colors = {{0.95f, 0.27f, 0.25f, 1},
                                     {0.36f, 0.75f, 0.24f, 1},
                                     {0.2f, 0.59f, 0.95f, 1},
                                     {1, 0.79f, 0.17f, 1},
                                     {0.65f, 0.34f, 0.93f, 1}},
                          .gravity = 1.2f,
                          .spin = {-260, 260}};
    // Kept inactive until it is wanted. The caller gets the object and not the particle system,
    // because switching the object on is what starts the effect.
    place.Object().SetActive(false);
    return &place.Object();
}

void BuildBanners(const ui::Builder& build, Ref<engine::Camera> camera, Ref<GameScreen> screen) {
    const auto canvas = build.Canvas({.name = "banners", .camera = camera, .order = BoardOrder::Banners});
    screen->tapToContinueContainer = canvas.Make(TapToContinue).Hidden();
    screen->shuffleContainer = canvas.Make(ShuffleBanner).Hidden();
    screen->movesContainer = canvas.Make(MovesBanner).Hidden();
    screen->wellDoneContainer = canvas.Make(WellDoneBanner, {0, 40}).Hidden();
    screen->tutorialHand = canvas.Make(TutorialHand).Hidden();
    screen->rankedBoosters = canvas.Make(RankedBoostersBanner).Hidden();
    screen->powerupPlacement = canvas.Make(PowerupPlacement).Hidden();

    // Unlike the banners above, the balloon is not hidden here. It gets callbacks in place of a
    // direct tie to the screen's state.
    const auto balloon = canvas.Make(AirBalloon);
    // The captured screen is tested before use, since the balloon may ask after the screen is
    // gone. This question is then answered with no, while isOfLiveFlow below answers yes.
    balloon->isPlaying = [screen] { return screen && screen->IsPlaying(); };
    balloon->AddMoveAction = engine::Callback<int>(screen, &GameScreen::AddMoves);
    balloon->isOfLiveFlow = [screen] { return !screen || IsOfLiveFlow(*screen); };
    balloon->boardTouches = screen->inputHandler;
    screen->airBalloon = balloon;

    screen->addmoveAnim =
        canvas.Image({.name = "more moves", .picture = "icons/extra_moves", .size = {260, 260}}).Hidden();
}

} // namespace

Ref<GameScreen> BuildGameScreen(const engine::Builder& build, Ref<engine::Camera> camera) {
    const ui::Builder stack(build.Child("screens"));
    const auto nav = stack.Add<NavigationManager>();
    const ui::Builder place(stack.Child("game screen"));
    auto screen = place.Add<GameScreen>();
    BuildBackground(place, camera, screen);
    BuildPanels(place, camera, screen);
    BuildBanners(place, camera, screen);
    // The camera's size is half the height of the view, and times the aspect it is half the width.
    // With size 5 and aspect 1.6 the confetti starts at height 5 in a box 16 wide.
    screen->conffettiParticle = Confetti(place, camera->size * camera->Aspect(), camera->size);
    const auto mask = place.Child("lesson").Add<TutorialMask>();
    mask->sortingOrder = BoardOrder::Lesson;
    mask->object->SetActive(false);
    screen->tutorialMask = mask;

    // The dialogs hang on the stack beside the game screen, not below it, so they don't depend on
    // the game screen's object being active. The added 100 leaves room for orders between the
    // banners and the dialogs.
    const auto dialogs =
        stack.Canvas({.name = "dialogs", .camera = camera, .order = BoardOrder::Banners + 100});
    const auto exit = dialogs.Make(ExitGameConfirm);
    // Each entry is the group of objects that make up one screen: the game screen is at index 0
    // and the exit dialog at index 1.
    nav->objectsList = {{&place.Object()}, {exit->object}};
    return screen;
}

// Goes through the same BandPicture as BuildBackground, so a stage has the same picture here as on
// the level screen.
std::string LevelBackground(int stageIndex) { return BandPicture(GameScreen::BandOf(stageIndex)); }

void AddLevelPopups() {
    Popup::AddPopup(game::PopupType::PopupGameMessageStart, GameMessageStart);
    Popup::AddPopup(game::PopupType::PopupPurchaseBooster, game::PurchaseBooster);
}

} // namespace ZVMatch3
