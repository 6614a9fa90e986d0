#include "home/items/variant_element_view.h"

#include "home/items/room_data.h"

namespace Decor {

using game::CurrencyType;

void VariantElementUIView::Setup(const engine::Sprite* sprite, const std::optional<game::Currency>& price) {
    const bool isPriced = price && price->type != CurrencyType::None && price->type != CurrencyType::Star;
    currencyImage->object->SetActive(isPriced);
    costText->object->SetActive(isPriced && price->type != CurrencyType::Ads && price->value > 0);
    if (isPriced) {
        currencyImage->sprite =
            engine::GetSprite(game::CurrencyDataTable::Instance().GetCurrencySprite(price->type));
        costText->SetNumber(price->value);
    }

    image->sprite = sprite;
    image->color = engine::White;
    if (!sprite) return;
    constexpr float share = 0.85f, thinnest = 0.5f; // of the tile
    const engine::Vec2 fits = engine::ui::RectTransform::On(*button->object).Size() / sprite->size;
    // Of what is long and thin the middle part is shown, or one would hardly know it.
    const float scale = std::max(std::min(fits.x, fits.y), thinnest * std::max(fits.x, fits.y));
    image->Rect().SetSize(sprite->size * scale * share);
}

} // namespace Decor
