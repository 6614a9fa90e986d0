#include "classic/board/board_outline.h"

namespace classic {

void BoardOutline::DrawBoardOutline() {}
BoardOutlineType BoardOutline::GetOutlineType(int, int) const { return BoardOutlineType::Null; }
void BoardOutline::FadeBoardOutline(bool) {}
void BoardOutline::OffBoardOutline() {}
void BoardOutline::DrawMovingSlotOutlineEffect(MapDataMovingSlot&) {}
void BoardOutline::DrawRotationSlotOutlineEffect(MapDataRotationSlot&) {}
void BoardOutline::DrawTutorialOutlineEffect() {}
void BoardOutline::RemoveTutorialOutlineEffect() {}
engine::Ref<engine::SceneObject> BoardOutline::GetNewFruitBoxDragLine(engine::Vec3, engine::Vec3) {
    return {};
}

} // namespace classic
