/*
 * Turns an object and its children into one flat picture that hangs in front of the render camera.
 * Take draws them once into a texture, hides them and shows the texture on a quad; Release hides
 * the quad and lets go of the texture. AddCameraTargetDelegate builds the second camera and the
 * quad, and has to run before either.
 */
#include "classic/scene/camera_target_delegate.h"

#include "classic/content/look.h"
#include "engine/draw/screen.h"

namespace classic {

using engine::Ref;

void CameraTargetDelegate::Take(engine::SceneObject& what) {
    constexpr int layer = 30; // nothing else is there
    const engine::Screen& screen = engine::Screen::Get();
    targetCamera->target = std::make_shared<engine::RenderTexture>(screen.width, screen.height, true);
    targetCamera->size = renderCamera->size;
    targetCamera->layers = 1u << layer;
    const int before = what.layer;
    // The second camera sees this layer alone, so the object moves there just for the one drawing.
    // It must still be active then, which is why it is hidden only afterwards.
    what.SetLayerOfAll(layer);
    targetCamera->Render();
    what.SetLayerOfAll(before);
    what.SetActive(false);

    // The size of a camera is half the height it sees. With size 400 and an aspect of 4:3 the quad
    // becomes 800 high and about 1067 wide, which fills the view.
    const float height = 2 * renderCamera->size;
    meshRenderer->object->SetLocalScale({height * renderCamera->Aspect(), height, 1});
    GetMaterial()->SetMainTexture(GetTexture());
    GetMaterial()->SetMainColor(engine::White);
    meshRenderer->object->SetActive(true);
}

// The object that was taken stays hidden; showing it again is up to the caller.
void CameraTargetDelegate::Release() {
    meshRenderer->object->SetActive(false);
    GetMaterial()->SetMainTexture(nullptr);
    targetCamera->target = nullptr;
}

Ref<CameraTargetDelegate> AddCameraTargetDelegate(const engine::Builder& build,
                                                  Ref<engine::Camera> renderCamera) {
    auto delegate = build.Add<CameraTargetDelegate>();
    delegate->renderCamera = renderCamera;
    const auto eye = build.Child("target camera").Add<engine::Camera>();
    // Switched off, it draws only when Take calls Render.
    eye->SetEnabled(false);
    eye->farthest = renderCamera->farthest;
    // Where the object leaves gaps the picture stays clear, and the scene behind shows through.
    eye->background = engine::Clear;
    delegate->targetCamera = eye;

    const engine::Builder picture =
        build.Child("picture").At({0, 0, -renderCamera->object->LocalPosition().z});
    const auto quad = picture.Add<engine::MeshRenderer>();
    // One unit wide and high around its middle, so that the scale set in Take is the size in the
    // scene.
    quad->mesh->vertices = {{-0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}};
    quad->mesh->uv = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    quad->mesh->triangles = {{0, 1, 2, 0, 2, 3}};
    quad->material = std::make_shared<engine::Material>();
    quad->sortingOrder = PieceOrder;
    picture.Object().SetActive(false);
    delegate->meshRenderer = quad;
    return delegate;
}

} // namespace classic
