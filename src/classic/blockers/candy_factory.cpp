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
    SpewCandyID = int(blockType) - int(IBlockType::CandyFactory_1);
    needCreateCandyCount = CreateCount;
    LevelLook::Show(*object, 1);
    BoardManager::main()->listCandyFactory.push_back(this);
}

void CandyFactory::BlockCrush(int, int) {
    if (!TakesHit() || GameMain::main()->isGameResult || needCreateCandyCount <= 0) return;
    --needCreateCandyCount;
    LevelLook::Show(*object, CreateCount - needCreateCandyCount + 1);
    if (animator) animator->SetTrigger("InputJam");
    game::SoundSFX::PlayCap(SFXIndex::JamFilling);
    if (needCreateCandyCount == 0) Run(Spray(SpewCandyCount, false));
}

void CandyFactory::SpewCandyByBooster(Match3::BoosterType kind) {
    if (kind != Match3::BoosterType::Hammer && kind != Match3::BoosterType::CandyPack) return;
    bool isWaiting = std::exchange(needCreateCandyCount, 0) == 0;
    if (!isWaiting) Run(Spray(2 * SpewCandyCount, kind == Match3::BoosterType::Hammer));
}

// It waits for its turn: the controller says when, and one sprays after the other.
engine::Routine CandyFactory::Spray(int drops, bool oneByOne) {
    auto game = GameMain::main();
    auto board = BoardManager::main();
    completeBombCandyFactory = false;
    if (animator) animator->SetTrigger("ExplodeJam");
    co_await engine::Until{[game] { return game->canBombCandyFactory; }};
    co_await game->WaitIdle();
    co_await Utils::WaitFor([game] { return game->CanISpewCandyFactory(); }, 0.1f);
    Busy spewing(&BusyCounters::SpewingCandyFactoryCount), moving(&BusyCounters::animate);
    if (animator) animator->SetTrigger("EndWating");

    std::vector<Ref<Slot>> targets;
    for (auto& chip : board->Chips()) {
        auto cell = chip->Cell();
        if (chip->chipType == ChipType::SimpleChip && chip->id != SpewCandyID && !chip->destroying &&
            !cell->block && !cell->isSafeObs)
            targets.push_back(cell);
    }
    for (size_t n = targets.size(); n > 1; --n)
        std::swap(targets[size_t(engine::App::Get().random.Range(0, int(n)))], targets[n - 1]);
    std::vector<engine::Running> thrown;
    for (int i = 0; i < drops && size_t(i) < targets.size(); ++i) {
        thrown.push_back(Run(ThrowJamDrop(targets[size_t(i)])));
        if (oneByOne) co_await Seconds{0.1};
    }
    for (auto& each : thrown) co_await each.UntilDone();
    LevelLook::Show(*object, 1);
    needCreateCandyCount = CreateCount;
    spewing.End();
    moving.End();
    co_await game->WaitIdle();
    completeBombCandyFactory = true;
    game->SetBestMovesNull();
}

engine::Routine CandyFactory::ThrowJamDrop(Ref<Slot> target) {
    game::SoundSFX::PlayCap(SFXIndex::JamThrowing);
    Vec3 from = object->Position() + Vec3(0, 30, -1), to = target->object->Position();
    co_await ThrowDrop(ShowEffect(SpawnStringEffect::GetSpawnEffectObjectJamShoot(SpewCandyID), from, 0),
                       from, to);
    auto old = target ? target->GetChip() : Ref<Chip>();
    if (!old || old->chipType != ChipType::SimpleChip) co_return; // somebody else has it now
    ShowEffect(SpawnStringEffect::GetSpawnEffectObjectJamSpread(SpewCandyID), to, 1.9f);
    game::SoundSFX::PlayCap(SFXIndex::JamDrop);
    auto made = BoardManager::main()->GetNewSimpleChip(target->x, target->y, to, SpewCandyID);
    if (made) made->object->SetLocalPosition(Vec3(0));
    if (made) ToPool(old->object);
}

} // namespace classic
