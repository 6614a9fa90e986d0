/*
 * Fills the tables of the classic board from a server's answer or from files. SetTable takes in
 * the answer, and LoadTableFromLocalFile later saves part of it and reads from files what is not
 * yet in listLoadedTable. That list is the link between the two ways: a loader adds its file name
 * when it has taken rows. Levels and maps are not kept here but handed on to MapData.
 */
#include "classic/tables/server_data_table.h"

#include "classic/levels/text_parts.h"
#include "classic/tables/local_data_manager.h"
#include "engine/json.h"
#include "engine/lists.h"

namespace classic {
namespace {

// The rows of a file: a list, or a list inside the answer that a server gave.
template <class T>
Rows<T> ReadRows(const std::string& text, const char* member) {
    // No value means that there is no table, and the loaders then leave the old one alone. A list
    // without rows is a value, and empties the table.
    if (text.empty()) return {};
    auto json = engine::Json::Parse(text);
    // SaveFile is given bare lists, while an answer has the list under a member's name; both forms
    // end up the same here.
    if (json.IsObject()) json = json[member];
    std::vector<T> rows;
    if (!json.IsList() || !json.To(rows)) return {};
    return rows;
}

} // namespace

void ServerDataTable::SetTable(const ResPacketLoadGameTable& answer) {
    // The copy waits for KeepServerTable, which writes it to the disk.
    serverTable = answer;
    LoadTableSpecCoin(answer.m_SPEC_COIN);
    LoadTableSpecItem(answer.m_SPEC_ITEM);
    LoadTableSpecOption(answer.m_SPEC_OPTION);
    LoadTableSpecGameLevelData(answer.m_SPEC_GAME);
    LoadTableSpecGameMapData(answer.m_SPEC_MAP);
}

void ServerDataTable::LoadTableSpecCoin(const Rows<PacketDataSpecCoin>& rows) {
    if (!rows) return;
    m_dicTableCoin.clear();
    // If two rows have the same lid, the first one stays. The other tables here treat their ids
    // alike.
    for (const auto& row : *rows) m_dicTableCoin.try_emplace(row.lid, row);
    listLoadedTable.push_back(FILE_NAME_TABLE_SPEC_COIN);
}

void ServerDataTable::LoadTableSpecItem(const std::optional<PacketDataSpecItem>& items) {
    // Items without a shop list count as not loaded, so the file can still supply them.
    if (!items || !items->shop_ingame) return;
    m_dicTableItemShop.clear();
    for (const auto& row : *items->shop_ingame) m_dicTableItemShop.try_emplace(row.iid, row);
    listLoadedTable.push_back(FILE_NAME_TABLE_SPEC_ITEM);
}

void ServerDataTable::LoadTableSpecOption(const Rows<PacketDataOption>& rows) {
    if (!rows) return;
    m_dicTableOption.clear();
    for (const auto& row : *rows) m_dicTableOption.try_emplace(row.option_id, row.option_value);
    listLoadedTable.push_back(FILE_NAME_TABLE_OPTION);

    // Each variable keeps its present value if the table has no such key. This has to come after
    // the table is filled.
    SetOptionValue("MAX_LEVEL", MAX_LEVEL);
    SetOptionValue("SESSION_TIME_MINUTE", SessionTimeMinute);
    // The keys count from 1 and the array from 0: TUTORIAL_LV_1 sets the first entry.
    for (size_t i = 0; i < TutorialOpenLevel.size(); i++)
        SetOptionValue("TUTORIAL_LV_" + std::to_string(i + 1), TutorialOpenLevel[i]);
    SetOptionValue("Interstitial_GameClear_Count", InterstitalGameClearCount);
}

void ServerDataTable::LoadTableSpecGameLevelData(const Rows<PacketGameLevelData>& rows) {
    if (!rows) return;
    MapData::ReceiveServerGameData(*rows);
    // Saved on arrival, unlike coins, options and items, which wait for KeepServerTable.
    LocalDataManager::SaveFile(FILE_NAME_TABLE_LEVEL_DATA, engine::ToJson(*rows));
    listLoadedTable.push_back(FILE_NAME_TABLE_LEVEL_DATA);
}

void ServerDataTable::LoadTableSpecGameMapData(const Rows<PacketGameMapData>& rows) {
    if (!rows) return;
    MapData::ReceiveServerMapData(*rows);
    LocalDataManager::SaveFile(FILE_NAME_TABLE_MAP_DATA, engine::ToJson(*rows));
    listLoadedTable.push_back(FILE_NAME_TABLE_MAP_DATA);
}

bool ServerDataTable::IsLoaded(const std::string& file) const {
    return engine::Contains(listLoadedTable, file);
}

// Reads only the tables that no loader has listed yet, so what a server sent is not replaced by a
// file. A table whose file gave nothing stays unlisted and is tried again on the next call.
void ServerDataTable::LoadTableFromLocalFile() {
    KeepServerTable();
    if (!IsLoaded(FILE_NAME_TABLE_SPEC_COIN))
        LoadTableSpecCoin(ReadRows<PacketDataSpecCoin>(
            LocalDataManager::GetFileContents(FILE_NAME_TABLE_SPEC_COIN), "m_SPEC_COIN"));
    if (!IsLoaded(FILE_NAME_TABLE_OPTION)) LoadTableSpecOption();
    if (!IsLoaded(FILE_NAME_TABLE_SPEC_ITEM)) {
        const std::string text = LocalDataManager::GetFileContents(FILE_NAME_TABLE_SPEC_ITEM);
        PacketDataSpecItem items;
        if (!text.empty() && engine::FromJson(text, items)) LoadTableSpecItem(items);
    }
    if (!IsLoaded(FILE_NAME_TABLE_LEVEL_DATA)) LoadGameLevelDataFromLocalFile();
    if (!IsLoaded(FILE_NAME_TABLE_MAP_DATA)) LoadGameMapDataFromLocalFile();
}

// For the next run. Levels and maps lie on the disk already.
void ServerDataTable::KeepServerTable() {
    if (!serverTable) return;
    const auto keep = [this](const char* file, const auto& table) {
        // A table that came with the answer but was never taken in is not written.
        if (table && IsLoaded(file)) LocalDataManager::SaveFile(file, engine::ToJson(*table));
    };
    keep(FILE_NAME_TABLE_SPEC_COIN, serverTable->m_SPEC_COIN);
    keep(FILE_NAME_TABLE_OPTION, serverTable->m_SPEC_OPTION);
    keep(FILE_NAME_TABLE_SPEC_ITEM, serverTable->m_SPEC_ITEM);
    // Dropping the copy makes later calls do nothing until SetTable brings a new answer.
    serverTable.reset();
}

void ServerDataTable::LoadTableSpecOption() {
    LoadTableSpecOption(ReadRows<PacketDataOption>(LocalDataManager::GetFileContents(FILE_NAME_TABLE_OPTION),
                                                   "m_SPEC_OPTION"));
}

// Gives false only if there is no text; text without usable rows is logged and still gives true.
// Rows from a file go to MapData without being listed as loaded, so another call of
// LoadTableFromLocalFile reads them again.
bool ServerDataTable::LoadGameLevelDataFromLocalFile() {
    engine::LogInfo("Torvik ServerDataTable.LoadGameLevelDataFromLocalFile");
    const std::string text = LocalDataManager::GetFileContents(FILE_NAME_TABLE_LEVEL_DATA);
    if (text.empty()) return false;
    if (auto rows = ReadRows<PacketGameLevelData>(text, "game")) {
        MapData::ReceiveServerGameData(*rows);
        // The number after totalLevel tells the form of the file: 1 for an object around the list,
        // 2 for a bare list. Looking at the first character is possible because empty text has
        // already returned.
        engine::LogInfo("Torvik ServerDataTable.LoadGameLevelDataFromLocalFile totalLevel{}:{}",
                        text[0] == '{' ? 1 : 2, rows->size());
    } else {
        engine::LogError("Torvik ServerDataTable.LoadGameLevelDataFromLocalFile ex:no levels");
    }
    return true;
}

// Works and answers like the loading of levels above, with the list under "map".
bool ServerDataTable::LoadGameMapDataFromLocalFile() {
    engine::LogInfo("Torvik ServerDataTable.LoadGameMapDataFromLocalFile");
    const std::string text = LocalDataManager::GetFileContents(FILE_NAME_TABLE_MAP_DATA);
    if (text.empty()) return false;
    if (auto rows = ReadRows<PacketGameMapData>(text, "map"))
        MapData::ReceiveServerMapData(*rows);
    else
        engine::LogError("Torvik ServerDataTable.LoadGameMapDataFromLocalFile ex:no maps");
    return true;
}

// Writes through the reference, which is how a const method can set the members that
// LoadTableSpecOption passes in.
void ServerDataTable::SetOptionValue(const std::string& key, int& value) const {
    const auto found = m_dicTableOption.find(key);
    if (found != m_dicTableOption.end()) value = NumberOr0(found->second);
}

// Searches the levels as the options have left them, so the answer for a level can change when a
// new option table is loaded.
int ServerDataTable::GetTutorialIndex(int level) const { return engine::IndexIn(TutorialOpenLevel, level); }

} // namespace classic
