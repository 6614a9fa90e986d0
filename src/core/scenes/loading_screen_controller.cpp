/*
 * Queues scene changes and carries them out one at a time behind a covering screen. StartAnimating
 * adds to the queue and starts a MakeChanges routine if none runs; that routine hands each entry
 * to Make, which lets the content fall, loads the scene and lifts the content again. isAtWork
 * covers the whole run, whereas isChanging can go false earlier, while the content still rises.
 */
#include "core/scenes/loading_screen_controller.h"

#include <algorithm>

#include "core/scenes/load_scene.h"
#include "core/sound/audio_manager.h"
#include "engine/assets.h"
#include "engine/draw/pictures.h"
#include "engine/motion/ui_tweens.h"

namespace game {

using engine::Ref;
using engine::Seconds;
using engine::ui::CanvasGroup;
using engine::ui::RectTransform;

namespace {

constexpr float TextsIn = 0.25f, TextsOut = 0.35f;

void CallGuarded(const std::function<void()>& action) {
    if (action) engine::Guard("an action of a scene change", action);
}

} // namespace

void LoadingScreenController::StartAnimating(const std::string& sceneName,
                                             std::function<void()> preLoadAction,
                                             std::function<void()> postLoadAction) {
    waiting.push_back({sceneName, std::move(preLoadAction), std::move(postLoadAction)});
    isChanging = true;
    // A request during a running change, even from one of its own actions, only joins the queue:
    // the loop in MakeChanges will reach it, and no second routine plays over the first.
    if (std::exchange(isAtWork, true)) return;
    object->SetActive(true);
    Run(MakeChanges());
}

engine::Routine LoadingScreenController::MakeChanges() {
    while (!waiting.empty()) {
        Change next = std::move(waiting.front());
        waiting.pop_front();
        co_await Make(std::move(next));
    }
    // Nothing is awaited between the last look at the queue and this line, so no request can slip
    // in between and be left lying.
    isAtWork = false;
    object->SetActive(false);
}

engine::Routine LoadingScreenController::Make(Change change) {
    AudioManager::Play_SFX(AudioClipId::LoadingPaper);
    auto mayComeLate = engine::LetPicturesComeLate(); // this screen's own too: they begin out of sight
    const std::vector<Ref<CanvasGroup>> texts = NextTexts();
    content->Play("in");
    // The texts end their fade just as the content lands: 0.7 - 0.25 waits 0.45 s, and the fade
    // fills the rest. A drop shorter than the fade waits 0 s here.
    co_await Seconds{std::max(dropDuration - TextsIn, 0.0f)};
    for (const auto& text : texts) engine::Fade(text, 1, TextsIn);
    if (texts.size() > 1) SlideIn(*texts.back());
    co_await Seconds{TextsIn};
    CallGuarded(change.preLoadAction);

    // Stays drawn when all else is given back.
    const engine::TexturePtr kept = engine::TextureOf(backdrop ? backdrop->sprite : nullptr);
    engine::Scenes& scenes = engine::App::Get().scenes;
    const std::shared_ptr<engine::SceneLoad> load = scenes.Load(change.sceneName);
    co_await *load;
    if (triggerGarbageCollector) engine::DropUnusedAssets();

    content->Play("out");
    for (const auto& text : texts) engine::Fade(text, 0, TextsOut);
    co_await Seconds{0.4};
    mayComeLate.reset();
    // Set before the action below, which thus already sees false if no other change waits.
    isChanging = !waiting.empty();
    if (!load->hasFailed)
        CallGuarded(change.postLoadAction);
    else if (waiting.empty()) // or it names the next one already
        LoadSceneManager::Instance()->currentSceneName = scenes.Active().name;
    AudioManager::Play_SFX(AudioClipId::LoadingPaper);
    co_await Seconds{liftDuration};
}

// The word that it loads, and the next tip: both clear, to be faded in.
std::vector<Ref<CanvasGroup>> LoadingScreenController::NextTexts() {
    std::vector<Ref<CanvasGroup>> texts{textLoading};
    for (const auto& tip : tipPack) tip->object->SetActive(false);
    if (!tipPack.empty()) {
        // Three tips come in the order 0, 1, 2, 0, as showCount goes on from one change to the
        // next.
        const Ref<CanvasGroup>& tip = tipPack[size_t(showCount++) % tipPack.size()];
        tip->object->SetActive(true);
        texts.push_back(tip);
    }
    for (const auto& text : texts) {
        engine::KillTweens(text);
        text->alpha = 0;
    }
    return texts;
}

void LoadingScreenController::SlideIn(const CanvasGroup& tip) {
    const Ref<RectTransform> rect = RectTransform::Of(*tip.object);
    const engine::Vec2 place = rect->AnchoredPosition();
    rect->SetAnchoredPosition(place - engine::Vec2(50, 0));
    engine::MoveAnchored(rect, place, TextsIn).SetEase(engine::Ease::OutQuad);
}

} // namespace game
