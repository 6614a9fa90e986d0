#pragma once

#include <string>
#include <vector>

#include "core/basics/singletons.h"

namespace game {

// When another device's state has replaced the saved one, every store reads its record again. The message hub
// tells it with "MessageConflictResolved".
class FileIOChanges : public SingletonInit<FileIOChanges> {
public:
    // A lambda without captures that asks the store's instance; one that comes again moves to the end.
    using Reload = void (*)();
    void OnChange(Reload reload);

    void Init() override;
    void OnMessage(const std::string& message);
    void ReloadModels();

private:
    std::vector<Reload> reloads;
};

} // namespace game
