#pragma once

#include "core/inventory/rooms_backend.h"
#include "engine/component.h"
#include "engine/draw/mesh_renderer.h"

// Pieces look as the player chose: a group has one choice for all pieces that belong to it.
namespace ZVMatch3 {

class CarModel;
class CarModelSubpart;

class CarModelInfo {
public:
    struct VariantGroup {
        struct Variation {
            engine::Color uiSpriteColor; // of its button
            FIELDS(uiSpriteColor)
        };
        std::string name;
        std::vector<Variation> variations;
        std::string cameraName; // where its pieces are seen from

        void Init(const game::RoomsBackend::RoomAccessor& backend) { backendAccessor_ = backend; }
        int SelectedVariationIndex();
        void SetSelectedVariationIndex(int index); // saves

        FIELDS(name, variations, cameraName)

    private:
        game::RoomsBackend::VariantGroupAccessor& Model();
        game::RoomsBackend::RoomAccessor backendAccessor_;
        game::RoomsBackend::VariantGroupAccessor variantGroupModel_;
    };

    std::vector<VariantGroup> variantGroups;

    void Init(const game::RoomsBackend::RoomAccessor& backend);
    VariantGroup* GetVariantGroup(std::string_view name); // null: there is none
    void AddGroup(VariantGroup group) { variantGroups.push_back(std::move(group)); }
    void RemoveVariantGroup(std::string_view name);
};

// A child of a piece that is seen while its number is chosen. They are numbered through, whatever their
// group.
class SubpartVariant : public engine::Component {
public:
    std::string groupName;
    int index = 0;
    engine::Ref<CarModelSubpart> subpart;

    CarModelInfo::VariantGroup* VariantGroup() const;
    void ShowIfInActiveVariant();
};

// One material of a piece, for one choice.
struct VariantModification {
    int variantIndex = 0;
    std::string groupName;
    engine::MaterialPtr materialToApply;
    int materialIndex = 0; // which sub-mesh
    engine::Ref<engine::MeshRenderer> rendererToApplyTo;

    bool IsApplicable(int index) const { return index == variantIndex; }
    void Apply() const;
};

// ---- for authors: a scene's recipe applies these once

// Declares a group.
class VariantGroupSetup : public engine::Component {
public:
    CarModelInfo::VariantGroup settings;
    void Apply();
};

// Every material of a piece and what hangs on it is this one while the number is chosen; without a material
// they stay as they are now. The first choice needs one too.
class MaterialChangeVariation : public engine::Component {
public:
    struct {
        int variantIndex = 0;
        engine::MaterialPtr materialToApply;
        std::string groupName; // else that of the nearest VariantGroupSetup above
    } config;
    std::string GroupName() const;
    void Apply();
};

} // namespace ZVMatch3
