#pragma once

#include <string>
#include <string_view>

#include "engine/draw/mesh.h"

// Meshes as a tool has made them. A bundle brings its own in its folder meshes/, and while it is loaded they
// are found by name: "door" is meshes/door.mesh.
namespace engine {

// At rest, and the same for everybody who asks. Null if there is none or it is damaged, which is logged once.
MeshPtr GetMesh(std::string_view name);

// Logged and false if that fails.
bool SaveMesh(const Mesh& mesh, const std::string& file);

// ---- for bundles. What was last added is found first
void AddMeshFolder(const std::string& folder);
void RemoveMeshFolder(const std::string& folder);

} // namespace engine
