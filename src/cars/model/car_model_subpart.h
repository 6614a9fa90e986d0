#pragma once

#include "cars/model/car_variants.h"
#include "engine/curve.h"
#include "engine/routine.h"

namespace ZVMatch3 {

class CarModelPart;
class CarNut;
class CarWorkshop;

// A piece as its author describes it.
struct CarSubPartInfo {
    // A door that opens: a button on the screen turns it.
    struct RotateSettings {
        bool enabled = false;
        engine::Vec3 axis{0};                 // in the space of its part
        float initialAngle = 0, outAngle = 0; // closed and open
        engine::Vec3 forwardDirection{0};     // the button is seen from where this looks

        FIELDS(enabled, axis, initialAngle, outAngle)
    };

    engine::Vec3 offset{0};     // from its place to where it comes from
    std::string displayName;    // else its object's name
    std::string cameraName;     // where it is seen from while it is fitted
    bool showAtStart = false;   // it waits beside the car
    bool directControl = false; // the finger moves the piece itself
    bool removing = false;      // an old one that is taken off first
    bool showNutTutorialHand = false;
    bool showChangeAnimAfterIn = false;
    bool overrideChangeAnimOffset = false; // a change pushes it along the next one, not along `offset`
    engine::Vec3 changeAnimOffset{0, 1, 0};
    std::vector<std::string> toSayBefore;     // before it is dragged into place, or its nuts are turned
    std::vector<std::string> toSayBeforeWork; // before an old one is pulled off
    bool hideToSayWhenWorking = false;
    RotateSettings rotateSettings;

    FIELDS(offset, displayName, cameraName, showAtStart, directControl, removing, showNutTutorialHand,
           showChangeAnimAfterIn, overrideChangeAnimOffset, changeAnimOffset, toSayBefore, toSayBeforeWork,
           hideToSayWhenWorking, rotateSettings)
};

// One piece of a part: a wheel, a door. What hangs on it is known by its name: "_nut" is the seat of a nut,
// "_handle" where the ring lies that it is dragged to, "_variant" a look, "_variant_handle" the place for
// looks, "_rotate" looks to the side from which its hinge is used, "_collider" takes touches.
class CarModelSubpart : public engine::Component {
public:
    // How pieces come into place.
    struct Settings {
        float inDuration = 1, fromScale = 0, toScale = 1; // they grow
        engine::Curve scaleCurve;
        float moveDuration = 0; // or come from their offset
        engine::Curve moveCurve;
        float openDuration = 1; // a hinge
        FIELDS(inDuration, fromScale, toScale, scaleCurve, moveDuration, moveCurve, openDuration)
    };
    // How they start when their look changes.
    struct BlinkSettings {
        float inDuration = 1, changeOffset = 0.1f;
        engine::Curve moveCurve;
        FIELDS(inDuration, changeOffset, moveCurve)
    };

    CarSubPartInfo subpartInfo;
    std::vector<VariantModification> variantModifications;

    // ---- found by Init
    engine::Vec3 scaleAtStart{1}, localPositionAtStart{0};
    engine::Ref<CarModelPart> part;
    engine::Ref<engine::SceneObject> handleTransform_, variantHandle;
    std::vector<engine::Ref<SubpartVariant>> variants;
    std::vector<engine::Ref<engine::SceneObject>> nutTransforms;
    void Init(CarModelPart& part);

    bool isOpen = false;

    const std::string& DisplayName() const;
    engine::SceneObject& HandleTransform() const { return handleTransform_ ? *handleTransform_ : *object; }
    engine::Vec3 ButtonHandlePosition() const { return HandleTransform().Position(); }
    engine::Vec3 OffsetHandlePosition() const { return HandleTransform().ToWorld(subpartInfo.offset); }

    void Hide();
    void Show(bool force = false);           // in the look that was chosen; an old one only if forced
    void SetOffsetPosition(float share = 1); // 0: in place
    void SetExplodeOffset(float share, float distance);

    engine::Routine InAnimation(float delay);
    engine::Routine InAnimationScaleBounce();
    engine::Routine InAnimationScaleOffset() { return InAnimationOffset(1); }
    engine::Routine InAnimationOffset(float percent); // from where a finger left it
    engine::Routine OutAnimation();                   // shrinks, and is gone
    engine::Routine DoShowChange(float scaleMult);
    engine::Routine DoChangeRotation();
    void ShowChange(float scale);
    static void ShowChange(const std::vector<engine::Ref<CarModelSubpart>>& subparts, float scale);
    void ShowBesideCar();  // grows there, and waits
    void ChangeRotation(); // opens or closes it

    // ---- nuts, one after the other; each turns while a finger is down
    engine::Routine ShowNutAnimations(CarWorkshop& screen);
    engine::Routine ShowRemoveNutAnimations(CarWorkshop& screen);
    engine::Routine ShowNutAnimations(); // by themselves

    // ---- looks
    bool HasVariantForGroup(const CarModelInfo::VariantGroup& group) const;
    void ShowActiveVariant();
    void ApplyVariantModification(int selectedVariationIndex);
    void RemoveAllModificationsOfVariant(int variant);
    CarModelInfo::VariantGroup* FirstVariantGroup() const; // that a tap on it opens

    void Update() override;

private:
    engine::Routine MoveHome(engine::Vec3 from, float duration, const engine::Curve& curve);
    engine::Routine
    TurnNutsIn(std::function<engine::Routine(engine::Ref<CarNut>, engine::Vec3 from, engine::Vec3 to)> turn);
    engine::Routine activeAnimation, openAnimation;
};

} // namespace ZVMatch3
