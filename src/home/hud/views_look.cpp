/*
 * Builds the objects behind the home's views in code and hands their parts to the components that
 * drive them. BuildEditView and BuildRoomPages take the screen's builder and return views that are
 * switched off; BuildShow puts the finale into the scene, with its title and dust switched off.
 * Things needed many times, the item buttons and room pages, are given as templates for the views
 * to copy. Positions and sizes here must fit together, as the pages' width shows, which the scroll
 * uses too.
 */
#include "home/hud/views_look.h"

#include "core/popups/popup_pieces.h"
#include "home/items/design_item_effect.h"

namespace Decor {

using engine::Ref;
namespace ui = engine::ui;

// ---- edit mode

namespace {

// A button starts with the locked picture; the view gets the sprites for the other states below.
Ref<KW::AdButton> ItemButtonRecipe(ui::Builder& build) {
    const auto face = build.Panel({.name = "item", .picture = "home/edit_locked", .size = {104, 104}});
    return face.Add<KW::AdButton>();
}

} // namespace

Ref<EditRoomUIView> BuildEditView(const ui::Builder& screen) {
    const auto all = screen.Empty({.name = "edit mode", .anchor = ui::Fill});
    auto view = all.Add<EditRoomUIView>();
    view->iconButtonPrefab = engine::Template("item button", ItemButtonRecipe);
    // The item buttons get a parent of their own, apart from the button that leaves edit mode.
    view->iconButtonPackTransform = &all.Empty({.name = "items", .anchor = ui::Fill}).Object();
    view->unlockedAllSprite = engine::GetSprite("home/edit_complete");
    view->unlockedSprite = engine::GetSprite("home/edit_bought");
    view->activeSprite = engine::GetSprite("home/edit_offered");
    const auto leave = all.Panel(
        {.name = "leave edit mode", .picture = "home/keep", .at = {-130, 96}, .anchor = ui::BottomRight});
    view->exitButton = leave.Add<KW::AdButton>();
    // Off until edit mode begins, so it doesn't lie over the room from the start.
    all.Object().SetActive(false);
    return view;
}

// ---- room pages

namespace {

// Shared by the page, the visible width of the scroll and its step, which must agree for a page to
// rest in the middle.
constexpr float PageWidth = 900;

// Builds one card: picture, lock cover, frame, an invisible press area, ribbon and counter. It
// starts with the look of a locked frame, and RoomPageElement changes it once the room's state is
// known.
Ref<RoomPageElement> PageRecipe(ui::Builder& build) {
    const auto page = build.Empty({.name = "room", .size = {PageWidth, 560}});
    auto element = page.Add<RoomPageElement>();
    element->roomImage = page.Image({.name = "picture", .at = {0, 20}, .size = {700, 419}});
    const auto mask = page.Image(
        {.name = "locked", .at = {0, 20}, .size = {700, 419}, .color = {0.13f, 0.1f, 0.25f, 0.62f}});
    // A child of the cover, so the lock comes and goes with it.
    mask.Image({.picture = "home/room_locked"});
    element->mask = &mask.Object();
    // The frame is 48 larger than the picture both ways and has the same centre, which leaves a
    // border of 24 on each side.
    const auto frame =
        page.Panel({.name = "frame", .picture = "home/room_frame_locked", .at = {0, 20}, .size = {748, 467}});
    element->circleImage = frame;
    // Colourless and taller than the frame, 600 against 467, so that a press a little above or
    // below the card counts too.
    const auto reach =
        page.Panel({.name = "reach", .at = {0, 20}, .size = {748, 600}, .color = engine::Clear});
    element->button = reach.Add<ui::Button>();
    element->button->icon = frame; // it shows the press
    element->roomName = Popup::AddRibbon(page, {.at = {0, -20}, .width = 640, .hue = Popup::Hue::Blue});
    const auto counter = page.Image({.name = "counter",
                                     .picture = "ui/counter_pill",
                                     .at = {0, 40},
                                     .size = {230, 84},
                                     .anchor = ui::Bottom});
    element->unlockCountText = counter.Text({.at = {0, 2}, .fontSize = 50});
    // The pill with its text inside, so that one switch hides both.
    element->counter = &counter.Object();
    return element;
}

void BuildPagesLight(const ui::Builder& all, RoomScrollPageView& view) {
    const auto light = all.Empty({.name = "light", .at = {0, 60}, .size = {1500, 1000}});
    // Fades everything under light at once; RoomScrollPageView moves its alpha.
    view.lightImage = light.Add<ui::CanvasGroup>();
    Popup::AddLight(light, {.mood = Popup::Mood::Garden, .size = 1700});
    // Placed beside the light and not in it, so the fade doesn't reach the sparkles; the view
    // plays and stops them instead.
    const auto sparkles = all.Child("sparkles").At({0, 90, 0}).Add<engine::ParticleSystem>();
    sparkles->sortingLayer = engine::SortingLayerByName("UI");
    // At a rate of 7 and a mean life of 1.2 s, about 8 sparks are seen at a time. Each grows from
    // nothing to full size at half its life and shrinks away again.
    sparkles->settings = {.picture = "effects/spark",
                          .glows = true,
                          .loops = true,
                          .rate = 7,
                          .shape = engine::EmissionShape::Box,
                          .size = {900, 600},
                          .lifetime = {0.8f, 1.6f},
                          .speed = 12,
                          .startSize = {30, 70},
                          .colors = {{1, 0.9f, 0.5f, 1}, {1, 1, 0.85f, 1}},
                          .sizeOverLife = {{{0, 0, 0, 4}, {0.5f, 1}, {1, 0}}}};
    view.particleSystems = {sparkles};
}

// One page wide, so that each comes to rest in the middle; its neighbours are seen beside it.
Ref<ui::ScrollView> BuildScroll(const ui::Builder& all) {
    const auto pages = all.ScrollView({.name = "pages",
                                       .at = {0, 70},
                                       .size = {PageWidth, 620},
                                       .horizontal = true,
                                       .pageWidth = PageWidth});
    // The mask would cut off everything outside the 900 of the middle page, and with it the
    // neighbours.
    pages.Object().InChildren<ui::Mask>(true)->SetEnabled(false);
    // A finger may begin between and beside the cards, too.
    const auto catcher =
        ui::Builder(pages.Object()).Panel({.name = "catcher", .size = {3000, 620}, .color = engine::Clear});
    // First among its siblings, so it lies behind the cards and their buttons still get the
    // presses.
    catcher.Object().SetSiblingIndex(0);
    return pages;
}

void BuildPagesButtons(const ui::Builder& all, RoomScrollPageView& view) {
    // The view switches this object on and off with the selected room, and the label inside goes
    // with it.
    const auto enter = all.Panel({.name = "enter room",
                                  .picture = "ui/button_main",
                                  .at = {0, 100},
                                  .size = {460, 150},
                                  .anchor = ui::Bottom});
    enter.Text({.key = "enter",
                .anchor = ui::Fill,
                .margin = {40, 34, 40, 14},
                .fontSize = 66,
                .style = ui::OnButtons});
    view.enterButton = enter.Add<KW::AdButton>();
    const auto leave = all.Panel(
        {.name = "leave rooms", .picture = "ui/button_close", .at = {-84, -56}, .anchor = ui::TopRight});
    view.exitButton = leave.Add<KW::AdButton>();
}

} // namespace

// RoomScrollPageView::Created uses the page template, the scroll and both buttons, so they must be
// set before it runs.
Ref<RoomScrollPageView> BuildRoomPages(const ui::Builder& screen) {
    const auto all =
        screen.Panel({.name = "room pages", .anchor = ui::Fill, .color = {0.1f, 0.07f, 0.22f, 0.86f}});
    auto view = all.Add<RoomScrollPageView>();
    view->sampleRoomPage = engine::Template("room page", PageRecipe);
    // Replaces the locked frame that PageRecipe puts on a card, as soon as SetUnLocked is called.
    view->unlockedCircleSprite = engine::GetSprite("home/room_frame");
    BuildPagesLight(all, *view);
    view->scroll = BuildScroll(all);
    view->descriptionText = all.Text(
        {.name = "description", .at = {0, 215}, .size = {1100, 70}, .anchor = ui::Bottom, .fontSize = 42});
    BuildPagesButtons(all, *view);
    // ShowRoomView switches it on, and as Enabled then runs, the pages show the newest progress
    // each time.
    all.Object().SetActive(false);
    return view;
}

// ---- the show

namespace {

// A strip 100 wide and only 1 high that throws its pieces upwards; ShowTitle moves it down by the
// camera's size before it plays.
Ref<engine::ParticleSystem> BuildConfetti(const engine::Builder& show) {
    auto confetti = show.Child("confetti").Add<engine::ParticleSystem>();
    confetti->sortingLayer = engine::SortingLayerByName("UI");
    // It must not play by itself, as it isn't in its place until ShowTitle. One run gives about
    // 295 pieces: 70 a second for 2.5 s, and two bursts of 60.
    confetti->settings = {.picture = "effects/confetti",
                          .duration = 2.5f,
                          .playsOnEnable = false,
                          .rate = 70,
                          .bursts = {{.from = 60, .to = 60}, {.time = 1.2f, .from = 60, .to = 60}},
                          .shape = engine::EmissionShape::Box,
                          .size = {100, 1},
                          .direction = 90,
                          .directions = 30,
                          .lifetime = {3, 4.5f},
                          .speed = {38, 62},
                          .startSize = {1.2f, 2.4f},
                          .startAngle = {0, 360},
                          .colors = {{0.95f, 0.27f, 0.25f, 1},
                                     {1, 0.79f, 0.17f, 1},
                                     {0.36f, 0.75f, 0.24f, 1},
                                     {0.2f, 0.59f, 0.95f, 1},
                                     {0.95f, 0.28f, 0.65f, 1}},
                          .gravity = 26,
                          .spin = {-300, 300}};
    return confetti;
}

// Golden dust in the sun.
Ref<engine::ParticleSystem> BuildDust(const engine::Builder& show) {
    auto dust = show.Child("light").At({0, 4, 0}).Add<engine::ParticleSystem>();
    dust->sortingLayer = engine::SortingLayerByName("Icon");
    // The burst of 30 fills the light at once. After that a rate of 9 and a mean life of 4.5 s
    // keep about 40 specks in the air, and the slightly negative gravity lets them drift up.
    dust->settings = {.picture = "effects/soft_dot",
                      .glows = true,
                      .loops = true,
                      .rate = 9,
                      .bursts = {{.from = 30, .to = 30}},
                      .shape = engine::EmissionShape::Box,
                      .size = {100, 46},
                      .lifetime = {3, 6},
                      .speed = {0.3f, 1.6f},
                      .startSize = {0.6f, 2.2f},
                      .colors = {{1, 0.9f, 0.5f, 0.7f}, {1, 1, 0.85f, 0.6f}},
                      .gravity = -0.2f,
                      .sizeOverLife = {{{0, 0, 0, 3}, {0.4f, 1, 0, 0}, {1, 0, -2, 0}}}};
    // PlayCoroutine switches it on after the last flash and leaves it on.
    dust->object->SetActive(false);
    return dust;
}

} // namespace

// The result can't play yet: Setup has to be called with the room's items before PlayCoroutine.
Ref<PostDecorCompleteEffect> BuildShow(const engine::Builder& scene) {
    engine::Builder here = scene.Child("show");
    auto effect = here.Add<PostDecorCompleteEffect>();
    // Setup makes one burst from this for every sprite of the room.
    effect->particleEffectSample = ItemSparkles;
    effect->textEffect = game::TextEffectDecorCompleteTemplate.Build(here);
    effect->textEffect->sortingLayerName = "UI";
    effect->textEffect->object->SetActive(false);
    effect->confettiParticleSystem = BuildConfetti(here);
    // Only the object is kept, since the show does no more with the dust than switch it on.
    effect->brightEffect = BuildDust(here)->object;
    return effect;
}

} // namespace Decor
