#pragma once

#include "classic/idle/animation_controller.h"
#include "engine/template.h"

// How things on the classic board move by themselves. It is always their picture that moves, the child
// "look": the thing itself falls, turns and flies at the same time.
namespace classic {

// With the trigger "SetIdle", and until "StopIdle". Kinds that never rest move without being told.
void AddIdleMotion(const engine::Builder& thing, AnimationController::IdleAnimationType kind);

// Pieces bounce as they land ("setBounce") and answer a tap ("setClick") besides.
void AddPieceMotion(const engine::Builder& piece, AnimationController::IdleAnimationType kind);

// A figure gets up when it is free: "Rotation" if it lay on its side, "NoRotation" if not.
void AddFigureMotion(const engine::Builder& figure);

} // namespace classic
