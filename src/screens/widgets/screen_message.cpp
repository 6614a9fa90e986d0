/*
 * Builds and runs two panels: a line of text that flies by, and a shade with a turning flower for
 * loading. ScreenMessagePanel::Play switches its object on, hands the text to its ScreenMessage
 * and triggers the animator. At the end of the flight the animator calls OnAnimationEnd, which has
 * the panel switch itself off again.
 */
#include "screens/widgets/screen_message.h"

#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "screens/dialogs/dialog_looks.h"

namespace ZVMatch3 {

using engine::Ref;

void ScreenMessage::Init(Ref<ScreenMessagePanel> shownBy, const std::string& line) {
    panel = std::move(shownBy);
    ZVUtil::ChangeText(text, line);
}

void ScreenMessage::OnAnimationEnd() {
    if (panel) panel->OnMessageEnd();
}

void ScreenMessagePanel::Play(const std::string& text) {
    object->SetActive(false); // the one before ends
    object->SetActive(true);
    // The message needs its panel before it plays, since it reports its end there.
    message->Init(this, text);
    message->Play();
}

// ---- how they look

namespace {

namespace ui = engine::ui;
using engine::Animated;
using Popup::Hue;

Ref<ScreenMessagePanel> MessageRecipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "message", .anchor = ui::Fill});
    auto panel = place.Add<ScreenMessagePanel>();
    const auto line = place.Empty({.name = "line"});
    panel->message = line.Add<ScreenMessage>();
    const auto ribbon = line.Empty({.name = "ribbon"});
    ribbon.Add<ui::CanvasGroup>();
    panel->message->text = Popup::AddRibbon(
        ribbon, {.text = " ", .at = {0, 0}, .width = 1100, .hue = Hue::Blue, .anchor = ui::Center});
    const auto animator = line.Add<engine::Animator>();
    // Until the trigger comes, this clip keeps the ribbon invisible. Then it rises from -160 to
    // the middle in 0.3 s, stays until 1.7 s, and fades while rising on to 120 at 2 s.
    animator->clips = {{.name = "Wait", .length = 0.1f, .tracks = {{"ribbon", Animated::Alpha, {{{0, 0}}}}}},
                       {.name = "Fly",
                        .length = 2,
                        .tracks = {{"ribbon", Animated::Alpha, {{{0, 0}, {0.15f, 1}, {1.7f, 1}, {2, 0}}}},
                                   {"ribbon", Animated::Y, {{{0, -160}, {0.3f, 0}, {1.7f, 0}, {2, 120}}}}}}};
    animator->steps = {{.to = "Fly", .trigger = "Play"}};
    animator->onEnd += {panel->message, [](ScreenMessage& me, const std::string& clip) {
                            // The end of "Wait" must not count, or the panel could vanish before
                            // its text was seen.
                            if (clip == "Fly") me.OnAnimationEnd();
                        }};
    panel->message->animator = animator;
    return panel;
}

Ref<LoadingPanel> LoadingRecipe(ui::Builder& build) {
    const auto place = AddShade(build, "loading");
    const auto flower = place.Empty({.name = "flower", .at = {0, 40}});
    // Eight petals at steps of 45 degrees, from 0 to 315, close the circle. Each turns about the
    // pivot at its edge, not its middle.
    for (int i = 0; i < 8; i++)
        flower.Image({.picture = "ui/things/petal_yellow", .size = {98, 166}, .pivot = {0.5f, 0}})
            .Turned(45.0f * float(i));
    flower.Image({.picture = "ui/things/flower_hub", .size = {88, 90}});
    const auto animator = flower.Add<engine::Animator>();
    // The slope of -90 at both keys is -360 degrees over 4 seconds, so the speed stays even and
    // the loop shows no jerk.
    animator->clips = {{.name = "Turn",
                        .length = 4,
                        .loops = true,
                        .tracks = {{"", Animated::Angle, {{{0, 0, -90, -90}, {4, -360, -90, -90}}}}}}};
    place.Text({.key = "loading",
                .at = {0, -150},
                .size = {700, 80},
                .fontSize = 60,
                .style = Popup::Letters(Hue::Ink)});
    return place.Add<LoadingPanel>();
}

} // namespace

const engine::Template<ScreenMessagePanel> ScreenMessageTemplate{"ScreenMessagePanel", MessageRecipe};
const engine::Template<LoadingPanel> LoadingPanelTemplate{"LoadingPanel", LoadingRecipe};

} // namespace ZVMatch3
