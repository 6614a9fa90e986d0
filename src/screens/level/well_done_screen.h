/*
 * Declares a message screen whose course is a coroutine: animation moves on only when Update steps
 * it, one step a frame, and each showing brings its own text and its own callback in
 * InitArguments.
 */
#pragma once

#include "engine/ui/text.h"
#include "match3/view/screen/level_banners.h"

namespace ZVMatch3 {

// Something is complete. Whoever shows it pops it, in onComplete.
class WellDoneScreen : public engine::Component {
public:
    struct InitArguments {
        std::string mainText;
        std::function<void()> onComplete;
    };
    engine::Ref<WellDoneContainer> container;
    engine::Ref<engine::ui::Text> mainTextLabel;

    void Show(const InitArguments& arguments);
    void Enabled() override;
    void Update() override { animation.Step(); }

private:
    engine::Routine Play();

    InitArguments initArguments;
    engine::Routine animation;
};

extern const engine::Template<WellDoneScreen> WellDoneScreenTemplate;

} // namespace ZVMatch3
