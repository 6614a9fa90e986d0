#pragma once

#include <optional>
#include <set>
#include <string>

#include "engine/callback.h"
#include "engine/fields.h"

namespace engine {

enum class Language {
    English,
    Chinese,
    ChineseSimplified,
    ChineseTraditional,
    Dutch,
    French,
    German,
    Italian,
    Japanese,
    Korean,
    Portuguese,
    Russian,
    Spanish,
    Vietnamese,
    Other
};
constexpr auto EnumNames(Language) {
    return Names<Language>({{"English", Language::English},
                            {"Chinese", Language::Chinese},
                            {"ChineseSimplified", Language::ChineseSimplified},
                            {"ChineseTraditional", Language::ChineseTraditional},
                            {"Dutch", Language::Dutch},
                            {"French", Language::French},
                            {"German", Language::German},
                            {"Italian", Language::Italian},
                            {"Japanese", Language::Japanese},
                            {"Korean", Language::Korean},
                            {"Portuguese", Language::Portuguese},
                            {"Russian", Language::Russian},
                            {"Spanish", Language::Spanish},
                            {"Vietnamese", Language::Vietnamese},
                            {"Other", Language::Other}});
}

enum class Orientation { // of the device; unknown until it is first reported
    Unknown,
    Portrait,
    PortraitUpsideDown,
    LandscapeLeft,
    LandscapeRight,
    FaceUp,
    FaceDown
};

enum class MemoryUsage { Unknown, Low, Medium, High, Critical };
constexpr auto EnumNames(MemoryUsage) {
    return Names<MemoryUsage>({{"Unknown", MemoryUsage::Unknown},
                               {"Low", MemoryUsage::Low},
                               {"Medium", MemoryUsage::Medium},
                               {"High", MemoryUsage::High},
                               {"Critical", MemoryUsage::Critical}});
}

// The phone or computer that the game runs on. It begins as the system tells it; tests and the driver set
// what they need. The screen's size and density are in draw/screen.h, leaving the game is App::Quit.
class Device {
public:
    static Device& Get(); // the one of this run

    Device();

    Language language;
    Orientation orientation = Orientation::LandscapeLeft;
    std::string model, name;
    std::string operatingSystem; // "Linux"; a phone's needs its version, too: "iOS 13.0"
    std::string appIdentifier = "com.brightnest.game", appVersion = "1.0.0";
    int systemMemory, graphicsMemory = 1024; // in megabytes

    // Mobile data or a local network: says nothing about what can be reached through it.
    bool IsNetworkReachable() const;
    std::optional<bool> networkReachable; // in place of the system's answer

    Event<bool> foregroundChanged; // the player left the game, or came back
    Event<> lowMemory;
    Event<MemoryUsage> memoryUsageChanged;

    // These leave the game. Each is noted as a line of opened.txt in the data folder, and handed to the
    // desktop where there is one. False if nothing here can open it.
    bool OpenWeb(const std::string& address);   // only http and https
    bool OpenMail(const std::string& mailLink); // only mailto
    bool OpenSettingsPage();
    bool OpenApp(const std::string& appLink); // a page in another app, as in "someapp://page/1"
    std::set<std::string> apps;               // the schemes whose app is installed; a desktop has none
    // Over whatever the player does, without disturbing it.
    void ShowMessage(const std::string& title, const std::string& text);
    void Vibrate(); // once; a phone or a controller has a motor for it

    bool hasDesktop = false; // the window's main loop sets it

private:
    bool Open(const std::string& address, bool canOpen);
};

} // namespace engine
