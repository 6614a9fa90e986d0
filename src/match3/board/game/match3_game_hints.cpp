/*
 * Collects the possible moves, scores them against the goals and picks the one that a hint shows.
 * Three kinds of move share one candidate type: combinations of power-ups, activations of a
 * power-up, and plain matches. The level's suggest type decides how the choice is made, from plain
 * best to a fixed ranking of types. Candidates are gathered in one list that the game reuses, and
 * they point into the board's own lists, so they hold just as long as those stay unchanged. The
 * goals' slot data has to be filled before anything is scored.
 */
#include <vector>

#include "match3/board/actions/show_potential_match_action.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/moves/created_powerup.h"

// Chooses the move that a hint shows.

namespace ZVMatch3 {

using CombineType = PowerupCombines::CombineType;
using MatchType = CompoundSlotsSet::MatchType;

// ---- what moves are worth

namespace {

// Of all that it could do, the last that was better than the best before it, for the goals or against
// obstacles.
ActionScore ScoreOfCreatedPowerup(Match3Game& game, const CompoundSlotsSet& move) {
    // The order of the list matters. After 1 goal and 0 obstacles, a score of 0 and 2 replaces it
    // for its obstacles, and then 1 and 1 replaces that for its goals, so the last one is
    // returned.
    ActionScore best;
    for (const ActionScore& score : ScoresOfCreatedPowerup(game, game.goals, move))
        if (score.goalsCount > best.goalsCount || score.obstaclesDestroyed > best.obstaclesDestroyed)
            best = score;
    return best;
}

// The best by its score alone, the first of equals; none if the list is empty.
template <class List, class ScoreOf>
auto BestOf(const List& list, const ScoreOf& scoreOf) -> decltype(&list.front()) {
    // Points into the list, so the list has to outlive the result.
    decltype(&list.front()) best = nullptr;
    ActionScore bestScore;
    for (const auto& each : list) {
        const ActionScore score = scoreOf(each);
        // IsBetter asks whether its second argument beats the first. The first entry is taken
        // whatever its score, so a list that is not empty gives a result.
        if (best && !IsBetter(bestScore, score)) continue;
        best = &each;
        bestScore = score;
    }
    return best;
}

} // namespace

// True if b is better than a, not the other way round. Weighted scores decide first, then the
// action scores, and last what the created power-ups could do. Full equality gives false, so
// callers keep the earlier candidate.
bool Match3Game::IsBetter(const PotentialMatch& a, const PotentialMatch& b) {
    // With a single move left the weighted score, which counts created power-ups, is passed over
    // and the action score decides alone.
    if (MovesRemaining() >= 2) {
        constexpr int currentScoreFactor = 3, goalsFactor = 2;
        const int scoreA = a.ScoreWithPowerupScore(currentScoreFactor, goalsFactor);
        const int scoreB = b.ScoreWithPowerupScore(currentScoreFactor, goalsFactor);
        if (scoreA != scoreB) return scoreB > scoreA;
    }
    const ActionScore &actionA = a.actionScore, &actionB = b.actionScore;
    if (actionA != actionB) return ZVMatch3::IsBetter(actionA, actionB);
    // The action scores are equal at this point, so asking a is enough for both.
    if (actionA.powerupsCreated == 0) return false;
    return ZVMatch3::IsBetter(a.powerupCreatedScore, b.powerupCreatedScore);
}

// Each candidate keeps the address of its combination, so it must not be used after the board's
// list has changed.
void Match3Game::AddPowerupCombines() {
    for (const auto& combine : board.powerupCombines.combines)
        potentialMatchesList.push_back(
            {.actionScore = combine.GetActionScore(*this, goals), .powerupCombine = &combine});
}

void Match3Game::AddPowerupActivations() {
    for (const auto& activation : board.powerupActivations.powerups)
        potentialMatchesList.push_back(
            {.actionScore = activation.GetActionScore(*this, goals), .powerupActivation = &activation});
}

void Match3Game::AddPlainMoves(bool withCreatedPowerups) {
    for (const CompoundSlotsSet* move : board.potentialMatches.matchesList) {
        PotentialMatch candidate{.actionScore = move->GetActionScore(*this, goals), .potentialMatch = move};
        // The score of created power-ups stays at its default for moves that make none, and is
        // skipped altogether when the caller does not want it.
        if (withCreatedPowerups && candidate.actionScore.powerupsCreated >= 1)
            candidate.powerupCreatedScore = ScoreOfCreatedPowerup(*this, *move);
        potentialMatchesList.push_back(candidate);
    }
}

// Returns the game's own list; the next choice of a hint overwrites it.
std::vector<PotentialMatch>& Match3Game::FillPotentialMatchesWithScore(bool onlyBestPowerups) {
    goals.FillSlotData(*this);
    potentialMatchesList.clear();
    AddPowerupCombines();
    AddPowerupActivations();
    // Narrows combinations and activations to their best before the plain moves join. With 4
    // combinations, 3 activations and 5 plain moves the list ends with 6 entries, not 12, so a
    // random pick lands on a plain move more often.
    if (onlyBestPowerups && !potentialMatchesList.empty())
        potentialMatchesList = {GetBestPotentialMatch(potentialMatchesList)};
    AddPlainMoves();
    return potentialMatchesList;
}

// Equals keep the earlier entry, which favours combinations, then activations, then plain moves,
// as that is the order of filling. An empty list gives an inactive match.
PotentialMatch Match3Game::GetBestPotentialMatch(const std::vector<PotentialMatch>& matches) {
    PotentialMatch best;
    for (const PotentialMatch& match : matches)
        if (!best.IsActive() || IsBetter(best, match)) best = match;
    return best;
}

PotentialMatch Match3Game::GetBestPotentialMatchAction() {
    return GetBestPotentialMatch(FillPotentialMatchesWithScore());
}

// ---- the choice

void Match3Game::ShowHint() {
    const PotentialMatch chosen = ChoosePotentialMatch();
    // Inactive means that there was no move to show, and no action is started.
    if (!chosen.IsActive()) return;
    // One action object serves successive hints; Init sets it up anew each time.
    if (!showMatchAction) showMatchAction = std::make_shared<ShowPotentialMatchAction>();
    showMatchAction->Init({.game = this,
                           .powerupCombine = chosen.powerupCombine,
                           .powerupActivation = chosen.powerupActivation,
                           .potentialMatch = chosen.potentialMatch,
                           .userMoveWhenShow = board.userMovesCount,
                           .movesCountWhenConveyorTookAction = board.moveCountWhenConveyorTookAction});
    board.nonChangeStateActionMenager.AddAction(showMatchAction);
}

PotentialMatch Match3Game::ChoosePotentialMatch() {
    // A missing level counts as Normal. SelectPotentialMatch reads the level without a test and
    // relies on this.
    switch (level ? level->suggestMoveType : SuggestMoveType::Normal) {
    case SuggestMoveType::Normal: return GetBestPotentialMatchAction();
    case SuggestMoveType::MatchesWithoutPowerupCreate: return GetMatchingPotentialMatchAction();
    case SuggestMoveType::GoodOnFirstAndLast2: return GoodOnFirstAndLastMoves();
    default: return BestOfSelected();
    }
}

PotentialMatch Match3Game::GoodOnFirstAndLastMoves() {
    int remaining = 0;
    // Falling gingerbread men are left out of the sum: with 2 chips and 4 of them to go, remaining
    // is 2 and the best move is shown.
    for (const GoalBase* goal : goals.GetActiveGoals())
        if (goal->config.chipType != ChipType::FallingGingerbreadMan) remaining += goal->RemainingCount();
    if (board.userMovesCount == 1 || remaining < 3 || MovesRemaining() <= 2)
        return GetBestPotentialMatchAction();
    constexpr bool onlyBestPowerups = true;
    const auto& matches = FillPotentialMatchesWithScore(onlyBestPowerups);
    if (matches.empty()) return {};
    // Draws from the board's random source, so showing this hint moves that source on.
    return engine::OneOf(matches, board.randomProvider);
}

// Of one combination, one activation and one plain move, each chosen as the level wants it.
PotentialMatch Match3Game::BestOfSelected() {
    // Needed before the selections, since they score moves against the goals too.
    goals.FillSlotData(*this);
    potentialMatchesList.clear();
    if (const auto* combine = SelectPowerupCombine())
        potentialMatchesList.push_back(
            {.actionScore = combine->GetActionScore(*this, goals), .powerupCombine = combine});
    if (const auto* activation = SelectPowerupActivation())
        potentialMatchesList.push_back(
            {.actionScore = activation->GetActionScore(*this, goals), .powerupActivation = activation});
    if (const auto* move = SelectPotentialMatch())
        potentialMatchesList.push_back(
            {.actionScore = move->GetActionScore(*this, goals), .potentialMatch = move});
    // At most three candidates compete here. None carries a score for created power-ups, so that
    // last comparison has nothing to tell them apart.
    return GetBestPotentialMatch(potentialMatchesList);
}

PotentialMatch Match3Game::GetMatchingPotentialMatchAction() {
    goals.FillSlotData(*this);
    potentialMatchesList.clear();
    constexpr bool withCreatedPowerups = false;
    AddPlainMoves(withCreatedPowerups);
    // The first that fits is taken, not the best: it has to serve a goal and must not create a
    // power-up.
    for (const PotentialMatch& match : potentialMatchesList)
        if (match.actionScore.goalsCount >= 1 && match.actionScore.powerupsCreated == 0) return match;
    // No plain move fitted. The plain moves stay in the list ahead of these, so they win when
    // action scores are equal.
    AddPowerupCombines();
    AddPowerupActivations();
    const auto* best =
        BestOf(potentialMatchesList, [](const PotentialMatch& match) { return match.actionScore; });
    // Copied out, because best points into the list that the next hint clears.
    return best ? *best : PotentialMatch{};
}

const PowerupCombines::PowerupCombine* Match3Game::SelectPowerupCombine() {
    // The order is the ranking. The first type with any combination wins and its first entry is
    // returned, without comparing scores.
    for (CombineType type :
         {CombineType::DoubleDiscoBall, CombineType::DiscoBallBomb, CombineType::DiscoBallRocket,
          CombineType::DiscoBallSeekingMissle, CombineType::RocketBomb, CombineType::DoubleBomb,
          CombineType::DoubleRocket, CombineType::DoubleSeekingMissle, CombineType::BombSeekingMissle,
          CombineType::RocketSeekingMissle}) {
        const auto& combines = board.powerupCombines.FilterCombines(type);
        if (!combines.empty()) return combines.front();
    }
    // A disco ball and a colour only if that completes a goal.
    for (const auto* combine : board.powerupCombines.FilterCombines(CombineType::DiscoBallColor)) {
        const ItemColor color = combine->exchangeSlot->GetSlotComponent<Chip>()->itemColor;
        // One slot that would complete a goal is enough; the combination is returned at once.
        for (Slot* slot : SlotsInDiscoBallDestroy(color))
            if (goals.IsDestroyingSlotCompleatingAGoal(slot, true)) return combine;
    }
    return nullptr;
}

const PowerupActivations::PowerupActivation* Match3Game::SelectPowerupActivation() {
    return BestOf(board.powerupActivations.powerups,
                  [&](const auto& activation) { return activation.GetActionScore(*this, goals); });
}

const CompoundSlotsSet* Match3Game::SelectPotentialMatch() {
    // The level's preferred types go in front of a common order. BombsFirst gives Bomb, DiscoBall,
    // CompleatingGoals, SeekingMissle, Rocket, Bomb; the repeated type does no harm, as it is
    // reached just when the first look found nothing.
    std::vector<MatchType> types;
    switch (level->suggestMoveType) {
    case SuggestMoveType::BombsFirst: types = {MatchType::Bomb}; break;
    case SuggestMoveType::HorizontalVerticalMissleFirst: types = {MatchType::Rocket}; break;
    case SuggestMoveType::SeekingMissleFirst: types = {MatchType::SeekingMissle}; break;
    case SuggestMoveType::PreferBombs:
        types = {MatchType::DiscoBall, MatchType::Bomb, MatchType::Rocket, MatchType::SeekingMissle};
        break;
    default: break;
    }
    types.insert(types.end(), {MatchType::DiscoBall, MatchType::CompleatingGoals, MatchType::SeekingMissle,
                               MatchType::Rocket, MatchType::Bomb});
    PotentialMatches& moves = board.potentialMatches;
    // The type outranks the score: scores are compared within the first type that has moves, and
    // later types are not looked at.
    for (MatchType type : types) {
        const auto& ofType = type == MatchType::CompleatingGoals
                                 ? moves.FilterForTypeCompleatingGoals(*this, goals)
                                 : moves.FilterForType(type);
        if (const auto* best =
                BestOf(ofType, [&](const auto* move) { return move->GetActionScore(*this, goals); }))
            return *best;
    }
    if (moves.matchesList.empty()) return nullptr;
    // No move is of a listed type, so one is picked at random. This draw goes through AnimRandom
    // and not through the board's randomProvider.
    return engine::OneOf(moves.matchesList, AnimRandom());
}

} // namespace ZVMatch3
