/*
 * Writes meshes to binary files and finds them again by name in the folders that were added.
 * SaveMesh and the Read for a whole mesh must keep the same order: mark, number of sub-meshes,
 * vertices, uv, uv2, colors, normals, then the triangles. GetMesh goes through the folders from
 * the newest to the oldest and keeps what it has read with its folder.
 */
#include "engine/draw/mesh_files.h"

#include <algorithm>
#include <cstring>
#include <map>

#include "engine/app.h"
#include "engine/files.h"
#include "engine/log.h"

// A file is the number of sub-meshes, then each list as its length and its elements, as they lie in memory:
// little-endian everywhere that the game runs.
namespace engine {
namespace {

// The first bytes of each file; content that begins otherwise counts as damaged.
constexpr std::string_view Mark = "msh1";

struct Folders {
    struct Folder {
        std::string path;
        std::map<std::string, MeshPtr, std::less<>> meshes; // null: it is damaged
    };
    std::vector<Folder> all;
};

template <class T>
void Write(std::string& to, const std::vector<T>& list) {
    const auto count = uint32_t(list.size());
    to.append(reinterpret_cast<const char*>(&count), sizeof count);
    to.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(T));
}

// Takes a list off the front; false if there isn't as much.
template <class T>
bool Read(std::string_view& from, std::vector<T>& list) {
    uint32_t count;
    if (from.size() < sizeof count) return false;
    std::memcpy(&count, from.data(), sizeof count);
    from.remove_prefix(sizeof count);
    // Checked before the resize, so a wrong count can't ask for a huge amount of memory. With 30
    // bytes left and elements of 12, 30 / 12 = 2, and a count of 3 is refused.
    if (from.size() / sizeof(T) < count) return false;
    list.resize(count);
    // An empty list may have a null data(), which memcpy must not get even for 0 bytes.
    if (count > 0) std::memcpy(static_cast<void*>(list.data()), from.data(), count * sizeof(T));
    from.remove_prefix(count * sizeof(T));
    return true;
}

bool Read(std::string_view from, Mesh& mesh) {
    uint32_t parts;
    if (!from.starts_with(Mark) || from.size() < Mark.size() + sizeof parts) return false;
    std::memcpy(&parts, from.data() + Mark.size(), sizeof parts);
    from.remove_prefix(Mark.size() + sizeof parts);
    // Each sub-mesh needs at least the 4 bytes of its length, so 8 bytes left allow no more than 2
    // of them.
    if (!Read(from, mesh.vertices) || !Read(from, mesh.uv) || !Read(from, mesh.uv2) ||
        !Read(from, mesh.colors) || !Read(from, mesh.normals) || parts > from.size() / sizeof(uint32_t))
        return false;
    mesh.triangles.resize(parts);
    // A mesh that passes has whole triangles only, and each corner names a vertex that exists. On
    // false the mesh is left half filled, and the caller has to throw it away.
    for (std::vector<uint32_t>& corners : mesh.triangles)
        if (!Read(from, corners) || corners.size() % 3 != 0 ||
            std::ranges::any_of(corners, [&](uint32_t corner) { return corner >= mesh.vertices.size(); }))
            return false;
    return true;
}

} // namespace

MeshPtr GetMesh(std::string_view name) {
    std::vector<Folders::Folder>& folders = App::Get().Own<Folders>().all;
    for (auto folder = folders.rbegin(); folder != folders.rend(); folder++) {
        // A damaged mesh is found here as null, so its file isn't read and logged again.
        if (auto known = folder->meshes.find(name); known != folder->meshes.end()) return known->second;
        const std::string file = folder->path + "/" + std::string(name) + ".mesh";
        const std::optional<std::string> content = ReadText(file);
        // Only a file that can't be read sends the search on to an older folder; a damaged one
        // ends it. The miss isn't remembered, so a later call tries this folder again.
        if (!content) continue;
        auto mesh = std::make_shared<Mesh>();
        if (Read(*content, *mesh)) {
            mesh->Rest();
        } else {
            LogError("{} is damaged", file);
            mesh = nullptr;
        }
        folder->meshes.emplace(name, mesh);
        return mesh;
    }
    LogErrorOnce("There is no mesh {}", name);
    return nullptr;
}

bool SaveMesh(const Mesh& mesh, const std::string& file) {
    std::string content(Mark);
    const auto parts = uint32_t(mesh.triangles.size());
    content.append(reinterpret_cast<const char*>(&parts), sizeof parts);
    Write(content, mesh.vertices);
    Write(content, mesh.uv);
    Write(content, mesh.uv2);
    Write(content, mesh.colors);
    Write(content, mesh.normals);
    for (const std::vector<uint32_t>& corners : mesh.triangles) Write(content, corners);
    return ReplaceFile(file, content);
}

void AddMeshFolder(const std::string& folder) { App::Get().Own<Folders>().all.push_back({folder, {}}); }

void RemoveMeshFolder(const std::string& folder) {
    // The folder's list of meshes goes with it, but a mesh that somebody still holds lives on
    // through its MeshPtr. The path must be spelled as it was when added.
    std::erase_if(App::Get().Own<Folders>().all, [&](const auto& each) { return each.path == folder; });
}

} // namespace engine
