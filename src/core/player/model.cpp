#include "core/player/model.h"

#include "core/basics/date_time_utility.h"
#include "core/player/device_language.h"
#include "core/player/membership.h"
#include "core/player/player_listeners.h"
#include "engine/app.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/settings_store.h"

namespace game {
namespace {

// What can't be read leaves its place: the next save would keep it as the last good copy.
std::optional<PlayerData> ReadPlayer(const std::string& path) {
    const auto text = engine::ReadText(path);
    if (text && text->empty()) {
        engine::DeleteFile(path);
        return {};
    }
    PlayerData player;
    const auto json = text ? engine::Json::Parse(*text) : engine::Json();
    if (json.IsObject() && json.To(player)) return player;
    engine::SetAside(path);
    return {};
}

PlayerData NewPlayer() {
    PlayerData player;
    player.cointCount = 350;
    player.stamina.count = PlayerData::MaxStaminaCount();
    player.brightnestData.currentRoomId = 1;
    player.brightnestData.SetUnlockRoom(1);
    player.currentLanguage = DeviceLanguage();
    return player;
}

// What is no longer known leaves all lists, or the next save would mix up the rest.
void ReadQuests(QuestData& quests, QuestTexts& texts) {
    quests.allQuest.clear();
    quests.types.resize(quests.data.size());
    for (size_t i = 0; i < quests.data.size();) {
        if (auto quest = texts.Read({quests.types[i], quests.data[i]})) {
            quests.allQuest.push_back(std::move(quest));
            i++;
            continue;
        }
        const auto drop = [i](auto& list) {
            if (i < list.size()) list.erase(list.begin() + std::ptrdiff_t(i));
        };
        drop(quests.data);
        drop(quests.types);
        drop(quests.groupIndices);
        drop(quests.poolIndices);
    }
}

void WriteQuests(QuestData& quests, QuestTexts& texts) {
    quests.data.clear();
    quests.types.clear();
    for (const auto& quest : quests.allQuest) {
        auto text = texts.Write(*quest);
        quests.data.push_back(std::move(text.data));
        quests.types.push_back(std::move(text.type));
    }
}

} // namespace

void Model::Load() {
    if (!std::exchange(isLoaded, true)) ReadSave();
    // Who knows the quests may come later than the first who asks for the player.
    if (areQuestsRead) return;
    if (auto texts = PlayerListeners::Instance().quests) {
        areQuestsRead = true;
        ReadQuests(playerData.questData, *texts);
    }
}

// The save, or else the last good copy. A damaged save counts only where there is no such copy.
void Model::ReadSave() {
    const std::string path = PlayerData::GetFilePath(), before = engine::PathBefore(path);
    std::optional<PlayerData> read;
    if (engine::IsDamaged(path)) read = ReadPlayer(before);
    if (read)
        engine::SetAside(path);
    else
        read = ReadPlayer(path);
    if (!read) read = ReadPlayer(before);
    playerData = read ? std::move(*read) : NewPlayer();
    SetLimitsOf(playerData);

    if (playerData.localFirstActiveTime.empty())
        playerData.localFirstActiveTime = playerData.localLastActiveTime = DateTimeUtility::GetNow().Text();
    playerData.match3Data.Repair();
}

void Model::Save() {
    if (!isLoaded) return;
    Load(); // or quests that could not be read until now would be written as none
    playerData.localLastActiveTime = DateTimeUtility::GetNow().Text();
    const double time = engine::App::Get().clock.time;
    playerData.durationPlay += float(time - std::exchange(countedUntil, time));
    if (auto texts = PlayerListeners::Instance().quests) WriteQuests(playerData.questData, *texts);
    UpdatePlayerBrightnestData();
    const bool isRestWritten = engine::Settings().FlushIfChanged(); // what other records had no room for
    isSaved = playerData.Write() && isRestWritten;
}

void Model::ClearData() {
    const std::string path = PlayerData::GetFilePath();
    engine::DeleteFile(engine::PathBefore(path));
    engine::ReplaceFile(path, "");
}

void Model::UpdateCurrentRoomItemData(const std::vector<std::shared_ptr<DesignItemData>>& items) {
    auto& progress = PlayerData::Current().brightnestData;
    playRoomData.id = playRoomData.itemsRoomId = progress.currentRoomId;
    playRoomData.UpdateData(items);
    auto* room = progress.GetCurrentUnlockedRoomData();
    if (!room) return;
    for (const auto& bought : room->boughtItemData) {
        const auto item = playRoomData.GetItemData(bought.id);
        if (!item) continue;
        item->unlocked = true;
        item->variantIndex = bought.variantIndex;
        item->variantUnlockedBits = bought.variantUnlockedBits;
    }
}

bool Model::UpdatePlayerBrightnestData() {
    if (playRoomData.id == 0) return false;
    auto& progress = PlayerData::Current().brightnestData;
    if (auto* room = progress.GetUnlockedRoomData(playRoomData.itemsRoomId)) {
        // What the room's table has lost for a while stays the player's, and comes first.
        std::erase_if(room->boughtItemData,
                      [&](const auto& bought) { return playRoomData.GetItemData(bought.id) != nullptr; });
        for (const auto& item : playRoomData.items)
            if (item->IsPaid())
                room->boughtItemData.push_back(
                    {item->id, item->keptVariant.value_or(item->variantIndex), item->variantUnlockedBits});
    }
    progress.currentRoomId = playRoomData.id;
    return true;
}

} // namespace game
