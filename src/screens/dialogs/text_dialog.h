#pragma once

#include <functional>
#include <optional>

#include "engine/template.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"

namespace ZVMatch3 {

// Says something, perhaps with a bar that shows progress, until it is tapped.
class TextDialog : public engine::Component {
public:
    struct MessageArguments {
        std::string message;
        bool showProgress = false;
        float fromProgress = 0, toProgress = 0; // 0 to 1
    };

    engine::Ref<engine::ui::Text> textLabel, progressTextLabel;
    engine::Ref<engine::SceneObject> progressContainer;
    engine::Ref<engine::ui::Slider> progressBar;
    float introDuration = 0.5f; // seconds in which taps are ignored, and the bar stands still
    float progressBarDuration = 1;

    void ShowOk(const MessageArguments& arguments, std::function<void()> onComplete);
    void ButtonCallback_OnClick(); // a tap anywhere
    void Update() override;

private:
    engine::Routine AnimateProgress();
    void ShowProgress(float progress);

    MessageArguments messageArguments;
    std::function<void()> onComplete;
    float time = 0; // since it was shown
    engine::Routine animation;
};

// Messages that follow one another, the first one perhaps with progress.
struct ProgressMessageList {
    struct ProgressChange {
        float fromProgress = 0, toProgress = 0;
    };
    std::optional<ProgressChange> progressChange;
    std::vector<std::string> messageList;
};

extern const engine::Template<TextDialog> TextDialogTemplate;

} // namespace ZVMatch3
