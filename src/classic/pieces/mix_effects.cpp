#include "classic/pieces/mix_effects.h"

#include <algorithm>
#include <cmath>

#include "classic/blockers/candy_factory.h"
#include "classic/blockers/fixed_blockers.h"
#include "classic/content/effects.h"
#include "classic/levels/map_data.h"
#include "classic/levels/utils.h"
#include "classic/pieces/bombs.h"
#include "classic/pieces/crush_line.h"
#include "classic/play/game_main.h"
#include "core/sound/sound_sfx.h"
#include "engine/draw/camera.h"

namespace classic {

using engine::Ref;
using engine::Routine;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;
using game::SFXIndex;
using Effect = SpawnStringEffectType;
using Block = SpawnStringBlockType;
namespace SoundSFX = game::SoundSFX;

namespace {

constexpr float RollingMoveDelay = 0.2f; // seconds a cell

void ShakeScreen(float seconds, float strength) {
    if (auto camera = engine::Camera::Main())
        engine::ShakeView(camera, seconds, {.strength = {strength, strength, 0}});
}

// The pieces of a colour that can be crushed, in any order; without a colour those of the most frequent one.
std::vector<Ref<Slot>> CellsOf(int& color, bool onlyPlain) {
    std::vector<Ref<Slot>> byColor[MaxBlockColor];
    for (auto& chip : BoardManager::main()->Chips()) {
        if (chip->destroying || chip->id < 0 || chip->id >= MaxBlockColor || !chip->Cell()->canBeCrush)
            continue;
        if (dynamic_cast<BombMixEffect*>(chip.Get()) || (onlyPlain && chip->chipType != ChipType::SimpleChip))
            continue;
        byColor[chip->id].push_back(chip->Cell());
    }
    if (!BoardManager::IsColor(color))
        color = int(std::ranges::max_element(byColor, {}, &std::vector<Ref<Slot>>::size) - byColor);
    Utils::Shuffle(byColor[color], engine::App::Get().random);
    return byColor[color];
}

// A cell further, turning by so many degrees.
void RollTo(SceneObject& candy, Vec3 place, Side side, float angle) {
    engine::Move(candy, place, RollingMoveDelay).SetEase(engine::Ease::Linear);
    engine::SpinZ(candy, side == Side::Left ? angle : -angle, RollingMoveDelay).SetEase(engine::Ease::Linear);
}

} // namespace

// ---- bombs and lines

Routine SimpleSimpleMixEffect::Play(Start start) {
    const auto board = BoardManager::main();
    GameMain::main()->EventCounter();
    ShowEffect(Effect::BombBombMixCrush, object->Position(), 2);
    co_await Seconds{0.24};
    LetGo(start.from);
    co_await Seconds{0.26};
    SoundSFX::Play(SFXIndex::SimpleSimpleBombMix);
    Hit hit = Blow();
    for (int dy = -2; dy <= 2; dy++)
        for (int dx = -2; dx <= 2; dx++) {
            const int x = start.slot->x + dx, y = start.slot->y + dy;
            hit.crushDir = SimpleBomb::FindRollingDirection(dx, dy);
            if (BoardManager::IsInside(x, y)) board->SlotCrush(x, y, hit);
        }
    co_await Seconds{1};
    End(start.slot, ScoreType::MixItem3x3to3x3);
}

Routine ThreeLinesMixEffect::Play(Start start) {
    auto board = BoardManager::main();
    GameMain::main()->EventCounter();
    if (id >= 0)
        ShowEffect(isAcross ? Effect::HBombBombMixCrush : Effect::VBombBombMixCrush, object->Position(),
                   1.6f);
    SoundSFX::Play(SFXIndex::HVBombSimpleBombMix);
    co_await Seconds{0.24};
    LetGo(start.from);
    co_await Seconds{0.06};
    Hit hit = Blow();
    int sx = start.slot->x, sy = start.slot->y;
    const auto crush = [&](int x, int y, Side side) {
        hit.crushDir = side;
        if (BoardManager::IsInside(x, y) && (x != sx || y != sy)) board->SlotCrush(x, y, hit);
    };
    for (int i = 0; i < MaxWidth; i++) {
        for (int line = -1; line <= 1; line++) {
            isAcross ? crush(sx - i, sy + line, Side::Left) : crush(sx + line, sy + i, Side::Top);
            if (i > 0)
                isAcross ? crush(sx + i, sy + line, Side::Right) : crush(sx + line, sy - i, Side::Bottom);
        }
        co_await Seconds{0.05};
    }
    End(start.slot, ScoreType::MixItem4x1to3x3);
}

Routine HVBombMixEffect::Play(Start start) {
    GameMain::main()->EventCounter();
    if (isCandyMix && id >= 0)
        ShowEffect(SpawnStringEffect::GetSpawnEffectObjectSmallCandyHVMixRemove(id), object->Position(),
                   1.5f);
    else
        ShowEffect(Effect::HVBombMixCrush, object->Position(), 1.5f);
    SoundSFX::Play(SFXIndex::HVBombMix);
    co_await Seconds{0.15};
    const Hit hit = Blow();
    const engine::Running across = Run(CrushLine(start.slot->x, start.slot->y, true, hit));
    const engine::Running upright = Run(CrushLine(start.slot->x, start.slot->y, false, hit));
    co_await Seconds{0.1};
    LetGo(start.from);
    co_await across.UntilDone();
    co_await upright.UntilDone();
    co_await Seconds{0.12};
    End(start.slot, ScoreType::MixItem4x1to4x1);
}

// ---- rainbow bombs

Routine RainbowChipMixEffect::Play(Start start) {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    Busy drop(&BusyCounters::locksDrop);
    const Spawned use =
        ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::RainbowBombUse), object->Position(), 0);
    game->EventCounter();
    co_await Seconds{0.1};
    const std::vector<Ref<Slot>> cells = CellsOf(targetId, false);
    Ref<engine::SoundSource> loop;
    if (!cells.empty()) {
        game->EventCounter();
        loop = SoundSFX::Play(SFXIndex::RainbowBombLoop, true);
        SoundSFX::Play(SFXIndex::RainbowBombStart);
    }
    const Hit hit{.radius = true, .fromCrushId = targetId, .doPaintJelly = start.slot->IsPaintedJelly};
    for (auto& cell : cells) {
        if (cell && cell->GetChip()) {
            // The further, the slower, and the higher on its way.
            const float d = std::min(
                std::hypot(float(cell->x - start.slot->x), float(cell->y - start.slot->y)) / 11, 1.0f);
            const float time = 0.6f + 0.7f * d;
            if (Spawned star = ShowEffect(SpawnStringEffect::GetSpawnEffectObjectRainbowThrow(targetId),
                                          object->Position(), time)) {
                engine::Move(star, cell->object->Position(), time).SetEase(engine::Ease::InOutCubic);
                for (SceneObject* part : star->Children()) {
                    part->SetLocalScale(baseScale);
                    engine::Sequence()
                        .Append(engine::Scale(part, 0.6f + 1.2f * d, time / 2).SetEase(engine::Ease::InCubic))
                        .Append(engine::Scale(part, 0.6f, time / 2));
                }
            }
            SoundSFX::PlayCap(SFXIndex::RainbowBombThrowEffect);
            board->DelaySlotCrush(time, cell->x, cell->y, hit);
            SoundSFX::PlayCapDelay(this, time, SFXIndex::RainbowBombDamagedBlock);
        }
        co_await Seconds{0.1};
    }
    co_await Seconds{1};
    if (loop) loop->Stop();
    SoundSFX::Play(SFXIndex::RainbowBombEnd);
    ToPool(use);
    End(start.slot, ScoreType::Match3);
}

Routine RainbowBombMixEffect::Play(Start start) {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    Busy drop(&BusyCounters::locksDrop);
    const Spawned use =
        ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::RainbowBombUse), object->Position(), 0);
    game->EventCounter();
    const Ref<engine::SoundSource> loop = SoundSFX::Play(SFXIndex::RainbowBombLoop, true);
    SoundSFX::Play(SFXIndex::RainbowBombStart);
    const bool isLine = targetBomb == Powerup::ColorHBomb || targetBomb == Powerup::ColorVBomb;
    std::vector<KeptChip> bombs;
    for (auto& chip : board->Chips()) {
        using enum ChipType;
        const bool isOfKind =
            isLine ? chip->chipType == HBomb || chip->chipType == VBomb
                   : chip->chipType == (targetBomb == Powerup::SimpleBomb ? SimpleBomb : CandyChip);
        if (isOfKind && !chip->destroying) bombs.push_back(chip);
    }
    const std::vector<Ref<Slot>> cells = CellsOf(targetId, true);
    for (auto& cell : cells) {
        const Powerup kind =
            isLine ? (engine::App::Get().random.Range(0, 2) ? Powerup::ColorHBomb : Powerup::ColorVBomb)
                   : targetBomb;
        if (auto bomb = cell ? board->AddPowerup(cell->x, cell->y, kind) : Ref<Chip>()) bombs.push_back(bomb);
        SoundSFX::PlayCap(SFXIndex::Fusion);
        co_await Seconds{0.1};
    }
    if (cells.empty()) co_await Seconds{0.3};
    game->EventCounter();
    for (const KeptChip& kept : bombs) {
        const auto bomb = kept.Get();
        const auto cell = bomb && !bomb->destroying ? bomb->Cell() : Ref<Slot>();
        if (!cell) continue;
        if (start.slot->IsPaintedJelly) cell->PaintJelly(true);
        if (cell->block) cell->block->BlockCrush(-1, -1);
        bomb->DestroyChip(-1, Side::Null, true);
        co_await Seconds{0.1};
    }
    ToPool(use);
    if (loop) loop->Stop();
    SoundSFX::Play(SFXIndex::RainbowBombEnd);
    End(start.slot, ScoreType::Match3);
}

Routine RainbowRainbowMixEffect::Play(Start start) {
    GameMain::main()->EventCounter();
    Busy drop(&BusyCounters::locksDrop);
    ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::RainbowRainbowMixMake),
               object->Position() + Vec3(-1, 21, 0), 3.45f);
    SoundSFX::Play(SFXIndex::RainbowRainbowBombMix);
    co_await Seconds{2.5};
    ShowEffect(Effect::RainbowRainbowMixRemove, object->Position(), 1.9f);
    co_await Seconds{0.12};
    co_await ClearRings(false);
    End(nullptr, ScoreType::None);
}

engine::Running RainbowRainbowMixEffect::BoosterKingCandyEffect(Ref<Slot> slot) {
    const auto effect =
        New<RainbowRainbowMixEffect>(Block::RainbowRainbowMixEffect, slot->slotForChip, -1, -1);
    return effect ? effect->Run(effect->PlayBooster()) : engine::Running();
}

Routine RainbowRainbowMixEffect::PlayBooster() {
    GameMain::main()->EventCounter();
    Hold(Cell());
    Busy drop(&BusyCounters::locksDrop);
    ShakeScreen(1.3f, 20);
    co_await Seconds{0.12};
    co_await ClearRings(true);
    End(nullptr, ScoreType::None);
}

Routine RainbowRainbowMixEffect::ClearRings(bool isBooster) {
    const auto board = BoardManager::main();
    const Ref<Slot> middle = Cell();
    const int sx = middle->x, sy = middle->y;
    const Hit hit = Blow();
    Grid<bool> isCleared{false};
    for (int r = 1; r <= 17; r++) {
        bool hasCleared = false;
        for (int x = 0; x < MaxWidth; x++)
            for (int y = 0; y < MaxHeight; y++) {
                const Ref<Slot> cell = board->GetSlot(x, y);
                if (!cell || isCleared(x, y) || (x - sx) * (x - sx) + (y - sy) * (y - sy) > r * r) continue;
                isCleared(x, y) = hasCleared = true;
                // A drink opens for any colour here; a jar sprays at once.
                if (auto* drink = dynamic_cast<SpriteDrink*>(cell->block.Get()); drink && !isBooster)
                    drink->CrushByForce();
                else if (auto* jar = dynamic_cast<CandyFactory*>(cell->block.Get()); jar && isBooster)
                    jar->SpewCandyByBooster(Match3::BoosterType::CandyPack);
                else
                    board->SlotCrush(x, y, hit);
            }
        if (hasCleared) co_await Seconds{0.1};
    }
}

// ---- small candies

Routine SmallCandyMixEffect::Play(Start start) {
    LetGo(start.from);
    {
        Busy drop(&BusyCounters::locksDrop);
        co_await Meet();
    }
    LetGo(start.slot);
    co_await Roll(start.direction, start.slot);
}

Routine SmallCandyMixEffect::Roll(Side side, Ref<Slot> from) {
    constexpr float slotDropLockTime = 0.2f;
    constexpr int RollingCount = 9;
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    Busy rolling(&BusyCounters::rolling);
    // Cells that are fed from where it rolls to stay empty until it has passed.
    const auto keepFree = [&](Ref<Slot> cell) {
        if (cell->GetSideSlotHead() == side)
            Hold(cell);
        else
            cell->PauseGravity(slotDropLockTime);
    };
    const bool isPainted = from->IsPaintedJelly;
    Hit hit{.fromCrushId = id, .doPaintJelly = isPainted, .subId = subId};
    ParentRemove();
    keepFree(from);
    if (!from->block) board->SlotCrush(from->x, from->y, hit);
    const Spawned candy = ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::SmallCandyRolling),
                                     from->object->Position() - Vec3(0, 0, 1), 0);
    if (candy) {
        candy->SetLocalScale(Vec3(1));
        candy->SetLocalEuler({0, 0, Utils::AngleOf(side)});
        Adorn(*candy);
    }
    SoundSFX::Play(SFXIndex::CandyBombStart);
    const Ref<engine::SoundSource> loop = SoundSFX::Play(SFXIndex::CandyBombRollingLoop, true);

    Ref<Slot> last = from;
    bool hasMerged = false;
    const int dx = Utils::SideOffsetX(side), dy = Utils::SideOffsetY(side);
    for (int step = 0; step < RollingCount && !Utils::IsDiagonalSide(side); step++) {
        const Ref<Slot> next = board->GetSlot(last->x + dx, last->y + dy);
        if (!next || !next->canBeCrush) break;
        const auto other = next->GetChip();
        if (auto* small = dynamic_cast<CandyChip*>(other.Get());
            small && !next->block && !small->destroying) {
            small->CrushCandyChip();
            co_await engine::NextFrame{};
            if (auto large =
                    New<LargeCandyMixEffect>(Block::LargeCandyMixEffect, last->slotForChip, id, subId))
                large->Rolling(side, last);
            ShakeScreen(0.2f, 3);
            hasMerged = true;
            break;
        }
        if (candy) RollTo(*candy, next->object->Position() - Vec3(0, 0, 1), side, 144);
        co_await Seconds{RollingMoveDelay};
        if (!next) break;
        last = next;
        if (auto* pocket = dynamic_cast<Pocket*>(next->block.Get())) {
            pocket->GoalIn(side);
            break;
        }
        hit.doPaintJelly |= next->IsPaintedJelly;
        board->SlotCrush(next->x, next->y, hit);
        keepFree(next);
    }
    rolling.End();
    game->EventCounter();
    if (loop) loop->Stop();
    if (candy) ShowEffect(Effect::CandyCrush, candy->Position(), 0.6f);
    if (candy)
        for (SceneObject* worn : std::vector(candy->Children())) ToPool(worn);
    ToPool(candy);
    if (!hasMerged) {
        SoundSFX::Play(SFXIndex::CandyBombRemove);
        if (last) co_await AfterEffect(last);
    }
    Chip::GiveBack(); // and all cells are let go
    SlotGravity::Reshading();
}

Routine SmallCandyHVBombMixEffect::Meet() {
    if (id >= 0)
        ShowEffect(SpawnStringEffect::GetSpawnEffectObjectSmallCandyHVMixMake(id),
                   object->Position() - Vec3(0, 0, 1), 0.5f);
    co_await Seconds{0.5};
}
void SmallCandyHVBombMixEffect::Adorn(SceneObject& candy) {
    if (id >= 0) ShowEffectOn(candy, Nth(Effect::SmallCandyHVMixLineRed, id), {0, 0, -2}, 0);
}
Routine SmallCandyHVBombMixEffect::AfterEffect(Ref<Slot> at) {
    GoOff(Block::HVBombMixEffect, at->slotForChip, id, true);
    co_return;
}

Routine SmallCandySimpleBombMixEffect::Meet() {
    if (id >= 0)
        ShowEffect(SpawnStringEffect::GetSpawnEffectObjectSmallCandyBombMixMake(id), object->Position(), 1);
    co_await Seconds{1};
}
void SmallCandySimpleBombMixEffect::Adorn(SceneObject& candy) {
    if (id >= 0) ShowEffectOn(candy, Nth(Effect::SmallCandyBombMixLineRed, id), {0, 0, -2}, 0);
}
Routine SmallCandySimpleBombMixEffect::AfterEffect(Ref<Slot> at) {
    SoundSFX::PlayCap(SFXIndex::SimpleBombRemove);
    if (id >= 0)
        ShowEffect(SpawnStringEffect::GetSpawnEffectObjectSmallCandyBombMixRemove(id), at->object->Position(),
                   1);
    SimpleBomb::ClearAround(at->x, at->y, id, at->IsPaintedJelly);
    co_await Seconds{0.8};
}

void SmallCandyRainbowBombMixEffect::Adorn(SceneObject& candy) {
    const Spawned rainbow =
        ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::RainbowBombUse), candy.Position(), 0);
    if (rainbow) rainbow->SetParent(&candy);
}
Routine SmallCandyRainbowBombMixEffect::AfterEffect(Ref<Slot> at) {
    const KeptChip rainbow = GoOff(Block::RainbowChipMixEffect, at->slotForChip, id, true);
    co_await engine::Until{[rainbow] { return !rainbow; }};
}

// ---- the large candy

Routine LargeCandyMixEffect::Play(Start start) {
    LetGo(start.from);
    co_await Roll(start.direction, start.slot);
}

Routine LargeCandyMixEffect::Roll(Side side, Ref<Slot> at) {
    const auto game = GameMain::main();
    auto board = BoardManager::main();
    Busy rolling(&BusyCounters::rolling);
    ParentRemove();
    const Vec3 place = at->object->Position();
    SoundSFX::Play(SFXIndex::CandyBombStart);
    const Ref<engine::SoundSource> loop = SoundSFX::Play(SFXIndex::CandyBombCandyBombMixRollingLoop, true);
    ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::LargeCandyMake), place, 0.5f);
    co_await Seconds{0.3};

    int x = at->x, y = at->y;
    int stepX = Utils::SideOffsetX(side), stepY = Utils::SideOffsetY(side);
    Hit hit{.scoreType = ScoreType::Match3, .fromCrushId = id, .subId = subId};
    const auto crush = [&](int toX, int toY) {
        const Ref<Slot> cell = board->GetSlot(toX, toY);
        if (!cell) return;
        board->SlotCrush(toX, toY, hit);
        Hold(cell);
    };
    // It has jelly on it as soon as it touches some.
    const auto touch = [&](int toX, int toY) {
        const Ref<Slot> cell = board->GetSlot(toX, toY);
        hit.doPaintJelly |= cell && cell->IsPaintedJelly;
    };
    // The three cells before its middle (1) or behind it (-1).
    const auto edge = [&](int where, const auto& act) {
        for (int i = -1; i <= 1; i++) act(x + (stepX ? where * stepX : i), y + (stepY ? where * stepY : i));
    };
    for (int dx = -1; dx <= 1; dx++)
        for (int dy = -1; dy <= 1; dy++) touch(x + dx, y + dy);
    const Spawned candy =
        ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::LargeCandyRolling), place, 0);
    if (candy) candy->SetLocalEuler({0, 0, Utils::AngleOf(side)});
    for (int dx = -1; dx <= 1; dx++) {
        for (int dy = 1; dy >= -1; dy--) crush(x + dx, y + dy);
        co_await Seconds{0.2};
    }
    // On its way its middle stays a cell inside the board.
    const auto mayRoll = [&] {
        const int to = stepX ? x + stepX : y + stepY, size = stepX ? MaxWidth : MaxHeight;
        return !Utils::IsDiagonalSide(side) && to >= 1 && to <= size - 2;
    };
    bool hasRolled = false;
    while (mayRoll()) {
        hasRolled = true;
        edge(-1, [&](int toX, int toY) { LetGo(board->GetSlot(toX, toY)); });
        x += stepX;
        y += stepY;
        if (candy) RollTo(*candy, board->GetSlotPosition(x, y), side, 38);
        ShakeScreen(0.2f, 0.1f);
        co_await Seconds{RollingMoveDelay};
        edge(1, touch);
        edge(1, crush);
    }
    if (hasRolled)
        for (int dx = -1; dx <= 1; dx++)
            for (int dy = -1; dy <= 1; dy++) crush(x + dx, y + dy);
    if (candy) ShowEffect(Effect::LargeCandyCrush, candy->Position(), 0.6f);
    ToPool(candy);
    if (loop) loop->Stop();
    SoundSFX::Play(SFXIndex::CandyBombCandyBombMixRollingEnd);
    game->EventCounter();
    Chip::GiveBack();
    SlotGravity::Reshading();
}

} // namespace classic
