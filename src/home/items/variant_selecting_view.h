#pragma once

#include <functional>

#include "core/player/room_progress.h"
#include "home/items/touch_handlers.h"
#include "home/items/variant_element_view.h"

namespace Decor {

// The look picker beside an item: a tile for each look, a button that keeps the chosen one, and one that
// leaves. It takes taps only while it stands open. A newly paid item has no way out but to choose a look for
// it.
class VariantSelectingUIView : public engine::Component {
public:
    // ---- its parts
    engine::Ref<PointerDownTrigger> exitPanel; // behind it, over all else
    engine::Ref<KW::AdButton> applyButton, exitButton;
    engine::Ref<engine::ui::Image> applyFace;
    std::vector<engine::Ref<VariantElementUIView>> elements; // those without a look are hidden
    const engine::Sprite *selectedSprite = nullptr, *normalSprite = nullptr; // frames of the tiles
    const engine::Sprite *applySpriteNormal = nullptr, *applySpriteDisable = nullptr,
                         *applySpriteAd = nullptr;

    // ---- set by the room's controller
    engine::Callback<> ShowEvent, ExitEvent;
    engine::Callback<int> ChangeEvent;
    std::function<bool()> ApplyPredicateEvent;                              // may the shown look be applied?
    std::function<void(std::function<void()> response)> ApplyValidateEvent; // does it, and then responds

    void Setup(std::shared_ptr<game::DesignItemData> itemData,
               const std::vector<const engine::Sprite*>& sprites,
               const std::vector<std::optional<game::Currency>>& prices, engine::Rect place);
    void Show(engine::Callback<> onComplete = {});
    void Hide(bool animated, engine::Callback<> onComplete = {});
    void SelectVariant(int index);
    engine::Routine SelectVariantCoroutine(int index); // in the next frame
    bool IsOpen() const { return canExit; }

    void Created() override;
    void Update() override;

private:
    void Choose(int index);
    void Apply();
    void Exit();

    std::shared_ptr<game::DesignItemData> itemData;
    engine::Rect place;   // of the item: it stays in view
    bool canExit = false; // it stands open
    bool predicateResult = false;
    bool isForAd = false; // the shown look
};

} // namespace Decor
