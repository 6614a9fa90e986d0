/*
 * Spreads milk from cell to cell. FillMilk shows a flow for each side that has newly opened to a
 * full neighbour, or for the gate, and starts FlowIn once. FlowIn then raises two flags on the
 * slot: isFillSweet at the end of the frame, which opens slanting ways past this cell, and
 * IsFilledSweet about a quarter of a second later, which makes it a source for its neighbours.
 * FillMilkTile shows the layer and leaves both flags alone.
 */
#include "classic/board/slot_milk.h"

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/levels/content_assistant.h"
#include "classic/play/game_main.h"
#include "engine/lists.h"

namespace classic {

using engine::Vec3;

namespace {

engine::Routine StayBusy(float seconds) {
    Busy filling(&BusyCounters::fillingMilkEffectCount);
    co_await engine::Seconds{seconds};
}

} // namespace

void SlotMilk::Created() { slot = object->Get<Slot>(); }

void SlotMilk::GenerateMilkLayer() {
    MilkLayer = game::NewItem("MilkLayer", *object);
    Show(false);
}

void SlotMilk::Show(bool shown) {
    if (MilkLayer) MilkLayer->SetActive(shown);
}

void SlotMilk::FillMilkTile() { Show(true); }

bool SlotMilk::IsOpen(Side side) const {
    const auto flows = [&](Side beside) { return (*slot)[beside] && (*slot)[beside]->isFillSweet; };
    // A straight side needs just a cell there. A slanting one also needs its vertical or
    // horizontal neighbour to exist with isFillSweet set, so milk can't slip between two dry
    // cells.
    return (*slot)[side] && (!Utils::IsDiagonalSide(side) || flows(Utils::SideVertical(side)) ||
                             flows(Utils::SideHorizontal(side)));
}

bool SlotMilk::ComesFrom(Side side) const { return IsOpen(side) && (*slot)[side]->IsFilledSweet; }

// Where it comes in from now on; on slanting ways only if there is no straight one.
std::vector<Side> SlotMilk::EnterNewSides() {
    std::vector<Side> sides;
    const auto add = [&](Side side) {
        if (engine::Contains(fillingSide, side)) return;
        fillingSide.push_back(side);
        sides.push_back(side);
    };
    const auto board = BoardManager::main();
    if (slot->x == board->boardData->gateEnterX && slot->y == board->boardData->gateEnterY)
        add(board->GetGateDirection(slot->x, slot->y));
    for (Side side : Utils::straightSides)
        if (ComesFrom(side)) add(side);
    // Just the sides added by this call count, so a later call without a new straight side goes on
    // to the slanting ones.
    if (!sides.empty()) return sides;
    for (Side side : Utils::slantedSides)
        if (ComesFrom(side)) add(side);
    return sides;
}

void SlotMilk::FillMilk() {
    constexpr float fillingMilkEffectTime = 1.017f;
    if (slot->IsFilledSweet) return;
    const std::vector<Side> sides = EnterNewSides();
    Show(false);
    for (Side side : sides) {
        const auto kind = Utils::IsDiagonalSide(side) ? SpawnStringEffectType::FillingSweetMilkDiagonal
                                                      : SpawnStringEffectType::FillingSweetMilk;
        // The picture points the way the milk runs: entering from the top, it is turned to the
        // bottom.
        if (auto flow = ShowEffectOn(*object, kind, Vec3(0), fillingMilkEffectTime))
            flow->SetLocalEuler({0, 0, Utils::AngleOf(Utils::MirrorSide(side))});
        Run(StayBusy(fillingMilkEffectTime));
    }
    if (isFlowing) return;
    isFlowing = true;
    Run(FlowIn());
}

engine::Routine SlotMilk::FlowIn() {
    // Cells asked later in this same frame don't yet see this one as flowing.
    co_await engine::EndOfFrame{};
    slot->isFillSweet = true;
    co_await engine::Seconds{0.12};
    fillMilkFrameCount++;
    co_await engine::Seconds{0.12};
    Show(true);
    slot->IsFilledSweet = true;
    const auto board = BoardManager::main();
    if (board->boardData->IsExitPosition(slot->x, slot->y)) board->StartEffectCreamTrailGateFillMilk(false);
}

} // namespace classic
