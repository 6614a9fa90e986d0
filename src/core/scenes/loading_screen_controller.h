#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/motion/animator.h"
#include "engine/template.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"

namespace game {

// Covers the screen while one scene takes the place of another, and shows a tip: another one each time.
//
//     0 s          content falls in     dropDuration - 0.25: texts appear     dropDuration: the load begins
//     when done    texts fade           0.4 s: content rises                  0.4 + liftDuration: hidden
class LoadingScreenController : public engine::Component {
public:
    engine::Ref<engine::Animator> content; // falls in by its clip "in" and rises by "out"
    engine::Ref<engine::ui::Image> backdrop;
    float dropDuration = 0.7f, liftDuration = 0.5f; // seconds that those take
    engine::Ref<engine::ui::CanvasGroup> textLoading;
    std::vector<engine::Ref<engine::ui::CanvasGroup>> tipPack;
    int showCount = 0;
    bool triggerGarbageCollector = true; // gives back unused memory after each load
    bool isChanging = false;             // until the new scene stands

    // Loads the scene, after those that were asked for before.
    void StartAnimating(const std::string& sceneName, std::function<void()> preLoadAction,
                        std::function<void()> postLoadAction);

private:
    struct Change {
        std::string sceneName;
        std::function<void()> preLoadAction, postLoadAction;
    };
    engine::Routine MakeChanges();
    engine::Routine Make(Change change);
    std::vector<engine::Ref<engine::ui::CanvasGroup>> NextTexts();
    static void SlideIn(const engine::ui::CanvasGroup& tip);

    std::deque<Change> waiting;
    bool isAtWork = false;
};

} // namespace game
