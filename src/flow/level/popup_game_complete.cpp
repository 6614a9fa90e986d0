/*
 * Shows the title of a finished board and goes away without a touch. Show resets turnPlay and
 * starts Play, which waits, plays the letters and closes.
 */
#include "flow/level/popup_game_complete.h"

#include "core/player/player_data.h"
#include "effects/letters/text_effect_level_complete.h"
#include "engine/ui/builder.h"

namespace game {

void PopupGameComplete::Show() {
    PlayerData::Current().match3Data.turnPlay = 0;
    Run(Play());
}

engine::Routine PopupGameComplete::Play() {
    co_await engine::Seconds{0.25};
    const auto title = engine::Instantiate(TextEffectLevelCompleteTemplate, object);
    // Undoes the parent's scale: at a world scale of 0.01 the title gets 100, and so ends up at 1.
    title->object->SetLocalScale(1.0f / object->WorldScale()); // it is measured in units of the world
    title->Play();
    co_await engine::Seconds{3.2};
    canClose = true;
    CloseInternal();
}

namespace {

engine::Ref<PopupGameComplete> Recipe(engine::ui::Builder& build) {
    return build.Empty({.name = "level complete", .anchor = engine::ui::Fill}).Add<PopupGameComplete>();
}

} // namespace

const engine::Template<PopupGameComplete> GameComplete{"PopupGameComplete", Recipe};

} // namespace game
