#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene_object.h"

// For building rooms of shared 3D pieces.
namespace ZVMatch3 {

// On the root of a room: the pieces that its parts are taken from. A part is named as "[piece]path", where
// the path is a name, found at any depth, or "/table/leg", which is exactly that chain.
class GeometryConnectorSettings : public engine::Component {
public:
    struct Link {
        std::string name;
        engine::Ref<engine::SceneObject> root;
        bool positionRelativeToRoot = false; // its parts stand as in the piece, moved by the offset
        engine::Vec3 offset{0};
    };
    struct FoundItem {
        engine::Ref<engine::SceneObject> transform;
        std::string name; // the path under which it was found
    };

    std::vector<Link> links;

    const Link* GetLink(std::string_view name) const;
    void SetAllLinksActive(bool active);
    void HideAllLinks() { SetAllLinksActive(false); }

    // Both are none, and logged, if there is no such piece or part.
    engine::Ref<engine::SceneObject> GetGameObject(const std::string& path) const;
    engine::Ref<engine::SceneObject> InstantiateGameObject(const std::string& path,
                                                           engine::SceneObject& parent) const;

    // All of that path below a root, or only the first; nothing is looked for below what was found.
    static std::vector<FoundItem> FindPath(engine::SceneObject& root, const std::string& searchPath,
                                           bool stopSearchOnFirst);
    static engine::Vec3 GetWorldPositionUnderLink(const Link& link, const engine::SceneObject& transform);

private:
    struct Part {
        const Link* link = nullptr;
        engine::Ref<engine::SceneObject> object;
    };
    Part FindPart(const std::string& path) const;
};

// On a piece that takes parts of others.
class GeometryConnector : public engine::Component {
public:
    struct Connection {
        std::string path;
    };
    struct LoadedTransform {
        std::string path;
        engine::Ref<engine::SceneObject> transform;
    };

    std::vector<Connection> connections;
    bool replaceWithMeshColliders = false; // only kept
    std::vector<LoadedTransform> loaded;

    engine::Ref<GeometryConnectorSettings> FindSettings() const; // the nearest above it
    void AddLoaded(std::string path, engine::Ref<engine::SceneObject> transform);
    void ClearLoaded(); // they go at once
};

} // namespace ZVMatch3
