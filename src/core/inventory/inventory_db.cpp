/*
 * Keeps the model in step with its file: Init loads it and registers for reloads on changes, and a
 * failed load replaces both with an empty model.
 */
#include "core/inventory/inventory_db.h"

#include "core/saving/file_io_changes.h"
#include "core/saving/proto_io.h"

namespace game {

void InventoryDB::Init() {
    ReloadModel();
    FileIOChanges::Instance().OnChange([] { Instance().ReloadModel(); });
}

void InventoryDB::ReloadModel() {
    if (auto loaded = ProtoIO::LoadFromFile<ProtoModels::DecoratingRooms>(filename))
        model = std::move(*loaded);
    else
        ResetAll();
}

void InventoryDB::ResetAll() {
    model = {};
    SaveModel();
}

void InventoryDB::SaveModel() const { ProtoIO::SaveToFile(filename, model); }

} // namespace game
