/*
 * Looks up settings by key, first among the activated values and then among the defaults, and
 * turns their text into numbers or flags on request. A fetch waits, then takes the outcome named
 * in the services file; only a success goes on to read a source, from the web or from a local
 * file. New values stay in `fetched` without effect until Activate copies them over and writes
 * them to disk, where the constructor finds them in the next run.
 */
#include "services/remote/remote_settings.h"

#include <charconv>

#include "core/basics/date_time_utility.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/system/web.h"

namespace game {
namespace {

const ServicesFile::Remote& Asked() { return ServicesFile::Current().remote; }

struct Activated {
    std::map<std::string, std::string> values;
    static void Fields(engine::Fields<Activated>& f) { f("values", &Activated::values); }
};
std::string ActivatedPath() { return engine::App::Get().settings.dataFolder + "/remote_settings.json"; }

// A file in the data folder wins over one of the same name in the assets.
std::optional<std::string> ReadSource(const std::string& name) {
    const engine::AppSettings& settings = engine::App::Get().settings;
    const std::string own = settings.dataFolder + "/" + name;
    return engine::ReadText(engine::FileExists(own) ? own : settings.assetsFolder + "/resources/" + name);
}

} // namespace

RemoteSettings::RemoteSettings() {
    Activated kept;
    if (auto text = engine::ReadText(ActivatedPath()); text && engine::FromJson(*text, kept))
        activated = std::move(kept.values);
}

engine::Routine RemoteSettings::CheckDependencies() {
    co_await engine::NextFrame{};
    isAvailable = Asked().isAvailable;
}

engine::Routine RemoteSettings::Fetch() {
    co_await engine::RealSeconds{Asked().delay};
    lastFetch = Asked().outcome;
    if (lastFetch == FetchOutcome::Success) co_await FetchSource(Asked().source);
    lastFetchTime = DateTimeUtility::GetUtcNow();
    throttledUntil = lastFetchTime.AddSeconds(lastFetch == FetchOutcome::Throttled ? 3600 : 0);
}

// `source` is taken by value, so the coroutine has its own copy while it waits for the web.
engine::Routine RemoteSettings::FetchSource(std::string source) {
    if (source.empty()) {
        lastFetch = Take("{}");
    } else if (source.starts_with("http://") || source.starts_with("https://")) {
        const auto request = engine::FetchFromWeb(source);
        co_await request->UntilDone();
        lastFetch = Take(request->error.empty() ? std::optional(request->content) : std::nullopt);
    } else {
        lastFetch = Take(ReadSource(source));
    }
}

FetchOutcome RemoteSettings::Take(const std::optional<std::string>& content) {
    const engine::Json values = content ? engine::Json::Parse(*content) : engine::Json();
    // Leaves `fetched` as it was, so a failed fetch doesn't lose the values of an earlier good
    // one.
    if (!values.IsObject()) return FetchOutcome::Error;
    fetched.clear();
    for (const std::string& key : values.Names()) {
        const engine::Json value = values[key];
        // Text goes in without its quotes and the rest as JSON, so both 5 and "5" end up as the
        // text 5, which Int can read.
        fetched[key] = value.IsText() ? value.Text() : value.Write();
    }
    return FetchOutcome::Success;
}

void RemoteSettings::Activate() {
    // The whole map is replaced: a key that the last fetch lacked falls back to its default.
    // `fetched` starts empty, so activating before a fetch has succeeded drops what earlier runs
    // kept.
    activated = fetched;
    engine::ReplaceFile(ActivatedPath(), engine::ToJson(Activated{activated}, engine::JsonStyle::Pretty));
}

std::string RemoteSettings::Text(const std::string& key) const {
    for (const auto* values : {&activated, &defaults})
        if (auto found = values->find(key); found != values->end()) return found->second;
    return "";
}

std::optional<int64_t> RemoteSettings::Int(const std::string& key) const {
    const std::string text = Text(key);
    int64_t value;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The number has to fill the whole text: 12 passes, while 12px, an empty text or a number too
    // big for 64 bits gives none.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

std::optional<bool> RemoteSettings::Bool(const std::string& key) const {
    const std::string text = Text(key);
    if (text == "true" || text == "1") return true;
    if (text == "false" || text == "0") return false;
    return {};
}

std::vector<std::string> RemoteSettings::Keys(const std::string& prefix) const {
    std::map<std::string, std::string> all = activated;
    // insert keeps the entries that are there, so a key in both maps is listed once. The keys come
    // out sorted.
    all.insert(defaults.begin(), defaults.end());
    std::vector<std::string> keys;
    for (const auto& [key, value] : all)
        if (key.starts_with(prefix)) keys.push_back(key);
    return keys;
}

} // namespace game
