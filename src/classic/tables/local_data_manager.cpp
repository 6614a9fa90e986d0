/*
 * Reads and writes the text files of the tables. GetFileContents tries the encrypted copy in the
 * data folder first and turns to the game's own resources if that gives nothing. SaveFile writes
 * the copy that later reads will find first. An empty string stands for "nothing there"
 * throughout, so callers can't tell a missing file from an empty one.
 */
#include "classic/tables/local_data_manager.h"

#include "classic/levels/data_encryption.h"
#include "classic/levels/utils.h"
#include "engine/files.h"

namespace classic {

using pellimo::DataEncryption::DecryptString;

namespace {

std::string PathOf(const std::string& fileName) {
    return engine::App::Get().settings.dataFolder + "/" + fileName;
}

std::string ReadSaved(const std::string& fileName) {
    const std::string path = PathOf(fileName);
    if (!engine::FileExists(path)) return "";
    const auto secret = engine::ReadText(path);
    if (auto text = secret ? DecryptString(*secret) : std::nullopt) return *text;
    engine::LogError("Torvik LocalDataManager.GetFileContents MemoryStream ex: {} is no encrypted text",
                     fileName);
    // Once it is gone, later calls go straight to the game's own copy instead of failing here
    // again.
    engine::DeleteFile(path);
    return "";
}

std::string ReadOwn(const std::string& fileName) {
    const bool isSecret = LocalDataManager::Instance().loadFromEncryptedFile;
    const std::string folder =
        isSecret ? LocalDataManager::C_FOLDER_DATA_ENCRYPT : LocalDataManager::C_FOLDER_DATA_DECRYPT;
    // Resources are named without their extension: SpecCoin.txt is looked up as SpecCoin in the
    // folder chosen above.
    const std::string text = game::Utils::GetResourcesStringFile(
        folder + "/" + LocalDataManager::RemoveFileNameExtension(fileName));
    return isSecret ? DecryptString(text).value_or("") : text;
}

} // namespace

std::string LocalDataManager::GetFileContents(const std::string& fileName) {
    std::string text = ReadSaved(fileName);
    if (text.empty()) {
        engine::LogInfo("Torvik LocalDataManager.GetFileContents start fileName:{}", fileName);
        text = ReadOwn(fileName);
    }
    engine::LogInfo("Torvik LocalDataManager.GetFileContents end fileName:{}", fileName);
    return text;
}

void LocalDataManager::SaveFile(const std::string& fileName, const std::string& jsonData) {
    // Empty text would read back as no file at all, so it is never written over an older copy.
    if (fileName.empty() || jsonData.empty()) return;
    const std::string secret = pellimo::DataEncryption::EncryptString(jsonData);
    // An empty result counts as failed encryption. The caller learns of neither failure, as both
    // are only logged.
    if (secret.empty() || !engine::ReplaceFile(PathOf(fileName), secret))
        engine::LogError("Torvik LocalDataManager.SaveFile ex: {} can't be written", fileName);
}

std::string LocalDataManager::RemoveFileNameExtension(const std::string& fileName) {
    // Cuts four characters without looking for a dot; a name of four or fewer gives an empty
    // string.
    return fileName.size() > 4 ? fileName.substr(0, fileName.size() - 4) : "";
}

} // namespace classic
