#pragma once

#include "screens/widgets/drag_to_confirm.h"

namespace ZVMatch3 {

class DecorateRoomSceneVisualItem;
class DecorateRoomScreen;

// A thing is bought by dragging a button onto it. The hand shows how, if the thing is offered by itself or
// the button was only tapped.
class ConfirmPurchasePanel : public DragToConfirm {
public:
    // What the button and the ring look like for things of a kind.
    struct NamedSprites {
        std::string name;
        const engine::Sprite* iconSprite = nullptr;
        const engine::Sprite* backgroundSprite = nullptr;
    };
    std::vector<NamedSprites> iconSprites;    // the first one for things without any
    engine::Vec3 centerPositionForTarget{0};  // the button lies on the ring's side towards it
    engine::Vec3 falloffDistanceForTarget{0}; // y: nearer than that it lies less above or below the ring
    engine::Ref<engine::ui::RectTransform> constrainRect;
    engine::Ref<engine::ui::Image> ring;

    engine::Ref<DecorateRoomSceneVisualItem> visualItem;
    engine::Ref<DecorateRoomScreen> screen;
    bool showTutorialHand = false;

    void Show(DecorateRoomSceneVisualItem& visualItem, DecorateRoomScreen& screen);
    void ShowTutorialHandIfNeeded();

    void OnPurchaseConfirmed() override;
    void OnBackgroundClicked() override;
    void OnDragStart() override;
    void OnDragEnd() override;
    void OnButtonClick() override;
    void Update() override;

protected:
    void HasGrown() override { ShowTutorialHandIfNeeded(); }

private:
    void PlaceSource();
    engine::Vec3 HandlePosition() const;
};

// On a place as large as the screen; hidden.
engine::Ref<ConfirmPurchasePanel> BuildConfirmPurchasePanel(const engine::ui::Builder& place);

} // namespace ZVMatch3
