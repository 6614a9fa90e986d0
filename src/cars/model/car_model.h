#pragma once

#include "cars/model/car_model_part.h"
#include "cars/model/car_nuts.h"
#include "cars/model/explode_animation.h"
#include "screens/stack/loadable_scene.h"

namespace ZVMatch3 {

// What takes touches on a car: copies of its colliders that stay where the car's pieces belong while these
// move. Each tells what it stands for.
class PartCollider : public engine::Component {
public:
    engine::Ref<CarModelPart> part;
    engine::Ref<CarModelSubpart> subpart; // none: of the part itself
};

class CarModelColliders : public engine::Component {
public:
    void Init(CarModel& model); // builds them anew

private:
    struct Found {
        bool isInColliderSubtree = false;
        engine::Ref<CarModelSubpart> subpart;
    };
    // Both tell whether there are colliders: on the object, and below.
    static bool CopyCollider(engine::SceneObject& to, const engine::SceneObject& from, CarModelPart& part,
                             const Found& found);
    bool CopyRecursively(engine::SceneObject& to, const engine::SceneObject& from, CarModelPart& part,
                         const Found& above);
};

// A car whose parts are bought one by one. Its parts are the children of its object, whose name is also that
// of its saved record. The recipe of its scene calls InitializeParts, the screen InitForRuntime.
class CarModel : public engine::Component {
public:
    using ProgressState = RoomProgressState;

    bool indexAsGroup = false; // its parts are sold one after the other
    CarModelInfo modelInfo;
    CarNutsPool nuts;

    std::vector<engine::Ref<CarModelPart>> parts;
    engine::Ref<CarModelColliders> colliders;
    ExplodeAnimation explodeAnimation;

    void InitializeParts();
    void InitForRuntime();
    void InitExplodeAnimation() { explodeAnimation.Init(*this); }
    void SetCollidersActive(bool isActive);
    void RefreshVisibilityOnParts(); // also after another look was chosen

    game::RoomsBackend::RoomAccessor RoomBackend() const;
    bool IsPassed() const { return RoomBackend().IsPassed(); }
    void SetPassed(bool isPassed) { RoomBackend().SetPassed(isPassed); } // saves
    ProgressState GetProgressState() const; // without what is there from the start
    bool IsAllElementsPickedUpInGroup(int index) const;
    std::vector<engine::Ref<CarModelPart>> AvailablePartsAsTasks() const; // what can be bought next

    int SelectedIndexForVariantGroup(std::string_view name);
    std::vector<engine::Ref<CarModelSubpart>>
    AllOwnedSubpartsInVariantGroup(const CarModelInfo::VariantGroup& group) const;

    void ShowChnage(); // the whole car pulses

    void Update() override { animation.Step(); }

private:
    engine::Routine DoShowChange();

    engine::Routine animation;
};

} // namespace ZVMatch3
