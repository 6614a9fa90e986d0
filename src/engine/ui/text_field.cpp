/*
 * Lets a player edit one line of text at a caret, which is kept as a byte offset that moves by
 * whole characters. Begin asks the input for text, Update applies what came in each frame while
 * editing lasts, and End gives the input back and tells the result. Show brings label, hint and
 * caret in line with that state, so whatever changes the text or the caret must be followed by it.
 */
#include "engine/ui/text_field.h"

#include <algorithm>
#include <cmath>

#include "engine/app.h"
#include "engine/input/input.h"
#include "engine/texts.h"
#include "engine/ui/canvas_group.h"

namespace engine::ui {
namespace {

// Goes back one byte, then on to the start of that character: with a character of two bytes at 1,
// from 3 to 1. At 0 it stays.
size_t Before(const std::string& text, size_t at) {
    if (at > 0) at--;
    while (at > 0 && !BeginsCharacter(text[at])) at--;
    return at;
}

size_t After(const std::string& text, size_t at) {
    if (at < text.size()) at++;
    while (at < text.size() && !BeginsCharacter(text[at])) at++;
    return at;
}

} // namespace

// Tells no listener. The caret goes to the end, as its old offset might lie beyond the new text.
void TextField::SetText(std::string to) {
    text = std::move(to);
    at = text.size();
    Show();
}

void TextField::Clicked(const Pointer&) {
    if (interactable && CanvasGroup::LetsReact(*object)) Begin();
}

void TextField::Begin() {
    if (isEditing || !IsEnabled()) return;
    isEditing = true;
    at = text.size();
    since = App::Get().clock.unscaledTime;
    Input::Get().wantsText = true;
    Show();
}

void TextField::End() {
    if (!isEditing) return;
    // Cleared before onEnd, so a listener may begin anew, and a second End does nothing.
    isEditing = false;
    Input::Get().wantsText = false;
    Show();
    onEnd(text);
}

void TextField::Created() { Show(); }
void TextField::Disabled() { End(); }

void TextField::Write(const std::string& typed) {
    long count = std::ranges::count_if(text, BeginsCharacter);
    for (size_t i = 0; i < typed.size();) {
        const size_t next = After(typed, i);
        // Without the cast, bytes above 127 could be negative where char is signed, and would be
        // dropped along with the control characters.
        if (static_cast<unsigned char>(typed[i]) >= ' ' && (maxLength <= 0 || count < maxLength)) {
            text.insert(at, typed, i, next - i);
            at += next - i;
            count++;
        }
        i = next;
    }
}

void TextField::Edit() {
    const Input& input = Input::Get();
    const std::string textBefore = text;
    const size_t atBefore = at;
    // Typed text goes in before the keys act, so a Backspace of the same frame removes its last
    // character.
    Write(input.typed);
    if (input.WasPressed(Key::Backspace)) {
        const size_t from = Before(text, at);
        text.erase(from, at - from);
        at = from;
    }
    if (input.WasPressed(Key::Delete)) text.erase(at, After(text, at) - at);
    if (input.WasPressed(Key::Left)) at = Before(text, at);
    if (input.WasPressed(Key::Right)) at = After(text, at);
    if (input.WasPressed(Key::Home)) at = 0;
    if (input.WasPressed(Key::End)) at = text.size();
    if (text != textBefore || at != atBefore) {
        // Restarts the blinking, so the caret is visible right after a change.
        since = App::Get().clock.unscaledTime;
        Show();
    }
    if (text != textBefore) onChange(text);
}

bool TextField::IsPressedElsewhere() const {
    return std::ranges::any_of(Pointers::Get().All(), [this](const Pointer& pointer) {
        return pointer.isDown && pointer.pressFrame == App::Get().clock.frame &&
               (!pointer.over || !pointer.over->IsUnder(*object));
    });
}

void TextField::Update() {
    if (!isEditing) return;
    Edit();
    const Input& input = Input::Get();
    // Comes after Edit, so that onEnd gets what was typed in this last frame too.
    if (IsPressedElsewhere() || input.WasPressed(Key::Enter) || input.WasPressed(Key::Escape)) End();
    // Shown for the first half of each second: 2.3 seconds give 0.3, shown; 2.7 give 0.7, hidden.
    // isEditing is asked again because End has just hidden the caret.
    if (caret && isEditing) caret->SetActive(std::fmod(App::Get().clock.unscaledTime - since, 1.0) < 0.5);
}

void TextField::Show() {
    if (hint) hint->object->SetActive(text.empty() && !isEditing);
    if (caret) caret->SetActive(isEditing);
    if (!label) return;
    label->SetText(text);
    RectTransform* mark = caret ? RectTransform::Of(*caret) : nullptr;
    if (!mark || !isEditing) return;
    TextStyle style = label->style;
    style.bestFit = false;
    // Measured at the size the label's lines really have, or the caret would stand off the text
    // where best fit changed it.
    if (!text.empty()) style.size = label->Lines().size;
    const float width = MeasureText(text.substr(0, at), style).x;
    mark->SetAnchoredPosition({width, 0});
}

} // namespace engine::ui
