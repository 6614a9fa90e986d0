#include "rooms/model/rooms_db.h"

#include <SDL_platform.h>
#include <algorithm>
#include <filesystem>

#include "engine/app.h"

namespace ZVMatch3 {

using engine::NextFrame;
using Room = RoomsDB::Room;

// ---- one room

const std::string& Room::AssetBundleURL() const {
#if defined(__IPHONEOS__)
    return assetBundleURLIOS;
#elif defined(__MACOSX__)
    return assetBundleURLOSX;
#else
    return assetBundleURLAndroid;
#endif
}

game::RoomsBackend::RoomAccessor Room::RoomAccessor() const {
    return game::RoomsBackend::Instance().GetRoom(name);
}

bool Room::IsOpen() const {
    const int index = rooms->IndexOf(this);
    return index < 1 || rooms->Rooms()[index - 1]->IsPassed();
}

// ---- all of them

std::vector<Room*> RoomsDB::Rooms() {
    std::vector<Room*> rooms;
    for (Room& room : roomsList)
        if (!room.isOnlyForEditor && !room.remove) rooms.push_back(&room);
    return rooms;
}

Room* RoomsDB::ActiveRoom() {
    const std::vector<Room*> rooms = Rooms();
    if (rooms.empty()) return nullptr;
    int index = std::clamp(game::RoomsBackend::Instance().SelectedRoomIndex(), 0, int(rooms.size()) - 1);
    while (rooms[index]->IsLocked()) --index;
    return rooms[index];
}

int RoomsDB::IndexOf(const Room* room) {
    const std::vector<Room*> rooms = Rooms();
    const auto found = std::ranges::find(rooms, room);
    return found == rooms.end() ? -1 : int(found - rooms.begin());
}

Room* RoomsDB::NextRoom(const Room* room) {
    const std::vector<Room*> rooms = Rooms();
    const int next = IndexOf(room) + 1;
    return next < int(rooms.size()) ? rooms[next] : nullptr;
}

void RoomsDB::UpdateData() {
    for (Room& room : roomsList) room.Init(*this);
}

// ---- loading

static engine::Scene* LoadedScene(const std::string& name) {
    const engine::Scenes& scenes = engine::App::Get().scenes;
    for (const engine::SceneObject* root : scenes.Roots())
        if (engine::Scene* scene = root->GetScene(); scene != &scenes.Active() && scene->name == name)
            return scene;
    return nullptr;
}

engine::Routine RoomsDB::LoadRoom(std::shared_ptr<LoadRoomRequest> request) {
    for (Room* room : Rooms()) co_await Unload(*room);

    Room& room = *request->room;
    std::string sceneName = room.sceneName;
    if (sceneName.empty()) {
        co_await Download(request);
        if (room.loadedAssetBundle && !room.loadedAssetBundle->ScenePaths().empty())
            sceneName = std::filesystem::path(room.loadedAssetBundle->ScenePaths().front()).stem().string();
    }
    if (!sceneName.empty()) co_await LoadScene(request, sceneName);
    if (!sceneName.empty() && room.loadedAssetBundle) room.loadedAssetBundle->Unload(false);
    request->isError = !room.isSceneLoaded;
    request->isDone = true;
}

engine::Routine RoomsDB::Unload(Room& room) {
    while (room.sceneLoad && !room.sceneLoad->isDone) co_await NextFrame{};
    if (room.sceneLoad && LoadedScene(room.loadedSceneName)) {
        engine::App::Get().scenes.Unload(room.loadedSceneName);
        while (LoadedScene(room.loadedSceneName)) co_await NextFrame{};
    }
    room.sceneLoad = nullptr;
    room.isSceneLoaded = false;
    if (room.loadedAssetBundle) room.loadedAssetBundle->Unload(true);
    room.loadedAssetBundle = nullptr;
}

// Leaves the room without a bundle if that fails.
engine::Routine RoomsDB::Download(std::shared_ptr<LoadRoomRequest> request) {
    Room& room = *request->room;
    const std::string& address = room.AssetBundleURL();
    if (address.find("://") == std::string::npos) {
        room.loadedAssetBundle = engine::Bundle::Load(address);
        co_return;
    }
    const std::shared_ptr<engine::BundleDownload> download = engine::DownloadBundle(address);
    while (!download->isDone) {
        request->progress = download->progress;
        co_await NextFrame{};
    }
    if (!download->error.empty()) engine::LogError("{}: {}", address, download->error);
    room.loadedAssetBundle = download->bundle;
}

engine::Routine RoomsDB::LoadScene(std::shared_ptr<LoadRoomRequest> request, std::string sceneName) {
    Room& room = *request->room;
    room.loadedSceneName = sceneName;
    const auto load = room.sceneLoad = engine::App::Get().scenes.LoadAdditive(sceneName);
    while (!load->isDone) {
        request->progress = load->progress;
        co_await NextFrame{};
    }
    const engine::Scene* scene = load->hasFailed ? nullptr : LoadedScene(sceneName);
    if (!scene) co_return;
    request->progress = 1;
    room.isSceneLoaded = true;
    for (const engine::SceneObject* root : scene->root->Children())
        if (!room.sceneBehaviour) room.sceneBehaviour = root->Get<DecoratingScene>();
}

void Room::Fields(engine::Fields<Room>& f) {
    f("name", &Room::name);
    f("sceneName", &Room::sceneName);
    f("displayName", &Room::displayName);
    f("description", &Room::description);
    f("getFromAssetBundleOnEditor", &Room::getFromAssetBundleOnEditor);
    f("assetBundleURLOSX", &Room::assetBundleURLOSX);
    f("assetBundleURLAndroid", &Room::assetBundleURLAndroid);
    f("assetBundleURLIOS", &Room::assetBundleURLIOS);
    f("cardSprite", &Room::cardSprite);
    f("giftDefinition", &Room::giftDefinition);
    f("isOnlyForEditor", &Room::isOnlyForEditor);
    f("remove", &Room::remove);
    f("totalStarsInRoom", &Room::totalStarsInRoom);
    f("editorAssetPath", &Room::editorAssetPath);
}

} // namespace ZVMatch3
