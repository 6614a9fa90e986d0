#pragma once

#include <functional>
#include <string>

// The service that knows what the player has agreed to. It asks once; the answer is kept, a no as well.
namespace game::ConsentService {

bool CanRequestAds();
bool IsFormRequired(); // known after an update

// The error is empty if all went well. Answers come in a later frame.
using Done = std::function<void(const std::string& error)>;
void Update(Done done);
void ShowFormIfRequired(Done done);

} // namespace game::ConsentService
