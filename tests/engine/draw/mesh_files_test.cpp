/*
 * Writes one good mesh file and two damaged ones into a folder, opens it as a bundle and checks
 * that GetMesh finds the good one, the same at each call, until the bundle is unloaded.
 */
#include <filesystem>
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/bundle.h"
#include "engine/draw/mesh_files.h"
#include "engine/files.h"

namespace engine {
namespace {

Mesh Square() {
    Mesh mesh;
    mesh.vertices = {{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}};
    mesh.normals.assign(4, {0, 0, -1});
    mesh.colors = {{1, 2, 3, 4}, {5, 6, 7, 8}, {9, 10, 11, 12}, {13, 14, 15, 16}};
    mesh.triangles = {{0, 1, 2}, {0, 2, 3}};
    return mesh;
}

TEST(MeshFiles, ABundleBringsItsBodies) {
    App app({.dataFolder = testing::TempDir() + "meshes"});
    const std::string folder = testing::TempDir() + "mesh bundle";
    std::filesystem::create_directories(folder + "/meshes");
    ASSERT_TRUE(SaveMesh(Square(), folder + "/meshes/square.mesh"));
    std::string damaged = *ReadText(folder + "/meshes/square.mesh");
    damaged[damaged.size() - 4] = 9; // a corner that it lacks
    ReplaceFile(folder + "/meshes/damaged.mesh", damaged);
    ReplaceFile(folder + "/meshes/short.mesh", std::string_view(damaged).substr(0, 60));

    Bundle bundle(folder);
    const MeshPtr mesh = GetMesh("square");
    ASSERT_TRUE(mesh);
    EXPECT_EQ(mesh->vertices, Square().vertices);
    // The last of 16 different numbers, so mixed-up corners or channels would show.
    EXPECT_EQ(mesh->colors[3].a, 16);
    EXPECT_EQ(mesh->triangles, Square().triangles);
    EXPECT_TRUE(mesh->resting);
    EXPECT_EQ(GetMesh("square"), mesh);
    // With four corners the highest valid index is 3; an index of 9 or a cut file gives no mesh at
    // all.
    EXPECT_FALSE(GetMesh("damaged"));
    EXPECT_FALSE(GetMesh("short"));

    bundle.Unload(true);
    // The name is gone although the mesh itself is still held here.
    EXPECT_FALSE(GetMesh("square"));
}

} // namespace
} // namespace engine
