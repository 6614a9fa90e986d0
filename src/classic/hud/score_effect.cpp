#include "classic/hud/match3_game_ui.h"

namespace classic {

void ScoreEffect::SetScoreEffect(int, engine::Vec3, int) {}

} // namespace classic
