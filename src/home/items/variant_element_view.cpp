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
    constexpr float share = 0.85f;
    const engine::Vec2 room = engine::ui::RectTransform::On(*button->object).Size();
    const float scale = std::min(room.x / sprite->size.x, room.y / sprite->size.y);
    image->Rect().SetSize(sprite->size * scale * share);
}

} // namespace Decor
