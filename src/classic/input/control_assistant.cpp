#include "classic/input/control_assistant.h"

#include <cmath>

#include "classic/board/board_manager.h"
#include "classic/input/animation_assistant.h"
#include "classic/pieces/bomb_mix_effect.h"
#include "classic/play/cream_trail.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "core/popups/popup_system.h"
#include "engine/input/input.h"

namespace classic {

using engine::Ref;
using engine::Vec2;
using engine::Vec3;

ControlAssistant::Finger ControlAssistant::TheFinger() {
    const engine::Input& input = engine::Input::Get();
    if (input.touches.empty())
        return {input.mousePosition, input.IsMouseDown() && !input.WasMouseReleased(),
                input.WasMousePressed()};
    const engine::Touch& touch = input.touches.front();
    bool isDown = touch.phase != engine::TouchPhase::Ended && touch.phase != engine::TouchPhase::Canceled;
    return {touch.position, isDown, touch.phase == engine::TouchPhase::Began};
}

bool& ControlAssistant::EnableDiagonicSwap() {
    struct Flag {
        bool isSet = false;
    };
    return engine::App::Get().Own<Flag>().isSet;
}

Ref<Slot> ControlAssistant::SlotAt(Vec2 screenPosition) const {
    auto board = BoardManager::main();
    if (!controlCamera || !board || !board->slotGroup) return {};
    Vec3 at = board->slotGroup->ToLocal(controlCamera->ScreenToWorld(Vec3(screenPosition, 0)));
    return board->GetSlot(int(std::floor(at.x / BoardManager::slotoffset + MaxWidth / 2.0f)),
                          int(std::floor(at.y / BoardManager::slotoffset + MaxHeight / 2.0f)));
}

Ref<Slot> ControlAssistant::GetSlotFromTouch() const {
    const engine::Input& input = engine::Input::Get();
    if (!input.touches.empty()) return SlotAt(input.touches.front().position);
    return SlotAt(input.mousePosition);
}

bool ControlAssistant::IsNeighbour(const Slot& cell) const {
    auto chosen = pressedChip ? pressedChip.Get()->Cell() : Ref<Slot>();
    return chosen && std::ranges::any_of(Utils::straightSides,
                                         [&](Side side) { return (*chosen)[side].Get() == &cell; });
}

void ControlAssistant::Update() {
    auto game = GameMain::main();
    const engine::Clock& clock = engine::App::Get().clock;
    if (clock.timeScale == 0 || !game || game->isGameResult) return;
    if (pressedChip && game->IsPlaying() && (waitingTimeAfterFirstTap += clock.deltaTime) > waitingLimitTime)
        ReleasePressedChip();
    Handle(TheFinger());
}

void ControlAssistant::Press(Ref<Chip> chip, Vec2 at) {
    pressedChip = chip;
    pressPoint = at;
    waitingTimeAfterFirstTap = 0;
    hasShaken = false;
}

void ControlAssistant::CheckCantSwap(Ref<Slot> under) {
    if (under && !under->block) return;
    if (!std::exchange(hasShaken, true)) AnimationAssistant::main()->ShakeChip(pressedChip.Get());
}

void ControlAssistant::Handle(const Finger& finger) {
    if (!finger.isDown) return;
    Ref<Slot> cell = SlotAt(finger.position);
    if (finger.hasCome) {
        Ref<Chip> chip = cell ? cell->GetChip() : Ref<Chip>();
        if (pressedChip && chip && IsNeighbour(*cell)) return CheckSwap(finger.position - pressPoint);
        if (!cell || (pressedChip && !chip)) return;
        Press(chip, finger.position);
    }
    if (!pressedChip) return;
    CheckCantSwap(cell);
    if (cell)
        CheckSwap(finger.position - pressPoint);
    else
        ReleasePressedChip();
}

bool ControlAssistant::MaySwap() const {
    auto game = GameMain::main();
    auto popups = Popup::PopupSystem::Instance();
    return game->canSwap && game->IsPlaying() && !game->PauseControl && game->CanIWait() &&
           !game->creamTrail->isConnectedCreamTrail && game->isTurnResultEnd && game->MoveCount() > 0 &&
           !game->goals->IsGameSuccess(true) && !game->canBombCandyFactory &&
           !(popups && popups->IsShowingPopup()) && Slot::isFirstJellyComplete();
}

void ControlAssistant::CheckSwap(Vec2 move) {
    if (!MaySwap()) return ReleasePressedChip();
    float length = glm::length(move);
    Ref<Chip> chip = pressedChip.Get();
    if (length < swapMinimumMagnitude || GameMain::main()->isTutorial) {
        if (!chip) return;
        if (chip->Cell() && !chip->Cell()->canBeControl) return ReleasePressedChip();
        return chip->OnClick();
    }
    auto angleTo = [&](Side side) {
        Vec2 way(float(Utils::SideOffsetX(side)), float(Utils::SideOffsetY(side)));
        return glm::degrees(
            std::acos(engine::Clamp(glm::dot(way, move) / (glm::length(way) * length), -1, 1)));
    };
    if (EnableDiagonicSwap()) {
        auto best = std::ranges::min_element(Utils::allSides, {}, angleTo);
        if (chip && angleTo(*best) <= 45) chip->Swap(*best);
    } else {
        // At exactly 45 degrees there are two: the second finds the first one going on.
        for (Side side : Utils::straightSides)
            if (angleTo(side) <= 45) Swipe(side);
    }
    ReleasePressedChip();
}

void ControlAssistant::Swipe(Side side) {
    Ref<Chip> chip = pressedChip.Get();
    Ref<Slot> cell = chip ? chip->Cell() : Ref<Slot>();
    if (!cell) return;
    Ref<Slot> near = (*cell)[side];
    if (near && !near->canBeControl) return;
    if (chip->chipType != ChipType::CandyChip || !GameMain::main()->CanIMatch()) return chip->Swap(side);
    if (cell->block || !near) return;
    Ref<Chip> other = near->GetChip();
    if (other && other->chipType == ChipType::MouseChip) return;
    if (other && !near->block && BombMixEffect::ContainsPair(ChipType::CandyChip, other->chipType))
        return chip->Swap(side);
    Roll(*chip, side);
}

// A candy isn't swapped, it rolls.
void ControlAssistant::Roll(Chip& candy, Side side) {
    auto game = GameMain::main();
    game->TurnStart();
    BombMixEffect::Roll(candy, side);
    game->TurnEnd(true);
}

} // namespace classic
