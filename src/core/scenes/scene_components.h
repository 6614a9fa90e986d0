#pragma once

#include <string>
#include <vector>

#include "core/scenes/sprite_sorting_settings.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/animation_clip.h"
#include "engine/motion/particles.h"

// Each does one visual job for the object that it stands on.
namespace game {

// Sorts the object's particles as it starts, and destroys the object when the last one can have gone.
class ParticleEffect : public engine::Component {
public:
    bool killAfterLifetime = true;
    std::string sortingLayer;
    int sortingOrder = 0;

    void Started() override;

private:
    engine::Routine End(float after);
};

// The same sorting for all particles below it too.
class ParticleEffectIncChildren : public engine::Component {
public:
    std::string sortingLayer;
    int sortingOrder = 0;

    void Started() override;
};

// Plays the tween of its object (TweenPlayer) again and again, so many seconds apart.
class TweenLoopAnimation : public engine::Component {
public:
    float delay = 0;

    void Started() override;

private:
    engine::Routine Repeat();
};

// Turned to another angle each time it appears. It draws from the random numbers of the game.
class RandomRotateOnEnable : public engine::Component {
public:
    engine::Vec3 rotationAxis{0};
    float minRotation = 0, maxRotation = 0;

    void Enabled() override;
};

// Turns about the vertical axis, one degree a second.
class RotateY : public engine::Component {
public:
    void Update() override;
};

// Fades sprites together: by the animated value "alphaValue", or from code.
class SpriteGroup : public engine::Component, public engine::TakesAnimated {
public:
    std::vector<engine::Ref<engine::SpriteRenderer>> sprites;

    void SetAlpha(float alpha);
    void SetAnimated(std::string_view name, float value) override;
};

// Its object stays when another scene is loaded.
class PreventDestroyingOnLoad : public engine::Component {
public:
    void Created() override { object->SurviveLoads(); }
};

// Sorts the mesh on its object among the sprites.
class ZVSetSortingLayer : public engine::Component {
public:
    SpriteSortingSettings sortingLayer;

    void Enabled() override;
};

} // namespace game
