#pragma once

#include <string>
#include <vector>

#include "engine/curve.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/motion/animation_clip.h"
#include "engine/template.h"

namespace game {

// A title on a sheet that is blown up from the middle outwards and bounces. Its two progress values are moved
// from outside, as a rule by an Animator.
//
//     blow time   1 ______        a vertex by its distance from the middle: those behind the front are up,
//                          \      those within 0.65 of it rise
//                 0         \___
//                       ^ blowProgress
class TextEffectDecorComplete : public engine::Component, public engine::TakesAnimated {
public:
    float blowProgress = 0;        // 0 the middle, 1 the ends
    engine::Curve tweenScaleCurve; // how far a vertex has risen to its place, by its blow time
    engine::Curve scaleCurve;      // its height, by its blow time
    float bounceProgress = 0;
    engine::Curve bounceCurve;      // by the bounce's progress
    float bounceX = 0, bounceY = 0; // how strong it is
    int width = 30, height = 10;    // cells, each a unit long
    std::string sortingLayerName = "Default";
    int sortingOrder = 1;
    engine::Ref<engine::MeshRenderer> picture; // on which the sheet is drawn

    // "blow" and "bounce" are the two.
    void SetAnimated(std::string_view name, float value) override;
    void Started() override;
    void Update() override { Deform(); }

private:
    void Deform();

    std::vector<engine::Vec3> cachedVertices; // at rest
};

// A text in the player's language. It lies on a child of what is made, which shows and hides it: each time
// that is activated the text comes, and leaves after 5.5 s. 30 units wide at a scale of 1.
engine::Template<TextEffectDecorComplete> TextEffectOf(const std::string& key);
extern const engine::Template<TextEffectDecorComplete> TextEffectDecorCompleteTemplate; // "Room complete"

} // namespace game
