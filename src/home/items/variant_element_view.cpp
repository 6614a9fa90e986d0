#include "home/items/variant_element_view.h"

#include "engine/draw/pictures.h"
#include "home/items/room_data.h"

namespace Decor {

using game::CurrencyType;

namespace {

// A look's picture is as large as the largest look of its thing; this is where the look itself is seen.
engine::Rect SeenOf(const engine::Sprite& sprite) {
    const auto& outline = engine::OutlineOf(&sprite);
    if (outline.empty()) return sprite.Bounds();
    engine::Vec2 low = outline[0].at(0), high = low;
    for (const engine::Polygon& polygon : outline)
        for (const engine::Vec2& point : polygon) {
            low = glm::min(low, point);
            high = glm::max(high, point);
        }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

} // namespace

void VariantElementUIView::Setup(const engine::Sprite* sprite, const std::optional<game::Currency>& price) {
    engine::ReadAhead(sprite); // a tap shows it at once
    image->sprite = sprite;
    image->color = engine::White;
    if (sprite) FitPicture(*sprite);
    ShowPrice(price);
}

void VariantElementUIView::ShowPrice(const std::optional<game::Currency>& price) {
    const bool isPriced = price && price->type != CurrencyType::None && price->type != CurrencyType::Star;
    currencyImage->object->SetActive(isPriced);
    costText->object->SetActive(isPriced && price->type != CurrencyType::Ads && price->value > 0);
    if (!isPriced) return;
    currencyImage->sprite =
        engine::GetSprite(game::CurrencyDataTable::Instance().GetCurrencySprite(price->type));
    costText->SetNumber(price->value);
}

void VariantElementUIView::FitPicture(const engine::Sprite& sprite) {
    constexpr float share = 0.85f, lowest = 0.5f; // of the tile
    const engine::Rect whole = sprite.Bounds(), seen = SeenOf(sprite);
    const engine::Vec2 fits = engine::ui::RectTransform::On(*button->object).Size() / seen.Size();
    // Of what is long and low the middle part is shown, or one would hardly know it.
    const float scale = share * std::max(std::min(fits.x, fits.y), lowest * fits.y);
    image->Rect().SetSize(whole.Size() * scale);
    image->Rect().SetAnchoredPosition((whole.Center() - seen.Center()) * scale);
}

} // namespace Decor
