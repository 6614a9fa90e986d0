#pragma once

#include <map>
#include <string>
#include <string_view>

// Small values by key that outlive the run: switches, first-run flags, copies of records.
namespace engine {

template <class T>
class Fields;

class SettingsStore {
public:
    SettingsStore(); // the app's own, in its data folder
    explicit SettingsStore(std::string path);
    ~SettingsStore(); // flushes

    // The value, or `otherwise` if the key is missing or holds another type.
    std::string Text(const std::string& key, const std::string& otherwise = "") const;
    int Int(const std::string& key, int otherwise = 0) const;
    float Float(const std::string& key, float otherwise = 0) const;

    void SetText(const std::string& key, std::string value);
    void SetInt(const std::string& key, int value);
    void SetFloat(const std::string& key, float value);

    bool Has(const std::string& key) const;
    void Delete(const std::string& key);
    void DeleteAll();

    // Keys that end so hold for the newest settings only: they go if those can't be read and the ones before
    // take their place.
    static constexpr std::string_view OfTheNewest = ".replaces";

    // To the disk, whole or not at all. Until then changes last for this run only, or until it ends in good
    // order.
    bool Flush();
    bool FlushIfChanged();
    void SetChanged() { isChanged = true; } // a flush as one of several files hasn't reached the disk

private:
    struct Values {
        std::map<std::string, std::string> texts;
        std::map<std::string, int> ints;
        std::map<std::string, float> floats;
        static void Fields(engine::Fields<Values>&);
    };

    std::string path;
    Values values;
    bool isChanged = false;
};

SettingsStore& Settings(); // the app's own

} // namespace engine
