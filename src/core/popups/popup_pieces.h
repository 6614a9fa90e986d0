#pragma once

#include <string>

#include "core/popups/chick.h"
#include "engine/ui/builder.h"

// What pop-ups are built from, so that they belong to one home. Each pop-up is a thing, not a panel with two
// buttons: a shop, a shelf, a gift. Behind it lies light, the chick is never far, and one green button says
// how to go on.
//
//     Ref<PopupGift> Recipe(ui::Builder& build) {
//         auto place = build.Empty({.name = "gift", .anchor = ui::Fill});
//         auto popup = place.Add<PopupGift>();
//         Popup::AddLight(place, {.mood = Popup::Mood::Win});
//         auto box = place.Panel({.picture = "ui/panel", .size = {900, 640}});
//         Popup::AddRibbon(box, {.key = "reward", .hue = Popup::Hue::Blue});
//         Popup::AddChick(box, {.at = {-380, 330}, .face = Popup::Chick::Face::Happy});
//         box.Text({.text = "250", .at = {0, -60}, .fontSize = 88, .style = Popup::Letters(Popup::Hue::Yellow)});
//         Popup::AddMainButton(box, {.key = "continue"}).OnClick(popup, &PopupGift::Collect);
//         return popup;
//     }
//
// Everything that matters lies in the middle 1410 x 1050. A pop-up appears and closes by PopupBase's
// AnimateShow() and AnimateClose(); what stands in a Part() follows it, one after the other.
namespace Popup {

// The families of the palette; each has letters, ribbons and stickers of its own.
enum class Hue { Red, Blue, Green, Yellow, Purple, Magenta, Orange, Turquoise, Brown, Ink };
engine::Color OutlineOf(Hue hue); // its darkest colour

// Of plain texts on panels.
constexpr engine::Color TextColor{0.3f, 0.2f, 0.4f, 1};

// Fat white letters with an outline of that hue, for titles and numbers on pictures.
engine::TextStyle Letters(Hue hue);

// ---- behind the thing: its light has the opposite hue
enum class Mood { Calm, Win, Hard, Night, Garden, Sea };
struct LightSettings {
    Mood mood = Mood::Calm;
    engine::Vec2 at{0};
    float size = 1800;
    bool hasRays = true;
};
engine::ui::Made<engine::ui::RectTransform> AddLight(const engine::ui::Builder& build,
                                                     const LightSettings& settings);
// How fast its rays turn, clockwise. They do so slowly by themselves.
void TurnRays(engine::ui::RectTransform& light, float degreesPerSecond);
// Paper that falls over the whole screen, where there is something to celebrate.
void AddConfetti(const engine::ui::Builder& build);
// Rays behind one thing on a panel, white or of another colour.
void AddGlow(const engine::ui::Builder& build, engine::Vec2 at, float size,
             engine::Color color = engine::White);

// ---- wood: shelves, sills and signs of 34 to 96 high, with their shadow on the wall
constexpr bool NoShadow = false; // of a plank that hangs on no wall
engine::ui::Made<engine::ui::Image> AddPlank(const engine::ui::Builder& build, engine::Vec2 at,
                                             engine::Vec2 size, bool hasShadow = true);
engine::ui::Made<engine::ui::Image> AddPost(const engine::ui::Builder& build, engine::Vec2 at,
                                            engine::Vec2 size);

// A washing line between two posts that stand `width` apart. `at` lies between their feet; `below`: how much
// further down the posts go.
void AddWashingLine(const engine::ui::Builder& build, engine::Vec2 at, float width = 980, float below = 0);

// ---- titles
struct RibbonSettings {
    std::string key, text;
    engine::Vec2 at{0, 6}; // its middle, from the upper edge of what it lies on
    float width = 680;     // the title gets 176 less, and shrinks
    Hue hue = Hue::Red;    // red, blue, green, purple, magenta or orange
    engine::ui::Anchor anchor = engine::ui::Top;
};
engine::ui::Made<engine::ui::Text> AddRibbon(const engine::ui::Builder& build,
                                             const RibbonSettings& settings);

// ---- buttons: what isn't set is that of their kind
// The green one that goes on: 540 x 156, in the middle of the lower edge of what it lies on, and it breathes.
// One for a pop-up.
engine::ui::Made<engine::ui::Button> AddMainButton(const engine::ui::Builder& build,
                                                   engine::ui::ButtonSettings settings);
// Moves a main button to the middle of what it lies on, where one that stood beside it is left out.
void CenterMainButton(engine::Ref<engine::ui::Button> button);
enum class ButtonKind { Pay, Ad, Plain, Leave };
// Yellow, purple with a film's clapper, blue, red.
engine::ui::Made<engine::ui::Button> AddButton(const engine::ui::Builder& build, ButtonKind kind,
                                               engine::ui::ButtonSettings settings);
// At the upper right corner of what it lies on. It does nothing by itself: OnClick(popup, &MyPopup::...).
engine::ui::Made<engine::ui::Button> AddCloseButton(const engine::ui::Builder& build,
                                                    engine::Vec2 at = {-20, -20},
                                                    engine::ui::Anchor anchor = engine::ui::TopRight);
// With an icon, as those along the edges of a screen.
engine::ui::Made<engine::ui::Button> AddRoundButton(const engine::ui::Builder& build, const std::string& name,
                                                    const std::string& icon, engine::ui::Anchor anchor,
                                                    engine::Vec2 at);
// A small button takes touches beyond its edges, too: it should reach over 7 mm on a small phone.
void WidenReach(const engine::ui::Builder& button, engine::Vec2 by);

// ---- small things that tell a number
struct Sticker {
    engine::Ref<engine::ui::Image> back; // a star; hide its object to hide all
    engine::Ref<engine::ui::Text> text;
};
struct StickerSettings {
    std::string text; // a number: "+70%"
    engine::Vec2 at{0};
    float size = 190;
    Hue hue = Hue::Red; // or yellow
    std::string icon;   // above the number
    engine::ui::Anchor anchor;
};
Sticker AddSticker(const engine::ui::Builder& build, const StickerSettings& settings);

// How many one owns: a blue pill that grows with its number.
engine::ui::Made<engine::ui::Text> AddBadge(const engine::ui::Builder& build, engine::Vec2 at,
                                            const std::string& text = "");

struct GoalCard {
    engine::Ref<engine::ui::RectTransform> card;
    engine::Ref<engine::ui::Image> picture;
    engine::Ref<engine::ui::Text> count;
};
// Hangs on its peg from `at`, and swings as it comes.
GoalCard AddGoalCard(const engine::ui::Builder& build, engine::Vec2 at, const std::string& picture = "",
                     int count = 0);

// The panel of a thing for sale, cream or gold.
engine::ui::Made<engine::ui::Image> AddShopCard(const engine::ui::Builder& build, engine::Vec2 at,
                                                engine::Vec2 size, bool isGold = false);

// ---- order and motion
// A row that holds as much as comes: beyond this width it gets smaller.
void ShrinkToWidth(const engine::ui::Made<engine::ui::RectTransform>& row, float width);
// What is built in it appears after the pop-up, each part 0.08 s later than the one before it. `order`: from
// 1 on.
engine::ui::Made<engine::ui::RectTransform> Part(const engine::ui::Builder& build, int order,
                                                 engine::Vec2 at = {0, 0});

} // namespace Popup
