/*
 * Gives a currency counter a burst of star-shaped sparks. AddShine describes the particle system
 * as a template, makes a scaled parent for it, and registers both under "Shine" with a particle
 * creator on the counter's object, which it also stores in the counter.
 */
#include "screens/widgets/shine.h"

#include "match3/view/ground/board_order.h"

namespace ZVMatch3 {

using engine::ParticleSystem;

void AddShine(const engine::ui::Builder& place, CurrencyDisplay& counter, int sparks) {
    // The number is captured by value, as the recipe is kept in the settings and can run after
    // this function has returned.
    const engine::Template<ParticleSystem> shine("shine", [sparks](engine::Builder& build) {
        auto made = build.Child("shine").Add<ParticleSystem>();
        made->object->Add<game::DestroyParticleSystemAfterFinish>();
        made->sortingOrder = BoardOrder::Banners + 250; // over the screen that it comes from
        made->settings = {.picture = "effects/star",
                          .duration = 0.1f,
                          .bursts = {{0, sparks, sparks}},
                          .lifetime = {0.3f, 0.6f},
                          .speed = {0.8f, 2.4f},
                          .startSize = {0.12f, 0.3f},
                          .startAngle = {0, 360},
                          .colors = {{1, 0.95f, 0.6f, 1}, {1, 0.82f, 0.3f, 1}, {1, 1, 1, 1}},
                          .spin = {-90, 90},
                          .sizeOverLife = {{{0, 1}, {0.4f, 1}, {1, 0}}}};
        return made;
    });
    engine::SceneObject& parent = place.Child("shines").Object();
    parent.SetLocalScale(engine::Vec3(100)); // particles are measured in the world's units, not a canvas's
    counter.particles = counter.object->Add<UIZVParticleCreator>();
    counter.particles->settings = {{"Shine", shine, &parent}};
}

} // namespace ZVMatch3
