/*
 * Stores rooms with their visual objects and variant groups in one shared model, and hands out
 * accessors made of that model and an index. Asking for a room or a part by name finds it, or
 * appends and saves it. Reload and reset swap in a new model and leave the old one as it was, so
 * comparing pointers tells whether an accessor is outdated. Init has to run first, since the model
 * is null until then.
 */
#include "core/inventory/rooms_backend.h"

#include "core/saving/file_io_changes.h"
#include "core/saving/proto_io.h"
#include "engine/lists.h"

namespace game {
namespace {

// By index: an accessor stays right while the list grows.
template <class T>
size_t FindOrMake(std::vector<T>& list, const std::string& name) {
    if (T* found = engine::FindIn(list, name, &T::name)) return size_t(found - list.data());
    list.emplace_back().name = name;
    // This writes the store's current model; a part added through an outdated accessor sits in the
    // old one and is not written.
    RoomsBackend::Instance().Save();
    return list.size() - 1;
}

} // namespace

void RoomsBackend::Init() {
    ReloadModel();
    FileIOChanges::Instance().OnChange([] { Instance().ReloadModel(); });
}

void RoomsBackend::ReloadModel() {
    model = std::make_shared<Model>(ProtoIO::LoadFromFile<Model>(filename).value_or(Model()));
}

void RoomsBackend::Save() const { ProtoIO::SaveToFile(filename, *model); }

void RoomsBackend::SetSelectedRoomIndex(int index) {
    model->selectedRoomIndex = index;
    Save();
}

RoomsBackend::RoomAccessor RoomsBackend::GetRoom(const std::string& name) {
    return {model, FindOrMake(model->rooms, name)};
}

RoomsBackend::Model::Room* RoomsBackend::GetRoomModel(std::string_view name) {
    return engine::FindIn(model->rooms, name, &Model::Room::name);
}

void RoomsBackend::Reset() {
    // Only the selected index survives; setting it again also saves the new, otherwise empty
    // model.
    const int selected = model->selectedRoomIndex;
    model = std::make_shared<Model>();
    SetSelectedRoomIndex(selected);
}

bool RoomsBackend::RoomAccessor::NeedsToBeRenewed() const { return model != Instance().model; }

RoomsBackend::RoomAccessor RoomsBackend::RoomAccessor::CreateRenewedAccessor() const {
    // The old model still knows the name, while the index may differ in the new one. A room that
    // is gone from there is made again.
    return Instance().GetRoom((*this)->name.value_or(""));
}

void RoomsBackend::RoomAccessor::SetPassed(bool isPassed) const {
    (*this)->isPassed = isPassed;
    Save();
}

void RoomsBackend::RoomAccessor::Save() const { Instance().Save(); }

RoomsBackend::VisualObjectAccessor
RoomsBackend::RoomAccessor::GetVisualObject(const std::string& name) const {
    return {*this, FindOrMake((*this)->visualObjects, name)};
}

RoomsBackend::VariantGroupAccessor
RoomsBackend::RoomAccessor::GetVariantGroup(const std::string& name) const {
    return {*this, FindOrMake((*this)->variantGroups, name)};
}

bool RoomsBackend::RoomAccessor::IsOwned(std::string_view visualObjectName) const {
    // Unlike GetVisualObject this adds nothing: an unknown object just counts as not owned.
    auto* found = engine::FindIn((*this)->visualObjects, visualObjectName, &Model::VisualObject::name);
    return found && found->isOwned;
}

} // namespace game
