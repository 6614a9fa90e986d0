#include "classic/hud/tutorial_controller.h"

namespace classic {

void TutorialController::StartWithGID(int) {}

} // namespace classic
