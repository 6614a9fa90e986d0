/*
 * Adds goods to the player's record and inventory and writes everything as one change. The ways in
 * from outside meet in Save, which hands the change to engine::ReplaceTogether along with a note's
 * path; FinishSaving uses the same path at the next start, so the two must agree on it. Credit and
 * CreditOrNothing share GiveAndSave and differ in what follows a failed write: the first leaves
 * the goods in memory, the second puts the earlier state back.
 */
#include "rewards/credit.h"

#include "core/inventory/player_inventory.h"
#include "core/player/membership.h"
#include "core/player/model.h"
#include "engine/app.h"
#include "engine/files.h"
#include "engine/settings_store.h"

namespace game {
namespace {

using engine::NoRoom;

// Into the player's record or the inventory: CreditOrNothing couldn't take back what lay elsewhere.
void Give(Reward goods) {
    PlayerData& player = PlayerData::Current();
    PlayerInventory& inventory = PlayerInventory::Instance();
    Match3::PlayerMatch3Data& levels = player.match3Data;
    const int count = goods.count;

    using enum RewardType;
    using Match3::HeadStartBoosterType;
    using ZVMatch3::BoosterType;
    // A case that credits returns at once, so only a kind without a place gets to the log line
    // after the switch. The goods after it in the list are still given.
    switch (goods.type) {
    case CurrencyCoin: return player.AddCoin(count);
    case CurrencyGem: return player.AddGem(count);
    case CurrencyStamina: return player.AddStamina(count);
    case CurrencyStaminaInf: return player.stamina.AddInfinity(count);
    case StartBoosterMove: break;
    case StartBoosterRocket:
        return levels.AddHeadStartBooster(HeadStartBoosterType::VerticalRocketBooster, count);
    case StartBoosterBomb: return levels.AddHeadStartBooster(HeadStartBoosterType::BombBooster, count);
    case IngameBoosterHammer: return levels.AddIngameBooster(Match3::BoosterType::Hammer, count);
    case IngameBoosterVRocket: return levels.AddIngameBooster(Match3::BoosterType::VBomb, count);
    case IngameBoosterHRocket: return levels.AddIngameBooster(Match3::BoosterType::HBomb, count);
    case IngameBoosterCandyPack: return levels.AddIngameBooster(Match3::BoosterType::CandyPack, count);
    case IngameBoosterShuffle: return levels.AddIngameBooster(Match3::BoosterType::Shuffle, count);
    case IngameBoosterM3Hammer: return inventory.Add(PowerupType::Hammer, count);
    case IngameBoosterM3PowerHammer: return inventory.Add(PowerupType::PowerHammer, count);
    case Match3BoosterBomb: return inventory.Add(BoosterType::BombBooster, count);
    case Match3BoosterDisco: return inventory.Add(BoosterType::DiscoBooster, count);
    case Match3BoosterVerticalRocket: return inventory.Add(BoosterType::VerticalRocketBooster, count);
    case Match3BoosterBombInfi: return levels.AddHeadStartBoosterInfinity(BoosterType::BombBooster, count);
    case Match3BoosterDiscoInfi: return levels.AddHeadStartBoosterInfinity(BoosterType::DiscoBooster, count);
    case Match3BoosterVerticalRocketInfi:
        return levels.AddHeadStartBoosterInfinity(BoosterType::VerticalRocketBooster, count);
    }
    engine::LogError("Nobody keeps a {} for the player", engine::NameOf(goods.type));
}

std::string NotePath() { return engine::App::Get().settings.dataFolder + "/saving"; }

// Runs the change and reports whether it was written. After a failure the memory is ahead of the
// files, so the model and the settings are marked as still to be saved.
bool Save(const std::function<void()>& change, NoRoom noRoom) {
    if (engine::ReplaceTogether(NotePath(), change, noRoom)) return true;
    Model::Instance().isSaved = false;
    engine::Settings().SetChanged(); // they took part
    return false;
}

bool GiveAndSave(const std::vector<Reward>& goods, const std::function<void()>& also, NoRoom noRoom) {
    const auto change = [&] {
        // The order matters: `also` sees the player with the goods already added, and the model is
        // saved last, so that marks which `also` sets in the player's record are written with
        // them.
        for (const Reward& each : goods) Give(each);
        if (also) also();
        Model::Instance().Save();
    };
    return Save(change, noRoom);
}

} // namespace

bool Credit(const std::vector<Reward>& goods, const std::function<void()>& also) {
    return GiveAndSave(goods, also, NoRoom::OneByOne);
}

bool CreditOrNothing(const std::vector<Reward>& goods, const std::function<void()>& also) {
    OwnedItems& owned = PlayerInventory::Instance().owned;
    // Both are copies, taken before anything is given. With 100 gems and a reward of 120, the
    // record holds 220 during the attempt and 100 again if it fails. Nothing else is put back, so
    // this covers `also` only as far as it changes these two.
    const auto ownedBefore = owned.ownedItems;
    const PlayerData playerBefore = PlayerData::Current();
    if (GiveAndSave(goods, also, NoRoom::Nothing)) return true;
    PlayerData::Current() = playerBefore;
    SetLimitsOf(playerBefore);
    owned.ownedItems = ownedBefore;
    owned.Save(); // its second copy waits in the settings store, for the next flush
    return false;
}

// Adds no save of its own: unlike GiveAndSave it doesn't call Model::Save, so `change` has to save
// whatever it touches.
bool SaveTogether(const std::function<void()>& change) { return Save(change, NoRoom::OneByOne); }

void FinishSaving() { engine::FinishReplacing(NotePath()); }

} // namespace game
