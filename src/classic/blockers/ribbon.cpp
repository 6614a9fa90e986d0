#include "classic/board/board_manager.h"

namespace classic {

void BoardManager::SetRibbonBlocks() {}
void BoardManager::SetYarnBlocks() {}

} // namespace classic
