#pragma once

#include "core/basics/float_range.h"
#include "core/scenes/input_handler.h"
#include "engine/curve.h"
#include "engine/draw/camera.h"
#include "engine/routine.h"

namespace ZVMatch3 {

class CameraSetups;

// Goes round the car as a finger drags it, drifts on after a flick, and moves to named places.
class CarCamera : public engine::Component {
public:
    struct Settings {
        std::string settingsName;
        float cameraDistance = 0; // negative: before the centre, looking at it
        FloatRange verticalAngleRange;
        float fov = 33;
        float startVerticalAngle = 0, startHorizontalAngle = 0;
        float horizontalAngleSpeed = 0, verticalAngleSpeed = 0; // degrees a pixel
        bool enableRotationCenter = false;                      // else it goes round its own object
        engine::Vec3 rotationCenter{0};
        bool changeAnglesAtStart = false;

        engine::Vec3 RotationCenter(const engine::SceneObject& parent) const {
            return enableRotationCenter ? rotationCenter : parent.Position();
        }

        bool operator==(const Settings&) const = default;
        FIELDS(settingsName, cameraDistance, verticalAngleRange, fov, startVerticalAngle,
               startHorizontalAngle, horizontalAngleSpeed, verticalAngleSpeed, enableRotationCenter,
               rotationCenter, changeAnglesAtStart)
    };
    struct InertiaSettings {
        float maxVelocity = 8, dragSpeed = 1, minInertia = 1, affinityToNew = 0.5f;
        engine::Vec2 GetInertia(engine::Vec2 displace) const;
        FIELDS(maxVelocity, dragSpeed, minInertia, affinityToNew)
    };
    struct BlendSettings {
        float blendDuration = 0;
        engine::Curve blendCurve;
        FIELDS(blendDuration, blendCurve)
    };
    struct AnimateIntoSettingsArguments {
        Settings newSettings;
        bool updateAngle = false; // or it stays on its side of the car
    };

    engine::Ref<engine::Camera> camera;
    engine::Ref<CameraSetups> cameraSetups;
    Settings settings;                   // where it usually is
    bool useSettingsStartAngles = false; // for who tries out its places: fingers don't turn it
    InertiaSettings inertiaSettings;

    struct {
        float horizontalAngle = 0, verticalAngle = 0;
    } state;

    void Init(engine::Ref<InputHandler> inputHandler);
    void SetStandardSettings() { AnimateIntoSettings({.newSettings = settings}); }

    void AnimateIntoSettings(const Settings& newSettings) {
        AnimateIntoSettings({newSettings, newSettings.changeAnglesAtStart});
    }

    void AnimateIntoSettings(const AnimateIntoSettingsArguments& arguments);
    // Goes to the place of that name, if the car has one.
    void AnimateIntoNamed(std::string_view name);

    // Once it has got there, it turns until what faces that way can be seen.
    void AnimateIntoSight(engine::Vec3 outwards) {
        inputState = {};
        animation = TurnIntoSight(std::move(animation), outwards);
    }

    const Settings* GetCarCamera(std::string_view name) const;
    void Move(engine::Vec2 distance);

    void Update() override;

private:
    void UpdateCameraPosition();
    void UpdateInputHandler();
    void UpdateInertia();
    engine::Routine Blend(AnimateIntoSettingsArguments to);
    engine::Routine TurnIntoSight(engine::Routine before, engine::Vec3 outwards);

    Settings usedSettings; // where it is now
    engine::Ref<InputHandler> inputHandler;
    struct {
        bool isDown = false;
        int touchId = 0;
        engine::Vec2 lastPosition{0}, inertia{0};
    } inputState;
    engine::Routine animation;
};

// Below the floor, at y = 0, this camera sees what is mirrored in it to the eyes of another.
class FloorMirror : public engine::Component {
public:
    engine::Ref<engine::Camera> camera, eye;
    void LateUpdate() override;
};

// A place for the camera, marked in the scene: it stands there and looks at a point.
class CameraSettings : public engine::Component {
public:
    engine::Ref<engine::Camera> camera;
    engine::Ref<engine::SceneObject> lookAtTransform;
    bool changeAnglesAtStart = true;

    std::optional<CarCamera::Settings> LoadSettings() const;
};

// Keeps its object turned towards another.
class CameraLookAt : public engine::Component {
public:
    engine::Ref<engine::SceneObject> lookAt;
    void Update() override;
};

// The parent of all markers.
class CameraSetups : public engine::Component {
public:
    std::vector<CarCamera::Settings> cameraSettings;
    std::string roomName; // the car's, whose list has more places

    const CarCamera::Settings* GetCarCamera(std::string_view cameraName) const;
    void LoadFromTransforms(); // reads the markers, and hides them
};

} // namespace ZVMatch3
