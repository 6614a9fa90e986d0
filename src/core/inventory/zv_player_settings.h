#pragma once

#include <memory>
#include <string>

#include "core/basics/date_time.h"
#include "core/basics/singletons.h"
#include "core/inventory/wallet_manager.h"

namespace game {

// The record of the player that the room and car screens, the sound switches and the experiments share. Every
// change through an operation is saved at once; who writes into `model` calls Save.
class ZVPlayerSettings : public SingletonInit<ZVPlayerSettings> {
public:
    PlayerModel model;
    WalletManager walletManager{model, [this] { Save(); }};

    ZVPlayerSettings() = default;
    ZVPlayerSettings(const ZVPlayerSettings&) = delete;

    void Init() override;
    void ReloadModel(); // from the disk; a new player where there is none
    void Save();
    void ResetEverything();

    bool IsMusicOff() const { return model.musicOff; }
    void SetMusicOff(bool off);
    bool IsSoundFXOff() const { return model.sfxOff; }
    void SetSoundFXOff(bool off);
    void SetCanCloudSync(bool can);
    std::string GetName() const; // "You" if there is none
    void SetName(const std::string& name);
    void SetEnergy(float energy, DateTime time);
    PlayerModel::GivenGiftsData& GivenGifts();

    int MultiplayerGamesPlayed() const { return model.multiplayerWins + model.multiplayerLoses; }
    // Players who were there before ranks get one from their past results.
    void CheckShouldGiveExperience(bool save = false);
    static int64_t GetExperienceToGive(int wins, int losses);
    void IncreaseSessionCoins(int count);

    // The state of another device out of a bundle, or else this one's: to be looked at, never saved.
    static std::unique_ptr<ZVPlayerSettings> CreateFromData(const ProtoModels::CloudSyncData& data);

private:
    void BeginNewPlayer();
    void FillWallet();

    bool isSavingSuspended = false;
};

inline WalletManager& Wallet() { return ZVPlayerSettings::Instance().walletManager; }

} // namespace game

namespace ZVMatch3 {
using game::Wallet;
}
