/*
 * Builds the game's own native ad layouts in code and holds two helpers for filling them. Each ad
 * recipe makes a panel that fills its container, puts a NativeAdUI on it and returns that with
 * references to the pieces it made; whatever a layout lacks stays null. NativeAdSettings::Usual
 * ties each recipe to its type, and GetTemplate finds the layout again by that type.
 */
#include "services/ads/native_ad_ui.h"

#include "core/popups/popup_pieces.h"
#include "engine/draw/render_texture.h"
#include "engine/lists.h"

namespace game {
namespace {

namespace ui = engine::ui;
using engine::Ref;

// The pivot is the middle of the left edge, so `at` says where the text begins, whatever its
// width. A pivot or color that the caller has set is overwritten.
Ref<ui::Text> AddText(const ui::Builder& panel, ui::TextSettings text) {
    text.pivot = {0, 0.5f};
    text.color = Popup::TextColor;
    return panel.Text(text);
}

// What comes back is the label, not the button around it, so adCallToAction can be given its words
// directly.
Ref<ui::Text> AddCall(const ui::Builder& panel, ui::ImageSettings button, engine::Vec2 size, float fontSize) {
    button.name = "call";
    button.picture = "ui/button_green";
    return panel.Image(button).Text(
        {.name = "call to action", .size = size, .fontSize = fontSize, .style = ui::OnButtons});
}

Ref<NativeAdUI> BigRecipe(ui::Builder& build) {
    const auto panel = build.Panel({.picture = "ui/inner_panel", .anchor = ui::Fill});
    auto ad = panel.Add<NativeAdUI>();
    // The margin of 150 leaves room for the icon, the texts and the button, which are anchored at
    // the bottom.
    ad->adImage =
        panel.Image({.name = "image", .anchor = ui::Fill, .margin = {20, 150, 20, 20}, .keepsAspect = true});
    ad->adIcon = panel.Image(
        {.name = "icon", .at = {70, 80}, .size = {90, 90}, .anchor = ui::BottomLeft, .keepsAspect = true});
    ad->adHeadline = AddText(
        panel,
        {.name = "headline", .at = {130, 100}, .size = {380, 44}, .anchor = ui::BottomLeft, .fontSize = 34});
    ad->adBody = AddText(
        panel,
        {.name = "body", .at = {130, 58}, .size = {380, 40}, .anchor = ui::BottomLeft, .fontSize = 26});
    ad->adCallToAction =
        AddCall(panel, {.at = {-110, 80}, .size = {180, 80}, .anchor = ui::BottomRight}, {150, 50}, 32);
    ad->adChoices =
        panel.Image({.name = "choices", .at = {-34, -34}, .size = {40, 40}, .anchor = ui::TopRight});
    return ad;
}

Ref<NativeAdUI> SmallRecipe(ui::Builder& build) {
    const auto panel = build.Panel({.picture = "ui/inner_panel", .anchor = ui::Fill});
    auto ad = panel.Add<NativeAdUI>();
    // There is no image, body or choices here, so code that fills a layout has to check those
    // references first.
    ad->adIcon = panel.Image(
        {.name = "icon", .at = {60, 0}, .size = {80, 80}, .anchor = ui::Left, .keepsAspect = true});
    ad->adHeadline = AddText(
        panel, {.name = "headline", .at = {115, 0}, .size = {300, 60}, .anchor = ui::Left, .fontSize = 32});
    ad->adCallToAction =
        AddCall(panel, {.at = {-100, 0}, .size = {170, 74}, .anchor = ui::Right}, {140, 46}, 30);
    return ad;
}

Ref<engine::Component> PlaceholderRecipe(ui::Builder& build) {
    return Ref<ui::Image>(
        build.Image({.name = "placeholder", .picture = "ui/inner_panel", .anchor = ui::Fill}));
}

} // namespace

void NativeAdUtility::LoadStarRating(const std::vector<Ref<ui::Image>>& stars,
                                     Ref<engine::SceneObject> starObject, float value) {
    if (value == 0 && starObject) starObject->SetActive(false);
    // Each star gets what is left of the value after the stars before it, kept between 0 and 1.
    // With 4.2 the fourth star has 1.2 left and is full, and the fifth is filled to 0.2.
    for (size_t i = 0; i < stars.size(); i++) stars[i]->fillAmount = engine::Clamp01(value - float(i));
}

engine::TexturePtr NativeAdUtility::BlurTexture(const engine::Texture& source,
                                                const engine::Material& material, int ratio) {
    // The division drops the remainder: a width of 250 with a ratio of 4 gives 62. The ratio must
    // be at least 1 and no larger than the shorter side, or the target would have no size.
    const auto target = std::make_shared<engine::RenderTexture>(source.width / ratio, source.height / ratio);
    engine::Blur(source, *target, material);
    return target;
}

const engine::Template<NativeAdUI>* NativeAdSettings::GetTemplate(NativeAdUIType type) const {
    const NativeAdItem* found = engine::FindIn(nativeAdItems, type, &NativeAdItem::type);
    // The pointer leads into nativeAdItems, so it holds only while these settings live and the
    // list stays unchanged.
    return found ? &found->layout : nullptr;
}

NativeAdSettings NativeAdSettings::Usual() {
    return {.placeholderUI = engine::Template<engine::Component>("no native ad", PlaceholderRecipe),
            .nativeAdItems = {{NativeAdUIType::Big, {"big native ad", BigRecipe}},
                              {NativeAdUIType::Small, {"small native ad", SmallRecipe}}}};
}

} // namespace game
