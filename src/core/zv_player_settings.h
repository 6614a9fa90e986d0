#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/date_time.h"
#include "core/singletons.h"
#include "core/wallet_manager.h"

namespace game {

struct CloudSyncData;

// The record of the player that the room and car screens, the sound switches and the experiments share. Every
// change through an operation is saved at once; who writes into `model` calls Save.
class ZVPlayerSettings : public Singleton<ZVPlayerSettings> {
public:
    ZVPlayerSettings();
    ~ZVPlayerSettings();

    std::unique_ptr<PlayerModel> model; // never empty
    WalletManager walletManager;

    void Init();
    void ReloadModel(); // from the disk; a new player where there is none
    void Save();
    void ResetEverything();

    bool IsMusicOff() const;
    void SetMusicOff(bool off);
    bool IsSoundFXOff() const;
    void SetSoundFXOff(bool off);
    bool CanCloudSync() const;
    void SetCanCloudSync(bool can);
    std::string GetName() const; // "You" if there is none
    void SetName(const std::string& name);
    void SetEnergy(float energy, DateTime time);

    int MultiplayerGamesPlayed() const;
    // Players who were there before ranks get one from their past results.
    void CheckShouldGiveExperience(bool save);
    static std::int64_t GetExperienceToGive(int wins, int losses);
    void IncreaseSessionCoins(int count);

    // The state of another device out of a bundle; it is only looked at, never saved.
    static std::unique_ptr<ZVPlayerSettings> CreateFromData(const CloudSyncData& data);

private:
    bool isSavingSuspended = false;
};

} // namespace game
