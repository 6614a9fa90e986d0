/*
 * Asks the system about the machine and hands links, mail and messages over to it. Device takes
 * language, model, name, platform and memory once, when it is constructed, while the network is
 * looked at on each call. What is to be opened passes through Open, which checks the text and
 * notes it in opened.txt; only then does it reach the desktop, if hasDesktop is set.
 */
#include "engine/system/device.h"

#include <SDL.h>
#include <algorithm>
#include <fstream>
#include <ifaddrs.h>
#include <net/if.h>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#include "engine/app.h"
#include "engine/files.h"

namespace engine {
namespace {

// Goes by the first preferred locale alone. "zh" with "TW" gives ChineseTraditional, with "CN"
// ChineseSimplified, and without a country plain Chinese. No locale at all counts as English, one
// that isn't in the table as Other.
Language SystemLanguage() {
    constexpr std::pair<std::string_view, Language> languages[] = {
        {"en", Language::English},  {"zh", Language::Chinese}, {"nl", Language::Dutch},
        {"fr", Language::French},   {"de", Language::German},  {"it", Language::Italian},
        {"ja", Language::Japanese}, {"ko", Language::Korean},  {"pt", Language::Portuguese},
        {"ru", Language::Russian},  {"es", Language::Spanish}, {"vi", Language::Vietnamese},
    };
    std::unique_ptr<SDL_Locale, decltype(&SDL_free)> preferred(SDL_GetPreferredLocales(), SDL_free);
    if (!preferred || !preferred->language) return Language::English;
    const std::string_view country = preferred->country ? preferred->country : "";
    for (auto [code, language] : languages) {
        if (preferred->language != code) continue;
        if (language != Language::Chinese || country.empty()) return language;
        const bool isTraditional = country == "TW" || country == "HK" || country == "MO";
        return isTraditional ? Language::ChineseTraditional : Language::ChineseSimplified;
    }
    return Language::Other;
}

std::string SystemModel() {
    for (const char* file : {"/sys/devices/virtual/dmi/id/product_name", "/proc/device-tree/model"}) {
        std::ifstream from(file);
        std::string model;
        if (std::getline(from, model) && !model.empty()) return model;
    }
    return "unknown";
}

std::string SystemName() {
    char name[256] = "";
    // A name that is cut short may come without its end, so the last byte is left out and stays
    // zero.
    gethostname(name, sizeof name - 1);
    return name;
}

// Takes a line for each time that something leaves the game.
std::ofstream OpenedList() {
    return std::ofstream(App::Get().settings.dataFolder + "/opened.txt", std::ios::app);
}

bool HasScheme(std::string_view address, std::string_view scheme) {
    return address.size() > scheme.size() && address[scheme.size()] == ':' &&
           std::equal(scheme.begin(), scheme.end(), address.begin(),
                      [](char a, char b) { return a == std::tolower(static_cast<unsigned char>(b)); });
}

} // namespace

Device& Device::Get() { return App::Get().Own<Device>(); }

Device::Device()
    : language(SystemLanguage()), model(SystemModel()), name(SystemName()),
      operatingSystem(SDL_GetPlatform()), systemMemory(SDL_GetSystemRAM()) {}

bool Device::IsNetworkReachable() const {
    if (networkReachable) return *networkReachable;
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return false;
    bool isReachable = false;
    for (ifaddrs* each = all; each; each = each->ifa_next) {
        constexpr unsigned up = IFF_UP | IFF_RUNNING;
        // An interface can be listed without an address, and one with only a hardware address
        // doesn't count either.
        const bool hasAddress =
            each->ifa_addr && (each->ifa_addr->sa_family == AF_INET || each->ifa_addr->sa_family == AF_INET6);
        isReachable |= hasAddress && (each->ifa_flags & up) == up && !(each->ifa_flags & IFF_LOOPBACK);
    }
    freeifaddrs(all);
    return isReachable;
}

bool Device::Open(const std::string& address, bool canOpen) {
    // A line break would split the entry in the list. Bytes above 127 pass, as unsigned char keeps
    // them from being negative and so below the space.
    const bool isOneLine =
        std::ranges::none_of(address, [](unsigned char c) { return c <= ' ' || c == 127; });
    if (!canOpen || !isOneLine) {
        LogWarning("Nothing here can open {}", address);
        return false;
    }
    OpenedList() << address << '\n';
    return true;
}

bool Device::OpenWeb(const std::string& address) {
    if (!Open(address, HasScheme(address, "http") || HasScheme(address, "https"))) return false;
    // Without a desktop the note alone counts as opened.
    return !hasDesktop || SDL_OpenURL(address.c_str()) == 0;
}

bool Device::OpenMail(const std::string& mailLink) {
    if (!Open(mailLink, HasScheme(mailLink, "mailto"))) return false;
    return !hasDesktop || SDL_OpenURL(mailLink.c_str()) == 0;
}

bool Device::OpenSettingsPage() { return Open("settings:", true); }

bool Device::OpenApp(const std::string& appLink) {
    return Open(appLink,
                std::ranges::any_of(apps, [&](const std::string& app) { return HasScheme(appLink, app); }));
}

void Device::ShowMessage(const std::string& title, const std::string& text) {
    OpenedList() << "message:" << title << ": " << text << '\n';
    if (!hasDesktop) return;
    // After "--" a title that begins with a dash isn't taken for an option. No shell reads the
    // words, so quotes need no escaping.
    const char* const words[] = {"notify-send", "--", title.c_str(), text.c_str(), nullptr};
    pid_t child = 0;
    if (posix_spawnp(&child, words[0], nullptr, nullptr, const_cast<char* const*>(words), environ) != 0)
        return;
    // Someone must wait for the child, or it stays behind as a zombie. A thread does so without
    // holding up the frame.
    std::thread([child] { waitpid(child, nullptr, 0); }).detach();
}

void Device::Vibrate() {
    if (!hasDesktop) return;
    // Tried once, at the first call with a desktop: a motor that isn't found then is not looked
    // for again.
    static SDL_Haptic* const motor = [] {
        SDL_Haptic* first = SDL_InitSubSystem(SDL_INIT_HAPTIC) == 0 ? SDL_HapticOpen(0) : nullptr;
        return first && SDL_HapticRumbleInit(first) == 0 ? first : nullptr;
    }();
    constexpr float strength = 1;
    constexpr Uint32 milliseconds = 400;
    if (motor) SDL_HapticRumblePlay(motor, strength, milliseconds);
}

} // namespace engine
