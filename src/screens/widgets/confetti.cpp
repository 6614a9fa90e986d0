/*
 * Describes falling confetti as a template around a single particle system. The paper starts in a
 * wide, flat box above the middle of the canvas and is sent downwards within a narrow spread,
 * while size, color and spin vary from piece to piece.
 */
#include "screens/widgets/confetti.h"

#include "engine/motion/particles.h"
#include "engine/ui/builder.h"
#include "match3/view/ground/board_order.h"

namespace ZVMatch3 {
namespace {

engine::Ref<engine::Component> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "confetti", .at = {0, 600}});
    const auto paper = place.Add<engine::ParticleSystem>();
    paper->object->SetLocalScale(engine::Vec3(100)); // its units are the world's, not a canvas's
    paper->sortingOrder = BoardOrder::Banners + 250; // before what a dialog says meanwhile
    // At 60 a second for 2.5 seconds, about 150 pieces come out. The last ones live up to 3.2
    // seconds more, so paper can be seen for up to 5.7 seconds.
    paper->settings = {.picture = "effects/confetti",
                       .duration = 2.5f,
                       .rate = 60,
                       .shape = engine::EmissionShape::Box,
                       .size = {18, 1},
                       .direction = 270,
                       .directions = 30,
                       .lifetime = {2, 3.2f},
                       .speed = {1, 2.5f},
                       .startSize = {0.16f, 0.3f},
                       .startAngle = {0, 360},
                       .colors = {{1, 0.4f, 0.4f, 1},
                                  {1, 0.85f, 0.3f, 1},
                                  {0.4f, 0.8f, 1, 1},
                                  {0.6f, 0.9f, 0.4f, 1},
                                  {0.85f, 0.55f, 1, 1}},
                       .gravity = 1.6f,
                       .spin = {-240, 240}};
    return paper;
}

} // namespace

const engine::Template<engine::Component> Confetti{"confetti", Recipe};

} // namespace ZVMatch3
