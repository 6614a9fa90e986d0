/*
 * Builds random boards of pieces and obstacles, hits them at random and waits after each hit until
 * the board rests. The same seed is played twice, with the HUD disabled and enabled, and the
 * states after each hit are compared. This works only while both runs draw the same random numbers
 * in the same order, so a draw that depends on isSeen would make them drift apart.
 */
#include <gmock/gmock.h>
#include <random>

#include "match3/mechanics/bubbles.h"
#include "match3/seen_board.h"

// Obstacles in each other's way, on boards that refill while they are hit from all sides.

namespace ZVMatch3 {
namespace {

// Makes a component of a view interface and overrides nothing, so it fits only interfaces that
// leave no method pure virtual.
template <class View>
struct Look : engine::Component, View {};

struct CrowdedBoard : SeenBoard {
    // The base is built before the member random exists, so Pieces makes a generator of its own
    // from the same seed. The member then starts that sequence again, for obstacles and hits.
    CrowdedBoard(uint32_t seed, bool isSeen) : SeenBoard(Pieces(seed)), random(seed) {
        game.initParams->isHudDissabled = !isSeen;
        board.isGameSoundsSuspended = true;
        std::vector<ChipType> all;
        // Relies on the types being numbered without gaps up to SnowRockBlocker; a type numbered
        // after it gets no view here.
        for (int type = 0; type <= int(ChipType::SnowRockBlocker); type++)
            all.push_back(static_cast<ChipType>(type));
        for (PieceType type : {PieceType::Chip, PieceType::PowerupChip, PieceType::MultiLayerItem,
                               PieceType::Net, PieceType::MovingElement, PieceType::BubblePiece})
            AddPool<SeenTransform, Look<ChipView>, Look<SolidPieceView>, Look<MultiLayerItemView>,
                    Look<IceView>, Look<MagicHatView>, Look<GrowingElementView>>(type, all);
        AddObstacles();
        for (int x = 0; x < Size; x++) At(x, Size - 1).canGenerateChip = true;
        ConnectGravity();
        board.bubblesBoardComponent = std::make_shared<BubblesBoardComponent>();
        board.bubblesBoardComponent->Init(game);
        board.Add(board.bubblesBoardComponent);
        app.clock.deltaTime = 1 / 60.0f;
        game.gameStarted = true;
        board.ignoreEndConditions = true;
    }

    void HitSomething() {
        Slot& at = At(Random(Size), Random(Size));
        const bool isBomb = Random(2);
        auto params = std::make_shared<SlotDestroyParams>(
            SlotDestroyParams{.isHitByBomb = isBomb, .bombType = ChipType::Bomb});
        at.OnDestroySlot(params);
        // Asked after the cell itself was hit, and again for each neighbour, since a hit may
        // change the answer in the shared params.
        for (Slot* neighbour : at.NeigbourSlots())
            if (!params->IsNeigborDestraySuspended(&at)) neighbour->OnDestroyNeighbourSlot(at, params);
        if (!isBomb) game.OnUserMadeMove();
    }
    bool Settle() {
        for (int frame = 0; frame < 3600; frame++) {
            // Updates before it looks, so that the rest from before the hit is not taken for the
            // rest after it. The limit of 3600 frames is 60 s of game time.
            game.Update();
            if (board.isBoardSettled && !game.IsUserInteractionSuspended()) return true;
        }
        return false;
    }
    // Everything that the rules can tell apart.
    std::string State() const {
        std::string state = BoardText(game);
        for (const Slot* slot : board.slots) state += std::to_string(slot->TotalBlockerLevel());
        // Two boards that look alike but have used up different amounts of chance differ in this
        // number. The draw also moves the board's generator on, so both runs must call State
        // equally often.
        return state + " " + std::to_string(board.RandomRange(0, 1000000));
    }

private:
    static constexpr int Size = 7;

    static std::string Pieces(uint32_t seed) {
        std::mt19937 random(seed);
        std::string text;
        for (int i = 0; i < Size * Size; i++)
            text += std::string(1, "RGBYP"[random() % 5]) + ((i + 1) % Size ? " " : "\n");
        return text;
    }
    // Takes the remainder of the raw number, as the library's distributions may give other results
    // on another platform.
    int Random(int count) { return int(random() % uint32_t(count)); }
    void AddObstacles() {
        for (int i = 0; i < 14; i++) {
            // Cells may repeat, so obstacles can pile up on one cell.
            Slot& at = At(Random(Size), Random(Size));
            const int level = 1 + Random(3);
            const SlotDefinition definition{.magicHatItemsCount = Random(3),
                                            .boxLevel = level,
                                            .basketLevel = level,
                                            .chainLevel = level,
                                            .itemLevel = level,
                                            .colorSlateLevel = level};
            // Clears the cell of its piece, if it has one, and returns a copy of the definition
            // with the new type. As an argument it is evaluated before the call it is passed to,
            // so the cell is free by then.
            auto inPlaceOfPiece = [&](ChipType type) {
                if (Chip* chip = ChipAt(at.position.x, at.position.y)) chip->RemoveFromGame();
                SlotDefinition changed = definition;
                changed.chipType = type;
                return changed;
            };
            switch (Random(14)) {
            case 0: game.AddNetToSlot(at, definition); break;
            case 1: game.AddBoxToSlot(at, definition); break;
            case 2: game.AddChainToSlot(at, definition); break;
            case 3: game.AddIceToSlot(at, level); break;
            case 4: game.AddSnowCoverToSlot(at); break;
            case 5: game.AddBubblesToSlot(at); break;
            case 6: game.AddSlotColorSlot(at, definition); break;
            case 7: game.AddBasketToSlot(at, definition); break;
            case 8: game.AddBasketToSlot(at, inPlaceOfPiece(ChipType::EmptyChipSlot)); break;
            case 9: game.CreateRockBlocker(at, inPlaceOfPiece(ChipType::SnowRockBlocker)); break;
            // Called for clearing the cell alone; the definition it returns is dropped.
            case 10: inPlaceOfPiece(ChipType::MagicHat), game.CreateMagicHat(at); break;
            case 11: game.CreateMagicHatBomb(at, inPlaceOfPiece(ChipType::MagicHatRocket)); break;
            case 12: game.CreateMagicHatBomb(at, inPlaceOfPiece(ChipType::MagicHatSeekingMissle)); break;
            case 13: game.CreateGrowingElement(at, inPlaceOfPiece(ChipType::GrowingElement)); break;
            }
        }
    }

    std::mt19937 random;
};

TEST(ObstaclesTogether, ComeToRestAfterEveryHitAndNeedNoViews) {
    for (uint32_t seed = 1; seed <= 10; seed++) {
        std::vector<std::string> states[2];
        for (bool isSeen : {false, true}) {
            CrowdedBoard test(seed, isSeen);
            for (int hit = 0; hit < 30; hit++) {
                test.HitSomething();
                ASSERT_TRUE(test.Settle()) << "seed " << seed << ", hit " << hit << "\n" << test.State();
                states[isSeen].push_back(test.State());
            }
        }
        // Compared hit by hit, so a failure names the first hit after which the runs part.
        for (size_t hit = 0; hit < states[0].size(); hit++)
            ASSERT_EQ(states[0][hit], states[1][hit]) << "seed " << seed << ", hit " << hit;
    }
}

} // namespace
} // namespace ZVMatch3
