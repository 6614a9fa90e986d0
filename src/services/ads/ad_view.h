#pragma once

#include "engine/callback.h"
#include "services/ads/ad_adapter.h"

namespace game {

// A banner or medium rectangle as a network draws it: over the game, which goes on. Measured in
// density-independent pixels, of which a phone has about 160 to the inch.
class AdView : public engine::Component {
public:
    // Not to be seen until it is shown.
    static engine::Ref<AdView> Make(AdFormat format, const std::string& adUnitId, const AdPlace& place);

    void MoveTo(const AdPlace& to) { place = to; }
    void Show();
    void Hide();

    engine::Event<> clicked;

    void LateUpdate() override;

private:
    engine::Vec2 Size() const;

    AdFormat format = AdFormat::BANNER;
    AdPlace place;
};

// How many pixels of the screen a density-independent one has.
float PixelsOfDp();
// In density-independent pixels. A banner that is tied to an edge is wider.
engine::Vec2 SizeOf(AdFormat format);

} // namespace game
