#include <gmock/gmock.h>
#include <typeinfo>

#include "match3/mechanics/disco_ball_actions.h"
#include "match3/mechanics/explosion_action.h"
#include "match3/mechanics/rocket_actions.h"
#include "match3/mechanics/seeking_missile_action.h"
#include "match3/played_board.h"

namespace ZVMatch3 {
namespace {

struct PieceView : engine::Component, TransformView {
    void OnAddedToSlotComponent(SlotComponent& piece) override {
        position = piece.slot->LocalPositionOfCenter();
    }
    engine::Vec3 LocalPosition() const override { return position; }
    void SetLocalPosition(engine::Vec3 to) override {
        position = to;
        way = std::max(way, glm::distance(to, start));
    }
    void SetBrightness(float to) override { brightness = to; }

    engine::Vec3 position{0}, start{0};
    float way = 0; // the longest from its start
    float brightness = 1;
};

TEST(SwapActions, PiecesAreSeenToMoveAndToComeBack) {
    for (IntVector2 to : {IntVector2{1, 2}, {0, 3}}) { // a neighbour it doesn't match, and no cell at all
        PlayedBoard test("R G B Y\n"
                         "G R Y B\n"
                         "P P B P");
        Chip* chip = test.ChipAt(0, 2);
        PieceView view;
        chip->Add(&view);
        view.start = view.position;
        test.Swap({0, 2}, to);
        EXPECT_EQ(view.brightness, 2);
        ASSERT_TRUE(test.Settle());
        EXPECT_NEAR(view.way, to.y == 2 ? 1 : 0.15f, 1e-4f);
        EXPECT_EQ(view.position, view.start);
        EXPECT_EQ(view.brightness, 1);
    }
}

TEST(SwapActions, TwoPowerupsBecomeOneEffect) {
    struct Case {
        const char* powerups;
        const std::type_info& effect;
    };
    const Case cases[] = {
        {"m m", typeid(ComboSeekingMissileAction)}, {"m b", typeid(SeekingMissileAction)},
        {"h m", typeid(SeekingMissileAction)},      {"b v", typeid(FlyCrossRocketAction)},
        {"h v", typeid(FlyRocketPieceAction)},      {"b b", typeid(ExplosionAction)},
        {"d d", typeid(ExplosionAction)},           {"d m", typeid(DiscoBallDestroyAction)},
        {"v d", typeid(DiscoBallDestroyAction)},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.powerups);
        PlayedBoard test(std::string(each.powerups) + " R\nG B R\nG B Y");
        ASSERT_TRUE(test.Swap({0, 2}, {1, 2}, true));
        int effects = 0;
        for (const auto& running : test.board.actionManager.Actions()) {
            const BoardAction& action = *running;
            effects += typeid(action) == each.effect;
        }
        EXPECT_GT(effects, 0);
        EXPECT_EQ(test.board.userMovesCount, 1);
        EXPECT_EQ(test.board.gameStats.powerupsMixed, 1);
    }
}

struct PreparedEffect : IAffectorExportAction {
    void Execute() override { executed++; }
    void OnCancel() override { cancelled++; }
    int executed = 0, cancelled = 0;
};

TEST(SwapActions, WhatThePreviewHasPreparedTakesThePlaceOfTheSwap) {
    PlayedBoard test("d b\nP P");
    SwitchSlotsArguments arguments{.pos1 = {0, 1}, .pos2 = {1, 1}, .instant = true};
    auto effect = std::make_shared<PreparedEffect>();
    arguments.GetAffectorExport().AddAction(effect);
    ASSERT_TRUE(test.game.TrySwitchSlots(arguments));
    arguments.Clear(); // as the input does with what the move didn't take
    EXPECT_EQ(effect->executed, 1);
    EXPECT_EQ(effect->cancelled, 0);
    EXPECT_EQ(test.board.userMovesCount, 1);
    EXPECT_EQ(BoardText(test.game), "d b\nP P\n");
}

struct Bolt : engine::Component, LightingBolt {
    void RemoveFromGame() override { isRemoved = true; }
    bool isRemoved = false;
};

TEST(SwapActions, ADiscoBallGoesOnWithTheBoltsOfItsPreview) {
    PlayedBoard test("d R\nP R");
    Bolt bolt;
    auto bolts = std::make_shared<LightingBolts>(LightingBolts{&bolt});
    ASSERT_TRUE(test.game.TrySwitchSlots({.pos1 = {0, 1}, .pos2 = {1, 1}, .instant = true, .bolts = bolts}));
    RemoveFromGame(*bolts);
    EXPECT_FALSE(bolt.isRemoved);
}

} // namespace
} // namespace ZVMatch3
