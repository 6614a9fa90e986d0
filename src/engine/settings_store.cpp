/*
 * Holds texts, whole numbers and floats by key in memory and mirrors them in one JSON file. The
 * constructor reads that file, or the one from before it if the first can't be used; setters touch
 * memory only and mark the store as changed. Flush writes everything, while the destructor writes
 * only if a change is pending.
 */
#include "engine/settings_store.h"

#include "engine/app.h"
#include "engine/files.h"
#include "engine/json.h"

namespace engine {

void SettingsStore::Values::Fields(engine::Fields<Values>& f) {
    f("texts", &Values::texts);
    f("ints", &Values::ints);
    f("floats", &Values::floats);
}

SettingsStore::SettingsStore() : SettingsStore(App::Get().settings.dataFolder + "/settings.json") {}

SettingsStore::SettingsStore(std::string where) : path(std::move(where)) {
    for (const std::string& file : {path, PathBefore(path)}) {
        const std::optional<std::string> text = ReadText(file);
        const Json json = text ? Json::Parse(*text) : Json();
        // Without texts it is the content of another file.
        if (json["texts"].IsObject() && json.To(values)) {
            // From the earlier file, "score.replaces" is dropped and "score" stays. Only texts are
            // searched for such keys, and nothing is marked as changed.
            if (file != path)
                std::erase_if(values.texts, [](const auto& row) { return row.first.ends_with(OfTheNewest); });
            return;
        }
        // Reached for a missing file as well as for one that can't be used.
        SetAside(file);
    }
}

SettingsStore::~SettingsStore() { FlushIfChanged(); }

namespace {

template <class V>
V Look(const std::map<std::string, V>& values, const std::string& key, const V& otherwise) {
    auto found = values.find(key);
    return found == values.end() ? otherwise : found->second;
}

} // namespace

std::string SettingsStore::Text(const std::string& key, const std::string& otherwise) const {
    return Look(values.texts, key, otherwise);
}

int SettingsStore::Int(const std::string& key, int otherwise) const {
    return Look(values.ints, key, otherwise);
}

float SettingsStore::Float(const std::string& key, float otherwise) const {
    return Look(values.floats, key, otherwise);
}

void SettingsStore::SetText(const std::string& key, std::string value) {
    // A key lives in one map at a time: after SetInt("a", 1) and SetText("a", "x"), Int("a") gives
    // its fallback. Delete also marks the change.
    Delete(key);
    values.texts[key] = std::move(value);
}

void SettingsStore::SetInt(const std::string& key, int value) {
    Delete(key);
    values.ints[key] = value;
}

void SettingsStore::SetFloat(const std::string& key, float value) {
    Delete(key);
    values.floats[key] = value;
}

bool SettingsStore::Has(const std::string& key) const {
    return values.texts.contains(key) || values.ints.contains(key) || values.floats.contains(key);
}

void SettingsStore::Delete(const std::string& key) {
    values.texts.erase(key);
    values.ints.erase(key);
    values.floats.erase(key);
    isChanged = true;
}

void SettingsStore::DeleteAll() {
    values = {};
    isChanged = true;
}

bool SettingsStore::Flush() {
    // On failure isChanged stays as it was, so a pending change is tried again by the next
    // FlushIfChanged.
    if (!ReplaceFile(path, ToJson(values, JsonStyle::Pretty), Before::Stays)) return false;
    isChanged = false;
    return true;
}

bool SettingsStore::FlushIfChanged() { return !isChanged || Flush(); }

SettingsStore& Settings() { return App::Get().Own<SettingsStore>(); }

} // namespace engine
