#pragma once

#include "core/scenes/component_pool.h"
#include "engine/input/pointer.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

class DecorateRoomSceneVisualItem;
class DecorateRoomScreen;
class VariationPanel;
class VisualObjectBehaviour;

// A look of a thing: a tap makes it the thing's own.
class VariationButton : public engine::Component {
public:
    engine::Ref<engine::ui::Image> image;      // the look's thumbnail
    engine::Ref<engine::ui::Image> background; // it is fitted into this frame
    int topMargin = 0, bottomMargin = 0, leftMargin = 0, rightMargin = 0;

    float imageHeight = 0, ratio = 1; // width through height
    int variationIndex = 0;
    engine::Ref<VisualObjectBehaviour> visualObjectBehaviour;
    engine::Ref<VariationPanel> variationPanel; // none when it stands alone

    void Init(engine::Ref<VariationPanel> variationPanel, VisualObjectBehaviour& visualObjectBehaviour,
              int variationIndex);
    void OnClick();
    void Fit();
    void Resize();
};

// The looks of a thing in a row. A tap beside them closes it.
class VariationPanel : public engine::Component {
public:
    struct InitParams {
        bool isPurchased = false; // opened because the thing was bought
    };

    engine::Ref<engine::ui::RectTransform> board; // at the upper edge for what stands low in the room
    ComponentPool<VariationButton> buttonPool;
    float buttonPadding = 24;

    engine::Ref<DecorateRoomScreen> screen;
    InitParams initParams;
    engine::Ref<DecorateRoomSceneVisualItem> uiItem;
    bool isVariationChanged = false; // a look was tapped since it opened, perhaps the same

    void Show(DecorateRoomScreen& screen, DecorateRoomSceneVisualItem& uiItem, bool isPurchased);
    void ShowChosen();
    void OnBackgroundClick();
};

// The room itself, below all buttons.
class ItemSelectionButton : public engine::Component, public engine::Pressable {
public:
    engine::Ref<DecorateRoomScreen> roomScreen;

    void Init(DecorateRoomScreen& screen) { roomScreen = &screen; }
    void Pressed(const engine::Pointer& pointer) override;
};

// On a place as large as the screen; hidden.
engine::Ref<VariationPanel> BuildVariationPanel(const engine::ui::Builder& place);

} // namespace ZVMatch3
