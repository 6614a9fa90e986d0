#pragma once

#include "core/scenes/component_pool.h"
#include "match3/view/powerups/item_style_set.h"
#include "match3/view/powerups/powerups_db.h"

namespace ZVMatch3 {

class GameScreen;
class PowerupsPanel;

// The button of a power-up beside the board: how many there are, or that they can be bought.
class PowerupsPanelPowerup : public engine::Component {
public:
    // ---- set up by its look
    engine::Ref<engine::ui::Image> image;
    engine::Ref<engine::ui::Text> countLabel;
    engine::Ref<engine::SceneObject> countBadge, buyBadge; // one of them is seen
    engine::Ref<engine::SceneObject> arrowAnimator;        // points at it
    ItemStyleSet activeStyle, notActiveStyle;

    void Init(PowerupsDB::PowerupDefinition& powerup, engine::Ref<PowerupsPanel> panel);
    void ShowArrow(); // if there is one to use
    void ButtonCallback_OnPressed();

    PowerupsDB::PowerupDefinition* powerup = nullptr;

private:
    engine::Ref<PowerupsPanel> panel;
};

// All of them in a column, the first one on top.
class PowerupsPanel : public engine::Component {
public:
    ComponentPool<PowerupsPanelPowerup> powerupsPool; // set up by its look
    engine::Ref<GameScreen> gameScreen;
    std::vector<engine::Ref<PowerupsPanelPowerup>> powerups;

    void Init(engine::Ref<GameScreen> gameScreen);
    void Refresh(); // the counts may have changed
    void ReinitPowerups() { Refresh(); }
    void ShowArrowsOnAvailablePowerups();

    void Enabled() override { Refresh(); }
};

extern const engine::Template<PowerupsPanel> PowerupsPanelTemplate;

} // namespace ZVMatch3
