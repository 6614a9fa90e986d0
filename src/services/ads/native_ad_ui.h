#pragma once

#include "engine/fields.h"
#include "engine/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

// Native ads are drawn by the game itself, in a container of one of its screens.
namespace game {

enum class NativeAdUIType { Big, Small };

constexpr auto EnumNames(NativeAdUIType) {
    return engine::Names<NativeAdUIType>({{"Big", NativeAdUIType::Big}, {"Small", NativeAdUIType::Small}});
}

// A layout for an ad. All but the call to action may be missing.
class NativeAdUI : public engine::Component {
public:
    engine::Ref<engine::ui::Image> adIcon, adChoices, adImage;
    engine::Ref<engine::ui::RawImage> adImageBlur; // for a BlurTexture
    engine::Ref<engine::ui::Text> adHeadline, adBody, adCallToAction, adAdvertiser;
    std::vector<engine::Ref<engine::ui::Image>> stars;
    engine::Ref<engine::SceneObject> starObject; // with all of them
};

namespace NativeAdUtility {

// A rating of 3.5 fills three stars and half of the fourth; 0 hides the object with all of them.
void LoadStarRating(const std::vector<engine::Ref<engine::ui::Image>>& stars,
                    engine::Ref<engine::SceneObject> starObject, float value);
// Blurred, and so many times smaller. The material is one like "Blur".
engine::TexturePtr BlurTexture(const engine::Texture& source, const engine::Material& material, int ratio);

} // namespace NativeAdUtility

struct NativeAdItem {
    NativeAdUIType type = NativeAdUIType::Big;
    engine::Template<NativeAdUI> layout;
};

struct NativeAdSettings {
    engine::Template<engine::Component> placeholderUI; // while there is no ad
    std::vector<NativeAdItem> nativeAdItems;

    // Of the first item of that type; null if there is none.
    const engine::Template<NativeAdUI>* GetTemplate(NativeAdUIType type) const;

    static NativeAdSettings Usual(); // the game's own layouts
};

} // namespace game
