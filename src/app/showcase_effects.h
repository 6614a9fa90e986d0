#pragma once

#include "engine/ui/builder.h"

// The second page of the showcase: effects and components that no other scene has yet, each once.
void ShowcaseEffects(engine::Builder& build, engine::Ref<engine::Camera> camera);
