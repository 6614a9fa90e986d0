#pragma once

#include <functional>

#include "core/player/match3_enums.h"
#include "core/scenes/input_handler.h"
#include "engine/motion/tween.h"
#include "engine/template.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

// A balloon that crosses the level after the third move, with a gift, and when five moves are left, with more
// of them. Who taps it gets that for an ad. A swipe that begins on it is meant for the board below.
class AirBalloonController : public engine::Component, public engine::Draggable {
public:
    // ---- set up by its look
    engine::Ref<engine::ui::RectTransform> airBalloon, leftPoint, rightPoint;
    engine::Ref<engine::ui::CanvasGroup> group; // all of it
    engine::Ref<engine::ui::Image> giftImage;
    engine::Ref<engine::ui::Text> giftText;
    engine::Ref<engine::SceneObject> lightTrans; // turns while it flies
    engine::Ref<engine::SceneObject> moveObject; // seen on one with moves
    engine::Ease customEase = engine::Ease::Linear;

    // ---- set up by the level screen
    std::function<bool()> isPlaying;        // else nothing flies
    std::function<void(int)> AddMoveAction; // to the board that is played
    std::function<bool()> isOfLiveFlow;     // else coins go to the purse of rooms and cars
    engine::Ref<game::InputHandler> boardTouches;

    // The counters of the running board, each time they are shown. One flight at a time, one for each time
    // that a count is reached.
    void CountMoves(int made, int left);
    void ShowAirBalloon(bool withMoves);
    void OnClickAirBalloon();
    void Hide();

    void Update() override;
    void DragBegan(const engine::Pointer& pointer) override;
    void Dragged(const engine::Pointer& pointer) override { boardTouches->Dragged(pointer); }
    void DragEnded(const engine::Pointer& pointer) override { boardTouches->Released(pointer); }

private:
    void ChooseGift();
    void SetGift(PowerupType type, int count, const std::string& picture);
    void Pay();

    bool moveBalloon = false;
    PowerupType powerUp = PowerupType::None; // of the gift; none: coins
    int amount = 0;
    int launchedAt = -1; // how many moves were made when it was last due
    engine::Tween flight;
};

extern const engine::Template<AirBalloonController> AirBalloon;

} // namespace ZVMatch3
