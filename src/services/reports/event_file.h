#pragma once

#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace game {

using EventParameters = std::vector<std::pair<std::string, std::variant<std::string, double>>>;

// A service outside that only listens. Its stand-in writes what it is told into a file of the data folder, a
// JSON object on each line. At some megabytes it begins a new one; the last one stays beside it.
class EventFile {
public:
    explicit EventFile(std::string name) : name(std::move(name)) {}

    void Event(const std::string& event, const EventParameters& parameters = {});
    void Property(const std::string& property, const std::string& value); // of the player
    void Line(const std::string& text);

private:
    void Write(const std::string& members);

    std::string name;
};

// Those of this run.
struct OutsideListeners {
    EventFile analytics{"analytics.jsonl"}, attribution{"attribution.jsonl"}, crashLog{"crash_log.jsonl"};

    static OutsideListeners& Get();
};

} // namespace game
