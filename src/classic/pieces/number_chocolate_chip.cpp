/*
 * Sets up a coloured piece with a number and, when it is destroyed, asks the board to open the
 * following number, counts one towards the goal and gives the piece back.
 */
#include "classic/pieces/number_chocolate_chip.h"

#include "classic/content/level_look.h"
#include "classic/play/board_events.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"

namespace classic {

void NumberChocolateChip::Initialize(int color, int order) {
    id = colorID = color;
    inOrder = order;
    // Colour 2 with order 3 shows look 21.
    LevelLook::Show(*object, color * 9 + order); // nine numbers of each colour
}

engine::Routine NumberChocolateChip::DestroyChipFunction() {
    canMove = false;
    SetIsMatching(true);
    co_await engine::Seconds{0.1};
    const auto game = GameMain::main();
    game->events->ActiveNumberChocolate(inOrder + 1);
    game->goals->DecreaseCollect(CollectBlockType::NumberChocolate);
    GiveBack();
}

} // namespace classic
