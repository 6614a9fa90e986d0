/*
 * Turns the words of the command line into Options, or ends the program with the reason and the
 * usage. Each value is checked as it is met, so a bad one is refused before the game starts.
 * Defaults that depend on whether there is a script are set after the loop, since the options may
 * come in any order.
 */
#include "app/options.h"

#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <getopt.h>
#include <random>

#include "engine/clock.h"

namespace {

constexpr const char* Usage = R"(Plays the game, or a script without a window:

    ./run [options]
    tools/drive [options] FILE

    --scene NAME        begin there
    --level N           is the player's from now on, in what is kept too: see --data
    --data FOLDER       what is kept between runs; a script begins with a new, empty one
    --seed N            of what is random, but for a level's board, which goes by --now; a script's is 1
    --language NAME     of the device: English, French, ChineseSimplified...
    --now 2026-12-22T12:00:00    the time, in UTC
    --notifications     lists the reminders that are scheduled, and ends
for scripts only:
    --size WxH          of the window, in pixels: 1920x1080
    --dpi N             of the screen: 400 for 1080 lines
)";

// Ends with 2, which tells a wrong command line from the 1 that main returns for a failed run.
[[noreturn]] void Refuse(const std::string& reason) {
    std::fprintf(stderr, "%s\n\n%s", reason.c_str(), Usage);
    std::exit(2);
}

int64_t TicksOf(const std::string& text) {
    std::tm time{};
    const char* end = strptime(text.c_str(), "%Y-%m-%dT%H:%M:%S", &time);
    // strptime stops behind the last character it could use, so anything left over is refused too,
    // as is a time without its seconds.
    if (!end || *end) Refuse("Not a time: " + text);
    // timegm takes the fields as UTC, whatever the time zone of the machine. One second after the
    // start of 1970 gives TicksOf1970 plus TicksPerSecond.
    return engine::TicksOf1970 + timegm(&time) * engine::TicksPerSecond;
}

// A whole one if its limits are.
template <class T>
T Number(const std::string& text, T least, T most) {
    T number{};
    const char* end = text.data() + text.size();
    // from_chars skips no space and takes no plus sign, and it doesn't depend on the locale: " 5"
    // and "+5" are refused.
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    // Asked this way round, the condition also refuses "nan", which is a valid float but fails
    // every comparison.
    if (error != std::errc() || stop != end || !(number >= least && number <= most))
        Refuse("Not a number that fits: " + text);
    return number;
}

} // namespace

Options ReadOptions(int count, char** words) {
    enum Which { Drive, Data, Scene, Level, Language, Seed, Now, Size, Dpi, Notifications, Help };
    const option known[] = {{"drive", required_argument, nullptr, Drive},
                            {"data", required_argument, nullptr, Data},
                            {"scene", required_argument, nullptr, Scene},
                            {"level", required_argument, nullptr, Level},
                            {"language", required_argument, nullptr, Language},
                            {"seed", required_argument, nullptr, Seed},
                            {"now", required_argument, nullptr, Now},
                            {"size", required_argument, nullptr, Size},
                            {"dpi", required_argument, nullptr, Dpi},
                            {"notifications", no_argument, nullptr, Notifications},
                            {"help", no_argument, nullptr, Help},
                            {}};
    Options options;
    bool hasSeed = false;
    const auto next = [&] { return getopt_long(count, words, "", known, nullptr); };
    for (int which = next(); which != -1; which = next()) {
        // optarg is null for the options that take no value.
        const std::string value = optarg ? optarg : "";
        switch (which) {
        case Drive: options.script = value; break;
        case Data: options.dataFolder = value; break;
        case Scene: options.scene = value; break;
        case Level: options.level = Number(value, 1, 100000); break;
        case Language:
            options.language = engine::ValueOf<engine::Language>(value);
            if (!options.language) Refuse("Unknown language: " + value);
            break;
        case Seed:
            options.seed = Number(value, 0u, UINT32_MAX);
            // Has to be remembered apart, because a seed of 1 that was asked for looks like the
            // default.
            hasSeed = true;
            break;
        case Now: options.now = TicksOf(value); break;
        case Size: {
            // "1920x1080" is cut at 4 into "1920" and "1080". Without an x the cut lies at the end
            // of the text, the height is empty, and Number refuses it.
            const size_t x = std::min(value.find('x'), value.size());
            options.width = Number(value.substr(0, x), 16, 8192);
            options.height = Number(value.substr(std::min(x + 1, value.size())), 16, 8192);
            break;
        }
        case Dpi: options.dotsPerInch = Number(value, 1.0f, 5000.0f); break;
        case Notifications: options.notifications = true; break;
        case Help: std::printf("%s", Usage); std::exit(0);
        default: Refuse(""); // getopt has said why
        }
    }
    // getopt_long leaves optind at the first word that belongs to no option.
    if (optind < count) Refuse(std::string("Not understood: ") + words[optind]);
    // The game in a window differs each time; a script keeps the seed of 1 and gets a fixed day,
    // so that it runs the same way again.
    if (options.script.empty() && !hasSeed) options.seed = std::random_device()();
    if (!options.script.empty() && !options.now) options.now = TicksOf("2026-01-15T12:00:00");
    return options;
}
