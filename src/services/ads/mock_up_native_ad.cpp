/*
 * Serves the game's own native ad from a settings asset and writes it into a layout. StartLoad
 * runs a short routine that answers with a copy of the asset's content, and ShowInternal later
 * fills nativeAdUI from that copy. The layout must therefore be set before ShowInternal runs;
 * without one the adapter hides itself.
 */
#include "services/ads/mock_up_native_ad.h"

#include "core/scenes/zv_util.h"
#include "engine/app.h"
#include "engine/assets.h"
#include "engine/draw/pictures.h"
#include "services/basics/logger.h"
#include "services/reports/service_reports.h"

namespace game {

const MockUpNativeAdSettings* MockUpNativeAdSettings::Instance() {
    const auto all = engine::Resources::LoadAll<MockUpNativeAdSettings>(); // the resources keep them
    return all.empty() ? nullptr : all.front().get();
}

void MockUpNativeAdAdapter::StartLoad(const std::string& id) { Run(Answer(id)); }

// Takes the id by value, since the caller's string may be gone when the wait ends.
engine::Routine MockUpNativeAdAdapter::Answer(std::string id) {
    co_await engine::Seconds{0.5};
    const auto* settings = MockUpNativeAdSettings::Instance();
    // Without a settings asset the answer carries a null ad.
    AnswerLoad(id, settings ? std::make_shared<MockUpNativeAd>(settings->mockUpNativeAd) : nullptr);
}

void MockUpNativeAdAdapter::ShowInternal() {
    if (!nativeAdUI) return Hide();
    const auto& content = *static_cast<const MockUpNativeAd*>(ad.get());
    const auto show = [](engine::Ref<engine::ui::Image> image, const std::string& picture) {
        if (!image) return;
        // An empty picture switches the image object off, and a later picture switches it on
        // again.
        image->object->SetActive(!picture.empty());
        if (!picture.empty()) image->sprite = engine::GetSprite(picture);
    };
    const auto anyImage = [&] {
        // The empty list is handled first, so OneOf always has something to choose from.
        return content.images.empty() ? std::string()
                                      : engine::OneOf(content.images, engine::App::Get().freeRandom);
    };
    const auto write = [](engine::Ref<engine::ui::Text> text, const std::string& words) {
        if (text) text->SetText(words);
    };

    // A missing icon is replaced by one of the images. Icon and image are drawn separately, so
    // with images a and b both may turn out to be a.
    const std::string icon = content.icon.empty() ? anyImage() : content.icon;
    const std::string image = anyImage();
    // If nothing was found for icon or image, the layout keeps its own picture; a missing
    // adChoices logo is hidden instead.
    if (!icon.empty()) show(nativeAdUI->adIcon, icon);
    if (!image.empty()) show(nativeAdUI->adImage, image);
    show(nativeAdUI->adChoices, content.adChoicesLogo);
    if (!content.advertiser.empty()) write(nativeAdUI->adAdvertiser, content.advertiser);
    write(nativeAdUI->adHeadline, content.headline);
    write(nativeAdUI->adBody, content.body);
    // The stars show only when there is no advertiser to name and the layout has stars.
    if (nativeAdUI->starObject)
        nativeAdUI->starObject->SetActive(content.advertiser.empty() && !nativeAdUI->stars.empty());
    write(nativeAdUI->adCallToAction, content.cta);

    ServiceReports::Get().Event("in_house_ad", {{"showed", nativeAdUI->object->name}});
    ServiceReports::Get().Event("in_house_ad_showed");
}

void MockUpNativeAdAdapter::HideInternal() { Logger::Info("{} Hide Mock ad", name); }

void MockUpNativeAdAdapter::DestroyInternal() { Logger::Info("{} Destroy Mock ad", name); }

} // namespace game
