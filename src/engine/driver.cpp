/*
 * Plays a game from a script: each line is a step that touches, presses keys, waits, looks for
 * texts and buttons or saves a picture. Play hands the lines to Do, which calls the methods for
 * the steps, and these let time pass through Frame, in steps of frameTime. Take has to come first,
 * since the others use the game and the runner that it sets. Input and searches go to whichever
 * app the runner has in front, made the current one for as long as a CurrentApp lives. A step that
 * fails throws, and Play turns that into a message.
 */
#include "engine/driver.h"

#include <cmath>
#include <filesystem>
#include <iostream>
#include <sstream>
#include <stdexcept>

#include "engine/draw/screen.h"
#include "engine/draw/text_renderer.h"
#include "engine/input/input.h"
#include "engine/input/pointer.h"
#include "engine/lists.h"
#include "engine/texts.h"
#include "engine/ui/builder.h"

namespace engine {
namespace {

constexpr Vec2 Reference(1920, 1080);

Vec2 ScreenSize() { return {Screen::Get().width, Screen::Get().height}; }
// Scripts give points in a picture of 1920 by 1080 with y running down, while on the screen it
// runs up. On a screen of 960 by 540, (480, 270) becomes (0.25, 0.75) of it, which is (240, 405).
Vec2 ToScreen(Vec2 p) { return Vec2(p.x, Reference.y - p.y) / Reference * ScreenSize(); }

Vec2 FromScreen(Vec2 p) {
    return {p.x / ScreenSize().x * Reference.x, Reference.y - p.y / ScreenSize().y * Reference.y};
}

bool IsOnScreen(Vec2 p) { return p.x >= 0 && p.y >= 0 && p.x <= ScreenSize().x && p.y <= ScreenSize().y; }

// What can be seen, and where its middle is on the screen.
struct Seen {
    ui::Button* button; // or a text
    std::string name, text;
    Vec2 at;
};

// Goes from the graphic itself up to the root, as one faded group or one mask on the way is enough
// to hide it. Masks are asked about the middle only: a graphic cut off at its edges still counts
// as shown.
bool IsShown(const ui::Graphic& graphic, Vec3 middle) {
    if (!graphic.IsEnabled()) return false;
    for (const SceneObject* object = graphic.object; object; object = object->Parent()) {
        const auto group = object->Get<ui::CanvasGroup>();
        if (group && group->IsEnabled() && group->alpha < 0.01f) return false;
        const auto mask = object->Get<ui::Mask>();
        if (mask && mask->IsEnabled() && !ui::RectTransform::Of(*object)->ContainsWorld(middle)) return false;
    }
    return true;
}

std::string OnOneLine(std::string text) {
    std::ranges::replace(text, '\n', ' ');
    return text;
}

std::vector<Seen> AllSeen() {
    std::vector<Seen> all;
    for (const Ref<ui::Graphic>& graphic : FindAll<ui::Graphic>()) {
        const SceneObject& object = *graphic->object;
        auto* text = dynamic_cast<ui::Text*>(graphic.Get());
        // Buttons are found by way of a graphic on the same object. If that graphic is a text, the
        // object can give two entries, one as a button and one as a text.
        const Ref<ui::Button> button = object.Get<ui::Button>();
        const Ref<ui::Canvas> canvas = ui::Canvas::Of(object);
        if (!canvas || (!button && (!text || text->GetText().empty()))) continue;
        Ref<Camera> camera = canvas->ShownBy();
        if (!camera) camera = Camera::Main();
        auto corners = graphic->Rect().WorldCorners();
        const Vec3 middle = (corners[0] + corners[2]) * 0.5f;
        // Without a camera the point is (-1, -1), which IsOnScreen turns down.
        const Vec2 at(camera ? camera->WorldToScreen(middle) : Vec3(-1));
        if (!IsOnScreen(at) || !IsShown(*graphic, middle)) continue;
        if (button) all.push_back({button.Get(), object.name, "", at});
        if (text && text->color.a > 0) all.push_back({nullptr, object.name, OnOneLine(text->GetText()), at});
    }
    for (const Ref<TextRenderer>& text : FindAll<TextRenderer>()) {
        const Ref<Camera> camera = Camera::Main();
        const Vec2 at(camera ? camera->WorldToScreen(text->object->Position()) : Vec3(-1));
        if (text->IsVisible() && IsOnScreen(at))
            all.push_back({nullptr, text->object->name, OnOneLine(text->text), at});
    }
    return all;
}

// Empty if a finger can press it.
std::string WhyOutOfReach(const Seen& button) {
    const auto hits = HitsAt(button.at);
    if (hits.empty()) return button.name + " lies behind what takes no touches";
    // Only the first hit counts. It may be something under the button, such as its label, but
    // nothing from elsewhere.
    if (!hits[0].object->IsUnder(*button.button->object))
        return button.name + " lies behind " + hits[0].object->name;
    return button.button->IsInteractable() ? "" : button.name + " is locked";
}

// A reader of a step's arguments that accepts nothing too few and nothing too many.
class Arguments {
public:
    explicit Arguments(const std::string& text) : words(text) {}

    template <class T>
    T Next() {
        T value;
        if (!(words >> value)) throw std::runtime_error("an argument is missing or wrong");
        return value;
    }

    Vec2 Point() {
        const float x = Next<float>();
        return {x, Next<float>()};
    }

    double Seconds() {
        const auto seconds = Next<double>();
        // Written this way round it also refuses NaN, for which `seconds < 0` would be false.
        if (!(seconds >= 0)) throw std::runtime_error("time doesn't run backwards");
        return seconds;
    }

    // Gives the word's place in the list: with {"off", "on"}, "on" is 1.
    int OneOf(std::initializer_list<std::string_view> allowed) {
        const auto word = Next<std::string>();
        const int found = IndexIn(allowed, word);
        if (found < 0) throw std::runtime_error("unknown: " + word);
        return found;
    }

    void End() {
        if (std::string more; words >> more) throw std::runtime_error("too much: " + more);
    }

private:
    std::istringstream words;
};

} // namespace

// Keeps only a pointer, so the app has to live for as long as it is driven. Drawing stays off
// until SetDraws turns it on.
void Driver::Take(App& next) {
    game = &next;
    runner.emplace(next);
    game->clock.fixedDeltaTime = frameTime;
    Screen::Get().draws = false;
}

void Driver::Frame() {
    // Read before the runner's frame: if the count is the same afterwards, the game's clock didn't
    // advance, and its UTC time is moved on by hand.
    const long frame = game->clock.frame;
    runner->Frame(frameTime);
    // The day goes on while the game stands still.
    if (game->clock.frame == frame)
        game->clock.SetUtc(game->clock.UtcTicks() + int64_t(frameTime * TicksPerSecond));
}

void Driver::Wait(double seconds) {
    // At least one frame passes, even for 0 seconds. With a frameTime of 1/60, 0.05 seconds are 3
    // frames. A game that quits ends the wait early.
    for (long left = std::max(1L, std::lround(seconds / frameTime)); left > 0 && !game->isQuitting; left--)
        Frame();
}

void Driver::Touch(TouchPhase phase, Vec2 point) {
    CurrentApp inFront(runner->Front());
    InjectTouch(0, phase, point);
}

void Driver::Tap(Vec2 point) {
    Touch(TouchPhase::Began, point);
    // Wait runs at least one frame, so that press and release never fall into the same one.
    Wait(0.05);
    Touch(TouchPhase::Ended, point);
    Wait(0.05);
}

void Driver::Drag(Vec2 from, Vec2 to, double seconds) {
    Touch(TouchPhase::Began, from);
    Frame();
    // One move for each frame, evenly spaced; the last has i == steps and so lands on `to` itself.
    // Half a second at 1/60 makes 30 moves.
    const long steps = std::max(1L, std::lround(seconds / frameTime));
    for (long i = 1; i <= steps; i++) {
        Touch(TouchPhase::Moved, LerpUnclamped(from, to, float(i) / float(steps)));
        Frame();
    }
    Touch(TouchPhase::Ended, to);
    Wait(0.05);
}

void Driver::PressBack() {
    for (bool isDown : {true, false}) {
        {
            // Asked anew for the release, since the frame after the press may have brought another
            // app to the front. The inner block ends before Frame, so the runner doesn't run
            // inside this CurrentApp.
            CurrentApp inFront(runner->Front());
            InjectKey(Key::Escape, isDown);
        }
        Frame();
    }
}

// Where a finger reaches the button of that name.
Vec2 Driver::PlaceOf(const std::string& name) const {
    CurrentApp inFront(runner->Front());
    // Several buttons may share the name: the first within reach is taken. If none is, the error
    // tells what is wrong with the last one found.
    std::string reason = "no button called " + name + " can be seen";
    for (const Seen& seen : AllSeen()) {
        if (!seen.button || seen.name != name) continue;
        reason = WhyOutOfReach(seen);
        if (reason.empty()) return seen.at;
    }
    throw std::runtime_error(reason);
}

void Driver::See(const std::string& text) const {
    CurrentApp inFront(runner->Front());
    // Line breaks have become blanks in what AllSeen gives, so one line of a script can name a
    // text of several lines.
    if (auto all = AllSeen(); !Contains(all, text, &Seen::text))
        throw std::runtime_error("no text \"" + text + "\" can be seen");
}

std::vector<Driver::ButtonInReach> Driver::ButtonsInReach() const {
    CurrentApp inFront(runner->Front());
    std::vector<ButtonInReach> buttons;
    // Turned back into the script's coordinates, so that a place can be used in a "tap" step as it
    // is.
    for (const Seen& seen : AllSeen())
        if (seen.button && WhyOutOfReach(seen).empty()) buttons.push_back({seen.name, FromScreen(seen.at)});
    return buttons;
}

void Driver::SetDraws(bool draws) {
    Screen::Get().draws = draws;
    CurrentApp inFront(runner->Front()); // a system panel has a screen of its own
    Screen::Get().draws = draws;
}

void Driver::SavePicture(const std::string& file) {
    if (auto folder = std::filesystem::path(file).parent_path(); !folder.empty())
        std::filesystem::create_directories(folder);
    // The frame after shows what the cameras drew into textures, as a blurred backdrop does.
    SetDraws(true);
    Frame();
    SetDraws(false);
    Frame();
    CurrentApp inFront(runner->Front());
    if (!SavePng(ScreenPicture(), file)) throw std::runtime_error("can't write " + file);
}

void Driver::Print() const {
    CurrentApp inFront(runner->Front());
    for (const Seen& seen : AllSeen()) {
        const Vec2 at = FromScreen(seen.at);
        std::cout << (seen.button ? "button " : "text ") << std::lround(at.x) << ' ' << std::lround(at.y)
                  << ' ' << seen.name << (seen.button ? "" : ": " + seen.text) << std::endl;
    }
}

void Driver::Do(const std::string& line) {
    // A step of one's own is found by the whole line, before the built-in ones, and runs even
    // after the game has quit. It is called through a copy, so that it may change `steps` without
    // destroying itself.
    if (auto own = steps.find(line); own != steps.end()) return std::function(own->second)();
    if (game->isQuitting) throw std::runtime_error("the game has ended");
    // Without a blank, find gives npos; the cut to the line's size then makes "quit" the step and
    // leaves `rest` empty.
    const size_t space = std::min(line.find(' '), line.size());
    const std::string step = line.substr(0, space), rest = line.substr(std::min(space + 1, line.size()));
    // These three take all that is left of the line, so names, texts and paths may contain blanks.
    // "see" or "picture" alone falls through to the unknown steps.
    if (step == "press") return Tap(PlaceOf(rest));
    if (step == "see" && !rest.empty()) return See(rest);
    if (step == "picture" && !rest.empty()) return SavePicture(rest);

    // Nothing happens before the whole line is understood.
    Arguments arguments(rest);
    std::function<void()> act;
    if (step == "wait") {
        act = [this, seconds = arguments.Seconds()] { Wait(seconds); };
    } else if (step == "tap") {
        act = [this, at = arguments.Point()] { Tap(ToScreen(at)); };
    } else if (step == "drag") {
        const Vec2 from = arguments.Point(), to = arguments.Point();
        // The arguments are read here, while the lambda is made, and in the order of the line:
        // both points come before the seconds.
        act = [=, this, seconds = arguments.Seconds()] { Drag(ToScreen(from), ToScreen(to), seconds); };
    } else if (step == "key") {
        arguments.OneOf({"back"});
        act = [this] { PressBack(); };
    } else if (step == "pause" || step == "resume") {
        act = [this, isAway = step == "pause"] { runner->SetInBackground(isAway); };
    } else if (step == "focus") {
        act = [this, isFocused = arguments.OneOf({"off", "on"}) == 1] { game->Focus(isFocused); };
    } else if (step == "scene") {
        const auto name = arguments.Next<std::string>();
        if (!game->scenes.Knows(name)) throw std::runtime_error("there is no scene " + name);
        // A frame runs after Load, so that the next step doesn't meet the scene before it has had
        // one.
        act = [=, this] {
            game->scenes.Load(name);
            Frame();
        };
    } else if (step == "print") {
        act = [this] { Print(); };
    } else if (step == "quit") {
        act = [this] { game->Quit(); };
    } else {
        throw std::runtime_error("unknown step: " + line);
    }
    arguments.End();
    act();
}

// Stops at the first step that fails and returns its line and reason, such as "3: unknown step:
// jump"; an empty string means that all went through. Blank lines and those with # are skipped but
// counted, so the number fits the script.
std::string Driver::Play(const std::string& script) {
    std::istringstream lines(script);
    std::string line;
    for (int number = 1; std::getline(lines, line); number++) {
        line = Trimmed(line);
        if (line.empty() || line[0] == '#') continue;
        try {
            Do(line);
        } catch (const std::exception& error) {
            return std::to_string(number) + ": " + error.what();
        }
    }
    return "";
}

} // namespace engine
