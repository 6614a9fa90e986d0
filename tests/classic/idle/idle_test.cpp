/*
 * Watches the animations of things on a board by the name of their animator's state. Short states
 * could be missed between two looks, so the tests run single frames and gather what they see, then
 * check that everything has come back to rest. Boards that aren't fed keep new pieces from getting
 * in the way.
 */
#include "classic/blockers/block_interface.h"
#include "classic/classic_board.h"
#include "classic/idle/board_idles.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/animator.h"

using namespace classic;

namespace {

struct IdleTest : ClassicBoardTest {
    static std::string StateOf(const AnimationObject& thing) { return thing.animator->State(); }
};

// Each begins a moment later than the one before, and all rest until their turn comes again.
TEST_F(IdleTest, WhatTheGoalsAskForComesToLifeInTurn) {
    Play({.rows = {"RGBRG", "GBRGB", "BRGBR"},
          .cells = {{{0, 0}, "O1"}, {{2, 1}, "O1"}, {{4, 2}, "O1"}, {{4, 0}, "O2.1"}}});
    auto idles = AnimationController::Instance();
    std::vector<AnimationObject*> jails;
    for (BoardPosition at : {BoardPosition(0, 0), {2, 1}, {4, 2}})
        jails.push_back(board->GetBlock(at.x, at.y).Get());
    for (auto* jail : jails) EXPECT_EQ(StateOf(*jail), "NoMotion");

    idles->RegistGoalAnimation(CollectBlockType::ChocolateJail);
    size_t most = 0;
    std::set<int> begun;
    for (int frame = 0; frame < 150; frame++) {
        Frames(1);
        size_t now =
            size_t(std::ranges::count_if(jails, [](auto* jail) { return StateOf(*jail) == "Idle"; }));
        // A frame is noted only when more jails move than ever before. Three such frames on the
        // way to three jails mean that no two began together.
        if (now > most) begun.insert(frame);
        most = std::max(most, now);
    }
    EXPECT_EQ(most, 3u);
    EXPECT_EQ(begun.size(), 3u);
    Wait(3.5);
    for (auto* jail : jails) EXPECT_EQ(StateOf(*jail), "NoMotion");
}

TEST_F(IdleTest, PiecesBounceAndSpecialOnesNeverRest) {
    Play({.rows = {"GRB", "RGR"}, .isFed = false});
    board->AddPowerup(0, 1, Powerup::RainbowBomb);
    Settle();
    EXPECT_EQ(StateOf(*PieceAt(0, 1)), "Idle");
    EXPECT_EQ(StateOf(*PieceAt(0, 0)), "NoMotion");
    // Held from before the fall, since it will be in (2, 0) afterwards.
    auto falling = PieceAt(2, 1);
    board->SlotCrush(2, 0);
    bool hasBounced = false;
    for (int i = 0; i < 90; i++) {
        Frames(1);
        hasBounced |= StateOf(*falling) == "Bounce";
    }
    EXPECT_TRUE(hasBounced);
    EXPECT_EQ(StateOf(*falling), "NoMotion");
    // A bounce must leave no trace: the look has its full size again.
    EXPECT_EQ(falling->object->Child("look")->LocalScale(), engine::Vec3(1));

    falling->OnClick();
    Frames(2);
    EXPECT_EQ(StateOf(*falling), "Click");
}

// Pieces come and are hit at once, while a crow flies to and fro.
TEST_F(IdleTest, WhateverStandsOnTheBoardIsSeenAndUpright) {
    Play({.rows = {"RG GRG", "   RGR", "", "G"}, .cells = {{{0, 3}, "O4"}}, .isFed = false});
    board->GetBlock(0, 3)->animator->SetTrigger("SetIdle"); // for longer than all this takes
    using enum Powerup;
    for (Powerup kind : {Chameleon, Chameleon, SimpleBomb, SimpleBomb, ColorHBomb, ColorHBomb}) {
        board->AddPowerup(0, 0, kind, 1);
        // Five frames are few, so the piece is looked at and hit soon after it comes.
        Frames(5);
        for (const auto& thing : board->slotGroup->AllInChildren<AnimationObject>()) {
            // The last picture is what it wears, or what it comes into being in.
            const auto picture = thing->object->AllInChildren<engine::SpriteRenderer>(true).back();
            EXPECT_TRUE(picture->IsEnabled()) << thing->object->name;
            // This is the height of the picture's own upward axis in the world; it would be
            // negative if the picture stood on its head.
            EXPECT_GT(picture->object->LocalToWorld()[1].y, 0) << thing->object->name;
        }
        board->SlotCrush(0, 0);
        game->TurnEnd();
        Settle();
    }
}

} // namespace
