#include "core/saving/file_io_changes.h"

#include "core/basics/notification_center.h"

namespace game {

void FileIOChanges::OnChange(Reload reload) {
    std::erase(reloads, reload);
    reloads.push_back(reload);
}

void FileIOChanges::Init() {
    if (auto hub = ZVNotificationCenter::Instance())
        hub->onMessage += [](const std::string& message) { Instance().OnMessage(message); };
}

void FileIOChanges::OnMessage(const std::string& message) {
    if (message == "MessageConflictResolved") ReloadModels();
}

void FileIOChanges::ReloadModels() {
    engine::LogInfo("Reload Models");
    // Over a copy of the list: a store that reads its record may make another one, which enters itself.
    for (Reload reload : std::vector(reloads)) reload();
}

} // namespace game
