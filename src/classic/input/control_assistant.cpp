/*
 * Follows one pointer from its press on a cell to its release and turns its path into a swap, a
 * roll or a click on the pressed piece. Update runs FollowFinger, which picks the pointer and
 * hands its data to Handle; a second press on a neighbour and a drag both end in CheckSwap.
 * pressedChip and pressPoint carry the touch from frame to frame, and moves are measured from
 * pressPoint, so Press has to come before Drag.
 */
#include "classic/input/control_assistant.h"

#include <cmath>

#include "classic/board/board_manager.h"
#include "classic/input/animation_assistant.h"
#include "classic/pieces/bomb_mix_effect.h"
#include "classic/play/cream_trail.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "core/popups/popup_system.h"

namespace classic {

using engine::Ref;
using engine::Vec2;
using engine::Vec3;

bool& ControlAssistant::EnableDiagonicSwap() {
    struct Flag {
        bool isSet = false;
    };
    return engine::App::Get().Own<Flag>().isSet;
}

Ref<Slot> ControlAssistant::SlotAt(Vec2 screenPosition) const {
    const auto board = BoardManager::main();
    if (!controlCamera || !board || !board->slotGroup) return {};
    // The grid's middle is the group's origin. With 9 columns, x = 0 gives floor(4.5) = 4, the
    // middle one. Rounding down matters left of the board: -0.1 becomes -1, where a plain cast
    // would give column 0.
    const Vec3 at = board->slotGroup->ToLocal(controlCamera->ScreenToWorld(Vec3(screenPosition, 0)));
    return board->GetSlot(int(std::floor(at.x / BoardManager::slotoffset + MaxWidth / 2.0f)),
                          int(std::floor(at.y / BoardManager::slotoffset + MaxHeight / 2.0f)));
}

Ref<Slot> ControlAssistant::GetSlotFromTouch() const {
    return hasPointed ? SlotAt(input->Position(fingerId)) : Ref<Slot>();
}

// Cells are compared by address, along the straight sides only, even while diagonal swaps are on.
bool ControlAssistant::IsNeighbour(const Slot& cell) const {
    const auto chosen = pressedChip ? pressedChip.Get()->Cell() : Ref<Slot>();
    return chosen && std::ranges::any_of(Utils::straightSides,
                                         [&](Side side) { return (*chosen)[side].Get() == &cell; });
}

void ControlAssistant::Update() {
    hasPointed = false;
    const auto game = GameMain::main();
    const engine::Clock& clock = engine::App::Get().clock;
    if (clock.timeScale == 0 || !game || game->isGameResult) {
        isFollowing = false; // a touch that play has cut short means nothing when it goes on
        return;
    }
    // The wait counts from the press, also while the finger is down. Once it has run out, Drag
    // finds no piece and does nothing until the next press.
    if (pressedChip && game->IsPlaying()) {
        waitingTimeAfterFirstTap += clock.deltaTime;
        if (waitingTimeAfterFirstTap > waitingLimitTime) ReleasePressedChip();
    }
    FollowFinger();
}

void ControlAssistant::FollowFinger() {
    if (!input) return;
    const bool hasCome = !isFollowing;
    if (hasCome) {
        // A press that isn't on a cell is passed over, so Handle can rely on a cell under
        // startPosition when hasCome is true.
        const Finger* press = input->NewPress([this](Vec2 at) { return bool(SlotAt(at)); });
        if (!press) return;
        fingerId = press->pointerId;
    }
    const Finger finger = *input->GetPointerData(fingerId);
    // A press and release may fall into one frame: then Handle gets both at once and nothing is
    // followed afterwards.
    isFollowing = finger.isDown;
    const bool isMouse = fingerId == 0;
    hasPointed = isMouse ? hasCome : !finger.isDown && !finger.isCanceled;
    Handle(finger, hasCome);
}

void ControlAssistant::Press(Ref<Chip> chip, Vec2 at) {
    pressedChip = chip;
    pressPoint = at;
    waitingTimeAfterFirstTap = 0;
    hasShaken = false;
}

void ControlAssistant::CheckCantSwap(Ref<Slot> under) {
    // A free cell is no reason to shake; a blocked one or none at all is. hasShaken stays set
    // until the next Press.
    if (hasShaken || (under && !under->block)) return;
    hasShaken = true;
    AnimationAssistant::main()->ShakeChip(pressedChip.Get());
}

void ControlAssistant::Handle(const Finger& finger, bool hasCome) {
    if (hasCome) {
        const Ref<Slot> cell = SlotAt(finger.startPosition); // it may have moved on since
        const Ref<Chip> chip = cell->GetChip();
        // The way from the old press to the new one serves as the swipe, so it points from the
        // chosen piece to its neighbour. Press is left out here because it would replace the
        // chosen piece and its starting point.
        if (pressedChip && chip && IsNeighbour(*cell)) return CheckSwap(finger.startPosition - pressPoint);
        if (pressedChip && !chip) return;
        Press(chip, finger.startPosition);
    }
    Drag(finger);
}

// Also as the finger leaves: a quick swipe moves in its last moment, or only then. By that time it may be
// beyond the board's edge.
void ControlAssistant::Drag(const Finger& finger) {
    if (!pressedChip) return;
    if (finger.isCanceled) return ReleasePressedChip();
    const Vec2 move = finger.position - pressPoint;
    const bool isSwipe = glm::length(move) >= swapMinimumMagnitude;
    // Lifting the finger short of a swipe changes nothing, so the piece stays chosen for a tap on
    // its neighbour.
    if (!finger.isDown && !isSwipe) return;
    const Ref<Slot> cell = SlotAt(finger.position);
    // Past the board's edge a swipe still counts by its direction. A short move off the cells
    // shakes the piece and lets it go.
    if (cell || !isSwipe) CheckCantSwap(cell);
    if (cell || isSwipe)
        CheckSwap(move);
    else
        ReleasePressedChip();
}

// Without a popup system no popup counts as open. When this is false, CheckSwap drops the chosen
// piece instead of keeping the move for later.
bool ControlAssistant::MaySwap() const {
    const auto game = GameMain::main();
    const auto popups = Popup::PopupSystem::Instance();
    return game->canSwap && game->IsPlaying() && !game->PauseControl && game->CanIWait() &&
           !game->creamTrail->isConnectedCreamTrail && game->isTurnResultEnd && game->MoveCount() > 0 &&
           !game->goals->IsGameSuccess() && !game->canBombCandyFactory &&
           !(popups && popups->IsShowingPopup()) && SlotJelly::isFirstJellyComplete();
}

void ControlAssistant::Tap() {
    const Ref<Chip> chip = pressedChip.Get();
    if (!chip) return;
    if (chip->Cell() && !chip->Cell()->canBeControl) return ReleasePressedChip();
    chip->OnClick();
}

void ControlAssistant::CheckSwap(Vec2 move) {
    if (!MaySwap()) return ReleasePressedChip();
    const float length = glm::length(move);
    // This also keeps a length of zero away from the division below.
    if (length < swapMinimumMagnitude || GameMain::main()->isTutorial) return Tap();
    const auto angleTo = [&](Side side) {
        const Vec2 way(Utils::WayTo(side));
        // The clamp catches rounding that would push the cosine past 1 and make acos give no
        // number. A move of (40, 30) has length 50: against (1, 0) that is 0.8 or about 37
        // degrees, against (0, 1) it is 0.6 or about 53, so only the first passes the limit of 45.
        return glm::degrees(
            std::acos(engine::Clamp(glm::dot(way, move) / (glm::length(way) * length), -1, 1)));
    };
    if (EnableDiagonicSwap()) {
        // Diagonals lie between the straight sides, so more than one side can be within 45
        // degrees; only the nearest is taken.
        const auto best = std::ranges::min_element(Utils::allSides, {}, angleTo);
        const Ref<Chip> chip = pressedChip.Get();
        if (chip && angleTo(*best) <= 45) chip->Swap(*best);
    } else {
        // At exactly 45 degrees there are two: the second finds the first one going on.
        for (Side side : Utils::straightSides)
            if (angleTo(side) <= 45) Swipe(side);
    }
    ReleasePressedChip();
}

void ControlAssistant::Swipe(Side side) {
    const Ref<Chip> chip = pressedChip.Get();
    const Ref<Slot> cell = chip ? chip->Cell() : Ref<Slot>();
    if (!cell) return;
    const Ref<Slot> near = (*cell)[side];
    if (near && !near->canBeControl) return;
    // Ordinary pieces go to Swap even if there is no cell on that side. The checks below are for
    // candies alone.
    if (chip->chipType != ChipType::CandyChip || !GameMain::main()->CanIMatch()) return chip->Swap(side);
    if (cell->block || !near) return;
    const Ref<Chip> other = near->GetChip();
    if (other && other->chipType == ChipType::MouseChip) return;
    // A candy that forms a mix with its neighbour is swapped like other pieces; otherwise it
    // rolls, also when the neighbouring cell is empty or blocked.
    if (other && !near->block && BombMixEffect::ContainsPair(ChipType::CandyChip, other->chipType))
        return chip->Swap(side);
    Roll(*chip, side);
}

// A candy isn't swapped, it rolls.
void ControlAssistant::Roll(Chip& candy, Side side) {
    const auto game = GameMain::main();
    game->TurnStart();
    BombMixEffect::Roll(candy, side);
    game->TurnEnd();
}

} // namespace classic
