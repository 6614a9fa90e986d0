#pragma once

#include <string>
#include <vector>

#include "engine/input/pointer.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "match3/view/editor/level_editor_visualizer.h"

namespace ZVMatch3 {

// What a finger does in the level editor. It draws on the cells with a brush; with none it picks a cell up
// and puts a copy down where it is let go. On the lists above the grid, the brush's colour is put in, or a
// piece is taken out again. Stands on the area that takes the touches.
class LevelEditorTools : public engine::Component, public engine::Pressable, public engine::Draggable {
public:
    // ---- set up by the scene
    engine::Ref<LevelEditorVisualizer> editor;
    engine::Ref<engine::ui::Text> levelLabel, savedLabel;
    std::vector<engine::Ref<engine::ui::Image>> brushButtons; // the first one is for no brush

    void ChooseBrush(int index); // into LevelBrushes(); -1 for none
    void ChooseLevel(int step);  // so many further in the list

    // ---- the whole level
    void Grow();
    void GrowWidth();
    void GrowHeight();
    void Trim();
    void Clear();
    void PopulateRandom();
    void Save(); // what was drawn, into the file of the levels

    void Pressed(const engine::Pointer& pointer) override;
    void Dragged(const engine::Pointer& pointer) override;
    void Released(const engine::Pointer& pointer) override;
    void Created() override;
    void Enabled() override;
    void Focused(bool) override { Enabled(); }
    void Update() override;

private:
    void Draw(IntVector2 position);
    void ChangeGeneratorSetup(const LevelEditorVisualizer::GeneratorSetupHit& hit);

    int brush = 0;
    int layer = 0;                         // that this stroke draws
    bool isDrawing = false;                // a stroke, begun on the grid
    std::optional<SlotDefinition> carried; // what was picked up
    std::optional<IntVector2> lastDrawn;   // in this stroke
};

} // namespace ZVMatch3
