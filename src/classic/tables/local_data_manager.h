#pragma once

#include <string>

#include "core/basics/singletons.h"

// The files of the classic board's tables: those that a server sent lie encrypted in the data folder, and go
// before those that the game brings along.
namespace classic {

inline constexpr const char* FILE_NAME_TABLE_SPEC_COIN = "SpecCoin.txt";
inline constexpr const char* FILE_NAME_TABLE_SPEC_ITEM = "SpecItem.txt";
inline constexpr const char* FILE_NAME_TABLE_OPTION = "Option.txt";
inline constexpr const char* FILE_NAME_TABLE_LEVEL_DATA = "LevelData.txt";
inline constexpr const char* FILE_NAME_TABLE_MAP_DATA = "MapData.txt";

struct LocalDataManager : game::Singleton<LocalDataManager> {
    static constexpr const char* C_FOLDER_DATA_ENCRYPT = "table";
    static constexpr const char* C_FOLDER_DATA_DECRYPT = "table_decrypt";
    bool loadFromEncryptedFile = false; // which of the game's two copies is read

    // Empty if there is none. One in the data folder that can't be decrypted is deleted.
    static std::string GetFileContents(const std::string& fileName);
    // Into the data folder.
    static void SaveFile(const std::string& fileName, const std::string& jsonData);
    static std::string RemoveFileNameExtension(const std::string& fileName); // of three letters
};

} // namespace classic
