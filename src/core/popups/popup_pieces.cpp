/*
 * Makes the pieces that pop-ups are put together from: light, wood, titles, buttons, stickers and
 * cards. The Add functions put objects under the given builder, and most return what they made so
 * that the caller can go on from it. Looks come from tables that the values of Hue, Mood and
 * ButtonKind index directly. Motion comes from small components on the objects, which write the
 * scale or the angle themselves; two that write the same one need an object each.
 */
#include "core/popups/popup_pieces.h"

#include <array>
#include <cmath>

#include "core/basics/frame_time.h"
#include "core/popups/popup_light.h"
#include "engine/motion/tween.h"

namespace Popup {

namespace ui = engine::ui;
using engine::Color;
using engine::Ref;
using engine::Vec2;

namespace {

// Splits 0xRRGGBB into shares of 255: 0x74102f gives 116, 16 and 47 before the division. The shift
// comes before the mask, and red has no mask, so rgb must fit into 24 bits.
constexpr Color Of(uint32_t rgb, float alpha = 1) {
    return {float(rgb >> 16) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
}

// Several hues share a ribbon picture and then differ only in the outline of their letters.
struct HueLook {
    Color outline;
    const char* ribbon;
};
// In the order of Hue.
const HueLook Hues[] = {{Of(0x74102f), "ui/header_ribbon"}, {Of(0x12357a), "ui/ribbon_blue"},
                        {Of(0x14502f), "ui/ribbon_green"},  {Of(0x8a4608), "ui/ribbon_orange"},
                        {Of(0x401374), "ui/ribbon_purple"}, {Of(0x680d4e), "ui/ribbon_magenta"},
                        {Of(0x78290b), "ui/ribbon_orange"}, {Of(0x08485a), "ui/ribbon_blue"},
                        {Of(0x40211c), "ui/ribbon_orange"}, {Of(0x2b2348), "ui/ribbon_purple"}};
// The index isn't checked, so a new Hue needs its row at the same place in the table.
const HueLook& LookOf(Hue hue) { return Hues[int(hue)]; }

// The disc's colours go from the middle outwards. Alpha isn't part of them; AddLight adds it.
struct MoodLook {
    std::array<uint32_t, 4> disc;
    uint32_t rays;
};
// In the order of Mood.
constexpr MoodLook Moods[] = {{{0xb8f0ff, 0x4db4ff, 0x4a5be0, 0x3b1d8b}, 0x9fe0ff},
                              {{0xffe08a, 0xff9a3c, 0xd0406e, 0x5b1d8b}, 0xff9a3c},
                              {{0xff9a3c, 0xf2453f, 0xa3206e, 0x3b1070}, 0xff8a4c},
                              {{0xf0b8ff, 0xb04df0, 0x6a2bc0, 0x24105c}, 0xc88aff},
                              {{0xfbffd0, 0x6fe3f2, 0x2f86e8, 0x2a2f9b}, 0xa8f4ff},
                              {{0xeafff6, 0x45dccb, 0x1c7fc0, 0x2a2390}, 0x8ffff0}};

void AddRays(const ui::Builder& build, float size, Color inner, Color outer, int count) {
    const auto place = build.Empty({.name = "rays", .size = Vec2(size)});
    const Ref<LightRays> rays = place.Add<LightRays>();
    rays->takesTouches = false;
    rays->inner = inner;
    rays->outer = outer;
    rays->count = count;
}

// The caller still has to set all four colours.
Ref<LightDisc> AddDisc(const ui::Builder& build, float size) {
    const auto place = build.Empty({.name = "disc", .size = Vec2(size)});
    Ref<LightDisc> disc = place.Add<LightDisc>();
    disc->takesTouches = false;
    return disc;
}

// Comes into view after the pop-up, whenever that is shown. It can be touched before.
struct Follower : engine::Component {
    float delay = 0;
    engine::Vec3 rest{1};
    Ref<ui::CanvasGroup> group;

    void Created() override {
        // The scale found here is the one it returns to: a sticker scaled to 0.8 grows to 0.8, not
        // to 1.
        rest = object->LocalScale();
        group = object->Get<ui::CanvasGroup>();
        if (!group) group = object->Add<ui::CanvasGroup>();
    }

    void Enabled() override {
        // Clears what is left of an earlier showing before the new start values are set.
        Stop();
        object->SetLocalScale(rest * 0.7f);
        group->alpha = 0;
        // Passes its resting size a little and comes back. Both tweens wait equally long, so it
        // stays clear until its turn.
        engine::Scale(this, rest, 0.35f).SetEase(engine::Ease::OutBack).SetDelay(delay);
        engine::Fade(group, 1, 0.12f).SetDelay(delay);
    }

    void Disabled() override { Stop(); }

private:
    // Ends at the resting look, so that an object disabled halfway isn't left small or clear. The
    // tweens go first, or they would change these values again.
    void Stop() {
        engine::KillTweens(*object);
        engine::KillTweens(group);
        object->SetLocalScale(rest);
        group->alpha = 1;
    }
};

// `order`: see Part.
void Follow(const ui::Builder& thing, int order) {
    // Order 1 waits 0.18 s, order 3 waits 0.34 s and order 4 waits 0.42 s.
    thing.Add<Follower>()->delay = 0.1f + 0.08f * float(order);
}

// Grows and shrinks a little, for ever.
struct Breathing : engine::Component {
    static constexpr float period = 1.6f, strength = 0.03f;
    float time = 0;

    void Update() override {
        // Starts over after a whole period, where the cosine repeats, so there is no jump and time
        // stays small and exact.
        time = std::fmod(time + game::FrameTime(), period);
        // Runs from 1 to 1.03 at 0.8 s and back. It overwrites the scale, so the object can't have
        // another one of its own.
        object->SetLocalScale(
            engine::Vec3(1 + strength / 2 * (1 - std::cos(time / period * 2 * engine::Pi))));
    }
};

// Hangs from its pivot and swings out. Each in a row comes to rest in its own way.
struct Swinging : engine::Component {
    static constexpr float Askew[] = {3, -1.5f, -3, 2};
    float strength = 9, time = 0;
    void Enabled() override { time = 0; }

    void Update() override {
        time += game::FrameTime();
        // By 4 s the factor has fallen to about 0.0017, at most 0.015 degrees for a strength of 9,
        // so the cut can't be seen.
        const float swing = time < 4 ? strength * std::exp(-1.6f * time) * std::sin(time * 5.5f) : 0;
        // The parent's place in the row counts, not the object's own, so each card needs a parent
        // to itself. Place 5 rests at -1.5 degrees.
        const int place = object->Parent()->SiblingIndex();
        object->SetLocalEuler({0, 0, Askew[place % std::size(Askew)] + swing});
    }
};

struct WidthLimit : engine::Component {
    float width = 0;

    void LateUpdate() override {
        const float wanted = ui::RectTransform::On(*object).Size().x;
        // A row of 1000 with a limit of 800 gets 0.8. One that fits keeps 1 and is never enlarged.
        // Measured every frame, so it follows a change of content.
        object->SetLocalScale(engine::Vec3(wanted > width ? width / wanted : 1));
    }
};

} // namespace

Color OutlineOf(Hue hue) { return LookOf(hue).outline; }

engine::TextStyle Letters(Hue hue) {
    const Color dark = OutlineOf(hue);
    return {.outline = 0.075f, .outlineColor = dark, .shadow = {0, -0.05f}, .shadowColor = dark};
}

ui::Made<ui::RectTransform> AddLight(const ui::Builder& build, const LightSettings& s) {
    const MoodLook& look = Moods[int(s.mood)];
    auto place = build.Empty({.name = "light", .at = s.at});
    constexpr float alphas[] = {1, 0.9f, 0.5f, 0};
    const Ref<LightDisc> disc = AddDisc(place, s.size);
    // Full in the middle and clear at the rim, whatever the mood.
    for (size_t i = 0; i < std::size(alphas); i++) disc->colors[i] = Of(look.disc[i], alphas[i]);
    if (s.hasRays) AddRays(place, s.size, Of(0xfff6c8, 0.5f), Of(look.rays, 0.5f), 18);
    return place;
}

void TurnRays(ui::RectTransform& light, float degreesPerSecond) {
    // Finds the rays by their type below the place that AddLight returns; a light without rays
    // stays as it is.
    for (const auto& rays : light.object->AllInChildren<LightRays>())
        rays->degreesPerSecond = degreesPerSecond;
}

void AddConfetti(const ui::Builder& build) {
    build.Empty({.name = "confetti", .size = {2520, 1080}}).Add<Confetti>()->takesTouches = false;
}

void AddGlow(const ui::Builder& build, Vec2 at, float size, Color color) {
    const auto place = build.Empty({.name = "glow", .at = at});
    constexpr float alphas[] = {0.9f, 0.6f, 0.25f, 0};
    // A little smaller than the rays, so that their tips reach beyond it: a size of 200 gives a
    // disc of 180.
    const Ref<LightDisc> disc = AddDisc(place, size * 0.9f);
    // White with an alpha leaves the hue alone and thins it. A colour that is half clear already
    // starts at 0.45.
    for (size_t i = 0; i < std::size(alphas); i++) disc->colors[i] = color * Color{1, 1, 1, alphas[i]};
    AddRays(place, size, color, color * Color{1, 1, 1, 0.7f}, 14);
}

// ---- wood

ui::Made<ui::Image> AddPlank(const ui::Builder& build, Vec2 at, Vec2 size, bool hasShadow) {
    // Made first, so that the plank covers its upper edge. For a plank 36 high its middle lies 42
    // below the plank's, and 2 of its 52 units reach under the wood.
    if (hasShadow)
        build.Image({.picture = "ui/shadow",
                     .at = at - Vec2(0, size.y / 2 + 24),
                     .size = {size.x - 24, 52},
                     .color = {1, 1, 1, 0.38f}});
    return build.Image({.picture = "ui/plank", .at = at, .size = size});
}

ui::Made<ui::Image> AddPost(const ui::Builder& build, Vec2 at, Vec2 size) {
    return build.Image({.picture = "ui/post", .at = at, .size = size});
}

void AddWashingLine(const ui::Builder& build, Vec2 at, float width, float below) {
    // The upper end stays 320 above `at`, as the middle sinks by half of what the height gains.
    // With below = 100 a post is 420 high around 110, so it reaches from -100 to 320.
    for (float side : {-0.5f, 0.5f})
        AddPost(build, at + Vec2(side * width, 160 - below / 2), {36, 320 + below});
    build.Image({.picture = "ui/things/washing_line", .at = at + Vec2(0, 260), .size = {width + 20, 76}});
}

// ---- titles

ui::Made<ui::Text> AddRibbon(const ui::Builder& build, const RibbonSettings& s) {
    const auto ribbon = build.Image({.name = "title",
                                     .picture = LookOf(s.hue).ribbon,
                                     .at = s.at,
                                     .size = {s.width, 128},
                                     .anchor = s.anchor});
    Follow(ribbon, 1);
    engine::TextStyle style = Letters(s.hue);
    style.wrap = false; // a ribbon has room for one line
    return ribbon.Text({.key = s.key,
                        .text = s.text,
                        .anchor = ui::Fill,
                        .margin = {88, 28, 88, 8},
                        .fontSize = 66,
                        .style = style});
}

// ---- buttons

namespace {

// Fills in what still equals the default, so a caller who passes the default value on purpose gets
// the replacement too. The icon's size comes last because it depends on the final height: 120
// gives 74.4.
ui::ButtonSettings WithDefaults(ui::ButtonSettings s, const char* picture, Vec2 size, float fontSize,
                                Hue hue) {
    const ui::ButtonSettings untouched;
    if (s.picture.empty()) s.picture = picture;
    if (s.size == Vec2(0)) s.size = size;
    if (s.fontSize == untouched.fontSize) s.fontSize = fontSize;
    if (s.style == untouched.style) s.style = Letters(hue);
    if (!s.icon.empty() && s.iconSize == Vec2(0)) s.iconSize = Vec2(s.size.y * 0.62f);
    return s;
}

// CenterMainButton finds the place by this name.
constexpr const char* MainButtonPlace = "main button";

} // namespace

ui::Made<ui::Button> AddMainButton(const ui::Builder& build, ui::ButtonSettings settings) {
    ui::ButtonSettings s = WithDefaults(std::move(settings), "ui/button_main", {540, 156}, 80, Hue::Green);
    if (s.textMargin == ui::ButtonSettings().textMargin) s.textMargin = {40, 28, 40, 10};
    // An anchor equal to the default counts as not chosen.
    if (s.anchor == ui::Anchor()) s.anchor = ui::Bottom;
    // A button changes its own scale when it is pressed, so what breathes is its place.
    const auto place = build.Empty({.name = MainButtonPlace, .at = s.at, .size = s.size, .anchor = s.anchor});
    // Follower and Breathing both write the scale of their object, so the part and the breath are
    // separate ones.
    const auto breath = Part(place, 3).Empty({.name = "breath"});
    breath.Add<Breathing>();
    // The place has taken over position and anchor; here they would move the button a second time.
    s.at = Vec2(0);
    s.anchor = ui::Center;
    return breath.Button(s);
}

void CenterMainButton(Ref<ui::Button> button) {
    // Climbs past the breath and the part. The button has to come from AddMainButton, as the
    // search ends only at an object with that name.
    engine::SceneObject* place = button->object;
    while (place->name != MainButtonPlace) place = place->Parent();
    ui::RectTransform& rect = ui::RectTransform::On(*place);
    // Keeps the height and changes only the horizontal position.
    rect.SetAnchoredPosition({0, rect.AnchoredPosition().y});
}

ui::Made<ui::Button> AddButton(const ui::Builder& build, ButtonKind kind, ui::ButtonSettings settings) {
    // In the order of ButtonKind.
    static constexpr struct {
        const char* picture;
        Hue hue;
    } looks[] = {{"ui/button_yellow", Hue::Yellow},
                 {"ui/button_purple", Hue::Purple},
                 {"ui/button_blue", Hue::Blue},
                 {"ui/button_red", Hue::Red}};
    // Has to come before WithDefaults, which gives a size only to an icon that is set.
    if (kind == ButtonKind::Ad && settings.icon.empty()) settings.icon = "icons/ad";
    const auto& look = looks[int(kind)];
    return build.Button(WithDefaults(std::move(settings), look.picture, {320, 120}, 54, look.hue));
}

ui::Made<ui::Button> AddRoundButton(const ui::Builder& build, const std::string& name,
                                    const std::string& icon, ui::Anchor anchor, Vec2 at) {
    return build.Button({.name = name,
                         .picture = "ui/button_round",
                         .at = at,
                         .size = {124, 124},
                         .anchor = anchor,
                         .icon = icon,
                         .iconSize = {82, 82}});
}

ui::Made<ui::Button> AddCloseButton(const ui::Builder& build, Vec2 at, ui::Anchor anchor) {
    auto close = build.Button({.name = "close", .picture = "ui/button_close", .at = at, .anchor = anchor});
    WidenReach(close, Vec2(14));
    return close;
}

void WidenReach(const ui::Builder& button, Vec2 by) {
    // Negative margins let this clear child stand out on every side: by 14 makes it 28 wider and
    // 28 higher than the button, whose look stays the same.
    button.Panel({.name = "reach",
                  .anchor = ui::Fill,
                  .margin = {-by.x, -by.y, -by.x, -by.y},
                  .color = engine::Clear});
}

// ---- small things

Sticker AddSticker(const ui::Builder& build, const StickerSettings& s) {
    // Every hue but yellow gets the red picture; the letters' outline still follows the hue.
    const auto back = build.Image({.name = "sticker",
                                   .picture = s.hue == Hue::Yellow ? "ui/sticker_yellow" : "ui/sticker_red",
                                   .at = s.at,
                                   .size = Vec2(190),
                                   .anchor = s.anchor});
    // Everything is laid out for 190 and scaled as a whole, so icon and text keep their
    // proportions. A size of 152 gives 0.8.
    back.Scaled(s.size / 190);
    Follow(back, 4);
    if (!s.icon.empty())
        back.Image({.picture = s.icon, .at = {0, 28}, .size = {84, 84}, .keepsAspect = true});
    // Moves down to make room for an icon, or sits in the middle without one.
    const auto text = back.Text({.text = s.text,
                                 .at = {0, s.icon.empty() ? 0.0f : -34.0f},
                                 .size = {136, 80},
                                 .fontSize = 58,
                                 .style = Letters(s.hue)});
    return {back, text};
}

ui::Made<ui::Text> AddBadge(const ui::Builder& build, Vec2 at, const std::string& text) {
    const auto pill = build.Row({.name = "badge", .at = at, .size = {0, 56}, .padding = {18, 0, 18, 2}});
    pill.Scaled(1.3f).Add<ui::Image>()->sprite = engine::GetSprite("ui/badge_blue");
    // Returns the text rather than the pill, so the caller can change the words later.
    return pill.Text({.text = text, .fontSize = 37});
}

GoalCard AddGoalCard(const ui::Builder& build, Vec2 at, const std::string& picture, int count) {
    GoalCard made;
    // Swinging turns it around this pivot near the upper edge, which makes it look hung up.
    const auto card = build.Image({.picture = "ui/goal_card", .at = at, .pivot = {0.5f, 0.9f}});
    card.Add<Swinging>();
    made.card = card;
    made.picture = card.Image(
        {.name = "picture", .picture = picture, .at = {0, 8}, .size = {120, 120}, .keepsAspect = true});
    made.count = card.Text({.name = "count",
                            .text = std::to_string(count),
                            .at = {0, -82},
                            .size = {180, 70},
                            .fontSize = 62,
                            .color = TextColor});
    return made;
}

ui::Made<ui::Image> AddShopCard(const ui::Builder& build, Vec2 at, Vec2 size, bool isGold) {
    return build.Panel({.picture = isGold ? "ui/shop_card_gold" : "ui/shop_card", .at = at, .size = size});
}

// ---- order and motion

void ShrinkToWidth(const ui::Made<ui::RectTransform>& row, float width) {
    row.Add<WidthLimit>()->width = width;
}

ui::Made<ui::RectTransform> Part(const ui::Builder& build, int order, Vec2 at) {
    auto part = build.Empty({.name = "part", .at = at});
    // What is put into the part comes into view together, later for a higher order.
    Follow(part, order);
    return part;
}

} // namespace Popup
