/*
 * Runs board actions in small steps of time and writes down when cells are hit. The constructor
 * puts a recording component into the slots, Run moves the clocks and the action manager on, and
 * HitTimes turns the records into a picture of the board. Slots are not updated here, so pieces
 * don't fall between hits.
 */
#include "effect_board.h"

#include <cmath>

#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

struct EffectBoard::Witness : SlotComponent {
    static constexpr ComponentKind Kind = ComponentKind::Other;
    Witness() : SlotComponent(Kind, 1000, {.isIdle = true}) {}
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams&) override {
        times.push_back(slot->game.board.currentTime);
        return {};
    }
    std::vector<float> times;
};

EffectBoard::EffectBoard(std::string_view text) : TestBoard(text) {
    // HitTimes reads this component without a null check, so a slot must not be left out.
    for (Slot* slot : board.sortedSlotsUpdateList) slot->AddComponent(board.New<Witness>());
    Match3Settings::Instance().collectPointsActionSettings.enabled = false; // they are actions too
}

void EffectBoard::Run(float seconds, float stepTime) {
    board.currentDeltaTime = app.clock.deltaTime = stepTime;
    // Half a step of slack keeps rounding from adding or losing a step: 0.02 seconds in steps of
    // 0.005 end at 0.0175, which gives four steps.
    for (float end = board.currentTime + seconds - stepTime / 2; board.currentTime < end;) {
        board.currentTime += stepTime;
        board.currentFrameIndex++;
        board.actionManager.OnUpdate(stepTime);
    }
}

// Gives up after 60 seconds of board time, so an endless effect shows as a large result instead of
// a hang.
float EffectBoard::RunToEnd(float stepTime) {
    const float start = board.currentTime;
    while (board.actionManager.ActionCount() > 0 && board.currentTime - start < 60) Run(stepTime, stepTime);
    return board.currentTime - start;
}

// Rounds board time to the nearest unit: with 0.1, hits at 0.02 and 0.31 are written 0,3.
std::string EffectBoard::HitTimes(float unit) const {
    std::string text;
    for (int y = board.size.y - 1; y >= 0; y--)
        for (int x = 0; x < board.size.x; x++) {
            const Slot* slot = game.GetSlot({x, y});
            std::string times;
            if (slot)
                for (float time : slot->GetSlotComponent<Witness>()->times)
                    times += (times.empty() ? "" : ",") + std::to_string(std::lround(time / unit));
            text += !slot ? "#" : times.empty() ? "-" : times;
            text += x + 1 < board.size.x ? " " : "\n";
        }
    return text;
}

int EffectBoard::LockedCells() const {
    int count = 0;
    for (const Slot* slot : board.sortedSlotsUpdateList) count += slot->LockCount() > 0;
    return count;
}

} // namespace ZVMatch3
