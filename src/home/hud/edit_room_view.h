#pragma once

#include "core/scenes/ui_edge_snap_position.h"
#include "engine/template.h"
#include "home/items/design_item_view.h"
#include "services/ads/ad_button.h"

namespace Decor {

// Edit mode: a button over every item of the room. It restyles what is bought, sells what is on offer, and
// tells of the rest that it comes later.
class EditRoomUIView : public engine::Component {
public:
    engine::Template<KW::AdButton> iconButtonPrefab;
    engine::Ref<engine::SceneObject> iconButtonPackTransform; // where the buttons stand
    engine::Ref<KW::AdButton> exitButton;
    // Faces of the buttons: every look is owned, it is bought, it is on offer. Others keep that of the
    // template.
    const engine::Sprite *unlockedAllSprite = nullptr, *unlockedSprite = nullptr, *activeSprite = nullptr;

    engine::Callback<engine::Ref<DesignItemView>> IconClickEvent, OnBuyEvent; // restyle; buy

    void Initialize(const std::vector<engine::Ref<DesignItemView>>& items);
    void Show();
    void Hide();
    // With the way out: the look picker has a tick of its own.
    void ShowAllIconButtons();
    engine::Tween HideAllIconButtons();
    void Update() override;

private:
    void OnItemClicked(int index);
    void Exit();
    void SetCanPressOut(bool can);
    void SetButtonScale(float scale);

    std::vector<engine::Ref<DesignItemView>> items;
    std::vector<engine::Ref<KW::AdButton>> iconButtons; // one for each
    std::optional<game::UIEdgeSnapPosition> exitPosition;
    bool canPressOut = false; // it stands open, and nothing moves
};

} // namespace Decor
