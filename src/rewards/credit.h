#pragma once

#include <functional>
#include <vector>

#include "rewards/reward_type.h"

namespace game {

// Gives goods of every kind to the player, and saves them. They lie in several files, but a game killed at
// any moment has all of them after the next start, or nothing. `also` is for what goes with them: marks in
// the player's record, or another record that is saved, as a list of what is owed:
//
//     Credit({{CurrencyGem, 120}, {Match3BoosterBomb, 1}}, [&] {
//         PlayerData::Current().purchasedStartPack = true;
//         owed.Remove(order);      // writes its file: with the rest
//     });
//
// False if it couldn't be written; the player has the goods for now, and the next save tries again. Nothing
// on the screen changes: GiveRewards (give_rewards.h) credits and shows.
bool Credit(const std::vector<Reward>& goods, const std::function<void()>& also = {});

// For goods that stay owed until they are saved: if they can't be, the player doesn't get them now either.
bool CreditOrNothing(const std::vector<Reward>& goods, const std::function<void()>& also = {});

// The same for other changes of several files: what `change` saves is there as a whole, or not at all.
bool SaveTogether(const std::function<void()>& change);

// Ends what a killed run had begun to save. Comes first of all as the game starts.
void FinishSaving();

} // namespace game
