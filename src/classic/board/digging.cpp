#include "classic/board/digging.h"

namespace classic {

bool Digging::IsDigBlock(int, int) { return false; }
int Digging::SearchHighestDigBlock() const { return 0; }
bool Digging::DigCheckLineDataIndexEnd() const { return true; }
engine::Routine Digging::ProcessDigMoveNextLine() { co_return; }
float Digging::MoveSlot(int, int, int, int, float movingTime, engine::Ease) { return movingTime; }

} // namespace classic
