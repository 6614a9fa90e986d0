#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "classic/tables/web_packets.h"
#include "core/basics/singletons.h"
#include "engine/system/device.h"
#include "engine/ui/text.h"

namespace classic {

// What stands in the brackets of a text, as in "Level [LEVEL]".
struct LangParams {
    int level = 0, point = 0, star = 0, count = 0, episode = 0, stage = 0;
    std::string name, userName, itemName, time;
    int sale = 0, coin = 0, token = 0;
};

// The tables of the classic board. Those of the levels and maps go to MapData.
class ServerDataTable : public game::MonoSingleton<ServerDataTable> {
public:
    int MAX_LEVEL = 40;
    std::string UpdateURL; // of a newer version; none is known

    // By their numbers and keys. Of two rows with the same one the first counts.
    std::map<int, PacketDataSpecCoin> m_dicTableCoin;
    std::map<int, PacketDataSpecItemData> m_dicTableItemShop;
    std::map<std::string, std::string> m_dicTableOption;
    std::map<std::string, PacketDataLanguageData> m_dicTableLang;

    bool EnableIOSInAppRating = true; // only kept
    int InterstitalGameClearCount = 5;
    std::string faqCsUrl = "https://brightnest.example/help";
    int SessionTimeMinute = 10;
    std::array<int, 8> TutorialOpenLevel{};

    std::vector<std::string> listLoadedTable;          // files
    std::optional<ResPacketLoadGameTable> serverTable; // the last answer, until it is on the disk

    // ---- from a server
    void SetTable(const ResPacketLoadGameTable& answer);
    void LoadTableSpecCoin(const Rows<PacketDataSpecCoin>& rows);
    void LoadTableSpecItem(const std::optional<PacketDataSpecItem>& items);
    void LoadTableSpecOption(const Rows<PacketDataOption>& rows);
    void LoadTableSpecGameLevelData(const Rows<PacketGameLevelData>& rows);
    void LoadTableSpecGameMapData(const Rows<PacketGameMapData>& rows);

    // ---- from files
    void InitTable() { listLoadedTable.clear(); } // the next load reads all of them again
    void LoadTableFromLocalFile();                // all that aren't loaded yet
    void LoadTableSpecOption();
    bool LoadGameLevelDataFromLocalFile(); // false if there is no such file
    bool LoadGameMapDataFromLocalFile();

    void SetOptionValue(const std::string& key, int& value) const; // nothing if there is no such option
    int GetTutorialIndex(int level) const;                         // -1 if none opens with it

    // ---- texts
    void LoadLangTable(const std::vector<PacketDataLanguageData>& rows);
    std::string GetLangValue(const std::string& key) const; // empty if there is none
    std::string GetLangValueParam(const std::string& key, const LangParams& params) const;
    void SetLangValue(engine::Ref<engine::ui::Text> widget, const std::string& key) const;
    void SetLangValueParam(engine::Ref<engine::ui::Text> widget, const std::string& key,
                           const LangParams& params) const;
    static std::string GetLangCode(engine::Language language);

private:
    bool IsLoaded(const std::string& file) const;
    void KeepServerTable();
};

} // namespace classic
