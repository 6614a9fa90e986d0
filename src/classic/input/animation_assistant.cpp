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

void FlashBetween(const Chip& chip, const Slot& target) {
    engine::SceneObject& flash = BoardManager::main()->slotGroup->NewChild("bolt");
    const auto bolt = flash.Add<engine::Lightning>();
    bolt->from = chip.Cell()->object;
    bolt->to = target.object;
    bolt->width = 6;
    bolt->color = chip.id >= 0 && chip.id < MaxBlockColor ? Chip::colors[size_t(chip.id)] : engine::White;
    engine::Destroy(&flash, 0.2f);
}

// Whether the first swap of a level is the one that its lesson points at.
void NoteFirstMove(const Slot& a, const Slot& b) {
    const auto board = BoardManager::main();
    if (GameMain::main()->MoveCount() != board->level->moveCount) return;
    const MapBoardData& map = *board->boardData;
    int& played = AppEventManager::m_TempBox().didAreaTutorialPlay;
    played = 0;
    if (map.tutorial1X < 0 || map.tutorial1Y < 0 || map.tutorial2X < 0 || map.tutorial2Y < 0) return;
    const BoardPosition first(map.tutorial1X, map.tutorial1Y), second(map.tutorial2X, map.tutorial2Y),
        from(a.x, a.y), to(b.x, b.y);
    played = (from == first && to == second) || (from == second && to == first) ? 1 : -1;
}

} // namespace

void AnimationAssistant::SwapTwoItem(Ref<Chip> a, Ref<Chip> b, Side swapDirection) {
    if (GameMain::main()->IsPlaying()) Run(Swap(a, b, swapDirection));
}

engine::Routine AnimationAssistant::Swap(KeptChip a, KeptChip b, Side swapDirection) {
    const auto game = GameMain::main();
    const auto popups = Popup::PopupSystem::Instance();
    if (Swaping || !MayMove(a) || !MayMove(b) || !game->CanIAnimate() || game->MoveCount() < 1 ||
        (popups && popups->IsShowingPopup()))
        co_return;
    const Ref<SlotForChip> holderA = a.Get()->parentSlot, holderB = b.Get()->parentSlot;
    NoteFirstMove(*holderA->slot, *holderB->slot);
    game->EventCounter();
    game->TurnStart();
    const ChipType typeA = a.Get()->chipType, typeB = b.Get()->chipType;
    bool mix = BombMixEffect::ContainsPair(typeA, typeB);
    Busy moving(&BusyCounters::animate);
    Swaping = true;
    game::SoundSFX::Play(SFXIndex::BlockSwap);

    // There on one side of the straight line, back on the other.
    Vec3 posA = holderA->object->Position(), posB = holderB->object->Position();
    Vec3 normal = holderA->slot->x == holderB->slot->x ? Vec3(1, 0, 0) : Vec3(0, 1, 0);
    const auto place = [&](float progress, float bulge) {
        const float t = engine::Clamp01(progress / swapDuration),
                    s = std::sin(progress * 3.14f / swapDuration) * 0.2f * bulge;
        if (auto chip = a.Get()) chip->object->SetPosition(engine::LerpUnclamped(posA, posB, t) + normal * s);
        if (auto chip = b.Get(); chip && !mix)
            chip->object->SetPosition(engine::LerpUnclamped(posB, posA, t) - normal * s);
    };
    float progress = 0;
    for (; progress < swapDuration; progress += game::FrameTime()) {
        place(progress, 1);
        co_await engine::NextFrame{};
    }
    // One that has gone meanwhile leaves the other where it belongs.
    if (!a || !b || !holderA || !holderB || a.Get()->destroying || b.Get()->destroying) {
        for (const KeptChip& left : {a, b})
            if (auto chip = left.Get(); chip && chip->parentSlot) chip->object->SetLocalPosition(Vec3(0));
        Swaping = false;
        co_return;
    }
    for (const KeptChip& each : {a, b}) each.Get()->movementID = game->GetMovementID();

    if (mix) {
        const int idA = a.Get()->id, idB = b.Get()->id;
        int target = idA, sub = idB;
        if (typeA == ChipType::RainbowBomb && typeB != ChipType::RainbowBomb)
            std::swap(target, sub);
        else if (typeB != ChipType::RainbowBomb &&
                 (typeA == ChipType::CandyChip || typeB == ChipType::CandyChip)) {
            target = std::max(idA, idB);
            sub = std::min(idA, idB);
        }
        Swaping = false;
        a.Get()->HideChip(true);
        b.Get()->HideChip(true);
        BombMixEffect::Mix(typeA, typeB, holderB, holderA, target, sub, swapDirection);
        game->TurnEnd(true);
        co_return;
    }

    holderB->SetChip(a.Get());
    holderA->SetChip(b.Get());
    for (const KeptChip& each : {a, b}) each.Get()->object->SetLocalPosition(Vec3(0));
    const bool hasMatched = holderA->MatchAnaliz() || holderB->MatchAnaliz();
    if (hasMatched) game->swapEvent++;
    const bool stays = hasMatched || forceSwap;
    if (!stays) {
        game::SoundSFX::Play(SFXIndex::BlockMismatch);
        AppEventManager::m_TempBox().GameUnMatchedMoveBlockCount++;
        for (progress = swapDuration; progress > 0; progress -= game::FrameTime()) {
            place(progress, -1);
            co_await engine::NextFrame{};
        }
        if (a && b && holderA && holderB) {
            holderB->SetChip(b.Get());
            holderA->SetChip(a.Get());
        }
        for (const KeptChip& each : {a, b})
            if (auto chip = each.Get()) {
                chip->movementID = game->GetMovementID();
                if (chip->parentSlot) chip->object->SetLocalPosition(Vec3(0));
            }
    }
    game->firstChipGeneration = false;
    if (stays && game->currentTurn == VSTurn::Player) game->TurnEnd(false);
    Swaping = false;
}

void AnimationAssistant::SwapTwoItemNow(Ref<Chip> a, Ref<Chip> b) {
    if (!a || !b || a == b || !a->Cell() || !b->Cell() || a->Cell()->block || b->Cell()->block) return;
    const auto game = GameMain::main();
    a->movementID = b->movementID = game->GetMovementID();
    const Ref<SlotForChip> holderA = a->parentSlot, holderB = b->parentSlot;
    holderB->SetChip(a);
    holderA->SetChip(b);
}

void AnimationAssistant::ShakeChip(Ref<Chip> chip) {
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
    const float full = kept.Get()->object->LocalScale().x;
    for (float scale = full; scale > 0; scale -= speed * game::FrameTime()) {
        if (!kept) co_return;
        kept.Get()->object->SetLocalScale(Vec3(scale));
        co_await engine::NextFrame{};
    }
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
    kept.Get()->object->SetLocalScale(Vec3(full));
    kept.Get()->canMove = true;
}

void AnimationAssistant::Explode(Vec3 center, float radius, float force) {
    for (auto& chip : BoardManager::main()->Chips()) {
        const Vec3 away = chip->object->Position() - center;
        const float distance = glm::length(away), share = (radius - distance) / radius;
        if (distance <= radius) chip->impulse += away * force * share * share;
    }
}

} // namespace classic
