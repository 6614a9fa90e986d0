/*
 * Fills in the editor pictures that span several cells and the columns of first pieces above the
 * grid. The caller passes places in the grid's own units, and the Init methods set size, place,
 * colour and turn from the level's data. A list builds its column from pooled entries, bottom up,
 * and ends with one free place that can be tapped to add a piece.
 */
#include "match3/view/editor/level_editor_overlays.h"

#include <fmt/format.h>

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/draw/pictures.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/editor/level_editor_visualizer.h"
#include "match3/view/pieces/piece_colors.h"

namespace ZVMatch3 {
namespace {

void Place(engine::ui::Image& image, IntVector2 size, engine::Vec3 middle) {
    image.Rect().SetSize(engine::Vec2(size.x, size.y) * LevelEditorVisualizer::CellSize);
    image.object->SetLocalPosition(middle);
}

} // namespace

void LevelEditorBurriedElement::Init(const LevelDefinition::BurriedElement& element, engine::Vec3 middle) {
    using enum LevelDefinition::BurriedElement::Orientation;
    // A size above 2 either way borrows the 2x2 sprite, while Place still gives the picture its
    // true size: 1 by 3 uses the 2x2 sprite over 1 by 3 cells.
    const bool isDrawn = element.size.x <= 2 && element.size.y <= 2;
    image->sprite = engine::GetSprite(
        isDrawn ? fmt::format("obstacles/burried_element_{}x{}", element.size.x, element.size.y)
                : "obstacles/burried_element_2x2");
    Place(*image, element.size, middle);
    object->SetLocalEuler({0, 0, element.orientation == Horizontal ? 90.0f : 0.0f});
}

void LevelEditorMonster::Init(const LevelDefinition::MonsterElement& element, engine::Vec3 middle) {
    Place(*image, element.size, middle);
    // A colour without settings gives null here and falls back to white.
    const MonsterColorSettings* look = Match3Settings::Instance().GeMonsterColorSettings(element.itemColor);
    image->color = look ? ColorFromHex(look->material) : engine::White;
}

void LevelEditorGeneratorSetupChip::Init(const GeneratorSetup& setup, const GeneratorChipSetup* chip) {
    ZVUtil::SetActive(chipsContainer, chip != nullptr);
    ZVUtil::SetActive(emptyContainer, chip == nullptr);
    // The cell of the generator gets its colour from the same call, which is how a list and its
    // cell are matched by eye.
    ZVUtil::SetColor(colorCodeImage, ZVUtil::GetColor(setup.position.y));
    for (const ChipDescriptor& each : chips)
        ZVUtil::SetActive(each.container, chip && chip->itemColor == each.color);
}

void LevelEditorGeneratorSetup::Init(const GeneratorSetup& setup, engine::Vec3 start) {
    const float height = chipsPool.TemplateSize().y;
    chipsPool.Clear();
    // Runs one step past the last piece: 3 pieces give 4 entries, the last with null.
    for (size_t i = 0; i <= setup.chips.size(); i++) {
        const auto chip = chipsPool.Next();
        chip->Init(setup, i < setup.chips.size() ? &setup.chips[i] : nullptr);
        chip->object->SetLocalPosition(start + engine::Vec3(0, height * float(i), 0));
    }
    chipsPool.HideNotUsed();
}

} // namespace ZVMatch3
