#pragma once

#include <memory>
#include <string>

#include "contracts/save_records.h"
#include "core/basics/singletons.h"

namespace game {

// What the player has placed in each room and car. Screens hold accessors: a saved record that they can go on
// reading whatever happens to the store. After a reload an accessor needs to be renewed, and what is changed
// through it until then is not saved.
//
//     if (room.NeedsToBeRenewed()) room = room.CreateRenewedAccessor();
//     auto lamp = room.GetVisualObject("lamp");
//     lamp->isOwned = true;
//     lamp.Save();
class RoomsBackend : public SingletonInit<RoomsBackend> {
public:
    using Model = ProtoModels::RoomDecoration;

    // A visual object or a variant group of a room.
    template <class Part>
    class PartAccessor;
    using VisualObjectAccessor = PartAccessor<Model::VisualObject>;
    using VariantGroupAccessor = PartAccessor<Model::VariantGroup>;

    class RoomAccessor {
    public:
        RoomAccessor() = default; // of no room
        explicit operator bool() const { return model != nullptr; }
        Model::Room* operator->() const { return &model->rooms[index]; }
        bool operator==(const RoomAccessor&) const = default;

        bool NeedsToBeRenewed() const;
        RoomAccessor CreateRenewedAccessor() const;

        bool IsPassed() const { return (*this)->isPassed; }
        void SetPassed(bool isPassed) const; // saves
        void Save() const;

        // Made, and saved, if there is none yet.
        VisualObjectAccessor GetVisualObject(const std::string& name) const;
        VariantGroupAccessor GetVariantGroup(const std::string& name) const;
        bool IsOwned(std::string_view visualObjectName) const;

    private:
        friend class RoomsBackend;
        RoomAccessor(std::shared_ptr<Model> model, size_t index) : model(std::move(model)), index(index) {}

        std::shared_ptr<Model> model;
        size_t index = 0;
    };

    void Init() override;
    void ReloadModel();
    Model& GetModel() { return *model; } // who changes it saves
    void Save() const;

    int SelectedRoomIndex() const { return model->selectedRoomIndex; }
    void SetSelectedRoomIndex(int index); // saves

    RoomAccessor GetRoom(const std::string& name); // made, and saved, if there is none yet
    Model::Room* GetRoomModel(std::string_view name);
    void Reset(); // forgets all rooms

private:
    const std::string filename = "r.bytes";
    // A reload puts another in its place, while accessors keep theirs.
    std::shared_ptr<Model> model;
};

template <class Part>
class RoomsBackend::PartAccessor {
public:
    PartAccessor() = default;
    explicit operator bool() const { return bool(room); }

    Part* operator->() const {
        if constexpr (std::is_same_v<Part, Model::VisualObject>)
            return &room->visualObjects[index];
        else
            return &room->variantGroups[index];
    }

    bool operator==(const PartAccessor&) const = default;

    bool NeedsToBeRenewed() const { return room.NeedsToBeRenewed(); }
    void Save() const { room.Save(); }

    RoomAccessor room;

private:
    friend class RoomAccessor;
    PartAccessor(RoomAccessor room, size_t index) : room(std::move(room)), index(index) {}

    size_t index = 0;
};

// For who keeps the accessors of a room and of one of its parts: that of the part, both renewed where needed.
template <class Part>
RoomsBackend::PartAccessor<Part>& Renewed(RoomsBackend::RoomAccessor& room,
                                          RoomsBackend::PartAccessor<Part>& part, const std::string& name) {
    if (room.NeedsToBeRenewed()) room = room.CreateRenewedAccessor();
    if (part && !part.NeedsToBeRenewed()) return part;
    if constexpr (std::is_same_v<Part, RoomsBackend::Model::VisualObject>)
        return part = room.GetVisualObject(name);
    else
        return part = room.GetVariantGroup(name);
}

} // namespace game
