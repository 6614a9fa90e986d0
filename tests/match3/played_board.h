#pragma once

#include "board_text.h"

namespace ZVMatch3 {

// A board in play, with goals and a screen that hears of its end. A frame is a sixtieth of a second. Its
// cells are the text's, the rest of the level may come with the parameters.
struct PlayedBoard : TestBoard {
    struct Screen : engine::Component, BoardScreen {
        void Match3GameCallback_OnGameWon(const GameCompleteParams& params) override { Hear(params, won); }

        void Match3GameCallback_OnGameOutOfMoves(const GameCompleteParams& params) override {
            Hear(params, lost);
        }

        void Hear(const GameCompleteParams& params, int& counter) {
            counter++;
            wasQuiet &= params.game->IsBoardFullySettled();
        }

        void ShowMoves(const std::string& text) override { banner = text; }
        void UpdateMovesCount() override { movesCounted++; }
        void UpdateCollectedCount(const GoalBase&) override { piecesCounted++; }
        void ShowTutorialHighlight(const TilesSlotsProvider&) override { isDimmed = true; }
        void HideTutorialHighlight() override { isDimmed = false; }

        int won = 0, lost = 0;
        bool wasQuiet = true; // whenever it heard of an end
        std::string banner;
        int movesCounted = 0, piecesCounted = 0; // in front of the player
        bool isDimmed = false;                   // but for the cells of a lesson
    };

    explicit PlayedBoard(std::string_view text, const GoalsDefinition& goals = {100, {{.collectCount = 100}}},
                         Match3GameParams params = {.isHudDissabled = true});

    std::shared_ptr<LevelDefinition> level = std::make_shared<LevelDefinition>();
    Screen screen;

    void Frames(int count);
    // Until the board is at rest or the game has ended; false if that takes longer than a minute.
    bool Settle();

    bool Swap(IntVector2 from, IntVector2 to, bool instant = false) {
        return game.TrySwitchSlots(from, to, instant);
    }
};

} // namespace ZVMatch3
