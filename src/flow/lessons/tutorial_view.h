#pragma once

#include "effects/frames/bubble_image.h"
#include "engine/motion/animator.h"
#include "engine/ui/builder.h"
#include "flow/lessons/touch_panel.h"

namespace Match3 {

// What lessons draw on. It darkens the screen but for some holes; a hand points at what to do there, and a
// neighbour says it. It stands before everything else and keeps all touches; over the hole lies an invisible
// button, and a lesson hands the taps on it to what is seen below.
//
// Places are pixels of the screen. A lesson shows it, cuts the holes, and hides it when the player has done
// it.
class TutorialView : public engine::Component {
public:
    void Show();
    void Hide(bool keepActive = false); // if kept, it goes on keeping touches, unseen
    void SetInvisibleActive();          // only keeps touches

    // ---- what is to be done, in the player's language
    void SetText(const std::string& key);
    void SetTextColor(const std::string& key, const std::string& colorHex); // of what stands in parentheses

    // ---- where
    // A hole around something with the button over it, in place of the holes before. It follows the thing.
    // `padding` is how much larger it is, in units of the world in which the thing stands. False if the thing
    // can't be seen now; if it goes later, onTargetLost tells.
    bool HighlightTarget(engine::Ref<engine::SceneObject> target, engine::Vec2 padding);
    engine::Callback<> onTargetLost;
    void SetHandOnTrigger();
    void SetHand(engine::Vec2 screenPosition, std::string_view clip); // its finger's tip, or where it begins

    // Holes one by one. Several that overlap are one.
    engine::Ref<engine::ui::Image> PlaceSlotMask(engine::Vec2 screenPosition);
    // Over one cell and half of the next. The offset moves it by 15 reference pixels for each unit.
    engine::Ref<engine::ui::Image> PlaceSlotCombinedMask(engine::Vec2 screenPosition, engine::Vec2 offset,
                                                         float angle);
    engine::Ref<engine::ui::Image> PlaceCircleMask(engine::Vec2 screenPosition, float size); // 1: 256 wide
    // In the shape of a picture.
    engine::Ref<engine::ui::Image> PlaceImageMask(engine::Vec2 screenPosition,
                                                  engine::Ref<engine::ui::Image> targetImage);
    void ClearMasks();
    void SetTriggerInvisible(engine::Ref<engine::ui::Image> mask); // the button lies over that hole

    bool showSkipButton = false; // once it has faded in
    float fadeTime = 0.25f;
    float slotSize = 1; // of a cell, in units of the main camera

    // ---- its parts
    engine::Ref<game::TouchPanel> blockingPanel; // over the whole screen, but below the buttons
    engine::Ref<engine::ui::Button> triggerButton, skipButton;
    // The holes are white things before a dark camera, whose picture is multiplied with the screen's.
    engine::Ref<engine::Camera> maskCamera;
    engine::Ref<engine::ui::Canvas> canvas, canvasMask;
    engine::Ref<engine::ui::RawImage> rawImage;
    engine::Ref<engine::ui::Image> rim; // glows around the hole of HighlightTarget
    engine::Ref<engine::Animator> hand;
    engine::Ref<engine::ui::RectTransform> speaker; // the neighbour with the speech bubble
    engine::Ref<engine::ui::Image> character;
    engine::Ref<engine::ui::RectTransform> bubble;
    engine::Ref<game::BubbleImage> textBaseImage;
    engine::Ref<engine::ui::Text> tutorialText;

    void LateUpdate() override;

private:
    engine::Vec2 OnCanvas(engine::Vec2 screenPosition) const;
    engine::Ref<engine::ui::Image> PlaceMask(engine::Vec2 screenPosition, engine::Vec2 size);
    bool FollowTarget();
    void SetPartsActive(bool flag);
    bool FitMask(); // to the screen; false if it did already
    void SpeakBesideHoles();
    void PlaceBubble(float side);
    void ShowText();

    std::vector<engine::Ref<engine::ui::Image>> slotMasks;
    engine::Ref<engine::SceneObject> target; // of the hole that follows
    engine::Vec2 targetPadding{0};
    bool hasTarget = false, isHandOnTrigger = false;
};

// With cameras of its own, so that it fits every scene.
extern const engine::Template<TutorialView> TutorialViewTemplate;

} // namespace Match3
