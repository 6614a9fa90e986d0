/*
 * Makes whatever can stand on a classic board and draws each SVG of the folder. Failures show up
 * in the log, so both tests do all their work first and read it at the end.
 */
#include <filesystem>

#include "classic/board/block_table.h"
#include "classic/classic_board.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/pool_names.h"
#include "engine/draw/pictures.h"

namespace classic {
namespace {

struct PicturesTest : ClassicBoardTest {};

TEST_F(PicturesTest, WhateverStandsOnTheBoardHasItsPicture) {
    Play({{.rows = {"RGB", "GBR", "BRG"}}});
    for (size_t kind = 0; kind < SpawnStringBlock::All().size(); kind++)
        SpawnStringBlock::GetSpawnBlockObject(SpawnStringBlockType(kind));
    // Block types start at 1 here; those whose template names no item are passed over.
    for (int type = 1; type <= int(IBlockType::NumberChocolate_6); type++)
        if (std::string item = TemplateOf(IBlockType(type)).item; !item.empty())
            game::ContentAssistant::main()->GetItem(item);
    EXPECT_FALSE(log.Has("There is no picture")) << log.text;
    for (const auto& [key, cell] : board->slots)
        EXPECT_TRUE(cell->object->Get<engine::SpriteRenderer>()->sprite) << key;
}

TEST_F(PicturesTest, EachCanBeDrawn) {
    for (const auto& file : std::filesystem::directory_iterator(ASSETS_FOLDER "/pictures/classic"))
        if (file.path().extension() == ".svg")
            engine::DrawPicture("classic/" + file.path().stem().string(), 0.25f);
    EXPECT_EQ(log.errors, 0) << log.text;
}

} // namespace
} // namespace classic
