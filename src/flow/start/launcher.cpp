/*
 * Fits the camera to the screen, keeps the buttons hidden while the bar fills, and plays the
 * change from loading to the buttons.
 */
#include "flow/start/launcher.h"

#include "core/basics/execute_utility.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/motion/animator.h"

namespace CastleLoading {

void Launcher::Created() {
    const engine::Screen& screen = engine::Screen::Get();
    // The size follows height over width: 1080 by 1920 gives about 6.76.
    if (auto camera = engine::Camera::Main())
        camera->size = float(screen.height) / float(screen.width) * 3.8f;
    mainSceneUI->SetActive(false);
    loadingBar->Set(0.1f);
}

void Launcher::LoadingFinish(std::function<void()> onFinish) {
    // Under CastleUI the logo moves along with whatever animates that object.
    LogoImage->SetParent(CastleUI.Get());
    loadingBar->object->SetActive(false);
    for (const auto& animator : CastleAnim->AllInChildren<engine::Animator>()) animator->Play("finish");
    game::ExecuteUtility::ExecuteAfterSeconds(engine::Ref<engine::Component>(this), 2.3f,
                                              [me = engine::Ref(this), onFinish = std::move(onFinish)] {
                                                  // Runs before the check below, because it may itself
                                                  // set isLeaving or destroy the launcher.
                                                  if (onFinish) onFinish();
                                                  if (me && !me->isLeaving) me->mainSceneUI->SetActive(true);
                                              });
}

} // namespace CastleLoading
