#include "home/tutorial_controller.h"

namespace Decor {

void TutorialController::ScheduleFirstTime_EnterLivingRoom(engine::Ref<IconTouchHandler>) {}
void TutorialController::OnDialogFinish() {}
void TutorialController::ScheduleFirstTime_CompleteLivingRoom() {}

} // namespace Decor
