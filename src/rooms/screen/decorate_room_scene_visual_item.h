#pragma once

#include "effects/frames/distorted_sprite.h"
#include "engine/routine.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

class DecorateRoomScreen;
class VisualObjectBehaviour;

// The buy button over a thing of the room, which follows it wherever the view goes. Each thing has one, also
// when it isn't for sale: then nothing of it is seen.
class DecorateRoomSceneVisualItem : public engine::Component {
public:
    engine::Template<game::DistortedSprite> marker;      // of the lines around the thing
    engine::Ref<engine::SceneObject> buyButtonContanier; // stands at the thing's place for it
    engine::Ref<engine::SceneObject> animationTransform, animationOffsetTransform;
    engine::Ref<engine::ui::Text> price;

    engine::Ref<VisualObjectBehaviour> visualObjectBehaviour;
    engine::Ref<DecorateRoomScreen> screen;

    // `index`: its place in the order in which they come.
    void Init(VisualObjectBehaviour& visualObjectBehaviour, DecorateRoomScreen& screen, int index,
              float delay = 0);
    bool IsOnOffer() const; // unlocked, and not owned
    void SetPositionOfBuyButton();
    void HideButton();
    void ShowMarkers();
    void ButtonCallback_OnBuyButton();

    void Update() override;

private:
    engine::Routine DoAnimation(int index, float delay);

    engine::Routine animationCoroutine;
};

extern const engine::Template<DecorateRoomSceneVisualItem> BuyButton;

} // namespace ZVMatch3
