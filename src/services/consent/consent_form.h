#pragma once

#include <memory>

namespace game {

enum class ConsentAnswer { None = 0, Yes = 1, No = 2, Open = 3 };

// Asks over the paused game, in the player's language.
void ShowConsentForm(std::shared_ptr<ConsentAnswer> answer);

} // namespace game
