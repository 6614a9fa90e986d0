/*
 * Looks up the sprite for a goal in the jewel pack first, then among the plain pieces.
 */
#include "match3/view/screen/goal_picture.h"

#include "engine/draw/pictures.h"
#include "match3/view/pieces/jewel_pack_table.h"
#include "match3/view/pieces/piece_colors.h"

namespace ZVMatch3 {

const engine::Sprite* GoalPicture(const GoalConfig& goal) {
    if (const auto* shown = JewelPackTable::Instance().GetChipDisplaySettings(goal.chipType, goal.itemColor))
        return engine::GetSprite(shown->displaySprite);
    // Only plain chips can fall back on their colour. Other kinds give null, and
    // GoalsPanelGoal::Init then hides the image.
    if (goal.chipType != ChipType::Chip) return nullptr;
    return engine::GetSprite(PlainPiece(goal.itemColor));
}

} // namespace ZVMatch3
