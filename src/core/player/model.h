#pragma once

#include "core/basics/singletons.h"
#include "core/player/player_data.h"

namespace game {

// Reads and writes the player.
class Model : public Singleton<Model> {
public:
    // Reads the save, or begins a new player where there is none. The first call of a run does it; later ones
    // keep what is in memory.
    void Load();
    void Save();         // with the time, the quests and the room brought up to date
    bool isSaved = true; // false if the disk had no room for the last save
    void ClearData();

    // The two ways between the items of the room on the screen and the saved progress. The second is false,
    // and does nothing, while there is no room.
    void UpdateCurrentRoomItemData(const std::vector<std::shared_ptr<DesignItemData>>& items);
    bool UpdatePlayerBrightnestData();

    PlayRoomData playRoomData;

private:
    friend struct PlayerData;
    void ReadSave();

    PlayerData playerData;
    bool isLoaded = false, areQuestsRead = false;
    double countedUntil = 0; // of this run's time, for `durationPlay`
};

} // namespace game
