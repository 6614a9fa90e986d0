#pragma once

#include <memory>

#include "engine/draw/renderer.h"
#include "engine/motion/skeleton_player.h"
#include "engine/ui/graphic.h"

namespace engine {

// What both components below have: an animated figure that costs nothing while it stands still. A few frames
// after its last animation has ended it is paused in its last pose; an animation that starts, is interrupted
// or ends wakes it, and so does reading its pose.
class SkeletonFigure {
public:
    static constexpr int FramesUntilPause = 3;

    void SetData(std::shared_ptr<const SkeletonData> data);
    void Load(const std::string& path); // the same for an asset; a missing one leaves an empty figure

    SkeletonPlayer& Player();
    const SkeletonPose& Pose();
    bool IsPaused() const { return isPaused; }
    void Wake();

protected:
    bool IsTimeToLook(); // late in each frame: whether anything is left to do

    std::unique_ptr<SkeletonPlayer> player;
    bool isPaused = false;

private:
    int framesLeft = 0;
};

// A figure in the world; 100 of its pixels are a unit. It also pauses while no camera sees it.
class SkeletonRenderer : public Renderer, public SkeletonFigure {
public:
    Color color;
    bool pausesItself = true;
    void StayAwake(); // never pause again

    void Draw(DrawList& list) override;
    Bounds WorldBounds() const override;
    void Created() override;
    void Update() override;
    void LateUpdate() override;

private:
    void VisibilityChanged(bool isVisible);
};

namespace ui {

// A figure in the UI; its pixels are units of the canvas.
class SkeletonGraphic : public Graphic, public SkeletonFigure {
public:
    bool unscaledTime = false; // goes on when the game's time is slowed or stopped

    SkeletonGraphic() { takesTouches = false; }
    void Draw(DrawList& list, Look look, Color over) override;
    void Update() override;
    void LateUpdate() override;
};

} // namespace ui
} // namespace engine
