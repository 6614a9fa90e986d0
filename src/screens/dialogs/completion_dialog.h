#pragma once

#include <functional>

#include "core/scenes/component_pool.h"
#include "core/scenes/navigation_manager.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace ZVMatch3 {

class CompletionDialogTask;

// A choice of what to do next, each for its price in stars. Whoever shows it pops it, in either callback.
class CompletionDialog : public UILayer {
public:
    struct InitArguments {
        struct Task {
            std::string name;
            int price = 0;
            std::string picture;
        };
        bool showModal = true;
        std::vector<Task> tasks;
        std::function<void(int task)> onComplete; // its number in the list
        std::function<void()> onCancel;
    };

    ComponentPool<CompletionDialogTask> tasksPool;
    float padding = 20;
    float maxWidth = 1130; // a longer row gets smaller

    void Show(const InitArguments& arguments);
    void ButtonCallback_OnTask(int task);
    void ButtonCallback_OnClose();
    void OnGoBack(game::NavigationManager& nav) override;
    void Enabled() override { Init(); }

private:
    void Init();

    InitArguments initArguments;
};

class CompletionDialogTask : public engine::Component {
public:
    engine::Ref<engine::ui::Text> headerLabel, priceLabel;
    engine::Ref<engine::ui::Image> picture;

    void Init(const CompletionDialog::InitArguments::Task& task, engine::Callback<> onPressed);
    void ButtonCallback_OnClick() { onComplete(); }

private:
    engine::Callback<> onComplete;
};

extern const engine::Template<CompletionDialog> CompletionDialogTemplate;

} // namespace ZVMatch3
