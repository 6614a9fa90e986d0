#pragma once

#include <map>
#include <optional>

#include "core/basics/date_time.h"
#include "core/basics/singletons.h"
#include "services/basics/services_file.h"

namespace game {

// The service that keeps settings outside the game, so that they can be changed while people play. What was
// activated once holds in later runs too.
class RemoteSettings : public Singleton<RemoteSettings> {
public:
    RemoteSettings();

    engine::Routine CheckDependencies();
    bool isAvailable = false; // after that
    engine::Routine Fetch();
    FetchOutcome lastFetch = FetchOutcome::Pending;
    DateTime lastFetchTime, throttledUntil; // UTC
    void Activate();                        // what was fetched

    std::map<std::string, std::string> defaults;

    // The activated value, else the default. None if there is neither, or it is no such thing.
    std::optional<int64_t> Int(const std::string& key) const;
    std::optional<bool> Bool(const std::string& key) const;
    std::string Text(const std::string& key) const;
    std::vector<std::string> Keys(const std::string& prefix = "") const;

private:
    engine::Routine FetchSource(std::string source);
    FetchOutcome Take(const std::optional<std::string>& content);

    std::map<std::string, std::string> fetched, activated;
};

} // namespace game
