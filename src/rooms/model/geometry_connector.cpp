/*
 * Finds parts inside the shared pieces of a room and places copies of them, and keeps a list of
 * objects that were loaded for a piece. A textual path is split into a link and a search path, and
 * the search then walks down from the link's root. Looking up and copying both go through
 * FindPart, so they accept the same paths and fail alike.
 */
#include "rooms/model/geometry_connector.h"

#include "engine/lists.h"
#include "engine/log.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::SceneObject;
using FoundItem = GeometryConnectorSettings::FoundItem;
using Link = GeometryConnectorSettings::Link;

const Link* GeometryConnectorSettings::GetLink(std::string_view name) const {
    return engine::FindIn(links, name, &Link::name);
}

void GeometryConnectorSettings::SetAllLinksActive(bool active) {
    for (const Link& link : links)
        if (link.root) link.root->SetActive(active);
}

// ---- finding

namespace {

// Goes depth first in the order of the children. The prefix starts empty, so a leg on a table is
// compared both as "/table/leg" and as "leg".
void Search(const SceneObject& below, const std::string& prefix, const std::string& searchPath,
            bool stopSearchOnFirst, std::vector<FoundItem>& found) {
    for (SceneObject* child : below.Children()) {
        // Checked before each child, as the hit may have come from the recursion into the one
        // before it.
        if (stopSearchOnFirst && !found.empty()) return;
        const std::string path = prefix + "/" + child->name;
        if (searchPath == path || searchPath == child->name)
            found.push_back({child, path});
        else
            Search(*child, path, searchPath, stopSearchOnFirst, found);
    }
}

} // namespace

std::vector<FoundItem> GeometryConnectorSettings::FindPath(SceneObject& root, const std::string& searchPath,
                                                           bool stopSearchOnFirst) {
    // An empty rest means the piece itself, so "[sofa]" names the root of the link sofa.
    if (searchPath.empty() || searchPath == "/") return {{&root, searchPath}};
    std::vector<FoundItem> found;
    Search(root, "", searchPath, stopSearchOnFirst, found);
    return found;
}

GeometryConnectorSettings::Part GeometryConnectorSettings::FindPart(const std::string& path) const {
    const size_t end = path.find(']');
    // A path without a closing bracket, with one at the very start or with a second one gives
    // none, without a log.
    if (end == path.npos || end == 0 || path.find(']', end + 1) != path.npos) return {};
    // For "[sofa]/seat" the bracket is at 5: the 4 characters from 1 are "sofa", and the rest from
    // 6 is "/seat".
    const std::string name = path.substr(1, end - 1);
    const Link* link = GetLink(name);
    if (!link || !link->root) {
        engine::LogError("Missing Link {}", name);
        return {};
    }
    const std::vector<FoundItem> found = FindPath(*link->root, path.substr(end + 1), true);
    if (!found.empty()) return {link, found.front().transform};
    engine::LogError("Missing Path {}", path);
    return {};
}

Ref<SceneObject> GeometryConnectorSettings::GetGameObject(const std::string& path) const {
    return FindPart(path).object;
}

// ---- copying

engine::Vec3 GeometryConnectorSettings::GetWorldPositionUnderLink(const Link& link,
                                                                  const SceneObject& transform) {
    // With an unturned, unscaled root at (10, 0, 0), a part at (12, 0, 0) and an offset of (0, 1,
    // 0), this gives (2, 1, 0). The link must have a root, which FindPart has checked.
    return link.positionRelativeToRoot ? link.root->ToLocal(transform.Position()) + link.offset
                                       : transform.Position();
}

Ref<SceneObject> GeometryConnectorSettings::InstantiateGameObject(const std::string& path,
                                                                  SceneObject& parent) const {
    const Part part = FindPart(path);
    if (!part.object) return {};
    Ref<SceneObject> copy = engine::Copy(*part.object, &parent);
    // The part may itself be switched off, as a root is after HideAllLinks.
    copy->SetActive(true);
    // Measured on the original, since the copy already hangs below another parent.
    copy->SetPosition(GetWorldPositionUnderLink(*part.link, *part.object));
    return copy;
}

Ref<GeometryConnectorSettings> GeometryConnector::FindSettings() const {
    return object->InParents<GeometryConnectorSettings>(true);
}

void GeometryConnector::AddLoaded(std::string path, Ref<SceneObject> transform) {
    loaded.push_back({std::move(path), transform});
}

void GeometryConnector::ClearLoaded() {
    // The list is emptied before the first object goes, so whatever runs during the destruction
    // finds it empty and can't disturb this loop.
    for (const LoadedTransform& each : std::exchange(loaded, {})) engine::DestroyNow(each.transform);
}

} // namespace ZVMatch3
