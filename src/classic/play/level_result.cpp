#include "classic/play/level_result.h"

namespace classic {

void LevelResult::PrepareForLevel() {}
void LevelResult::ShowStartMessage() { GameMain::main()->OnMessageStartCompleted(); }
void LevelResult::ResultGameWin() {
    auto game = GameMain::main();
    if (game->isGameResult) return;
    game->isGameResult = true;
}
void LevelResult::ResultGameLose(GameFailResultReason reason) {
    auto game = GameMain::main();
    if (game->isGameResult) return;
    game->isGameResult = true;
    failReason = reason;
}
void LevelResult::SkipFestival() {}
void LevelResult::AddBonusCoin(int add) { currentBonusCoin += add; }
void LevelResult::DoGameContinue() { Continue(); }
void LevelResult::Continue() {
    auto game = GameMain::main();
    game->waitContinue = game->isGameResult = false;
}

} // namespace classic
