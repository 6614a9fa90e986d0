/*
 * Gives the player the fruit skin, builds the game scene and then checks the pictures of spawned
 * pieces. Colours that have a fruit show it, also when they fly to a goal or sit in a bomb, and
 * the one without keeps its classic picture.
 */
#include "classic/content/template_table.h"
#include "classic/scene/game_scene.h"
#include "classic/scene/jewel_pack_manager.h"
#include "core/player/player_data.h"
#include "core/screen_fixture.h"
#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"

using namespace classic;

namespace {

struct JewelPackTest : ScreenTest {};

TEST_F(JewelPackTest, WithTheSkinFruitFruitsFall) {
    game::PlayerData::Current().match3Data.jewelPackId = "fruit";
    {
        // The scene is built aside and moved under the active root before the nursery goes at the
        // closing brace.
        engine::Nursery nursery;
        engine::Builder scene(nursery.Object());
        GameSceneRecipe(scene);
        nursery.MoveAll(*app->scenes.Active().root);
    }
    auto pictureOf = [](Spawned piece) { return piece->InChildren<engine::SpriteRenderer>()->sprite; };
    EXPECT_EQ(pictureOf(SpawnStringBlock::GetSpawnBlockObjectSimpleChip(0)),
              engine::GetSprite("pieces/fruit/red"));
    EXPECT_EQ(pictureOf(SpawnStringBlock::GetSpawnBlockObjectSimpleChip(5)),
              engine::GetSprite("pieces/fruit/purple"));
    EXPECT_EQ(pictureOf(SpawnStringBlock::GetSpawnBlockObjectSimpleChip(1)),
              engine::GetSprite("classic/piece_o")); // it has none
    EXPECT_EQ(
        pictureOf(SpawnStringEffect::GetSpawnEffectObject(SpawnStringEffectType::CandyCollectTailBlockBlue)),
        engine::GetSprite("pieces/fruit/blue"));
    auto bomb = SpawnStringBlock::GetSpawnBlockObjectSimpleBomb(2); // with one in it
    // The last renderer is the one for the fruit, as the bomb has others before it.
    EXPECT_EQ(bomb->AllInChildren<engine::SpriteRenderer>().back()->sprite,
              engine::GetSprite("pieces/fruit/yellow"));
}

} // namespace
