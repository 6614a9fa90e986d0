#pragma once

#include "core/popups/popup_base.h"
#include "core/scenes/component_pool.h"
#include "engine/curve.h"
#include "engine/template.h"
#include "match3/view/screen/pre_game_goal.h"

namespace ZVMatch3 {

// Tells the goals as a stage begins: a banner drops in, stays a moment, and lifts out. The opener starts the
// play by its postAnimateHideEvent.
class PopupGameMessageStart : public Popup::PopupBase {
public:
    float delayTime = 2, dropTime = 0.5f, idleTime = 1.5f, liftTime = 0.5f; // seconds
    engine::Curve dropCurve, liftCurve;
    engine::Ref<engine::ui::RectTransform> bgTransform;     // the banner
    engine::Ref<engine::ui::RectTransform> targetTransform; // where it drops to
    ComponentPool<PreGameDialogGoalsPrefab> goalsPool;

    void Started() override;
    void Show() override;
    void Close(bool forceDestroying) override;

private:
    engine::Routine Stay();

    engine::Vec2 sourcePos{0};
};

extern const engine::Template<PopupGameMessageStart> GameMessageStart;

} // namespace ZVMatch3
