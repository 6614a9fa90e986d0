#pragma once

#include "engine/template.h"
#include "flow/looks/pre_game_look.h"
#include "match3/board/levels/booster_config.h"

namespace ZVMatch3 {

// A start booster that the player may take into a level: how many there are, or that it is free for a while,
// and whether it is chosen. Who shows it decides what a tap does, and needn't draw it anew.
class PreGameDialogBoosterPrefab : public engine::Component {
public:
    struct BoosterDefinition {
        BoosterConfig config;
        bool active = false; // chosen for the coming level
    };
    BoosterDefinition booster;
    engine::Callback<BoosterDefinition&> onClick;
    game::ShelfBooster look;

    // An arrow points at it before a stage that was played already and not won.
    void Init(const BoosterConfig& boosterConfig, bool wasStagePlayed = false, bool resetSelection = false);
    void Refresh(); // the counts may have changed
    void ButtonCallback_OnClick();

    bool IsUnlimited() const { return isUnlimited; } // as it is shown: its time may have ended since
    bool IsActive() const { return booster.active; }
    const BoosterConfig& GetBooster() const { return booster.config; }

private:
    bool wasPlayed = false, isUnlimited = false;
};

extern const engine::Template<PreGameDialogBoosterPrefab> PreGameBooster;

} // namespace ZVMatch3
