#pragma once

#include "core/popups/popup_pieces.h"

// What several dialogs of the screen stack are built from.

namespace ZVMatch3 {

constexpr engine::Color BoardInk{0.25f, 0.2f, 0.42f, 1}; // the colour of letters on a light board

// Covers the whole screen in shadow, and keeps touches from what lies below: build the dialog on it.
engine::ui::Made<engine::ui::Image> AddShade(const engine::ui::Builder& build, const std::string& name);

// The garden, behind a screen that has nothing else to show; in the evening it steps back behind cards and
// boards.
enum class DayTime { Noon, Evening };
void AddGarden(const engine::ui::Builder& place, DayTime time);

// Hears a tap anywhere on the screen.
engine::ui::Made<engine::ui::Button> AddTapArea(const engine::ui::Builder& build, const std::string& name);
// "Tap to continue", so far above the screen's middle.
engine::ui::Made<engine::ui::Text> AddTapHint(const engine::ui::Builder& place, float y);

// A board on a post, with an arm for each answer; or one arm in the middle.
struct Signpost {
    engine::Ref<engine::ui::Text> header, text;
    engine::Ref<engine::ui::Button> yes, no, ok; // their labels: yes->label
    engine::Ref<engine::SceneObject> ribbon;     // with the header
    std::vector<engine::Ref<engine::SceneObject>> yesNoArms, okArms;

    std::vector<engine::Ref<engine::SceneObject>> AllArms() const;
};
Signpost AddSignpost(const engine::ui::Builder& place);

// The back key does what the dialog's close button does.
void CloseOnBack(const engine::ui::Builder& dialog, engine::Ref<engine::ui::Button> close);

// What costs coins here shows gems in the live game, whose looks these dialogs share.
void ShowCoinsForGems(engine::SceneObject& place);

// Shows a share, from 0 to 1.
engine::ui::Made<engine::ui::Slider> AddProgressBar(const engine::ui::Builder& place, engine::Vec2 at,
                                                    float width);

// What the player owns: a pill at the upper edge, with its picture.
engine::Ref<engine::ui::Text> AddCounter(const engine::ui::Builder& place, engine::Vec2 at,
                                         const std::string& picture);

} // namespace ZVMatch3
