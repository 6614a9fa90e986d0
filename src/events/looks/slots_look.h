#pragma once

#include <vector>

#include "core/popups/popup_pieces.h"
#include "events/daily/slot_machine.h"

// The slot machine is a stove: what bakes behind its three windows is what one gets.
namespace game {

// Pictures of the items, the jackpot first.
extern const char* const SlotsPictures[SlotMachine::ItemCount];

// The banner with the jackpot's news; it comes from above.
struct JackpotLook {
    engine::Ref<engine::ui::RectTransform> banner;
    engine::Ref<engine::ui::Text> NickNameLabel, AgoLabel;
};

struct SlotsLook {
    engine::Ref<engine::ui::RectTransform> SlotItems;   // the parent of the reels
    engine::Ref<engine::ui::RectTransform> reels[3];    // their windows: only what is within 228 x 256 shows
    std::vector<engine::Ref<engine::ui::Image>> lights; // nine flames: LightFlame
    engine::Ref<engine::ui::Button> BtnSpin, BtnPayTable, BtnClose;
    engine::Ref<engine::ui::Button> ribbon; // with the machine's name; it calls the banner
    JackpotLook jackpot;
    engine::Ref<engine::ui::Text> WonLabel, CostLabel;
    engine::Ref<engine::SceneObject> SpinningObject, RestingObject; // the chick: excited, calm
};
SlotsLook AddSlotsLook(const engine::ui::Builder& place);
void LightFlame(engine::Ref<engine::ui::Image> flame, bool isOn);

// What three, two or one of an item pay: a recipe on the wall.
struct PayTableLook {
    engine::Ref<engine::ui::RectTransform> panel;
    // By item and count - 1; none where it pays nothing.
    engine::Ref<engine::ui::Text> prizes[SlotMachine::ItemCount][3];
    engine::Ref<engine::ui::Button> close;
};
PayTableLook AddPayTableLook(const engine::ui::Builder& place);

} // namespace game
