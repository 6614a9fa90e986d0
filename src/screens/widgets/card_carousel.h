#pragma once

#include "core/scenes/component_pool.h"
#include "engine/ui/builder.h"

// A row of cards, one for each room or car, that a finger moves. After one was completed its card celebrates,
// the row slides on, and the next one is unlocked.
namespace ZVMatch3 {

class CarouselCard : public engine::Component {
public:
    struct Content {
        std::string title, description, picture;
        bool isPassed = false, isOpen = false;
    };

    engine::Ref<engine::ui::Text> titleLabel, descriptionLabel;
    engine::Ref<engine::ui::Image> mainImage;
    std::vector<engine::Ref<engine::SceneObject>> widgetsToHide; // the marks of the next line
    engine::Ref<engine::SceneObject> lockedStyle, completeStyle, unlockAnimation, passAnimation;
    float unlockAnimationDuration = 0.2f, passAnimationDuration = 1.4f;
    int index = 0;
    engine::Callback<int> onChosen; // with its index

    void Init(int index, const Content& content);
    void ShowLocked();
    void ShowOpenNotPassed();
    void ShowPassedAnimation();
    void ShowUnlockAnimation();
    void Callback_OnClick() { onChosen(index); }
};

class CardCarousel : public engine::Component {
public:
    struct ChangeArguments {
        int passed = -1, unlocked = -1; // -1: none
    };

    ComponentPool<CarouselCard> cardsPool; // its parent is the row that moves
    engine::Ref<engine::ui::ScrollView> scroll;
    float spacing = 60;
    float maxScale = 1.15f, minScale = 0.82f, distanceToMinScale = 4; // the middle one is the largest
    engine::Ref<engine::SceneObject> stopInteractionWidget;

    void Show(const ChangeArguments& arguments); // pushes itself
    void Enabled() override;
    void Update() override;
    void ButtonCallback_OnBack();

protected:
    virtual std::vector<CarouselCard::Content> Contents() = 0;
    virtual int ActiveIndex() = 0;
    virtual void Choose(int index) = 0; // an open one

private:
    engine::Ref<CarouselCard> GetCard(int index) const;
    void Chosen(int index);
    void CenterContainerToCenterChild(const CarouselCard& card);
    engine::Routine MoveCenterContainerToCenterChild(engine::Ref<CarouselCard> card, float duration);
    engine::Routine DoChangeAnimation(ChangeArguments change);

    std::vector<CarouselCard::Content> contents;
    std::optional<ChangeArguments> changeArguments; // of the next opening
    engine::Routine animationEnumerator;
};

void BuildCarousel(const engine::ui::Builder& place, CardCarousel& carousel, const std::string& titleKey);

} // namespace ZVMatch3
