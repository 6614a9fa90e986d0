/*
 * Plays what happens when special pieces are mixed. An effect takes a cell as a piece itself, and
 * its routine shows the mix, hits cells through SlotCrush and then clears itself away. Bomb and
 * line mixes hit a fixed pattern around the start cell, rainbow mixes work through lists of cells
 * gathered by colour or kind, and candies crush what they roll over. The pace comes from the waits
 * between the hits; a Busy held as a local lasts across them until its scope ends. Since the board
 * can change during a wait, cells and pieces are looked at again afterwards.
 */
#include "classic/pieces/mix_effects.h"

#include <algorithm>
#include <cmath>

#include "classic/blockers/fixed_blockers.h"
#include "classic/content/effects.h"
#include "classic/levels/level_codes.h"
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

// Where pieces stand that can be crushed, by their colours.
std::array<std::vector<Ref<Slot>>, MaxBlockColor> CellsByColor(bool onlyPlain) {
    std::array<std::vector<Ref<Slot>>, MaxBlockColor> cells;
    for (auto& chip : BoardManager::main()->Chips()) {
        const bool isEffect = chip->chipType == ChipType::None;
        // Running effects are in the list of pieces too, but have no chip type, and must not be
        // counted or hit. The check of the colour also protects the index below: an id of -1 would
        // lie outside the array.
        if (chip->destroying || !BoardManager::IsColor(chip->id) || !chip->Cell()->canBeCrush || isEffect ||
            (onlyPlain && chip->chipType != ChipType::SimpleChip))
            continue;
        cells[chip->id].push_back(chip->Cell());
    }
    return cells;
}

int MostFrequentColor(bool onlyPlain = false) {
    const auto cells = CellsByColor(onlyPlain);
    // Of equal counts the lowest colour wins: sizes 4, 9, 9 give 1. With no piece to count it
    // gives 0, which is still a usable index.
    return int(std::ranges::max_element(cells, {}, &std::vector<Ref<Slot>>::size) - cells.begin());
}

// In any order.
std::vector<Ref<Slot>> CellsOf(int color, bool onlyPlain = false) {
    std::vector<Ref<Slot>> cells = CellsByColor(onlyPlain)[color];
    Utils::Shuffle(cells, engine::App::Get().random);
    return cells;
}

bool IsLine(Powerup kind) { return kind == Powerup::ColorHBomb || kind == Powerup::ColorVBomb; }

Powerup AnyLine() {
    return engine::App::Get().random.Range(0, 2) ? Powerup::ColorHBomb : Powerup::ColorVBomb;
}

// The special pieces of that kind; lines are one.
std::vector<KeptChip> BombsOf(Powerup kind) {
    std::vector<KeptChip> bombs;
    for (auto& chip : BoardManager::main()->Chips()) {
        const Powerup its = ChipTypeToPowerup(chip->chipType);
        // Pieces are stored as KeptChip, because they are set off later, one by one, and some may
        // be back in the pool by then.
        if ((its == kind || (IsLine(its) && IsLine(kind))) && !chip->destroying) bombs.push_back(chip);
    }
    return bombs;
}

// A star flies to a cell: the further, the slower, and the higher on its way. Gives the seconds that it
// takes.
float ThrowStar(const Slot& from, const Slot& to, int color) {
    // The distance in cells, as a share of 11 and at most 1. A target 3 across and 4 up is 5 cells
    // away: d is about 0.45, the flight takes about 0.92 seconds and the star grows to about 1.15.
    // From 11 cells on it is 1.3 seconds and 1.8.
    const float d = std::min(std::hypot(float(to.x - from.x), float(to.y - from.y)) / 11, 1.0f);
    const float time = 0.6f + 0.7f * d;
    const Spawned star =
        ShowEffect(SpawnStringEffect::GetSpawnEffectObjectRainbowThrow(color), from.object->Position(), time);
    // The time is given even without a star, so the hit that the caller delays by it comes at the
    // same moment.
    if (!star) return time;
    engine::Move(star, to.object->Position(), time).SetEase(engine::Ease::InOutCubic);
    for (SceneObject* part : star->Children()) {
        part->SetLocalScale(Chip::baseScale);
        engine::Sequence()
            .Append(engine::Scale(part, 0.6f + 1.2f * d, time / 2).SetEase(engine::Ease::InCubic))
            .Append(engine::Scale(part, 0.6f, time / 2));
    }
    return time;
}

// A cell further, turning by so many degrees.
void RollTo(SceneObject& candy, Vec3 place, Side side, float angle) {
    engine::Move(candy, place, RollingMoveDelay).SetEase(engine::Ease::Linear);
    engine::SpinZ(candy, side == Side::Left ? angle : -angle, RollingMoveDelay).SetEase(engine::Ease::Linear);
}

void Burst(Spawned candy, Effect effect) {
    if (!candy) return;
    ShowEffect(effect, candy->Position(), 0.6f);
    // What was hung on the candy was spawned by itself and goes back separately, before the candy
    // does; otherwise it would still hang there at the next use.
    ChildrenToPool(*candy);
    ToPool(candy);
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
    // Five by five cells, the middle included. The direction is set anew for each cell, as it
    // depends on the distance from the middle.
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
    const auto board = BoardManager::main();
    GameMain::main()->EventCounter();
    if (id >= 0)
        ShowEffect(isAcross ? Effect::HBombBombMixCrush : Effect::VBombBombMixCrush, object->Position(),
                   1.6f);
    SoundSFX::Play(SFXIndex::HVBombSimpleBombMix);
    co_await Seconds{0.24};
    LetGo(start.from);
    co_await Seconds{0.06};
    Hit hit = Blow();
    const int sx = start.slot->x, sy = start.slot->y;
    const auto crush = [&](int x, int y, Side side) {
        hit.crushDir = side;
        // The middle is left out because the effect itself stands there.
        if (BoardManager::IsInside(x, y) && (x != sx || y != sy)) board->SlotCrush(x, y, hit);
    };
    // Runs the full number of steps even when the lines have left the board, so the length of the
    // effect doesn't depend on where it happens.
    for (int i = 0; i < MaxWidth; i++) {
        for (int line = -1; line <= 1; line++) {
            if (isAcross) {
                crush(sx - i, sy + line, Side::Left);
                // At i = 0 both directions mean the same cell, which has been hit by the line
                // above.
                if (i > 0) crush(sx + i, sy + line, Side::Right);
            } else {
                crush(sx + line, sy + i, Side::Top);
                if (i > 0) crush(sx + line, sy - i, Side::Bottom);
            }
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
    // The two lines run at the same time, with their own copies of `hit`, so jelly found in the
    // row doesn't spread to the column. Waiting for one after the other lasts as long as the
    // longer one, and End must not come before both are through.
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
    // Held to the end of the routine, so that the drop stays locked while the stars are on their
    // way.
    Busy drop(&BusyCounters::locksDrop);
    const Spawned use =
        ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::RainbowBombUse), object->Position(), 0);
    game->EventCounter();
    co_await Seconds{0.1};
    // A mix without a colour, such as -1, takes the one that is most frequent right now.
    if (!BoardManager::IsColor(targetId)) targetId = MostFrequentColor();
    const std::vector<Ref<Slot>> cells = CellsOf(targetId);
    Ref<engine::SoundSource> loop;
    if (!cells.empty()) {
        game->EventCounter();
        loop = SoundSFX::Play(SFXIndex::RainbowBombLoop, true);
        SoundSFX::Play(SFXIndex::RainbowBombStart);
    }
    const Hit hit{.radius = true, .fromCrushId = targetId, .doPaintJelly = start.slot->IsPaintedJelly};
    for (auto& cell : cells) {
        // The list is older than the throw: the tenth star starts about 0.9 seconds after the
        // first, and its cell may have been emptied meanwhile.
        if (cell && cell->GetChip()) {
            const float time = ThrowStar(*start.slot, *cell, targetId);
            SoundSFX::PlayCap(SFXIndex::RainbowBombThrowEffect);
            // The hit and its sound are delayed by the flight time of this star, so they come as
            // it lands.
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
    Busy drop(&BusyCounters::locksDrop);
    const Spawned use =
        ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::RainbowBombUse), object->Position(), 0);
    GameMain::main()->EventCounter();
    const Ref<engine::SoundSource> loop = SoundSFX::Play(SFXIndex::RainbowBombLoop, true);
    SoundSFX::Play(SFXIndex::RainbowBombStart);
    // Two passes: first the pieces of the colour are turned into bombs, then the whole list goes
    // off. The drop is locked over both, and `bombs` carries the list from one to the other.
    co_await MakeBombs();
    GameMain::main()->EventCounter();
    co_await SetOff(start.slot);
    ToPool(use);
    if (loop) loop->Stop();
    SoundSFX::Play(SFXIndex::RainbowBombEnd);
    End(start.slot, ScoreType::Match3);
}

Routine RainbowBombMixEffect::MakeBombs() {
    constexpr bool onlyPlain = true;
    // Gathered before new ones are made; afterwards, the new bombs would be found as well and be
    // listed twice.
    bombs = BombsOf(targetBomb); // those that are there go off, too
    if (!BoardManager::IsColor(targetId)) targetId = MostFrequentColor(onlyPlain);
    // Plain pieces alone, so a special piece of that colour isn't replaced by a new one.
    const std::vector<Ref<Slot>> cells = CellsOf(targetId, onlyPlain);
    for (auto& cell : cells) {
        // Lines get their direction by chance, cell by cell.
        const Powerup kind = IsLine(targetBomb) ? AnyLine() : targetBomb;
        if (auto bomb = cell ? BoardManager::main()->AddPowerup(cell->x, cell->y, kind) : Ref<Chip>())
            bombs.push_back(bomb);
        SoundSFX::PlayCap(SFXIndex::Fusion);
        co_await Seconds{0.1};
    }
    // Nothing was changed, so no time has passed yet; a short pause keeps the bombs that were
    // there from going off at once.
    if (cells.empty()) co_await Seconds{0.3};
}

// One after the other. Jelly is carried on from where the pieces met.
Routine RainbowBombMixEffect::SetOff(Ref<Slot> from) {
    for (const KeptChip& kept : std::exchange(bombs, {})) {
        // An earlier bomb in the list may have hit this one. Get gives none if it is back in its
        // pool, and the check of `destroying` catches one that is just going off. Skipped bombs
        // take no time.
        const auto bomb = kept.Get();
        const auto cell = bomb && !bomb->destroying ? bomb->Cell() : Ref<Slot>();
        if (!cell) continue;
        if (from->IsPaintedJelly) cell->jelly->PaintJelly();
        // The block gets its hit here, and the bomb is then told to ignore it. Without that,
        // DestroyChip would pass the hit to the block and the bomb would stay.
        if (cell->block) cell->block->BlockCrush(-1, -1);
        bomb->DestroyChip(-1, Side::Null, true);
        co_await Seconds{0.1};
    }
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
    // If no effect could be made, the caller gets an empty Running.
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
    // The effect has to be in its cell still, since the rings are measured from there; neither
    // caller removes it before.
    const Ref<Slot> middle = Cell();
    const int sx = middle->x, sy = middle->y;
    const Hit hit = Blow();
    Grid<bool> isCleared{false};
    for (int r = 1; r < MaxWidth + MaxHeight; r++) { // the farthest corner is nearer than that
        bool hasCleared = false;
        for (int x = 0; x < MaxWidth; x++)
            for (int y = 0; y < MaxHeight; y++) {
                const Ref<Slot> cell = board->GetSlot(x, y);
                // Compares squares, so no root is needed. Radius 1 takes the middle and its four
                // straight neighbours, radius 2 adds the diagonal ones and those two cells away in
                // a straight line; a cell 2 across and 1 up (5 > 4) waits for radius 3.
                if (!cell || isCleared(x, y) || (x - sx) * (x - sx) + (y - sy) * (y - sy) > r * r) continue;
                isCleared(x, y) = hasCleared = true;
                // A block may take the ring in its own way; if it declines, the cell gets the
                // ordinary hit.
                if (!cell->block || !cell->block->CrushByRing(isBooster)) board->SlotCrush(x, y, hit);
            }
        // Radii that reach no new cell cost no time, so the generous upper bound doesn't prolong
        // the effect.
        if (hasCleared) co_await Seconds{0.1};
    }
}

// ---- small candies

Routine SmallCandyMixEffect::Play(Start start) {
    LetGo(start.from);
    {
        // The inner scope ends the lock before the candy starts, so pieces can drop behind it
        // while it rolls.
        Busy drop(&BusyCounters::locksDrop);
        co_await Meet();
    }
    LetGo(start.slot);
    co_await Roll(start.direction, start.slot);
}

Routine SmallCandyMixEffect::Roll(Side side, Ref<Slot> from) {
    const auto game = GameMain::main();
    Busy rolling(&BusyCounters::rolling);
    at = from;
    const Hit hit{.fromCrushId = id, .doPaintJelly = at->IsPaintedJelly, .subId = subId};
    // Has to come before the hit on the start cell, which would otherwise find the effect itself
    // there.
    ParentRemove();
    KeepFree(side);
    if (!at->block) BoardManager::main()->SlotCrush(at->x, at->y, hit);
    candy = ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::SmallCandyRolling),
                       at->object->Position() - Vec3(0, 0, 1), 0);
    if (candy) {
        candy->SetLocalScale(Vec3(1));
        candy->SetLocalEuler({0, 0, Utils::AngleOf(side)});
        Adorn(*candy);
    }
    SoundSFX::Play(SFXIndex::CandyBombStart);
    const Ref<engine::SoundSource> loop = SoundSFX::Play(SFXIndex::CandyBombRollingLoop, true);
    // A diagonal direction gives no roll: the candy bursts where it is and has its after-effect
    // there.
    if (!Utils::IsDiagonalSide(side)) co_await RollOn(side, hit);
    // Ended by hand, because the after-effect may wait for long and is no longer part of the
    // rolling.
    rolling.End();
    game->EventCounter();
    if (loop) loop->Stop();
    Burst(candy, Effect::CandyCrush);
    // Empty when the candy has merged into a large one: that one goes on in its place, and the
    // after-effect is left out.
    if (at) {
        SoundSFX::Play(SFXIndex::CandyBombRemove);
        co_await AfterEffect(at);
    }
    Chip::GiveBack(); // and all cells are let go
    SlotGravity::Reshading();
}

Routine SmallCandyMixEffect::RollOn(Side side, Hit hit) {
    constexpr int rollingCount = 9;
    const auto board = BoardManager::main();
    for (int step = 0; step < rollingCount; step++) {
        const Ref<Slot> next = board->GetNearSlot(at->x, at->y, side);
        // The edge of the board or a cell that can't be crushed stops it early; `at` stays the
        // last cell it reached.
        if (!next || !next->canBeCrush) co_return;
        const auto other = next->GetChip();
        // Two small candies become a large one. It starts from the cell before the other candy and
        // takes over colour, direction and subId. A block on the other candy's cell prevents this,
        // and the cell is then rolled over as usual.
        if (auto* small = dynamic_cast<CandyChip*>(other.Get());
            small && !next->block && !small->destroying) {
            small->CrushCandyChip();
            co_await engine::NextFrame{};
            if (auto large = New<LargeCandyMixEffect>(Block::LargeCandyMixEffect, at->slotForChip, id, subId))
                large->Rolling(side, at);
            ShakeScreen(0.2f, 3);
            at = nullptr;
            co_return;
        }
        if (candy) RollTo(*candy, next->object->Position() - Vec3(0, 0, 1), side, 144);
        co_await Seconds{RollingMoveDelay};
        if (!next) co_return;
        // Moved on after the wait, when the candy has arrived, so a stop from here on has its
        // after-effect in the new cell.
        at = next;
        if (auto* pocket = dynamic_cast<Pocket*>(at->block.Get())) {
            // A pocket ends the roll and gets no ordinary hit from it.
            pocket->GoalIn(side);
            co_return;
        }
        // Once set it stays set, so cells after the first painted one are painted too.
        hit.doPaintJelly |= at->IsPaintedJelly;
        board->SlotCrush(at->x, at->y, hit);
        KeepFree(side);
    }
}

// A cell that is fed from where it rolls to stays empty until it has passed.
void SmallCandyMixEffect::KeepFree(Side side) {
    // As long as the roll over one cell. A cell that is held instead stays so until the candy goes
    // back to its pool.
    constexpr float slotDropLockTime = 0.2f;
    if (at->GetSideSlotHead() == side)
        Hold(at);
    else
        at->PauseGravity(slotDropLockTime);
}

Routine SmallCandyHVBombMixEffect::Meet() {
    if (id >= 0)
        ShowEffect(SpawnStringEffect::GetSpawnEffectObjectSmallCandyHVMixMake(id),
                   object->Position() - Vec3(0, 0, 1), 0.5f);
    co_await Seconds{0.5};
}

void SmallCandyHVBombMixEffect::Adorn(SceneObject& candy) {
    // The effects are counted from the red one by colour id, so a mix without a colour has to be
    // kept out.
    if (id >= 0) ShowEffectOn(candy, Nth(Effect::SmallCandyHVMixLineRed, id), {0, 0, -2}, 0);
}

Routine SmallCandyHVBombMixEffect::AfterEffect(Ref<Slot> at) {
    // The cross is an effect of its own in the last cell. It isn't waited for, so the candy goes
    // back to its pool while the lines still run.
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
    // The same clearing as for a simple bomb, from the last cell and with that cell's jelly.
    SimpleBomb::ClearAround(at->x, at->y, id, at->IsPaintedJelly);
    co_await Seconds{0.8};
}

void SmallCandyRainbowBombMixEffect::Adorn(SceneObject& candy) {
    const Spawned rainbow =
        ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::RainbowBombUse), candy.Position(), 0);
    // As a child it rolls along with the candy, and Burst gives it back with the other children.
    if (rainbow) rainbow->SetParent(&candy);
}

Routine SmallCandyRainbowBombMixEffect::AfterEffect(Ref<Slot> at) {
    const KeptChip rainbow = GoOff(Block::RainbowChipMixEffect, at->slotForChip, id, true);
    // The kept piece counts as none once the rainbow effect is back in its pool, and that is the
    // sign that it has finished. If none was made, the wait ends at once.
    co_await engine::Until{[rainbow] { return !rainbow; }};
}

// ---- the large candy

Routine LargeCandyMixEffect::Play(Start start) {
    LetGo(start.from);
    co_await Roll(start.direction, start.slot);
}

Routine LargeCandyMixEffect::Roll(Side side, Ref<Slot> at) {
    const auto game = GameMain::main();
    Busy rolling(&BusyCounters::rolling);
    ParentRemove();
    const Vec3 place = at->object->Position();
    SoundSFX::Play(SFXIndex::CandyBombStart);
    const Ref<engine::SoundSource> loop = SoundSFX::Play(SFXIndex::CandyBombCandyBombMixRollingLoop, true);
    const Spawned made =
        ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::LargeCandyMake), place, 0.5f);
    if (made) made->SetLocalEuler({0, 0, Utils::AngleOf(side)});
    co_await Seconds{0.3};

    // Kept as coordinates because the middle may pass over a place without a cell.
    middle = {at->x, at->y};
    hit = {.scoreType = ScoreType::Match3, .fromCrushId = id, .subId = subId};
    // All nine cells are touched before the first is crushed, so jelly under one of them is also
    // spread to those that are crushed earlier.
    for (int dx = -1; dx <= 1; dx++)
        for (int dy = -1; dy <= 1; dy++) Touch(middle.x + dx, middle.y + dy);
    const Spawned candy =
        ShowEffect(SpawnStringBlock::GetSpawnBlockObject(Block::LargeCandyRolling), place, 0);
    if (candy) candy->SetLocalEuler({0, 0, Utils::AngleOf(side)});
    // Column by column from left to right, whatever the direction of the roll.
    for (int dx = -1; dx <= 1; dx++) {
        for (int dy = 1; dy >= -1; dy--) Crush(middle.x + dx, middle.y + dy);
        co_await Seconds{0.2};
    }
    if (!Utils::IsDiagonalSide(side)) co_await RollOn(side, candy);
    Burst(candy, Effect::LargeCandyCrush);
    if (loop) loop->Stop();
    SoundSFX::Play(SFXIndex::CandyBombCandyBombMixRollingEnd);
    game->EventCounter();
    Chip::GiveBack();
    SlotGravity::Reshading();
}

// Until its edge is the board's.
Routine LargeCandyMixEffect::RollOn(Side side, Spawned candy) {
    const auto board = BoardManager::main();
    const int stepX = Utils::SideOffsetX(side), stepY = Utils::SideOffsetY(side);
    // Looks two cells ahead, since the candy reaches one cell beyond its middle. With columns 0 to
    // 8 and a roll to the right, a middle at 6 may move on to 7, where the edge is at 8; from 7 it
    // would need column 9 and stops.
    const auto mayRoll = [&] { return BoardManager::IsInside(middle.x + 2 * stepX, middle.y + 2 * stepY); };
    // The three cells before its middle (1) or behind it (-1).
    const auto edge = [&](int where, const auto& act) {
        // The axis of the roll is fixed and the other runs over three cells. Rolling right with
        // the middle at (4, 4), the edge in front is (5, 3), (5, 4) and (5, 5).
        for (int i = -1; i <= 1; i++)
            act(middle.x + (stepX ? where * stepX : i), middle.y + (stepY ? where * stepY : i));
    };
    // Without room for a step, the sweep at the end is left out too: Roll has just crushed these
    // nine cells.
    if (!mayRoll()) co_return;
    while (mayRoll()) {
        // Before the middle moves on, as these cells are found from it. They are the ones that the
        // candy no longer covers after this step, so they may fill again.
        edge(-1, [&](int x, int y) { LetGo(board->GetSlot(x, y)); });
        middle = {middle.x + stepX, middle.y + stepY};
        if (candy) RollTo(*candy, board->GetSlotPosition(middle.x, middle.y), side, 38);
        ShakeScreen(0.2f, 0.1f);
        co_await Seconds{RollingMoveDelay};
        // In two passes, so that jelly on the last of the three cells reaches the first as well.
        edge(1, [&](int x, int y) { Touch(x, y); });
        edge(1, [&](int x, int y) { Crush(x, y); });
    }
    // A last hit on the nine cells where it has come to a stop.
    for (int dx = -1; dx <= 1; dx++)
        for (int dy = -1; dy <= 1; dy++) Crush(middle.x + dx, middle.y + dy);
}

// It has jelly on it as soon as it touches some.
void LargeCandyMixEffect::Touch(int x, int y) {
    const Ref<Slot> cell = BoardManager::main()->GetSlot(x, y);
    hit.doPaintJelly |= cell && cell->IsPaintedJelly;
}

void LargeCandyMixEffect::Crush(int x, int y) {
    const auto board = BoardManager::main();
    const Ref<Slot> cell = board->GetSlot(x, y);
    if (!cell) return;
    board->SlotCrush(x, y, hit);
    // Held after the hit, so that nothing comes into the cell while the candy is over it. RollOn
    // lets it go behind the candy, or the piece does so as it goes back.
    Hold(cell);
}

} // namespace classic
