#pragma once

#include <memory>
#include <vector>

#include "core/player/room_progress.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/input/colliders.h"
#include "home/items/room_data.h"

namespace Decor {

// How an item reacts when a look is applied. The numbers are fixed.
enum class DesignItemEffectType {
    HorizontalBlendWithParticle = 122,
    BounceScaleWithParticle = 483,
    OnlyParticle = 859,
};

constexpr auto EnumNames(DesignItemEffectType) {
    using enum DesignItemEffectType;
    return engine::Names<DesignItemEffectType>({{"HorizontalBlendWithParticle", HorizontalBlendWithParticle},
                                                {"BounceScaleWithParticle", BounceScaleWithParticle},
                                                {"OnlyParticle", OnlyParticle}});
}

// A look of one part of an item, and where the part stands in it.
struct Variant {
    const engine::Sprite* sprite = nullptr;
    engine::Vec3 offset{0};
};

// A part of an item in all its looks.
struct SubVisual {
    Variant defaultVariant; // before anything was bought; without a sprite there is nothing to be seen
    std::vector<Variant> collectionOfVariant;
};

// A thing of the room on the screen: one sprite for each part, and the icon with which it is bought.
class DesignItemView : public engine::Component {
public:
    static constexpr int DefaultVariantIndex = -1;

    // ---- set by the room's recipe
    std::shared_ptr<game::DesignItemData> primaryData; // shared with Model::playRoomData
    DesignItemEffectType effectType = DesignItemEffectType::HorizontalBlendWithParticle;
    std::vector<SubVisual> subVisuals;
    std::vector<engine::Ref<engine::SpriteRenderer>> subVisualSpriteRenderers; // one for each
    std::vector<engine::Ref<DesignItemView>> unlockDependencies; // bought before its icon is offered
    engine::Ref<engine::SceneObject> icon;
    std::vector<game::Dialogue> dialogues; // what its purchase makes somebody say

    const std::string& Id() const { return primaryData->id; }
    bool IsUnlocked() const { return primaryData->unlocked; }
    bool HasDefaultVariant() const { return !subVisuals.empty() && subVisuals[0].defaultVariant.sprite; }
    int GetVariantCount() const;
    engine::Rect Place() const; // in the room, of the icon and all looks together
    // `paid`: an item that counts as bought already.
    bool IsDependenciesUnlocked(const DesignItemView* paid = nullptr) const;

    void SetVariant(int variant); // an unknown one is noted, and changes no picture
    void UpdatePhysicsShape();    // touches follow the look
    void SetVisualActive(bool active);
};

} // namespace Decor
