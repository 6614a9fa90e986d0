/*
 * Shows, shifts and animates one piece of a part, and finds its nuts, handles and variants among
 * its children. Init notes the scale and place at rest, and the movements are reckoned from these.
 * Some routines are returned for the caller to run; others are kept in one of two slots that
 * Update steps, one for moving or growing and one for the hinge, so a piece can do both at once.
 * Looks depend on the variation chosen in the model, which is why a piece must know its part
 * before it is shown.
 */
#include "cars/model/car_model_subpart.h"

#include "cars/model/cars_db.h"
#include "cars/model/names.h"
#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "engine/lists.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Routine;
using engine::Vec3;

void CarModelSubpart::Init(CarModelPart& owner) {
    // Must be read while the piece is at rest: if it were shifted or scaled just then, that would
    // become its home from now on.
    scaleAtStart = object->LocalScale();
    localPositionAtStart = object->LocalPosition();
    part = &owner;
    handleTransform_ = variantHandle = nullptr;
    variants.clear();
    nutTransforms.clear();
    CarSubPartInfo::RotateSettings& hinge = subpartInfo.rotateSettings;
    // The piece's own direction serves unless a "_rotate" child replaces it in the loop below.
    if (hinge.enabled) hinge.forwardDirection = object->Forward();

    for (engine::SceneObject* child : object->Children()) {
        if (IsNamed(*child, "_nut")) {
            nutTransforms.push_back(child);
        } else if (IsNamed(*child, "_collider")) {
            child->SetActive(false);
        } else if (IsNamed(*child, "_variant_handle")) {
            variantHandle = child;
        } else if (IsNamed(*child, "_handle")) {
            handleTransform_ = child;
        } else if (IsNamed(*child, "_variant")) {
            const auto variant = GetOrAdd<SubpartVariant>(*child);
            variant->subpart = this;
            // Taken before the push, so the first variant gets 0. Reordering these children in the
            // scene renumbers them.
            variant->index = int(variants.size());
            variants.push_back(variant);
        } else if (IsNamed(*child, "_rotate")) {
            hinge.forwardDirection = child->Forward();
        }
    }
}

const std::string& CarModelSubpart::DisplayName() const {
    return IsBlank(subpartInfo.displayName) ? object->name : subpartInfo.displayName;
}

// ---- seen or not, and where

void CarModelSubpart::Hide() { object->SetActive(false); }

void CarModelSubpart::Show(bool force) {
    // A piece marked as removing stays hidden unless forced.
    object->SetActive(force || !subpartInfo.removing);
    ShowActiveVariant();
    // Changes are applied in the order of the list, after the variants. One that doesn't apply is
    // passed over, not undone.
    for (const VariantModification& change : variantModifications)
        if (change.IsApplicable(part->model->SelectedIndexForVariantGroup(change.groupName))) change.Apply();
}

void CarModelSubpart::SetOffsetPosition(float share) {
    // A share of 0 is home and 1 the full offset; 1.5 gives the same as 1. With an offset of (2,
    // 0, 0), 0.5 moves it by 1.
    object->SetLocalPosition(localPositionAtStart + subpartInfo.offset * engine::Clamp01(share));
}

void CarModelSubpart::SetExplodeOffset(float share, float distance) {
    // Only the direction of the offset counts, not its length: (0, 0, 4) with a distance of 2 and
    // a share of 0.5 moves it by 1 along z. Without an offset it goes up, since a zero vector
    // can't be normalized.
    const Vec3 way = subpartInfo.offset == Vec3(0) ? Vec3(0, 1, 0) : glm::normalize(subpartInfo.offset);
    object->SetLocalPosition(localPositionAtStart + way * distance * engine::Clamp01(share));
}

// ---- how it moves

Routine CarModelSubpart::InAnimation(float delay) {
    if (delay > 0) {
        // Hidden while it waits, or it would be seen in place before its turn.
        Hide();
        co_await Wait(delay);
    }
    Show();
    const bool grows = part->partInfo.animType == CarPartInfo::AnimType::ScaleBounce;
    co_await (grows ? InAnimationScaleBounce() : InAnimationScaleOffset());
}

Routine CarModelSubpart::InAnimationScaleBounce() {
    const Settings& settings = CarsDB::Get().subpartInSettings;
    return During(settings.inDuration, [this, &settings](float t) {
        // Unclamped, so a curve that rises above 1 makes the piece overshoot: from 0 to 1, a curve
        // value of 1.1 gives 1.1. The result multiplies the scale at rest, so a piece of scale 2
        // ends at twice toScale.
        const float scale =
            engine::LerpUnclamped(settings.fromScale, settings.toScale, settings.scaleCurve.Eval(t));
        object->SetLocalScale(scaleAtStart * scale);
    });
}

Routine CarModelSubpart::InAnimationOffset(float percent) {
    const Settings& settings = CarsDB::Get().subpartInSettings;
    // Despite its name, percent is a share from 0 to 1: 0.5 starts halfway out.
    const Vec3 from = localPositionAtStart + subpartInfo.offset * engine::Clamp01(percent);
    return MoveHome(from, settings.moveDuration, settings.moveCurve);
}

Routine CarModelSubpart::OutAnimation() {
    co_await During(0.3f, [this](float t) { object->SetLocalScale(scaleAtStart * (1 - t)); });
    Hide();
    // Restored only after hiding, so the full size doesn't flash up and the next Show finds the
    // piece whole.
    object->SetLocalScale(scaleAtStart);
}

Routine CarModelSubpart::DoShowChange(float scaleMult) {
    const BlinkSettings& settings = CarsDB::Get().subpartBlinkSettings;
    const Vec3 way =
        Direction(subpartInfo.overrideChangeAnimOffset ? subpartInfo.changeAnimOffset : subpartInfo.offset);
    // The piece jumps out by this much and then travels home; a scaleMult of 2 doubles the jump.
    const Vec3 from = localPositionAtStart + way * settings.changeOffset * scaleMult;
    return MoveHome(from, settings.inDuration, settings.moveCurve);
}

Routine CarModelSubpart::MoveHome(Vec3 from, float duration, const engine::Curve& curve) {
    // The curve is held by reference and must outlive the routine; the callers here pass curves
    // from the settings in CarsDB. Nothing sets the place afterwards, so the curve has to end at 1
    // for the piece to land at home.
    return During(duration, [this, from, &curve](float t) {
        object->SetLocalPosition(engine::LerpUnclamped(from, localPositionAtStart, curve.Eval(t)));
    });
}

Routine CarModelSubpart::DoChangeRotation() {
    const CarSubPartInfo::RotateSettings& hinge = subpartInfo.rotateSettings;
    // Starts from the present angle, so a hinge called again halfway turns back from there without
    // a jump.
    const engine::Quaternion from = object->LocalRotation();
    const engine::Quaternion to = engine::AngleAxis(isOpen ? hinge.initialAngle : hinge.outAngle, hinge.axis);
    // Flipped before the turn begins, so a call in the middle of it already picks the other angle.
    isOpen = !isOpen;
    co_await During(CarsDB::Get().subpartInSettings.openDuration,
                    [this, from, to](float t) { object->SetLocalRotation(engine::Lerp(from, to, t)); });
    object->SetLocalRotation(to);
}

void CarModelSubpart::ShowChange(float scale) {
    // There is one slot, so this replaces whatever was running in it. The first step is taken at
    // once instead of in the next Update.
    activeAnimation = DoShowChange(scale);
    activeAnimation.Step();
}

void CarModelSubpart::ShowChange(const std::vector<Ref<CarModelSubpart>>& subparts, float scale) {
    for (const auto& subpart : subparts) subpart->ShowChange(scale);
}

void CarModelSubpart::ShowBesideCar() {
    // Forced, as the piece may be marked as removing. Growing changes only the scale, so the
    // offset set next holds meanwhile.
    Show(true);
    SetOffsetPosition();
    activeAnimation = InAnimationScaleBounce();
    activeAnimation.Step();
}

void CarModelSubpart::ChangeRotation() {
    openAnimation = DoChangeRotation();
    openAnimation.Step();
}

void CarModelSubpart::Update() {
    activeAnimation.Step();
    openAnimation.Step();
}

// ---- looks

bool CarModelSubpart::HasVariantForGroup(const CarModelInfo::VariantGroup& group) const {
    // A piece belongs to a group if one of its variants or one of its modifications names it.
    return engine::Contains(variants, group.name, &SubpartVariant::groupName) ||
           engine::Contains(variantModifications, group.name, &VariantModification::groupName);
}

void CarModelSubpart::ShowActiveVariant() {
    for (const auto& variant : variants) variant->ShowIfInActiveVariant();
}

void CarModelSubpart::ApplyVariantModification(int selectedVariationIndex) {
    // Unlike Show, this tests each change against the one index given, whatever group the change
    // names.
    for (const VariantModification& change : variantModifications)
        if (change.IsApplicable(selectedVariationIndex)) change.Apply();
}

void CarModelSubpart::RemoveAllModificationsOfVariant(int variant) {
    // Only forgets the changes: those already applied stay visible, and the indices of the others
    // don't move up.
    std::erase_if(variantModifications, [&](const auto& each) { return each.variantIndex == variant; });
}

CarModelInfo::VariantGroup* CarModelSubpart::FirstVariantGroup() const {
    // Variants come before modifications. A modification whose group the model doesn't know is
    // passed over.
    for (const auto& variant : variants)
        if (auto* group = variant->VariantGroup()) return group;
    for (const VariantModification& change : variantModifications)
        if (auto* group = part->model->modelInfo.GetVariantGroup(change.groupName)) return group;
    return nullptr;
}

} // namespace ZVMatch3
