/*
 * Counts hits on a jar down to zero, then turns plain pieces elsewhere on the board into the jar's
 * colour. Hits and boosters both end in Spew, which adds to drops and starts Spray unless it is
 * already running. Spray repeats ThrowDrops for as long as the jar is left full; each round waits
 * for its turn, picks random targets and runs one ThrowJamDrop for each. The hit count and drops
 * are shared with the running routine, so a booster can refill the jar in the middle of a round.
 */
#include "classic/blockers/candy_factory.h"

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/content/level_look.h"
#include "classic/levels/utils.h"
#include "classic/pieces/chip.h"
#include "classic/play/game_main.h"
#include "core/sound/sound_sfx.h"

namespace classic {

using engine::Ref;
using engine::Seconds;
using engine::Vec3;
using game::SFXIndex;

void CandyFactory::Initialize() {
    HoldCell();
    // The colour is the distance from the first jar type: the type two places after it gets 2.
    SpewCandyID = int(blockType) - int(IBlockType::CandyFactory_1);
    needCreateCandyCount = CreateCount;
    LevelLook::Show(*object, 1);
    BoardManager::main()->listCandyFactory.push_back(this);
}

void CandyFactory::BlockCrush(int, int) {
    // A full jar ignores hits, because the count stays at 0 until ThrowDrops sets it back.
    if (!TakesHit() || GameMain::main()->isGameResult || needCreateCandyCount <= 0) return;
    needCreateCandyCount--;
    // Look 1 is the empty jar. With 3 hits to fill it, the first leaves 2 and shows look 2, and
    // the last leaves 0 and shows look 4.
    LevelLook::Show(*object, CreateCount - needCreateCandyCount + 1);
    if (animator) animator->SetTrigger("InputJam");
    game::SoundSFX::PlayCap(SFXIndex::JamFilling);
    if (needCreateCandyCount == 0) Spew(SpewCandyCount, false);
}

void CandyFactory::SpewCandyByBooster(Match3::BoosterType kind) {
    if (kind != Match3::BoosterType::Hammer && kind != Match3::BoosterType::CandyPack) return;
    needCreateCandyCount = 0;
    LevelLook::Show(*object, CreateCount + 1);
    Spew(2 * SpewCandyCount, kind == Match3::BoosterType::Hammer);
}

bool CandyFactory::CrushByRing(bool isBooster) {
    if (isBooster) SpewCandyByBooster(Match3::BoosterType::CandyPack);
    return isBooster;
}

void CandyFactory::Spew(int count, bool oneByOne) {
    // Added, not assigned: a booster that comes while 3 drops still wait for their turn makes it
    // 9, thrown in one round.
    drops += count;
    isOneByOne = oneByOne;
    if (!completeBombCandyFactory) return; // it is at it already
    // Cleared before the routine starts, so a second Spew only adds drops and never starts a
    // second Spray.
    completeBombCandyFactory = false;
    Run(Spray());
}

engine::Routine CandyFactory::Spray() {
    while (needCreateCandyCount == 0) co_await ThrowDrops(); // it may be full again by then
    completeBombCandyFactory = true;
    GameMain::main()->SetBestMovesNull();
}

// Plain pieces of other colours.
std::vector<Ref<Slot>> CandyFactory::Targets() const {
    std::vector<Ref<Slot>> cells;
    for (auto& chip : BoardManager::main()->Chips()) {
        const auto cell = chip->Cell();
        if (chip->chipType == ChipType::SimpleChip && chip->id != SpewCandyID && !chip->destroying &&
            !cell->block && !cell->isSafeObs)
            cells.push_back(cell);
    }
    return cells;
}

// It waits for its turn: the controller says when, and one sprays after the other.
engine::Routine CandyFactory::ThrowDrops() {
    const auto game = GameMain::main();
    if (animator) animator->SetTrigger("ExplodeJam");
    co_await engine::Until{[game] { return game->canBombCandyFactory; }};
    do {
        co_await game->WaitIdle();
        co_await Utils::WaitFor([game] { return game->CanISpewCandyFactory(); }, 0.1f);
    } while (!game->CanISpewCandyFactory()); // another one has waited for the same moment
    // There is no wait between the last check and these counters, so the turn is taken at once.
    Busy spewing(&BusyCounters::SpewingCandyFactoryCount), moving(&BusyCounters::animate);
    if (animator) animator->SetTrigger("EndWating");

    std::vector<Ref<Slot>> targets = Targets();
    Utils::Shuffle(targets, engine::App::Get().random);
    // With fewer targets than drops, the surplus is given up.
    targets.resize(std::min(targets.size(), size_t(drops)));
    // Zeroed before the first throw: if it is above 0 later, Spew was called during this round.
    drops = 0;
    std::vector<engine::Running> thrown;
    for (auto& target : targets) {
        thrown.push_back(Run(ThrowJamDrop(target)));
        if (isOneByOne) co_await Seconds{0.1};
    }
    if (drops == 0) LevelLook::Show(*object, 1); // else a booster has filled it meanwhile
    for (auto& each : thrown) co_await each.UntilDone();
    // After such a call the count stays at 0, and Spray goes round again.
    if (drops == 0) needCreateCandyCount = CreateCount;
    // Both end by hand here, so that the wait below does not begin with this jar still counted as
    // busy.
    spewing.End();
    moving.End();
    co_await game->WaitIdle();
}

engine::Routine CandyFactory::ThrowJamDrop(Ref<Slot> target) {
    game::SoundSFX::PlayCap(SFXIndex::JamThrowing);
    const Vec3 from = object->Position() + Vec3(0, 30, -1), to = target->object->Position();
    co_await ThrowDrop(ShowEffect(SpawnStringEffect::GetSpawnEffectObjectJamShoot(SpewCandyID), from, 0),
                       from, to);
    // The piece is looked up only after the flight, since the cell may have changed or gone by
    // then.
    const auto old = target ? target->GetChip() : Ref<Chip>();
    if (!old || old->chipType != ChipType::SimpleChip) co_return; // somebody else has it now
    ShowEffect(SpawnStringEffect::GetSpawnEffectObjectJamSpread(SpewCandyID), to, 1.9f);
    game::SoundSFX::PlayCap(SFXIndex::JamDrop);
    const auto made = BoardManager::main()->GetNewSimpleChip(target->x, target->y, to, SpewCandyID);
    if (!made) co_return;
    made->object->SetLocalPosition(Vec3(0));
    // The old piece goes only once the new one exists; if none could be made, it stays.
    ToPool(old->object);
}

} // namespace classic
