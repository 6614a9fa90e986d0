#include "match3/view/screen/goal_picture.h"

#include <algorithm>

#include "engine/draw/pictures.h"
#include "match3/view/pieces/jewel_pack_table.h"

namespace ZVMatch3 {

const engine::Sprite* GoalPicture(const GoalConfig& goal) {
    if (const auto* shown = JewelPackTable::Instance().GetChipDisplaySettings(goal.chipType, goal.itemColor))
        return engine::GetSprite(shown->displaySprite);
    if (goal.chipType != ChipType::Chip) return nullptr;
    std::string name(engine::NameOf(goal.itemColor));
    std::ranges::transform(name, name.begin(), [](char c) { return c | ('a' - 'A'); });
    return engine::GetSprite("pieces/" + name);
}

} // namespace ZVMatch3
