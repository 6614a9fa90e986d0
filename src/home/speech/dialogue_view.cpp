/*
 * Plays a talk line by line. Await takes the touches and puts the bars out of sight, ShowDialogue
 * sets speaker and text and starts Type, and OnPointerDown either completes the line or reports it
 * as read, after which the next ShowDialogue or Finish is expected. The field state tells these
 * steps apart and decides what a tap means. Finish frees the touches at once, and puts the object
 * to sleep when the bars have left. The functions at the end build the parts and leave the view
 * asleep until Await.
 */
#include "home/speech/dialogue_view.h"

#include <cmath>

#include "effects/decor_blur_image_manager.h"

namespace Decor {

using engine::Ref;
using game::DialogueSide;
namespace ui = engine::ui;

namespace {

// Pops somebody in, unless that one already stands there, or takes him away at once.
void SetCharacterActive(Ref<ui::Image> character, bool flag) {
    engine::SceneObject& figure = *character->object;
    if (flag && figure.IsSetActive()) return;
    // A figure may still be waiting for its delayed entrance. Without this, that tween would
    // switch it on after it had been taken away.
    engine::KillTweens(figure);
    figure.SetActive(false);
    if (!flag) return;
    // Only the sign of the scale is used, since a tween cut short can leave it at some size in
    // between: -0.95 gives a side of -1, and the figure starts again from -0.925.
    const float side = figure.LocalScale().x < 0 ? -1 : 1; // the one at the right is mirrored
    figure.SetLocalScale({0.925f * side, 0.875f, 1});
    // The figure stays off during the delay and is switched on as the scaling begins, so it is
    // never seen standing still at its small size.
    engine::Scale(figure, {side, 1, 1}, 0.25f)
        .SetEase(engine::Ease::OutBack)
        .SetDelay(0.25f)
        .OnStart(character, [](auto& me) { me.object->SetActive(true); });
}

// Speakers without a plate of their own get the red one.
const char* PlateOf(const std::string& speaker) {
    if (speaker == "gardener") return "ui/button_green";
    return speaker == "sailor" ? "ui/button_blue" : "ui/button_red";
}

} // namespace

void DialogueView::Created() {
    topPanelSnapPos = {topPanel, {0, 1.2f}};
    botPanelSnapPos = {botPanel, {0, -1.2f}};
    panel->OnPointerDownAction = {this, &DialogueView::OnPointerDown};
    skipButton->onClick += {this, [](DialogueView& me) {
                                // The view is already leaving when the listener hears of it, so
                                // the listener needn't call Finish.
                                me.Finish();
                                me.OnSkipAction();
                            }};
}

void DialogueView::Await() {
    object->SetActive(true);
    touches->blocksTouches = true;
    // Stops a line that is still being typed, or it would set state back to Typing and write into
    // the new talk.
    StopRoutines();
    state = Line::Awaited;
    nextMark->SetActive(false);
    for (const auto* bar : {&topPanelSnapPos, &botPanelSnapPos}) {
        // Finish has the object put to sleep at the end of this slide, which must not happen once
        // a new talk has begun.
        engine::KillTweens(bar->target); // it may still be leaving
        bar->SetPositionVisibility(false);
    }
}

// Expects the line before it to be closed or Await to have been called, as it doesn't stop a Type
// that still runs.
void DialogueView::ShowDialogue(const game::Dialogue& line, bool isFirstDialog) {
    if (isFirstDialog) {
        topPanelSnapPos.Show(0.5f).SetEase(engine::Ease::OutQuad);
        botPanelSnapPos.Show(0.5f).SetEase(engine::Ease::OutQuad);
        // The picture of the room is made once, at the first line, and serves the whole talk. The
        // preparing has to come before the blur.
        game::DecorBlurImageManager::PrepareBgTexture();
        blurredRoom->texture = game::DecorBlurImageManager::ApplyBlur();
        FadeRoom(1);
    }
    const std::string content = line.GetContent();
    // An empty line shows an underscore, so that the player still sees a line to close.
    currentContent = TypedText(content.empty() ? "_" : content);
    // The old line must not stay in sight during the delay before the new one is typed.
    dialogText->SetText("");
    nextMark->SetActive(false);
    SetSpeaker(line.speakerData, line.size);
    // The first line waits longer, as the bars take half a second to come in.
    Run(Type(isFirstDialog ? 0.75f : 0.5f));
}

// Out of focus, and into the evening.
void DialogueView::FadeRoom(float alpha) {
    // A fade may come while the opposite one still runs. The old tweens must end first, or both
    // would pull at the same alpha.
    engine::KillTweens(blurredRoom);
    engine::KillTweens(evening);
    engine::Fade(blurredRoom, alpha, 0.5f);
    engine::Fade(evening, alpha, 0.5f);
}

// A line without a speaker is told by nobody in sight.
void DialogueView::SetSpeaker(const game::DialogueSpeakerData& speaker, DialogueSide side) {
    const bool isRight = side == DialogueSide::Right, isSeen = !speaker.name.empty();
    const auto& character = isRight ? rightCharacter : leftCharacter;
    // Only one figure stands there at a time, so the other side is cleared whoever speaks.
    SetCharacterActive(isRight ? leftCharacter : rightCharacter, false);
    // Somebody who goes on speaking at the same side is left standing and merely changes face. If
    // the same one changes sides, the new figure is still off and pops in below.
    if (speaking != speaker.name) SetCharacterActive(character, false); // somebody else takes the place
    speaking = speaker.name;
    if (isSeen) character->sprite = engine::GetSprite("people/" + speaker.name + "_" + speaker.face);
    SetCharacterActive(character, isSeen);

    namePlate->object->SetActive(isSeen);
    namePlate->sprite = engine::GetSprite(PlateOf(speaker.name));
    speakerName->SetKey("neighbour_" + speaker.name);
    auto& plate = namePlate->Rect();
    plate.SetAnchor(isRight ? ui::TopRight : ui::TopLeft);
    plate.SetAnchoredPosition({isRight ? -230 : 230, -2});
}

// By the clock, so that a slow phone doesn't make them speak slowly.
engine::Routine DialogueView::Type(float delay) {
    // During this wait state is still Awaited, so taps are ignored.
    co_await engine::Seconds{delay};
    state = Line::Typing;
    const auto& clock = engine::App::Get().clock;
    const double start = clock.time;
    // The first letter comes at once, and a text of one letter skips the loop. The last letter is
    // left to ShowWhole, which also shows the mark.
    for (int letters = 1; letters < currentContent.Length();) {
        dialogText->SetText(currentContent.First(letters));
        co_await engine::NextFrame{};
        // At 0.1 seconds a letter, 0.35 seconds give 1 + int(3.501) = 4 letters, and a slow frame
        // may bring several at once. The 0.001 makes up for rounding: after 0.3 seconds the
        // quotient can come out just below 3, which would hold the fourth letter back for a frame.
        letters = 1 + int((clock.time - start) / characterInterval + 0.001);
    }
    ShowWhole();
}

void DialogueView::ShowWhole() {
    state = Line::Whole;
    dialogText->SetText(currentContent.First(currentContent.Length()));
    nextMark->SetActive(true);
}

void DialogueView::OnPointerDown() {
    const double now = engine::App::Get().clock.time;
    // A tap at 10.0 makes the view deaf until 10.25, so one at 10.2 is dropped. Otherwise a double
    // tap would complete a line and close it unread.
    if (state == Line::Awaited || now < deafUntil) return;
    deafUntil = now + 0.25;
    if (state == Line::Typing) {
        // Type must end here, or its next frame would cut the text short again.
        StopRoutines();
        ShowWhole();
    } else {
        // Set before the callback, so that another tap can't ask for the next line twice.
        state = Line::Awaited;
        OnDialogueCloseAction();
    }
}

void DialogueView::Finish() {
    if (!object->IsActive()) return;
    touches->blocksTouches = false; // the room is ready before the bars have left
    StopRoutines();
    SetCharacterActive(leftCharacter, false);
    SetCharacterActive(rightCharacter, false);
    FadeRoom(0);
    topPanelSnapPos.Hide(0.5f).SetEase(engine::Ease::InQuad);
    // Both bars and the fade take half a second, so the end of this one bar stands for all of
    // them.
    botPanelSnapPos.Hide(0.5f).SetEase(engine::Ease::InQuad).OnComplete(this, [](DialogueView& me) {
        me.object->SetActive(false);
    });
}

// ---- how it looks

namespace {

constexpr engine::Color Ink{0.23f, 0.18f, 0.39f, 1};

Ref<ui::Image> BuildCharacter(const ui::Builder& screen, const char* name, float x) {
    const auto character = screen.Image(
        {.name = name, .at = {x, 214}, .size = {670, 821}, .anchor = ui::Bottom, .pivot = {0.5f, 0}});
    // SetCharacterActive later reads the direction from this sign.
    character.Object().SetLocalScale({x < 0 ? 1.0f : -1.0f, 1, 1}); // they look at each other
    character.Hidden();
    return character;
}

void BuildLine(const ui::Builder& all, DialogueView& view) {
    const auto box = all.Image(
        {.name = "line", .picture = "ui/panel", .at = {0, 158}, .size = {1560, 262}, .anchor = ui::Bottom});
    view.botPanel = box;
    view.dialogText = box.Text({.name = "text",
                                .anchor = ui::Fill,
                                .margin = {74, 44, 170, 48},
                                .fontSize = 54,
                                .color = Ink,
                                .align = engine::TextAlign::MiddleLeft});
    const auto plate =
        box.Image({.name = "speaker", .picture = "ui/button_red", .size = {300, 86}, .anchor = ui::TopLeft});
    view.namePlate = plate;
    view.speakerName =
        plate.Text({.anchor = ui::Fill, .margin = {24, 10, 24, 16}, .fontSize = 42, .style = ui::OnButtons});
    const auto next = box.Image(
        {.name = "next", .picture = "home/next_line", .at = {-92, 4}, .size = {84, 84}, .anchor = ui::Right});
    view.nextMark = &next.Object();
}

void BuildSkip(const ui::Builder& all, DialogueView& view) {
    const auto top = all.Empty({.name = "top", .at = {0, -62}, .size = {0, 124}, .anchor = ui::FillTop});
    view.topPanel = top;
    const auto skip = top.Panel({.name = "skip",
                                 .picture = "ui/button_blue",
                                 .at = {-160, 0},
                                 .size = {260, 92},
                                 .anchor = ui::Right});
    view.skipButton = skip.Add<KW::AdButton>();
    skip.Text({.key = "skip",
               .anchor = ui::Fill,
               .margin = {16, 8, 16, 14},
               .fontSize = 42,
               .style = ui::OnButtons});
}

} // namespace

Ref<DialogueView> BuildDialogueView(const ui::Builder& screen) {
    const auto all = screen.Panel({.name = "dialogue", .anchor = ui::Fill, .color = engine::Clear});
    // Both layers start with alpha 0 and are brought in by FadeRoom.
    const engine::Color unseen = engine::White.WithAlpha(0);
    auto view = all.Add<DialogueView>();
    view->panel = all.Add<PointerDownTrigger>();
    view->touches = all.Add<ui::CanvasGroup>();
    view->blurredRoom = all.RawImage({.name = "blurred room", .anchor = ui::Fill, .color = unseen});
    view->evening =
        all.Image({.name = "evening", .picture = "home/evening", .anchor = ui::Fill, .color = unseen});
    view->leftCharacter = BuildCharacter(all, "left", -480);
    view->rightCharacter = BuildCharacter(all, "right", 480);
    BuildLine(all, *view);
    BuildSkip(all, *view);
    all.Object().SetActive(false);
    return view;
}

} // namespace Decor
