#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/template.h"

// A bundle is content that is added while the game runs: a folder below assets/streaming/, or an archive (zip
// or tar) of one, also from the web.
//
//     room.json          an object: data of a kind that the game knows
//     scenes/castle.json a whole scene, likewise
//     pictures/          SVG files that the game finds by name from then on
//     meshes/            bodies, likewise
//
// An object's file says its kind first, as in { "type": "Decor.RoomData", "items": [...] }. What makes such
// an object is the recipe that the game has registered for the kind:
//
//     RegisterKind<RoomData>([](Builder& build, const RoomData& data) { return RoomRecipe(build, data); });
namespace engine {

class Bundle {
public:
    // From assets/streaming/, where `name` is a folder or an archive. Null if missing or damaged, which is
    // logged.
    static std::shared_ptr<Bundle> Load(const std::string& name);

    explicit Bundle(std::string folder);
    ~Bundle();
    Bundle(const Bundle&) = delete;

    // An object by its path without extension; empty if there is none of a kind whose recipe makes a T.
    template <class T>
    Template<T> Object(const std::string& path) const {
        Template<Component> made = ObjectOfKind(path);
        if (!made) return {};
        return Template<T>(made.Name(), [made](Builder& build) {
            Ref<Component> main = made.Build(build);
            return Ref<T>(dynamic_cast<T*>(main.Get()));
        });
    }

    // Plain data, likewise by its path; a new T if it holds none.
    template <class T>
    T Read(const std::string& path) const {
        T data{};
        if (auto text = isLoaded ? ReadText(folder + "/" + path + ".json") : std::nullopt)
            FromJson(*text, data);
        return data;
    }

    // Its scenes as "scenes/castle.json". While the bundle is loaded Scenes::Load takes "castle".
    const std::vector<std::string>& ScenePaths() const { return scenePaths; }

    // Nothing more can be loaded from it. With its objects: their templates make nothing any more either, and
    // the memory of its pictures goes.
    void Unload(bool withObjects);
    bool IsLoaded() const { return isLoaded; }

private:
    Template<Component> ObjectOfKind(const std::string& path) const;

    const std::string folder;
    std::vector<std::string> scenePaths, sceneNames; // the names that it has registered
    std::shared_ptr<bool> hasObjects = std::make_shared<bool>(true);
    bool isLoaded = true;
};

// An archive that was read already. Null if it is empty, or damaged, which is logged.
std::shared_ptr<Bundle> ToAssetBundle(const std::string& archive);

// Loads one that comes with the game and keeps it for the whole run.
void KeepBundle(const std::string& name);

// A bundle on its way over the web. Whoever lets go of it gives it up.
struct BundleDownload {
    float progress = 0; // 0 to 1
    bool isDone = false;
    std::shared_ptr<Bundle> bundle; // null if it failed
    std::string error;

    Until UntilDone() const {
        return {[this] { return isDone; }};
    }
};

// What has once been downloaded from an address in a version is taken from the data folder from then on.
std::shared_ptr<BundleDownload> DownloadBundle(const std::string& address, int version = 0);

// ---- from here on only what the lines above are made of

void RegisterKind(const AssetKind& kind, std::function<Ref<Component>(Builder&, const void* data)> recipe);

// From now on bundles can hold objects whose file is a D. The recipe gets a Builder and the data, and returns
// the Ref to the object's main component.
template <class D, class Recipe>
void RegisterKind(Recipe recipe) {
    RegisterKind(AssetKindOf<D>(), [recipe](Builder& build, const void* data) -> Ref<Component> {
        return recipe(build, *static_cast<const D*>(data));
    });
}

} // namespace engine
