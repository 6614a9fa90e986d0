/*
 * Builds a scene of two pages that share one main camera. The first page holds sprites, particles,
 * texts, a scrolling list and a blurred copy of the scenery; the second comes from ShowcaseEffects
 * and starts hidden. Each page has its own canvas below its own object, so switching that object
 * off hides the whole page. The button that turns the page sits on a third canvas outside both,
 * and the sky with its sun and stars also lies outside them.
 */
#include "app/showcase.h"

#include "app/showcase_effects.h"
#include "core/popups/popup_blur_effect.h"
#include "core/popups/popup_pieces.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/particles.h"
#include "engine/system/system_panel.h"
#include "engine/ui/builder.h"
#include "rooms/model/lighting_switcher.h"

using namespace engine;
using Popup::TextColor;

namespace {

// An index, not a mask: objects take it as it is, while a camera's layers need it as a bit.
constexpr int SceneryLayer = 1; // what the blurred copy is made of

void Scenery(Builder& build) {
    const char* pieces[] = {"red", "yellow", "green", "blue", "purple"};
    for (int i = 0; i < 5; i++) {
        Builder piece = build.Child(pieces[i]);
        // The pieces step down to the right, from (-8.2, 3.6) to (-4.6, 2.2), and the rising
        // sorting order lays each over the one before.
        piece.At({-8.2f + 0.9f * i, 3.6f - 0.35f * i, 0}).Object().layer = SceneryLayer;
        piece.Object().SetLocalScale(Vec3(1.9f));
        const auto sprite = piece.Add<SpriteRenderer>();
        sprite->sprite = GetSprite(std::string("pieces/") + pieces[i]);
        sprite->sortingOrder = i;
    }
    Builder fountain = build.Child("fountain");
    // It shares the layer with the pieces, so the copying camera may see it too.
    fountain.At({-6.4f, -4.6f, 0}).Object().layer = SceneryLayer;
    fountain.Add<ParticleSystem>()->settings = {
        .picture = "effects/star",
        .loops = true,
        .rate = 40,
        .directions = 40,
        .lifetime = {1, 1.8f},
        .speed = {4, 6},
        .startSize = {0.2f, 0.5f},
        .colors = {{1, 0.8f, 0.2f, 1}, {1, 0.4f, 0.5f, 1}, {0.4f, 0.8f, 1, 1}},
        .gravity = 5,
        .spin = {-200, 200}};
}

// On a long arm, which each light turns to another place.
SceneObject& AddSun(const Builder& arm) {
    // With the arm at y -5 and upright, the sun stands at -5 + 8.5 = 3.5. Turning the arm swings
    // it along a circle around the arm's foot.
    const Builder sun = arm.Child("sun").At({0, 8.5f, 0});
    sun.Object().SetLocalScale(Vec3(4));
    const auto glow = sun.Add<SpriteRenderer>();
    glow->sprite = GetSprite("effects/soft_dot");
    glow->color = {1, 0.95f, 0.7f, 1};
    // Below the stars at -1 and the pieces from 0 up, so the glow stays behind them.
    glow->sortingOrder = -2;
    return sun.Object();
}

SceneObject& AddStars(const Builder& build) {
    const Builder stars = build.Child("stars").At({0, 3.5f, 0});
    const auto shining = stars.Add<ParticleSystem>();
    shining->sortingOrder = -1;
    // With no speed the stars stay where they appear, and they swell and shrink again over their
    // life. At 12 a second and 2 to 4 seconds each, about 36 are there at once.
    shining->settings = {.picture = "effects/star",
                         .loops = true,
                         .rate = 12,
                         .shape = EmissionShape::Box,
                         .size = {18, 3},
                         .lifetime = {2, 4},
                         .speed = 0,
                         .startSize = {0.1f, 0.25f},
                         .sizeOverLife = {{{0, 0}, {0.5f, 1}, {1, 0}}}};
    return stars.Object();
}

void Lights(const Builder& build, Ref<Camera> camera, const ui::Builder& canvas) {
    const auto lights = build.Child("lights").Add<ZVMatch3::LightingSwitcher>();
    lights->sky = ZVMatch3::AddSky(build, camera->order - 2);
    // Only depth is cleared, or the main camera would wipe out the sky drawn before it.
    camera->clearing = Clearing::Depth;
    const Builder arm = build.Child("arm").At({0, -5, 0});
    SceneObject &sun = AddSun(arm), &stars = AddStars(build);

    auto picture = std::make_shared<Material>();
    picture->SetMainTexture(GetTexture("backgrounds/level_garden"));
    lights->sunTransform = &arm.Object();
    // Each entry has a sky, the object that goes with it and, where the sun is used, an angle for
    // the arm. The sun serves the first and the third, the stars the second. A new light can reuse
    // either object.
    lights->treatments = {
        {ZVMatch3::GradientSky({0.78f, 0.9f, 1, 1}, {0.34f, 0.55f, 0.9f, 1}), &sun, {}, {0, 0, 40}},
        {ZVMatch3::GradientSky({0.95f, 0.5f, 0.4f, 1}, {0.2f, 0.15f, 0.45f, 1}), &stars},
        {picture, &sun, {}, {0, 0, -35}}};
    canvas
        .Button({.name = "light",
                 .picture = "ui/button_blue",
                 .text = "Light",
                 .at = {150, 80},
                 .size = {240, 100},
                 .anchor = ui::BottomLeft})
        .OnClick(lights, &ZVMatch3::LightingSwitcher::CycleTreatments);
}

// The recipe that the play button in Texts hands to OpenSystemPanel. Its own button has to close
// it again.
void SystemPanel(ui::Builder& screen) {
    const auto panel = screen.Panel({.name = "system", .picture = "ui/inner_panel", .size = {760, 420}});
    panel.Text({.text = "The game waits behind this", .at = {0, 70}, .fontSize = 48, .color = TextColor});
    panel
        .Button({.name = "close",
                 .picture = "ui/button_blue",
                 .text = "Close",
                 .at = {0, -90},
                 .size = {300, 120}})
        .OnClick([] { CloseSystemPanel(); });
}

void Texts(ui::Builder& canvas) {
    const auto panel =
        canvas.Panel({.name = "texts", .picture = "ui/panel", .at = {0, 150}, .size = {640, 620}});
    panel.Text({.text = "Brightnest", .at = {0, 200}, .fontSize = 84, .style = {.outline = 0.08f}});
    panel.Text({.text = "Swap, match, decorate", .at = {0, 90}, .fontSize = 44, .color = TextColor});
    // This line and the next show whether letters beyond the Latin ones are drawn, Cyrillic here
    // and Chinese below.
    panel.Text({.text = "Уютный дом ждёт тебя", .at = {0, 10}, .fontSize = 44, .color = TextColor});
    panel.Text({.text = "交换、配对、装饰房间", .at = {0, -70}, .fontSize = 44, .color = TextColor});
    panel
        .Button({.name = "play",
                 .picture = "ui/button_green",
                 .text = "Play",
                 .at = {0, -190},
                 .size = {320, 130}})
        .OnClick([] { OpenSystemPanel(SystemPanel, {}); });
}

void List(ui::Builder& canvas) {
    const auto panel = canvas.Panel(
        {.name = "goods", .picture = "ui/panel", .at = {-260, 0}, .size = {480, 860}, .anchor = ui::Right});
    // Sixteen rows of 120 with gaps of 16 come to 2160, far more than the 780 in view, so there is
    // something to scroll.
    const auto list = panel.ScrollView({.name = "list", .size = {400, 780}, .spacing = 16});
    const char* icons[] = {"coin", "gem", "heart", "hammer", "gift", "trophy", "star", "crown"};
    for (int i = 0; i < 16; i++) {
        // Eight icons serve sixteen rows: row 9 has i = 8 and starts over with the coin.
        const std::string icon = icons[i % 8];
        const auto row = list.Content().Panel(
            {.name = "row " + std::to_string(i + 1), .picture = "ui/rounded", .size = {400, 120}});
        row.Image({.picture = "icons/" + icon, .at = {70, 0}, .anchor = ui::Left});
        row.Text(
            {.text = std::to_string(i + 1) + ". " + icon, .at = {60, 0}, .fontSize = 44, .color = TextColor});
    }
}

void BlurredScenery(const Builder& things, Color background, const ui::Builder& canvas) {
    // The middle of the row of pieces: halfway between -8.2 and -4.6 across, and between 3.6 and
    // 2.2 in height. Move the pieces and this has to follow.
    const auto copied = things.Child("copied").At({-6.4f, 2.9f, -10}).Add<Camera>();
    copied->order = -1;
    copied->size = 8;
    copied->background = background;
    // Layers is a mask with one bit for each layer, so layer 1 becomes 1u << 1 = 2, and texts and
    // panels on other layers stay out of the copy.
    copied->layers = 1u << SceneryLayer;

    const auto image = canvas.RawImage({.name = "blurred", .at = {0, -350}, .size = {480, 270}});
    image->part = {0.375f, 0.375f, 0.25f, 0.25f}; // as large as on a whole screen
    const auto blur = image.Add<game::PopupBlurEffect>();
    blur->camera = copied;
    blur->image = image;
    // Switched on last, once it knows its camera and its image.
    blur->SetActive(true);
}

} // namespace

void ShowcaseRecipe(Builder& build) {
    const auto main = build.Child("camera").At({0, 0, -10}).Add<Camera>();
    main->isMain = true;
    // Size is half the height in view. It is at least 5.4, and grows on narrow screens so that 9.6
    // to either side still fit: at 4:3 it is 9.6 / 1.333 = 7.2, at 16:9 just 5.4.
    main->size = std::max(5.4f, 9.6f / main->Aspect());
    main->background = {0.34f, 0.39f, 0.62f, 1};
    Builder things = build.Child("things"), effects = build.Child("effects");
    Scenery(things);

    ui::Builder canvas = ui::Builder(things).Canvas({.camera = main});
    // Sky, sun and stars are hung below the root and so stay when the page is turned; only the
    // button that changes the light goes with the first page's canvas.
    Lights(build, main, canvas);
    Texts(canvas);
    List(canvas);
    BlurredScenery(things, main->background, canvas);

    ShowcaseEffects(effects, main);
    effects.Object().SetActive(false);
    // Below the root, so that it outlives either page, and with order 1 to lie above their
    // canvases.
    ui::Builder(build)
        .Canvas({.camera = main, .order = 1})
        .Button({.name = "turn the page",
                 .picture = "ui/button_blue",
                 .text = ">",
                 .at = {330, -470},
                 .size = {120, 100}})
        .OnClick([things = Ref(&things.Object()), effects = Ref(&effects.Object())] {
            // The effects take over the state of the things before that is flipped. The other way
            // round, both pages would end up hidden after the first press.
            effects->SetActive(things->IsActive());
            things->SetActive(!things->IsActive());
        });
}
