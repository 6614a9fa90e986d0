/*
 * Fills in one goal of the game over screen and checks its count, its tick and its line for
 * treasures.
 */
#include "classic/hud/collect_block_by_game_over.h"
#include "core/screen_fixture.h"
#include "engine/draw/pictures.h"

using namespace classic;

namespace {

struct GameOverGoalTest : ScreenTest {};

TEST_F(GameOverGoalTest, ShowsWhatWasMissingOrATick) {
    auto goal = engine::Instantiate(CollectBlockByGameOverTemplate, canvas->object);
    const engine::Sprite* piece = engine::GetSprite("classic/piece_r");
    goal->SetData(CollectBlockType::NormalRed, 3, 12, piece);
    // The missing 3 stands in red before the 12 asked for.
    EXPECT_EQ(goal->TextTargetCount->GetText(), "<color=#ff0000ff>3 </color>/12");
    EXPECT_FALSE(goal->ObjCheck->IsActive());
    EXPECT_EQ(goal->ImageTarget->sprite, piece);
    EXPECT_FLOAT_EQ(goal->ImageTarget->object->LocalScale().x, 1.6f);
    // With nothing missing, the tick takes the place of the count.
    goal->UpdateTargetCount(0, 0);
    EXPECT_TRUE(goal->ObjCheck->IsActive());
    EXPECT_FALSE(goal->TextTargetCount->object->IsActive());
    goal->SetDataForTreasure(4, 9);
    // Only the first number appears in the header.
    EXPECT_EQ(goal->TextTreasureHeader->GetText(), "4  more");
}

} // namespace
