/*
 * Runs the board out of moves and checks both ends: a loss with its cost and its reports, or play
 * that goes on with bought moves. Reports records what would be sent, and Seller takes the offer
 * without a player.
 */
#include "core/sound/zv_sound_system.h"
#include "flow/level/levels_fixture.h"
#include "match3/view/screen/out_of_moves.h"
#include "services/reports/service_reports.h"

namespace ZVMatch3 {
namespace {

// Keeps the names in the order they come and drops the parameters.
struct Reports : game::ServiceReports {
    void Event(const std::string& name, const Parameters&) override { events.push_back(name); }
    std::vector<std::string> events;
};

struct OutOfMovesTest : LevelsTest {
    // The member reports is ready before this body runs, though it is declared below. The base has
    // started the app by then, so events from before this point aren't recorded.
    OutOfMovesTest() { game::ServiceReports::Use(reports); }
    std::shared_ptr<Reports> reports = std::make_shared<Reports>();
};

// A pop-up whose offer is taken at once.
struct Seller : Popup::PopupBase, OutOfMovesOffer {
    void Init(const BuyMovesPricesConfig::OfferConfig& offer, engine::Ref<Match3Game>,
              const MultiLevelGoals&) override {
        moves = offer.movesCount;
    }
    // Answers with the number that Init took from the offer, so Init has to come first.
    void Started() override { acceptEvent(moves); }
    int moves = 0;
};
engine::Ref<Popup::PopupBase> SellerRecipe(engine::ui::Builder& build) {
    return build.Empty({}).Add<Seller>();
}

TEST_F(OutOfMovesTest, WithNobodyToAnswerTheStageIsLost) {
    game::PlayerData& player = game::PlayerData::Current();
    // The cases sit on the edges: 50 has a name of its own, 51 to 99 share one, and 100 reports
    // nothing.
    const std::pair<int, std::vector<std::string>> cases[] = {
        {50, {"game_over_50"}}, {51, {"game_over_50_100"}}, {99, {"game_over_50_100"}}, {100, {}}};
    int lives = player.stamina.count, losses = 0;
    for (const auto& [level, events] : cases) {
        // Time for the board that follows the previous loss to begin. Only the player's level
        // number is changed below, which is what picks the event.
        Seconds(4);
        player.match3Data.level = level;
        reports->events.clear();
        Board().Leave1Move();
        Board().board.userMovesCount++;
        Seconds(2);
        losses++;
        EXPECT_EQ(player.stamina.count, lives - losses);
        EXPECT_EQ(player.tempData.loseLevelCount, losses);
        EXPECT_EQ(player.countgameover, losses);
        EXPECT_EQ(reports->events, events) << level;
    }
}

TEST_F(OutOfMovesTest, BoughtMovesLetPlayGoOn) {
    Popup::AddPopup(game::PopupType::PopupGameLose, {"seller", SellerRecipe});
    Seconds(4);
    Board().Leave1Move();
    Board().board.userMovesCount++;
    Seconds(2);
    // None were left before the purchase, so the remaining moves are exactly those of the offer.
    EXPECT_EQ(Board().MovesRemaining(), BuyMovesPricesConfig::Instance()->GetOffer(0).movesCount);
    EXPECT_FALSE(GameScreen::Main()->stageState->CurrentGameProgress()->isDone);
    EXPECT_EQ(game::PlayerData::Current().countgameover, 0);
    // Whatever music the offer may have brought, just the music of the game is on once play goes
    // on.
    for (const auto& music : ZVSoundSystem::Instance()->musics)
        EXPECT_EQ(music.source->object->IsActive(), music.musicType == MusicType::GameMusic);
}

TEST_F(OutOfMovesTest, ManyLossesAreToldOnce) {
    Seconds(4);
    game::PlayerData& player = game::PlayerData::Current();
    // The three losses bring the count to 40, 41 and 42, and only the first of them may report it.
    player.countgameover = 39;
    for (int i = 0; i < 3; i++) LoseStage(*GameScreen::Main());
    EXPECT_EQ(std::count(reports->events.begin(), reports->events.end(), "40_times_Gameover"), 1);
}

} // namespace
} // namespace ZVMatch3
