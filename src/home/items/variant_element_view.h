#pragma once

#include <optional>

#include "core/player/currency.h"
#include "engine/ui/builder.h"
#include "services/ads/ad_button.h"

namespace Decor {

// A tile of the look picker: the picture of a look, and what it costs.
class VariantElementUIView : public engine::Component {
public:
    engine::Ref<KW::AdButton> button;
    engine::Ref<engine::ui::Image> image, frame, currencyImage;
    engine::Ref<engine::ui::Text> costText;

    // Without a price the look is owned.
    void Setup(const engine::Sprite* sprite, const std::optional<game::Currency>& price);

private:
    void ShowPrice(const std::optional<game::Currency>& price);
    void FitPicture(const engine::Sprite& sprite); // into the tile
};

} // namespace Decor
