/*
 * Builds a car's scene from its data. CarSceneRecipe makes the root, declares the groups of looks,
 * has CarBuilder turn the nodes into objects, and then initializes the parts and adds nuts, drill,
 * camera and mirrors. CarBuilder makes the named materials once and walks the nodes recursively,
 * so bodies that name the same material share one object. Nut and drill are only templates here,
 * built later from a copy of the data. AddCars registers the recipe, so it must run before a car's
 * data is to become a scene.
 */
#include "cars/model/car_scene_data.h"

#include "cars/model/cars_db.h"
#include "cars/model/names.h"
#include "engine/draw/mesh_files.h"
#include "engine/draw/pictures.h"
#include "engine/input/colliders.h"

namespace ZVMatch3 {

using engine::Builder;
using engine::Ref;
using engine::Vec3;
using Node = CarSceneData::Node;

namespace {

class CarBuilder {
public:
    explicit CarBuilder(const CarSceneData& data) : data(data) {
        for (const auto& [name, made] : data.materials) {
            const auto material = std::make_shared<engine::Material>(made.shader);
            material->SetMainColor(made.color);
            if (!made.texture.empty()) material->SetMainTexture(engine::GetTexture(made.texture));
            for (const auto& [property, value] : made.values) material->SetFloat(property, value);
            materials[name] = material;
        }
    }

    Builder Build(const Builder& parent, const Node& node) const {
        Builder made = parent.Child(node.name).At(node.at);
        made.Object().SetLocalEuler(node.turn);
        made.Object().SetLocalScale(node.scale);
        AddBody(made, node);
        if (node.part) made.Add<CarModelPart>()->partInfo = *node.part;
        // Looks are stored in a CarModelSubpart, so a node with looks gets one with default info
        // even if its author gave no subpart.
        if (node.subpart || !node.looks.empty())
            made.Add<CarModelSubpart>()->subpartInfo = node.subpart.value_or(CarSubPartInfo());
        if (!node.variantGroup.empty()) made.Add<SubpartVariant>()->groupName = node.variantGroup;
        // Children come before looks and paint: both gather the renderers below this node, and
        // would miss bodies that are built later.
        for (const Node& child : node.children) Build(made, child);
        AddLooks(made, node);
        if (node.paint) AddPaint(made, *node.paint);
        return made;
    }

    // An unknown name is logged and gives null. A look of all sub-meshes then records the
    // materials the bodies already have, and a look of one sub-mesh changes nothing.
    engine::MaterialPtr Find(const std::string& name) const {
        const auto found = materials.find(name);
        if (found != materials.end()) return found->second;
        engine::LogErrorOnce("{} has no material {}", data.name, name);
        return nullptr;
    }

private:
    // A node without a mesh stays an empty object with no renderer or collider, which is enough
    // for a handle or the seat of a nut.
    void AddBody(const Builder& to, const Node& node) const {
        const engine::MeshPtr mesh = node.mesh.empty() ? nullptr : engine::GetMesh(node.mesh);
        if (!mesh) return;
        const auto body = to.Add<engine::MeshRenderer>();
        body->mesh = mesh;
        // Sub-mesh 0 takes the main material and sub-mesh i the extra one at i - 1: of red and
        // chrome, chrome lands in moreMaterials[0].
        if (!node.materials.empty()) body->material = Find(node.materials[0]);
        for (size_t i = 1; i < node.materials.size(); i++)
            body->moreMaterials.push_back(Find(node.materials[i]));
        if (node.collider) to.Add<engine::MeshCollider>()->mesh = mesh;
    }

    void AddLooks(const Builder& to, const Node& node) const {
        const auto subpart = to.Object().Get<CarModelSubpart>();
        // A look of all sub-meshes replaces what there is for its choice, so those come first.
        for (const CarSceneData::Look& look : node.looks) {
            if (look.subMesh >= 0) continue;
            const auto change = to.Add<MaterialChangeVariation>();
            change->config = {
                .variantIndex = look.choice, .materialToApply = Find(look.material), .groupName = look.group};
            change->Apply();
        }
        // These go straight into the list and name this node's own renderer alone, so the bodies
        // of its children keep their materials.
        for (const CarSceneData::Look& look : node.looks)
            if (look.subMesh >= 0)
                subpart->variantModifications.push_back(
                    {.variantIndex = look.choice,
                     .groupName = look.group,
                     .materialToApply = Find(look.material),
                     .materialIndex = look.subMesh,
                     .rendererToApplyTo = to.Object().Get<engine::MeshRenderer>()});
    }

    void AddPaint(const Builder& to, const CarPaint& paint) const {
        const auto texture = to.Add<ZVPaintableTexture>();
        texture->imageSize = {paint.size, paint.size};
        texture->countImageSize = {paint.countSize, paint.countSize};
        // All bodies below share the one texture. GetOrAdd, because a node with a collider of its
        // own got one in AddBody already.
        for (const auto& body : to.Object().AllInChildren<engine::MeshRenderer>(true)) {
            texture->meshes.push_back(body->object->Add<ZVPaintableMesh>());
            GetOrAdd<engine::MeshCollider>(*body->object)->mesh = body->mesh;
        }
        to.Add<PaintTransformation>()->paintableTextures = {texture};
    }

    // Held by reference, so a builder must not outlive the data. That is why the recipes for nut
    // and drill capture a copy and make their builder anew on each call.
    const CarSceneData& data;
    std::map<std::string, engine::MaterialPtr> materials;
};

// Its ends are those of its body.
engine::Template<CarNut> NutOf(const CarSceneData& data) {
    return {"nut", [data](Builder& build) {
                const Builder place = build.Child("nut");
                auto nut = place.Add<CarNut>();
                // The body is a child of the place, so it can spin by itself while CarNut moves
                // the place; tail and head hang on the place and don't turn with the body.
                const Builder body = CarBuilder(data).Build(place, data.nut);
                nut->screwInTransform = &body.Object();
                const auto mesh = body.Object().Get<engine::MeshRenderer>();
                // Without a mesh the ends are set 0.05 apart, so NutSize isn't zero and the nut
                // still turns on its way.
                const engine::Mesh::Box box =
                    mesh ? mesh->mesh->Bounds() : engine::Mesh::Box{Vec3(0), Vec3(0, 0.05f, 0)};
                nut->tailTransfrom = &place.Child("tail").At({0, box.min.y, 0}).Object();
                nut->headTransfrom = &place.Child("head").At({0, box.max.y, 0}).Object();
                place.Object().SetLayerOfAll(CarLayer);
                return nut;
            }};
}

engine::Template<DrillModel> DrillOf(const CarSceneData& data) {
    return {"drill", [data](Builder& build) {
                const Builder place = build.Child("drill");
                CarBuilder(data).Build(place, data.drill);
                return place.Add<DrillModel>();
            }};
}

// The car alone is mirrored: the floor can't be in the picture that it shows.
void BuildMirror(const Builder& root, const CarCamera& orbit, engine::Material& floor) {
    const auto mirror = root.Child("mirror").Add<FloorMirror>();
    mirror->eye = orbit.camera;
    mirror->camera = mirror->object->Add<engine::Camera>();
    mirror->camera->orthographic = false;
    // One below the car's camera, -11 before -10, so the reflection is drawn by the time the floor
    // shows it.
    mirror->camera->order = CarCameraOrder - 1;
    mirror->camera->layers = 1u << CarLayer;
    mirror->camera->background = engine::Clear;
    mirror->camera->nearest = 0.1f;
    mirror->camera->target = std::make_shared<engine::RenderTexture>(640, 360, true);
    floor.SetTexture("_Mirror", mirror->camera->target);
}

Ref<CameraSetups> BuildPlaces(const Builder& root, const CarSceneData& data) {
    const Builder places = root.Child("places");
    auto setups = places.Add<CameraSetups>();
    setups->roomName = data.name;
    for (const CarSceneData::Place& place : data.places) {
        const Builder marker = places.Child(place.name).At(place.at);
        marker.Object().SetActive(false); // its camera is only to be read
        const auto settings = marker.Add<CameraSettings>();
        const Builder eye = marker.Child("camera");
        settings->camera = eye.Add<engine::Camera>();
        settings->camera->orthographic = false;
        settings->camera->fieldOfView = place.fov;
        // Both places are given in the scene's space, but this object hangs on the marker: with at
        // (1, 1.5, 3) and lookAt (0, 0.7, 1) its local position is (-1, -0.8, -2). The marker
        // isn't turned, so the difference is enough.
        settings->lookAtTransform = &marker.Child("look at").At(place.lookAt - place.at).Object();
        eye.Add<CameraLookAt>()->lookAt = settings->lookAtTransform;
        settings->changeAnglesAtStart = place.changeAnglesAtStart;
    }
    setups->LoadFromTransforms();
    return setups;
}

Ref<CarCamera> BuildCamera(const Builder& root, const CarSceneData& data) {
    const Builder center = root.Child("camera center");
    auto orbit = center.Add<CarCamera>();
    orbit->settings = data.view;
    orbit->inertiaSettings = data.inertia;
    orbit->camera = center.Child("camera").Add<engine::Camera>();
    orbit->camera->orthographic = false;
    orbit->camera->order = CarCameraOrder;
    orbit->camera->layers = CarLayers;
    orbit->camera->background = data.background;
    orbit->camera->nearest = 0.1f;
    orbit->camera->farthest = 60;
    orbit->cameraSetups = BuildPlaces(root, data);
    return orbit;
}

} // namespace

Ref<CarScene> CarSceneRecipe(const Builder& build, const CarSceneData& data) {
    const Builder root = build.Child(data.name + " scene");
    root.Object().layer = CarLayer;
    auto scene = root.Add<CarScene>();
    const CarBuilder bodies(data);
    const Builder car = root.Child(data.name);
    const auto model = car.Add<CarModel>();
    model->indexAsGroup = data.indexAsGroup;
    for (const CarModelInfo::VariantGroup& group : data.groups) {
        const auto setup = car.Add<VariantGroupSetup>();
        setup->settings = group;
        setup->Apply();
    }
    for (const Node& node : data.parts) bodies.Build(car, node);
    // What comes later isn't painted where it is hidden: the car, then from near to far.
    for (const Node& node : data.around) bodies.Build(root, node).Object().SetLayerOfAll(WorkshopLayer);
    // Only once the tree of parts is complete, since pieces look up their nuts, handles and looks
    // among the objects below them.
    model->InitializeParts();
    model->nuts.nutComponents.prefab = NutOf(data);
    model->nuts.nutComponents.parent = &root.Object();

    scene->carModel = model;
    scene->drill = DrillOf(data);
    scene->camera = BuildCamera(root, data);
    // Comes after the camera, which the mirror takes as its eye. Find gives the same material that
    // the floor's body holds, so the texture set on it reaches the floor. Each polished material
    // gets a mirror camera of its own.
    for (const auto& [name, material] : data.materials)
        if (material.shader == "Polished") BuildMirror(root, *scene->camera, *bodies.Find(name));
    return scene;
}

void AddCars() {
    AddPaintShaders();
    engine::RegisterKind<CarSceneData>(CarSceneRecipe);
    for (const CarsDB::Car& car : CarsDB::Get().carsList)
        if (!car.sceneName.empty()) engine::KeepBundle(car.sceneName);
}

} // namespace ZVMatch3
