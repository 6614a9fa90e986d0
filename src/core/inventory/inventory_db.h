#pragma once

#include "contracts/save_records.h"
#include "core/basics/singletons.h"

namespace game {

// The design items that the player owns, room by room.
class InventoryDB : public SingletonInit<InventoryDB> {
public:
    void Init() override;
    void ReloadModel(); // what can't be read begins anew
    void ResetAll();
    void SaveModel() const;

    const std::string filename = "inventory.bytes";
    ProtoModels::DecoratingRooms model;
};

} // namespace game
