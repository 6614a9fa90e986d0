#pragma once

#include "cars/model/car_model_subpart.h"
#include "cars/painting/paintable_texture.h"

namespace ZVMatch3 {

class CarModel;

// What is bought at a time, as its author describes it.
struct CarPartInfo {
    enum class AnimType {
        ScaleBounce = 0, // its pieces grow
        MoveOffset = 1   // they come from their offsets
    };

    std::vector<std::string> hideWhenAnyActive; // other parts that take its place
    bool isDefault = false;                     // there from the start, and never for sale
    std::string name;                           // of its saved record: that of its object
    std::string displayName_;                   // else the name
    std::string thingToSay;                     // when it is fitted
    std::string cameraName;                     // where it is seen from meanwhile
    std::vector<std::string> toSayBefore;
    int groupIndex = 0; // for sale when all of the group before are owned
    int explodeGroupIndex = 0;
    AnimType animType = AnimType::ScaleBounce;
    bool suspendExploding = false;
    bool confirmEachSubpart = false; // each piece is dragged into place
    float delaySubpartAnimation = 0; // else one comes so much after the other
    std::string variantGroupToShowAfterPurchase;
    std::vector<std::string> animateChangeWithVariations; // groups with which all its pieces start

    engine::Ref<CarModel> carModel;
    void InitForRuntime(CarModel& model, const game::RoomsBackend::RoomAccessor& backend);

    bool IsOwned() const;
    void SetOwned(bool isOwned); // saves
    bool IsUnlocked() const;
    const std::string& DisplayName() const;
    bool HasSomethingToSay() const;
    void SetSelectedVariation(int index); // saves

    static void Fields(engine::Fields<CarPartInfo>& f);

private:
    game::RoomsBackend::VisualObjectAccessor& Model() const;

    mutable game::RoomsBackend::RoomAccessor backendAccessor_;
    mutable game::RoomsBackend::VisualObjectAccessor visualObjectModel_;
};
constexpr auto EnumNames(CarPartInfo::AnimType) {
    using enum CarPartInfo::AnimType;
    return engine::Names<CarPartInfo::AnimType>({{"ScaleBounce", ScaleBounce}, {"MoveOffset", MoveOffset}});
}

// Its children are its pieces, but for: "_handle", where it is bought and dragged to; what can be painted;
// "_collider", which only takes touches; "_ignore".
class CarModelPart : public engine::Component {
public:
    CarPartInfo partInfo;

    // ---- found by Init
    std::vector<engine::Ref<CarModelSubpart>> subparts;
    engine::Ref<CarModel> model;
    engine::Ref<engine::SceneObject> buttonHandleTransform;
    std::vector<engine::Ref<PaintTransformation>> paintTransformations;
    engine::Ref<engine::SceneObject> colliderRoot;
    void Init(CarModel& model);

    bool ShouldShow() const;
    void SetActiveIfOwned();
    void HideSubparts();
    void ShowSubpartsIfRemoving();
    void SetExplodeOffset(float share);

    engine::Vec3 ButtonHandlePosition() const;
    engine::Vec3 DirectionHandlePosition() const; // the side from which it is dragged
    std::vector<engine::Ref<CarModelSubpart>> SubpartsWithVariantHandles() const;
    std::vector<engine::Ref<CarModelSubpart>> SubpartsWithInteraction() const; // with hinges
    CarModelInfo::VariantGroup* FirstVariantGroup() const;

    // All that a bought part asks of the player, until it is in place.
    engine::Routine AnimateIn(CarWorkshop& screen);
    engine::Routine RemoveSubpart(CarModelSubpart& subpart, CarWorkshop& screen);

private:
    engine::Routine FitTogether(CarWorkshop& screen);
    engine::Routine FitSubpart(CarModelSubpart& subpart, CarWorkshop& screen);
    engine::Routine ChooseLook(CarWorkshop& screen);
};

} // namespace ZVMatch3
