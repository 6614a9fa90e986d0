/*
 * Defines the packets that go to the level server and those that come back. Each request builds on
 * ReqPacketBase and each answer on ResPacketBase, and a derived packet lists its own fields first
 * and then those of its base through f.Base. WebCommand writes the requests as JSON by these lists
 * and asks an answer's IsError, where there is one, whether to pass it on. The names in the lists
 * are the ones on the wire, so a member can't be renamed there without the server.
 */
#pragma once

#include <concepts>
#include <string>
#include <vector>

#include "classic/levels/map_data.h"
#include "classic/tables/table_rows.h"

// What the classic board's level server is asked, and answers.
namespace classic {

struct PacketBase {};

// What goes along with every request. MakeForm reads zip from here to know whether the response
// will be compressed.
struct ReqPacketBase : PacketBase {
    std::string device = "goi ham get store market", device_id = ":)";
    std::string userversion, signed_key, access_token;
    int order = 0, zip = 0;

    FIELDS(device, device_id, userversion, signed_key, access_token, order, zip)
};

struct ReqPacketLanguage : ReqPacketBase {
    std::string lang = "EN";

    // Without the line for the base, the request would go out without device, order and the other
    // common fields. The same holds for the packets below.
    static void Fields(engine::Fields<ReqPacketLanguage>& f) {
        f("lang", &ReqPacketLanguage::lang);
        f.Base<ReqPacketBase>();
    }
};

struct ReqPacketLevelClearRateLog : ReqPacketBase {
    int gid = 0;

    static void Fields(engine::Fields<ReqPacketLevelClearRateLog>& f) {
        f("gid", &ReqPacketLevelClearRateLog::gid);
        f.Base<ReqPacketBase>();
    }
};

// Serves two questions: patch 1 is answered by a ResPacketCheckTableVersion, patch 0 by a
// ResPacketLoadGameTable.
struct ReqPacketLoadGameTable : ReqPacketBase {
    std::string data_info; // the tables that are wanted
    int patch = 0;         // 1: only the versions of all tables

    ReqPacketLoadGameTable() = default;
    // In the brackets the names mean the parameters, before them the members. The parameters stand
    // in the other order than the members, with patch first, because data_info may be left out.
    explicit ReqPacketLoadGameTable(int patch, std::string data_info = "")
        : data_info(std::move(data_info)), patch(patch) {}

    static void Fields(engine::Fields<ReqPacketLoadGameTable>& f) {
        f("data_info", &ReqPacketLoadGameTable::data_info);
        f("patch", &ReqPacketLoadGameTable::patch);
        f.Base<ReqPacketBase>();
    }
};

// Asks for all levels or, under its other name, all maps: the packet is the same and only the
// address differs.
struct ReqPacketLoadGameData : ReqPacketBase {
    std::string ab_test = "a";

    static void Fields(engine::Fields<ReqPacketLoadGameData>& f) {
        f("ab_test", &ReqPacketLoadGameData::ab_test);
        f.Base<ReqPacketBase>();
    }
};
using ReqPacketLoadMapData = ReqPacketLoadGameData;

struct ReqPacketReloadGameData : ReqPacketBase {
    std::string ab_test = "a";
    int gid = 0;

    // With its default it also serves as the constructor without arguments. It is explicit, so
    // that a plain int doesn't turn into a packet unnoticed.
    explicit ReqPacketReloadGameData(int gid = 0) : gid(gid) {}

    static void Fields(engine::Fields<ReqPacketReloadGameData>& f) {
        f("ab_test", &ReqPacketReloadGameData::ab_test);
        f("gid", &ReqPacketReloadGameData::gid);
        f.Base<ReqPacketBase>();
    }
};
using ReqPacketReloadMapData = ReqPacketReloadGameData;

// Sent to the same address as ReqPacketSaveMapData but without a board. Only gid is set by the
// constructor; del and mid keep the values given here unless the caller changes them.
struct ReqPacketClearAllMapData : ReqPacketBase {
    std::string ab_test = "a";
    int del = 1, gid = 0, mid = 999999;

    explicit ReqPacketClearAllMapData(int gid = 0) : gid(gid) {}

    static void Fields(engine::Fields<ReqPacketClearAllMapData>& f) {
        f("ab_test", &ReqPacketClearAllMapData::ab_test);
        f("del", &ReqPacketClearAllMapData::del);
        f("gid", &ReqPacketClearAllMapData::gid);
        f("mid", &ReqPacketClearAllMapData::mid);
        f.Base<ReqPacketBase>();
    }
};

struct ReqPacketSaveGameData : ReqPacketBase {
    std::string collect_data;
    int game_mode = 0, gid = 0;
    std::string map_mode;
    int move_count = 0;
    std::string type;

    ReqPacketSaveGameData() = default;
    // Takes a snapshot of the level: its goals and parameters are written out as JSON texts at
    // once, so later changes to the level don't reach the packet. The type isn't taken from the
    // level and stays empty until the caller sets it.
    explicit ReqPacketSaveGameData(const MapData& level)
        : collect_data(level.GetCollectJsonFormat()), game_mode(int(level.target)), gid(level.gid),
          map_mode(level.GetParamJsonFormat()), move_count(level.moveCount) {}

    static void Fields(engine::Fields<ReqPacketSaveGameData>& f) {
        f("collect_data", &ReqPacketSaveGameData::collect_data);
        f("game_mode", &ReqPacketSaveGameData::game_mode);
        f("gid", &ReqPacketSaveGameData::gid);
        f("map_mode", &ReqPacketSaveGameData::map_mode);
        f("move_count", &ReqPacketSaveGameData::move_count);
        f("type", &ReqPacketSaveGameData::type);
        f.Base<ReqPacketBase>();
    }
};

// Is a map's row and a request in one. A member of the same name in both bases would make its
// plain use ambiguous, so look at both before adding one.
struct ReqPacketSaveMapData : ReqPacketBase, PacketGameMapData {
    std::string ab_test = "a";

    ReqPacketSaveMapData() = default;
    ReqPacketSaveMapData(int gid, int mid, GoalTarget goal, const MapBoardData& board)
        : PacketGameMapData(gid, mid, goal, board) {}

    // Three groups are listed: ab_test, the map's row and the common fields. Leaving out the
    // second would save a map without its content.
    static void Fields(engine::Fields<ReqPacketSaveMapData>& f) {
        f("ab_test", &ReqPacketSaveMapData::ab_test);
        f.Base<PacketGameMapData>();
        f.Base<ReqPacketBase>();
    }
};

// ---- answers

struct ResPacketBase : PacketBase {
    // Complete in WebCommand looks at crypt_fail: from 1 on, even an answer with an error reaches
    // the callback.
    int crypt_fail = 0, network_result = 0, order = 0;
    std::string originalJson;

    FIELDS(crypt_fail, network_result, order, originalJson)
};

// An answer that can say that it is none.
template <class T>
concept IPacketBaseError = requires(const T& packet) {
    { packet.IsError() } -> std::same_as<bool>;
};

// The part of an answer that tells whether the server could do what was asked.
struct PacketDataBase {
    static constexpr const char* ResultSuccess = "success";
    int error = 0;
    std::string result;

    // Decided by the result's text alone; the number in error isn't looked at. It has to be
    // exactly "success", so a record that nothing has been read into counts as an error.
    bool IsError() const { return result != ResultSuccess; }

    FIELDS(error, result)
};

struct PacketDataLanguage : PacketDataBase {
    std::vector<PacketDataLanguageData> mobile_lang;

    static void Fields(engine::Fields<PacketDataLanguage>& f) {
        f("mobile_lang", &PacketDataLanguage::mobile_lang);
        f.Base<PacketDataBase>();
    }
};

struct ResPacketLanguage : ResPacketBase {
    PacketDataLanguage m_SPEC_LANG;

    // Passes on the verdict of the part inside. This method is what makes the packet fit
    // IPacketBaseError, so without it Complete would hand failed answers to the callback too.
    bool IsError() const { return m_SPEC_LANG.IsError(); }

    static void Fields(engine::Fields<ResPacketLanguage>& f) {
        f("m_SPEC_LANG", &ResPacketLanguage::m_SPEC_LANG);
        f.Base<ResPacketBase>();
    }
};

struct PacketDataTableVersion {
    int seq = 0;
    std::string table_name;
    int table_version = 0;

    FIELDS(seq, table_name, table_version)
};

// Has no IsError, like the answers below, so its callback gets it whatever it says and must cope
// with an empty list.
struct ResPacketCheckTableVersion : ResPacketBase {
    std::vector<PacketDataTableVersion> m_DATA_VERSION;

    static void Fields(engine::Fields<ResPacketCheckTableVersion>& f) {
        f("m_DATA_VERSION", &ResPacketCheckTableVersion::m_DATA_VERSION);
        f.Base<ResPacketBase>();
    }
};

struct ResPacketLoadGameData : ResPacketBase {
    std::vector<PacketGameLevelData> game;

    static void Fields(engine::Fields<ResPacketLoadGameData>& f) {
        f("game", &ResPacketLoadGameData::game);
        f.Base<ResPacketBase>();
    }
};

struct ResPacketLoadMapData : ResPacketBase {
    std::vector<PacketGameMapData> map;

    static void Fields(engine::Fields<ResPacketLoadMapData>& f) {
        f("map", &ResPacketLoadMapData::map);
        f.Base<ResPacketBase>();
    }
};

// Each table may be missing by itself, as the server sends those named in data_info. The types
// match the parameters of ServerDataTable's loaders.
struct ResPacketLoadGameTable : ResPacketBase {
    Rows<PacketDataSpecCoin> m_SPEC_COIN;
    std::optional<PacketDataSpecItem> m_SPEC_ITEM;
    Rows<PacketGameLevelData> m_SPEC_GAME;
    Rows<PacketGameMapData> m_SPEC_MAP;
    Rows<PacketDataOption> m_SPEC_OPTION;

    static void Fields(engine::Fields<ResPacketLoadGameTable>& f) {
        f("m_SPEC_COIN", &ResPacketLoadGameTable::m_SPEC_COIN);
        f("m_SPEC_ITEM", &ResPacketLoadGameTable::m_SPEC_ITEM);
        f("m_SPEC_GAME", &ResPacketLoadGameTable::m_SPEC_GAME);
        f("m_SPEC_MAP", &ResPacketLoadGameTable::m_SPEC_MAP);
        f("m_SPEC_OPTION", &ResPacketLoadGameTable::m_SPEC_OPTION);
        f.Base<ResPacketBase>();
    }
};

// Here mid is a text, while ReqPacketClearAllMapData sends it as a number.
struct ResPacketSaveMapData : ResPacketBase {
    std::string mid;

    static void Fields(engine::Fields<ResPacketSaveMapData>& f) {
        f("mid", &ResPacketSaveMapData::mid);
        f.Base<ResPacketBase>();
    }
};
using ResPacketSaveGameData = ResPacketSaveMapData;

// What an app tells of itself, and of an error in it.
struct ConfigJson {
    std::string AppContentVersion = "1.0.0", AppVersion = "1.0.0";
    int AppVersionCode = 0, AppVersionNumber = 100000;

    FIELDS(AppContentVersion, AppVersion, AppVersionCode, AppVersionNumber)
};

struct LogJson {
    std::string AppName, AppVersion, CCID, Device, DeviceUniqueKey, ExceptionLog, OS, UID, UserName;

    FIELDS(AppName, AppVersion, CCID, Device, DeviceUniqueKey, ExceptionLog, OS, UID, UserName)
};

// Balls are stored flat, so ball i has its numbers at 2 * i and 2 * i + 1.
struct LevelBallJSON {
    std::vector<int> normal, bonus; // two numbers for each ball

    // Round brackets make a vector of that size, filled with zeros: LevelBallJSON(3, 1) gives six
    // and two numbers. The counts must not be negative, as the cast to size_t would turn them into
    // huge sizes.
    LevelBallJSON(int normalCount, int bonusCount)
        : normal(size_t(2 * normalCount)), bonus(size_t(2 * bonusCount)) {}

    FIELDS(normal, bonus)
};

} // namespace classic
