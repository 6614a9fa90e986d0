#pragma once

#include "engine/ui/builder.h"
#include "match3/view/editor/level_editor_visualizer.h"

namespace ZVMatch3 {

// The level editor, for a scene's recipe that also has the level screen; seen by that camera.
engine::Ref<LevelEditorVisualizer> BuildLevelEditor(const engine::Builder& build,
                                                    engine::Ref<engine::Camera> camera);

} // namespace ZVMatch3
