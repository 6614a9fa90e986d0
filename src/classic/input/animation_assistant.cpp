/*
 * Moves chips between the cells of the classic board: swaps by the player, instant swaps,
 * teleports, shakes and pushes. A player's swap checks that the board is free, flies the chips
 * across, and then either mixes two bombs or exchanges the chips and looks for matches, flying
 * them back if there are none. The flights are routines that wait between frames, so chips are
 * held as KeptChip and tested again after each wait. The Swaping flag and the Busy counters tell
 * others that something is under way.
 */
#include "classic/input/animation_assistant.h"

#include <cmath>

#include "classic/board/board_manager.h"
#include "classic/levels/app_event_manager.h"
#include "classic/levels/map_data.h"
#include "classic/pieces/bomb_mix_effect.h"
#include "classic/play/game_main.h"
#include "core/basics/frame_time.h"
#include "core/popups/popup_system.h"
#include "core/sound/sound_sfx.h"
#include "engine/draw/lightning.h"

namespace classic {

using engine::Ref;
using engine::Vec3;
using game::SFXIndex;

namespace {

bool MayMove(const KeptChip& kept) {
    const auto chip = kept.Get();
    const auto cell = chip ? chip->Cell() : Ref<Slot>();
    return cell && !cell->block && !cell->IsControlLock && chip->chipType != ChipType::MouseChip;
}

// Into the middle of its cell.
void PutStraight(const KeptChip& kept) {
    if (auto chip = kept.Get(); chip && chip->parentSlot) chip->object->SetLocalPosition(Vec3(0));
}

// Starts at the cell the chip has now, so it must be called before the chip is given to its
// target.
void FlashBetween(const Chip& chip, const Slot& target) {
    engine::SceneObject& flash = BoardManager::main()->slotGroup->NewChild("bolt");
    const auto bolt = flash.Add<engine::Lightning>();
    bolt->from = chip.Cell()->object;
    bolt->to = target.object;
    bolt->width = 6;
    bolt->color = BoardManager::IsColor(chip.id) ? Chip::colors[chip.id] : engine::White;
    engine::Destroy(&flash, 0.2f);
}

// Whether the first swap of a level is the one that its lesson points at.
void NoteFirstMove(const Slot& a, const Slot& b) {
    const auto board = BoardManager::main();
    // The count still equals the level's own only before the first move is spent. Later swaps
    // leave the noted answer alone.
    if (GameMain::main()->MoveCount() != board->level->moveCount) return;
    const MapBoardData& map = *board->boardData;
    int& played = AppEventManager::m_TempBox().didAreaTutorialPlay;
    // 0 stands for a level without such a move, 1 for the move that was shown, -1 for another one.
    if (!map.HasTutorialMove())
        played = 0;
    else
        played = map.IsTutorialMove({a.x, a.y}, {b.x, b.y}) ? 1 : -1;
}

} // namespace

void AnimationAssistant::SwapTwoItem(Ref<Chip> a, Ref<Chip> b, Side swapDirection) {
    if (GameMain::main()->IsPlaying()) Run(Swap(a, b, swapDirection));
}

engine::Routine AnimationAssistant::Swap(KeptChip chipA, KeptChip chipB, Side swapDirection) {
    const auto game = GameMain::main();
    const auto popups = Popup::PopupSystem::Instance();
    // Checked before anything is counted, so a refused swap leaves no trace. MayMove also
    // guarantees that both chips exist and have a cell, which the next lines rely on.
    if (Swaping || !MayMove(chipA) || !MayMove(chipB) || !game->CanIAnimate() || game->MoveCount() < 1 ||
        (popups && popups->IsShowingPopup()))
        co_return;
    // The holders are remembered now, because the way back needs the old places after the chips
    // have changed theirs.
    const Swapped a{chipA, chipA.Get()->parentSlot}, b{chipB, chipB.Get()->parentSlot};
    NoteFirstMove(*a.holder->slot, *b.holder->slot);
    game->EventCounter();
    game->TurnStart();
    const bool mix = BombMixEffect::ContainsPair(chipA.Get()->chipType, chipB.Get()->chipType);
    Busy moving(&BusyCounters::animate);
    Swaping = true;
    game::SoundSFX::Play(SFXIndex::BlockSwap);
    // An empty chip makes Cross skip that side, while its holder still gives the goal of the
    // flight.
    co_await Cross(a, mix ? Swapped{{}, b.holder} : b, false); // of two that mix only the swiped one moves
    const auto isStill = [](const Swapped& each) {
        return each.chip && each.holder && !each.chip.Get()->destroying;
    };
    // A chip can vanish or begin to be destroyed during the flight. No holder has been given a new
    // chip yet, so the middle of its own cell is the old place.
    if (!isStill(a) || !isStill(b)) { // the other one stays where it belongs
        for (const KeptChip& left : {chipA, chipB}) PutStraight(left);
    } else {
        for (const KeptChip& each : {chipA, chipB}) each.Get()->movementID = game->GetMovementID();
        if (mix)
            Mix(a, b, swapDirection);
        else
            co_await Exchange(a, b);
    }
    // Released only after a possible flight back, so no second swap can start in between.
    Swaping = false;
}

// To each other's place: there on one side of the straight line, back on the other.
engine::Routine AnimationAssistant::Cross(Swapped a, Swapped b, bool isBack) {
    // Taken from the holders, not the chips, so both directions use the same ends: forth runs time
    // from 0 up, back from swapDuration down to 0.
    const Vec3 posA = a.holder->object->Position(), posB = b.holder->object->Position();
    const Vec3 normal = a.holder->slot->x == b.holder->slot->x ? Vec3(1, 0, 0) : Vec3(0, 1, 0);
    const float way = isBack ? -1 : 1;
    float time = isBack ? swapDuration : 0;
    while (isBack ? time > 0 : time < swapDuration) {
        const float t = engine::Clamp01(time / swapDuration);
        // The bow is widest halfway, 0.2 units, and close to nothing at both ends. One chip adds
        // it and the other subtracts it, so they pass side by side.
        const Vec3 aside = normal * (std::sin(time * 3.14f / swapDuration) * 0.2f * way);
        if (auto chip = a.chip.Get()) chip->object->SetPosition(engine::LerpUnclamped(posA, posB, t) + aside);
        if (auto chip = b.chip.Get()) chip->object->SetPosition(engine::LerpUnclamped(posB, posA, t) - aside);
        co_await engine::NextFrame{};
        // The loop can stop a little short of the end; the callers put the chips straight
        // afterwards.
        time += way * game::FrameTime();
    }
}

// They have new cells, and fly back to their old ones if nothing comes of it.
engine::Routine AnimationAssistant::Exchange(Swapped a, Swapped b) {
    const auto game = GameMain::main();
    b.holder->SetChip(a.chip.Get());
    a.holder->SetChip(b.chip.Get());
    // Both chips have their new cells and stand in them before either holder looks for matches.
    // The second is asked only if the first finds none.
    for (const Swapped& each : {a, b}) PutStraight(each.chip);
    const bool hasMatched = a.holder->MatchAnaliz() || b.holder->MatchAnaliz();
    if (hasMatched) game->swapEvent++;
    const bool stays = hasMatched || forceSwap;
    if (!stays) {
        game::SoundSFX::Play(SFXIndex::BlockMismatch);
        AppEventManager::m_TempBox().GameUnMatchedMoveBlockCount++;
        co_await Cross(a, b, true);
        // The flight back takes time too, so the old order is restored only if both chips and both
        // holders are still there.
        if (a.chip && b.chip && a.holder && b.holder) {
            b.holder->SetChip(b.chip.Get());
            a.holder->SetChip(a.chip.Get());
        }
        for (const Swapped& each : {a, b}) {
            if (each.chip) each.chip.Get()->movementID = game->GetMovementID();
            PutStraight(each.chip);
        }
    }
    game->firstChipGeneration = false;
    // A swap that flew back doesn't end the turn, nor does one outside the player's turn.
    if (stays && game->currentTurn == VSTurn::Player) game->TurnEnd();
}

void AnimationAssistant::Mix(const Swapped& a, const Swapped& b, Side swapDirection) {
    const ChipType typeA = a.chip.Get()->chipType, typeB = b.chip.Get()->chipType;
    // The target is the colour that the mix works with. If a rainbow bomb is swiped onto a chip
    // with id 3, the two are exchanged and target becomes 3; if the rainbow bomb is the second
    // one, target is right already. A candy without a rainbow bomb takes the higher id: 1 and 4
    // give target 4.
    int target = a.chip.Get()->id, sub = b.chip.Get()->id;
    const bool hasCandy = typeA == ChipType::CandyChip || typeB == ChipType::CandyChip;
    // A rainbow bomb takes the colour of the other one, a candy whichever there is.
    if (typeB != ChipType::RainbowBomb && (typeA == ChipType::RainbowBomb || (hasCandy && target < sub)))
        std::swap(target, sub);
    a.chip.Get()->HideChip();
    b.chip.Get()->HideChip();
    // The mix happens where the swiped chip has arrived, so the holder of the second one comes
    // first.
    BombMixEffect::Mix(typeA, typeB, b.holder, a.holder, target, sub, swapDirection);
    GameMain::main()->TurnEnd();
}

// Without flight, search for matches or turn. Both chips get the same movement number, and both
// holders are read before the first SetChip can change them.
void AnimationAssistant::SwapTwoItemNow(Ref<Chip> a, Ref<Chip> b) {
    if (!a || !b || a == b || !a->Cell() || !b->Cell() || a->Cell()->block || b->Cell()->block) return;
    const auto game = GameMain::main();
    a->movementID = b->movementID = game->GetMovementID();
    const Ref<SlotForChip> holderA = a->parentSlot, holderB = b->parentSlot;
    holderB->SetChip(a);
    holderA->SetChip(b);
}

void AnimationAssistant::ShakeChip(Ref<Chip> chip) {
    // A chip that is already shaking isn't started anew, so repeated calls don't make it jerk.
    if (!chip || (shaking.IsRunning() && shaken.Get() == chip)) return;
    shaken = chip;
    engine::Sequence shake;
    shake.Append(engine::RotateZ(chip, -10, 0.05f))
        .Append(engine::RotateZ(chip, 10, 0.06f).SetLoops(7, engine::Loop::BackAndForth))
        .Append(engine::RotateZ(chip, 0, 0.05f));
    shaking = shake;
}

void AnimationAssistant::TeleportChip(Ref<Chip> chip, Ref<Slot> target) {
    if (chip && chip->parentSlot) Run(Teleport(chip, target));
}

engine::Routine AnimationAssistant::Teleport(KeptChip kept, Ref<Slot> target) {
    constexpr float speed = 10; // of its scale
    Busy going(&BusyCounters::gravity);
    kept.Get()->canMove = false;
    // Remembered so that the chip gets back its exact size. At speed 10, a scale of 1 shrinks away
    // in 0.1 seconds and grows from 0.2 in 0.08.
    const float full = kept.Get()->object->LocalScale().x;
    for (float scale = full; scale > 0; scale -= speed * game::FrameTime()) {
        if (!kept) co_return;
        kept.Get()->object->SetLocalScale(Vec3(scale));
        co_await engine::NextFrame{};
    }
    // The target may have been filled meanwhile. Then the chip stays in its cell and simply grows
    // back there.
    if (kept && target && !target->GetChip() && kept.Get()->parentSlot) {
        FlashBetween(*kept.Get(), *target);
        target->SetChip(kept.Get());
        kept.Get()->object->SetLocalPosition(Vec3(0));
    }
    for (float scale = 0.2f; kept && scale < full; scale += speed * game::FrameTime()) {
        kept.Get()->object->SetLocalScale(Vec3(scale));
        co_await engine::NextFrame{};
    }
    if (!kept) co_return;
    // The loop ends near the full scale, not on it.
    kept.Get()->object->SetLocalScale(Vec3(full));
    kept.Get()->canMove = true;
}

void AnimationAssistant::Explode(Vec3 center, float radius, float force) {
    for (auto& chip : BoardManager::main()->Chips()) {
        const Vec3 away = chip->object->Position() - center;
        // The radius must be above 0, as it divides. The push also grows with the distance, since
        // away isn't normalized: with radius 4 and force 1, a chip 1 away gets 1 * 0.75 * 0.75 =
        // 0.5625, one 2 away gets 2 * 0.5 * 0.5 = 0.5, and one at the centre or the rim gets
        // nothing.
        const float distance = glm::length(away), share = (radius - distance) / radius;
        if (distance <= radius) chip->impulse += away * force * share * share;
    }
}

} // namespace classic
