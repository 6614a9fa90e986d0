#pragma once

#include <map>
#include <optional>

#include "core/date_time.h"
#include "core/singletons.h"
#include "services/services_file.h"

namespace game {

// The service that keeps settings outside the game, so that they can be changed while it is played. What was
// activated once holds in later runs too.
class RemoteSettings : public Singleton<RemoteSettings> {
public:
    RemoteSettings();

    // Answers come in a later frame.
    void CheckDependencies(std::function<void(bool isAvailable)> answer);
    void SetDefaults(std::map<std::string, std::string> values, std::function<void()> done);
    void Fetch(std::function<void()> done);
    void Activate(std::function<void()> done); // what was fetched

    FetchOutcome lastFetch = FetchOutcome::Pending;
    DateTime lastFetchTime, throttledUntil; // UTC

    // The activated value, else the default. None if there is neither, or it is no such thing.
    std::optional<std::int64_t> Int(const std::string& key) const;
    std::optional<bool> Bool(const std::string& key) const;
    std::string Text(const std::string& key) const;
    std::vector<std::string> Keys(const std::string& prefix = "") const;

private:
    void Ended(FetchOutcome outcome, const std::string& content, const std::function<void()>& done);
    const std::string* Find(const std::string& key) const;
    static std::string ActivatedPath();

    std::map<std::string, std::string> defaults, fetched, activated;
};

} // namespace game
