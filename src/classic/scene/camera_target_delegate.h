#pragma once

#include "classic/play/scene_main.h"
#include "engine/draw/camera.h"
#include "engine/draw/mesh_renderer.h"

namespace classic {

// Shows what one camera sees as a picture in the view of another, so that many things fade as one:
//
//     CameraTargetDelegate::main()->Take(board);
//     Fade(CameraTargetDelegate::main()->GetMaterial(), 0, 0.5f).OnComplete(...Release);
class CameraTargetDelegate : public SceneMain<CameraTargetDelegate> {
public:
    engine::Ref<engine::Camera> targetCamera; // draws only when it is told
    engine::Ref<engine::Camera> renderCamera;
    engine::Ref<engine::MeshRenderer> meshRenderer;

    // From now on the picture is seen, and the object is hidden.
    void Take(engine::SceneObject& what);
    void Release(); // nothing is seen any more

    const engine::MaterialPtr& GetMaterial() const { return meshRenderer->material; }
    const engine::RenderTexturePtr& GetTexture() const { return targetCamera->target; }
};

engine::Ref<CameraTargetDelegate> AddCameraTargetDelegate(const engine::Builder& build,
                                                          engine::Ref<engine::Camera> renderCamera);

} // namespace classic
