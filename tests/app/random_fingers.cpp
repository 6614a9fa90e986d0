/*
 * Plays the game at random and stops at the first thing that goes wrong. Play draws a step,
 * sometimes changes how ads, store and disk behave, lets the driver do the step and then looks for
 * errors, dead screens, remains and the caller's own complaints. Everything done is written to the
 * script, so that a failure can be read afterwards. The choices come from one seeded generator,
 * which makes their sequence depend on the seed.
 */
#include "random_fingers.h"

#include <algorithm>
#include <cstdlib>

#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "engine/app.h"
#include "engine/input/input.h"
#include "engine/sound/sound_source.h"
#include "engine/system/system_panel.h"
#include "home/items/currency_view.h"
#include "services/basics/services_file.h"
#include "shop/store/sales.h"

namespace {

int Count(const std::string& text, std::string_view part) {
    int count = 0;
    // The search goes on one character after each find, so overlapping finds count as well: "aa"
    // is twice in "aaa".
    for (size_t at = text.find(part); at != std::string::npos; at = text.find(part, at + 1)) count++;
    return count;
}

// What is still heard or seen of something that has ended.
std::string Remains() {
    for (const auto& source : engine::FindAll<engine::SoundSource>())
        if (source->loops && source->group != "MusicVolume" && source->IsPlaying())
            return "the sound " + source->clip->name;
    const auto popups = Popup::PopupSystem::Instance();
    // While a pop-up is shown, its darkness and a number still counting are in order, so the
    // checks below wait until none is.
    if (!popups || popups->IsShowingPopup()) return "";
    for (const auto& each : popups->rootTransform->object->Children())
        if (each->IsActive()) return "the pop-up " + each->name;
    if (popups->bgEffect->IsActive()) return "the darkness behind pop-ups";
    const auto home = engine::Find<Decor::CurrencyUIView>();
    const auto& player = game::PlayerData::Current();
    // The shown numbers may run behind the player's for a while, which is why the caller gives
    // them time.
    if (home && (home->coinText->Shown() != player.cointCount || home->gemText->Shown() != player.gemCount))
        return "the number of coins or gems";
    return "";
}

} // namespace

bool HasError(const engine::LogCapture& log) {
    // A full disk and a refusing store are brought about on purpose, so each mention of these
    // notes excuses one error. With 3 errors and 2 such notes, one is unexplained and the answer
    // is true.
    int expected = 0;
    for (const char* note : {"can't be written", "Can't write to", "it stays owed", "Move remaining",
                             "Purchase failed", "Purchasing is not initialized", "more spin fail"})
        expected += Count(log.text, note);
    return log.errors > expected;
}

RandomFingers::RandomFingers(engine::Driver& player, uint32_t seed) : driver(player), random(seed) {
    driver.steps["next day"] = [] {
        engine::Clock& clock = engine::App::Get().clock;
        clock.SetUtc(clock.UtcTicks() + 24 * 3600 * engine::TicksPerSecond);
    };
    // The step holds a pointer to this object, so the driver must not do it once the object is
    // gone.
    driver.steps["pay"] = [this] {
        game::Sell(Random(2) ? "bundle_1" : "rescure_pack", "", game::RewardShow{});
    };
}

// Ends with the first problem. The costly looks at the screen come at every tenth step (i = 9, 19,
// ...) and the search for a way on at every fiftieth (i = 49, 99, ...). The caller's check runs
// last, after each step for which the others found nothing.
void RandomFingers::Play(int steps, const std::function<bool()>& isAllWell) {
    for (int i = 0; i < steps && problem.empty(); i++) {
        if (Random(20) == 0) ChangeAnswers();
        // A game that is quitting can only be started again.
        const std::string step = engine::App::Get().isQuitting ? "restart" : Next();
        // A new log for each step, so that an error can be laid to the step that caused it.
        engine::LogCapture log;
        FillOrFreeDisk(step);
        if (Random(10) == 0) RestOrLiftThumb();
        Try(step);
        // Looking for buttons takes its time, in which a level may begin: not between a kill and the
        // accounts.
        if (HasError(log))
            problem = log.text;
        else if (i % 10 == 9 && !WasKilled() && IsScreenDead())
            problem = "nothing can be pressed any more";
        else if (i % 50 == 49 && !WasKilled() && !IsScreenLeft())
            problem = "no way leads on from here";
        else if (i % 10 == 9 && !WasKilled() && IsSomethingLeft())
            problem = Remains() + " stays";
        else if (!isAllWell())
            problem = "something is wrong after " + step;
    }
    // The disk must not stay full for whatever runs next.
    fullDisk.reset();
}

void RandomFingers::Try(const std::string& step) {
    try {
        driver.Do(step);
        script += step + '\n';
    } catch (const std::exception&) {
        // Not an error: a random step often doesn't fit the place. It stays in the script as a
        // remark.
        script += "# " + step + " can't be done here\n";
    }
}

std::string RandomFingers::Next() {
    const auto place = [this] { return fmt::format("{} {}", Random(1920), Random(1080)); };
    // Of 100 draws, 50 press a button, 15 tap anywhere, 15 drag, 5 are the back key, 2 pause, 3
    // resume, 1 each is the next day and a payment, 5 are the caller's steps and 3 wait. If no
    // button is in reach, its share becomes taps anywhere; if the caller gave no steps, theirs
    // becomes waiting, for 0 to 3.9 seconds.
    const int kind = Random(100);
    if (kind < 50)
        if (auto buttons = driver.ButtonsInReach(); !buttons.empty()) {
            const auto& button = buttons[Random(int(buttons.size()))];
            return fmt::format("tap {:.0f} {:.0f}", button.at.x, button.at.y);
        }
    if (kind < 65) return "tap " + place();
    if (kind < 80) { // by about a cell
        const int x = Random(1920), y = Random(1080), by = Random(2) ? 130 : -130;
        return Random(2) ? fmt::format("drag {} {} {} {} 0.1", x, y, x + by, y)
                         : fmt::format("drag {} {} {} {} 0.1", x, y, x, y + by);
    }
    if (kind < 85) return "key back";
    if (kind < 87) return "pause";
    if (kind < 90) return "resume";
    if (kind < 91) return "next day";
    if (kind < 92) return "pay";
    if (kind < 97 && !others.empty()) return others[Random(int(others.size()))];
    return fmt::format("wait {}", Random(40) * 0.1);
}

// From now on ads come or don't, earn their reward or are closed before, and the store sells or refuses.
void RandomFingers::ChangeAnswers() {
    game::AdUnit& all = game::ServicesFile::Current().adUnits["*"];
    // Assigns the whole unit, so fields not listed return to their defaults. Ads fill in 3 of 4
    // cases, present in 4 of 5 and reward in 2 of 3.
    all = {.fills = Random(4) > 0,
           .delay = float(Random(4) - 1),
           .presents = Random(5) > 0,
           .rewards = Random(3) > 0,
           .length = float(Random(4))};
    using enum game::PurchaseOutcome;
    constexpr game::PurchaseOutcome outcomes[] = {Asks, Bought, Cancelled, Declined, Late};
    auto& store = game::ServicesFile::Current().store;
    store.outcome = outcomes[Random(5)];
    store.delay = float(Random(5) - 1);
    // These answers aren't steps, but without them the script wouldn't explain why the same taps
    // led elsewhere.
    script += fmt::format("# ads: fills {}, delay {}, presents {}, rewards {}; the store: {}, delay {}\n",
                          all.fills, all.delay, all.presents, all.rewards, engine::NameOf(store.outcome),
                          store.delay);
}

void RandomFingers::FillOrFreeDisk(const std::string& next) {
    if (!fullDisk && Random(100) == 0) {
        fullDisk.emplace(0);
        // Happens in about one of 100 steps. A full disk is freed in about one of 20, and always
        // before a restart.
        script += "# the disk is full\n";
    } else if (fullDisk && (next == "restart" || Random(20) == 0)) {
        fullDisk.reset();
        // Saved only once there is room, and before the step itself runs. Otherwise a restart
        // would lose what couldn't be written, and look like a kill that changed something.
        game::Model::Instance().Save();
        script += "# the disk has room again\n";
    }
}

void RandomFingers::RestOrLiftThumb() {
    const bool rests = Random(2);
    const int x = Random(1920), y = Random(1080);
    // The finger stays down over the following steps until a later draw lifts it, so they are
    // played with a second touch on the screen.
    engine::InjectTouch(9, rests ? engine::TouchPhase::Began : engine::TouchPhase::Ended, {x, y});
    // Injected touches count y from below, the script's taps from above: y = 200 is written as
    // 880.
    script += rests ? fmt::format("# a thumb rests at {} {}\n", x, 1080 - y) : "# no thumb rests\n";
}

bool RandomFingers::IsScreenDead() {
    if (engine::App::Get().isQuitting) return false;
    // In a paused game no button might ever come.
    driver.Do("resume");
    // Up to 60 looks half a second apart, thus 30 seconds, with a touch in the corner after every
    // tenth. One button in reach is enough to call the screen alive.
    for (int i = 0; i < 60; i++) {
        if (!driver.ButtonsInReach().empty()) return false;
        driver.Wait(0.5);
        if (i % 10 == 9) driver.Do("tap 4 4"); // it may wait for a touch anywhere
    }
    return true;
}

// Asked when the game isn't paused.
bool RandomFingers::IsSomethingLeft() {
    // Remains must last through all 60 looks, or 30 seconds, to count; a single look without any
    // ends the wait.
    for (int i = 0; i < 60; i++) {
        // While the system lies over the game, nothing ends.
        if (engine::App::Get().isQuitting || engine::SystemPanels::Get().Open() || Remains().empty())
            return false;
        driver.Wait(0.5);
    }
    return true;
}

// By the back key, a touch anywhere, or one of its buttons. A neighbour may have more to say.
bool RandomFingers::IsScreenLeft() {
    // The names of the buttons in reach, joined in their order, stand for the screen. Two screens
    // with the same names would count as one.
    const auto names = [this] {
        std::string all;
        for (const auto& button : driver.ButtonsInReach()) all += button.name + ' ';
        return all;
    };
    const std::string before = names();
    for (int i = 0; i < 10; i++) {
        // Collected anew in each round, because a way that left the names as they were may still
        // have moved the buttons.
        std::vector<std::string> ways{"key back", "tap 4 4"};
        for (const auto& button : driver.ButtonsInReach())
            ways.push_back(fmt::format("tap {:.0f} {:.0f}", button.at.x, button.at.y));
        for (const std::string& way : ways) {
            Try(way);
            Try("wait 1");
            // Compared after each single way, so the first one that changes anything, or quits the
            // game, ends the search.
            if (engine::App::Get().isQuitting || names() != before) return true;
        }
    }
    return false;
}

namespace {
int Setting(const char* name, int otherwise) {
    const char* value = std::getenv(name);
    // Text that isn't a number gives 0, not the usual value.
    return value ? std::atoi(value) : otherwise;
}
} // namespace

int RandomFingers::Steps(int usually) { return Setting("STEPS", usually); }
// Without SEED it is 1 each time, so an ordinary run draws the same sequence again.
uint32_t RandomFingers::Seed() { return uint32_t(Setting("SEED", 1)); }
