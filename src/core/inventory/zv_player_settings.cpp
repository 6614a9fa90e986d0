/*
 * Loads, creates and saves the player's record, on which the wallet works directly. Init reads the
 * file and arranges for it to be read again when files change; where no record can be loaded, a
 * new player is made and given the starting coins and stars. Loading also brings old records up to
 * date and turns past multiplayer results into rank experience. The setters change the model and
 * save at once, except in an object whose saving is suspended.
 */
#include "core/inventory/zv_player_settings.h"

#include <algorithm>

#include "core/basics/date_time_utility.h"
#include "core/inventory/config_base.h"
#include "core/saving/file_io_changes.h"
#include "core/saving/proto_io.h"
#include "engine/lists.h"

namespace game {
namespace {

constexpr const char* File = "player.bytes";

} // namespace

void ZVPlayerSettings::Init() {
    ReloadModel();
    FileIOChanges::Instance().OnChange([] { Instance().ReloadModel(); });
}

void ZVPlayerSettings::BeginNewPlayer() {
    const ConfigBase& config = ConfigBase::Instance();
    // Assigned in place, because walletManager keeps a pointer to this very model.
    model = {};
    model.creationTime = DateTimeUtility::GetUtcNow().ticks;
    model.mood = 0.5f;
    model.lastTimeMoodBoost = DateTimeUtility::GetNow().ticks;
    model.version = config.initialPlayerVersion;
    model.musicVolume = model.sfxVolume = model.ambientVolume = float(config.initialVolumeLevel);
    Save();
}

void ZVPlayerSettings::ReloadModel() {
    auto saved = ProtoIO::LoadFromFile<PlayerModel>(File);
    if (saved)
        model = std::move(*saved);
    else
        BeginNewPlayer();

    // Records up to version 7 take their ambient volume from the effects volume. The configured
    // version must be above 7, or this would run at each load and overwrite the player's ambient
    // volume.
    if (model.version <= 7) {
        model.version = ConfigBase::Instance().initialPlayerVersion;
        model.ambientVolume = model.sfxVolume;
        Save();
    }
    // A loaded record keeps its balance. This waits until the model is complete, as setting a
    // currency saves the whole record.
    if (!saved) FillWallet();
    CheckShouldGiveExperience();
}

// With what a new player begins with.
void ZVPlayerSettings::FillWallet() {
    const ConfigBase& config = ConfigBase::Instance();
    walletManager.SetCurrency(ZVMatch3::CurrencyType::coins, config.initialCoins);
    walletManager.SetCurrency(ZVMatch3::CurrencyType::diamonds, config.initialStars);
}

void ZVPlayerSettings::Save() {
    if (!isSavingSuspended) ProtoIO::SaveToFile(File, model);
}

void ZVPlayerSettings::ResetEverything() {
    BeginNewPlayer();
    ReloadModel();
    // BeginNewPlayer has just saved a record, so ReloadModel normally finds one and leaves the
    // wallet alone; it has to be filled here.
    FillWallet();
}

void ZVPlayerSettings::SetMusicOff(bool off) {
    model.musicOff = off;
    Save();
    SetAudioMixerValues(*this);
}

void ZVPlayerSettings::SetSoundFXOff(bool off) {
    model.sfxOff = off;
    Save();
    SetAudioMixerValues(*this);
}

void ZVPlayerSettings::SetCanCloudSync(bool can) {
    model.canCloudSync = can;
    Save();
}

std::string ZVPlayerSettings::GetName() const {
    const std::string name = model.name.value_or("");
    return name.empty() ? "You" : name;
}

void ZVPlayerSettings::SetName(const std::string& name) {
    model.name = name;
    Save();
}

void ZVPlayerSettings::SetEnergy(float energy, DateTime time) {
    model.energy = energy;
    model.lastTimeTookEnergy = time.ticks;
    Save();
}

PlayerModel::GivenGiftsData& ZVPlayerSettings::GivenGifts() {
    if (!model.givenGiftsData) model.givenGiftsData.emplace();
    return *model.givenGiftsData;
}

void ZVPlayerSettings::IncreaseSessionCoins(int count) {
    // Coins are counted on the latest usage entry; without one they are not recorded.
    if (model.usageDataList.empty()) return;
    model.usageDataList.back().coinsUsed += count;
    Save();
}

void ZVPlayerSettings::CheckShouldGiveExperience(bool save) {
    // One win or loss already yields more than 0, so experience once given blocks a second round.
    // ReloadModel calls this without saving: until a later Save the file lacks the result, and the
    // next load works it out again.
    if (model.rankExperienceLong != 0 || model.rankLevelDouble != 0 || MultiplayerGamesPlayed() <= 0) return;
    model.rankExperienceLong = GetExperienceToGive(model.multiplayerWins, model.multiplayerLoses);
    engine::LogInfo("GIVING EXPERINENCE {}", model.rankExperienceLong);
    if (save) Save();
}

// Wins and losses go through the bands separately, each band paying only for the games that fall
// within it. For 7 wins and 2 losses, the wins give 5 * 10 + 2 * 15 = 80 and the losses 2 * 1 = 2,
// together 82.
int64_t ZVPlayerSettings::GetExperienceToGive(int wins, int losses) {
    struct Band {
        int end, perWin, perLoss;
    };
    constexpr Band bands[] = {{5, 10, 1},  {15, 15, 1},  {25, 20, 2},
                              {50, 25, 3}, {150, 30, 4}, {std::numeric_limits<int>::max(), 35, 5}};
    int64_t experience = 0;
    int begin = 0;
    for (const Band& band : bands) {
        // A count that ends before this band is clamped up to begin, and so adds 0.
        const auto games = [&](int played) { return int64_t(std::clamp(played, begin, band.end)) - begin; };
        experience += games(wins) * band.perWin + games(losses) * band.perLoss;
        begin = band.end;
    }
    return experience;
}

std::unique_ptr<ZVPlayerSettings> ZVPlayerSettings::CreateFromData(const ProtoModels::CloudSyncData& data) {
    auto other = std::make_unique<ZVPlayerSettings>();
    // Without this, a change through the copy's wallet or setters would overwrite this device's
    // own file.
    other->isSavingSuspended = true;
    const auto* file = engine::FindIn(data.files, File, &ProtoModels::CloudSyncData::CloudSyncFile::key);
    auto found = file ? ProtoIO::LoadFromBase64String<PlayerModel>(file->data.value_or("")) : std::nullopt;
    other->model = found ? std::move(*found) : Instance().model;
    return other;
}

} // namespace game
