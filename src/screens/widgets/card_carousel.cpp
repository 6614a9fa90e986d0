/*
 * Shows a row of cards to choose from, and plays the change after one was passed and another
 * unlocked. Show stores the change and pushes the dialog; Enabled then fills the row from the
 * derived class's Contents and either starts that change or centers the active card. A tap goes
 * through the card's onChosen to Chosen, which hands the index to Choose and closes the dialog.
 * Update steps the animation and scales the cards by their distance from the middle.
 */
#include "screens/widgets/card_carousel.h"

#include <cmath>

#include "core/basics/frame_time.h"
#include "core/inventory/config_base.h"
#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "engine/motion/particles.h"
#include "match3/view/ground/board_order.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/dialogs/row.h"
#include "screens/stack/screen_stack.h"
#include "screens/widgets/said.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Ref;
using engine::Routine;
using engine::Vec3;

// ---- a card

void CarouselCard::Init(int newIndex, const Content& content) {
    index = newIndex;
    // Cards come from a pool, so a mark from an earlier use is hidden first. Passed goes before
    // locked: a passed card gets the tick even if isOpen is false, and one that is open but not
    // passed gets no mark.
    ZVUtil::Hide(widgetsToHide);
    if (content.isPassed)
        ZVUtil::Show(completeStyle);
    else if (!content.isOpen)
        ZVUtil::Show(lockedStyle);
    ZVUtil::ChangeText(titleLabel, Said(content.title));
    ZVUtil::ChangeText(descriptionLabel, Said(content.description));
    ZVUtil::SetSprite(mainImage, engine::GetSprite(content.picture));
}

// Overrides what Init has drawn, so that the unlocking starts from a locked card though the
// contents may already call it open.
void CarouselCard::ShowLocked() {
    ZVUtil::Hide(widgetsToHide);
    ZVUtil::Show(lockedStyle);
}

void CarouselCard::ShowOpenNotPassed() { ZVUtil::Hide(widgetsToHide); }

// Only starts the celebration; DoChangeAnimation waits for passAnimationDuration. The mark stays
// up afterwards.
void CarouselCard::ShowPassedAnimation() {
    ZVSoundSystem::Play(SFXType::ButtonConfirm);
    ZVUtil::Hide(widgetsToHide);
    ZVUtil::Show(passAnimation);
}

void CarouselCard::ShowUnlockAnimation() {
    ZVSoundSystem::Play(SFXType::BunnyOutOfHat);
    ZVUtil::Hide(widgetsToHide);
    ZVUtil::Show(unlockAnimation);
}

// ---- the row

void CardCarousel::Show(const ChangeArguments& arguments) {
    // Stored before the push, because Enabled takes it from here.
    changeArguments = arguments;
    PushDialog(*this, false);
}

void CardCarousel::Enabled() {
    ZVSoundSystem::Play(SFXType::RoomChange);
    // Fetched anew at each opening. Card indices are positions in this list, and Chosen relies on
    // that.
    contents = Contents();
    const int count = int(contents.size());
    FillRow(cardsPool, count, spacing, [&](CarouselCard& card, int i) {
        card.Init(i, contents[i]);
        card.onChosen = {this, &CardCarousel::Chosen};
    });
    // Wider than the screen by the way from the first card to the last, it can bring each into the middle.
    scroll->pageWidth = cardsPool.TemplateSize().x + spacing;
    // Only the way to travel counts: four cards of 620 with a spacing of 60 give 680 * 3 = 2040.
    // For one card or none it is 0, as max keeps it from going negative.
    scroll->content->SetSizeDelta({scroll->pageWidth * float(std::max(count - 1, 0)), 0});
    // An earlier opening may have been closed in the middle of its animation, which would have
    // left this shown.
    ZVUtil::Hide(stopInteractionWidget);
    animationEnumerator = {};
    // The exchange empties the stored change, so it plays once; an opening without a new one
    // centers the active card.
    if (auto change = std::exchange(changeArguments, std::nullopt)) {
        animationEnumerator = DoChangeAnimation(*change);
        animationEnumerator.Step();
    } else if (auto active = GetCard(ActiveIndex())) {
        CenterContainerToCenterChild(*active);
    }
}

Ref<CarouselCard> CardCarousel::GetCard(int index) const {
    // An index of -1 matches no card, since Init numbers them from 0. A change without a passed or
    // an unlocked card thus gets an empty reference.
    for (const auto& card : cardsPool.usedObjects)
        if (card->index == index) return card;
    return {};
}

void CardCarousel::Chosen(int index) {
    // A locked card only makes a sound, except in debug mode, where Choose gets its index too.
    if (!contents[index].isOpen && !game::ConfigBase::Instance().Debug())
        return ZVSoundSystem::Play(SFXType::CancelPress);
    ZVSoundSystem::Play(SFXType::FlyIn);
    Choose(index);
    PopDialog();
}

void CardCarousel::ButtonCallback_OnBack() {
    ZVSoundSystem::Play(SFXType::CancelPress);
    PopDialog();
}

void CardCarousel::CenterContainerToCenterChild(const CarouselCard& card) {
    ZVSoundSystem::Play(SFXType::RoomChange);
    const Vec3 at = cardsPool.parent->LocalPosition();
    // Moving the row by the negative x of the card brings the card to the middle: one at 680 puts
    // the row at -680.
    cardsPool.parent->SetLocalPosition({-card.object->LocalPosition().x, at.y, at.z});
}

// Not a coroutine itself: both ends are worked out at the call, and the lambda copies them because
// it outlives this function.
Routine CardCarousel::MoveCenterContainerToCenterChild(Ref<CarouselCard> card, float duration) {
    const Vec3 from = cardsPool.parent->LocalPosition(), to(-card->object->LocalPosition().x, from.y, from.z);
    return During(duration, [this, from, to](float share) {
        cardsPool.parent->SetLocalPosition(engine::Lerp(from, to, share));
    });
}

// Either card may be missing, and its part is then left out. The blocking widget is shown first
// and hidden last, so a new way out of here has to hide it as well.
Routine CardCarousel::DoChangeAnimation(ChangeArguments change) {
    ZVUtil::Show(stopInteractionWidget);
    const auto passed = GetCard(change.passed), unlocked = GetCard(change.unlocked);
    // Done before the wait for the other card, or this one could be seen open before its turn.
    if (unlocked) unlocked->ShowLocked();
    if (passed) {
        passed->ShowOpenNotPassed();
        CenterContainerToCenterChild(*passed);
        // Gives the centered card one frame without a mark before the celebration starts.
        co_await NextFrame{};
        passed->ShowPassedAnimation();
        co_await Wait(passed->passAnimationDuration);
    }
    if (unlocked) {
        co_await MoveCenterContainerToCenterChild(unlocked, 0.5f);
        unlocked->ShowUnlockAnimation();
        co_await Wait(unlocked->unlockAnimationDuration);
    }
    ZVUtil::Hide(stopInteractionWidget);
}

void CardCarousel::Update() {
    // Steps before the scaling, so that the sizes fit where the row stands in this frame.
    animationEnumerator.Step();
    for (const auto& card : cardsPool.usedObjects) {
        // Near is 1 in the middle and 0 from distanceToMinScale on, which must not be 0. With a
        // distance of 4, a card at x = 2 has 0.5 and is scaled to 0.985, halfway between 0.82 and
        // 1.15.
        const float near = std::max(1 - std::abs(card->object->Position().x) / distanceToMinScale, 0.0f);
        card->object->SetLocalScale(Vec3(engine::Lerp(minScale, maxScale, near)));
    }
}

// ---- how it looks

namespace {

namespace ui = engine::ui;

void AddStars(const ui::Builder& mark) {
    const auto stars = mark.Child("stars").Add<engine::ParticleSystem>();
    stars->object->SetLocalScale(Vec3(100)); // its units are the world's, not a canvas's
    stars->sortingOrder = BoardOrder::Panels + 1;
    stars->settings = {.picture = "icons/star",
                       .duration = 0.3f,
                       .bursts = {{0, 24, 24}},
                       .lifetime = {0.8f, 1.3f},
                       .speed = {2.5f, 5.5f},
                       .startSize = {0.25f, 0.5f},
                       .startAngle = {0, 360},
                       .gravity = 5,
                       .spin = {-180, 180},
                       .sizeOverLife = {{{0, 0, 0, 6}, {0.2f, 1}, {1, 0}}}};
}

Ref<CarouselCard> CardRecipe(ui::Builder& build) {
    auto place = build.Button({.name = "card", .picture = "ui/panel", .size = {620, 640}});
    auto card = place.Add<CarouselCard>();
    place.OnClick(card, &CarouselCard::Callback_OnClick);
    const auto picture =
        place.Image({.name = "picture", .at = {0, 84}, .size = {544, 400}, .keepsAspect = true});
    card->mainImage = picture;
    card->titleLabel = Popup::AddRibbon(place, {.text = " ", .width = 600, .hue = Popup::Hue::Blue});
    card->descriptionLabel = place.Text({.name = "description",
                                         .text = " ",
                                         .at = {0, -190},
                                         .size = {540, 130},
                                         .fontSize = 42,
                                         .color = BoardInk});
    // Makes one mark and enters it in widgetsToHide. The Show methods rely on that list: a mark
    // that isn't in it would stay on beside the next one.
    const auto state = [&](const char* name, const char* icon, engine::Vec2 at, float size,
                           bool shines = false) {
        auto mark = place.Empty({.name = name, .at = at});
        if (shines) Popup::AddGlow(mark, {0, 0}, 300, {1, 0.85f, 0.4f, 1});
        mark.Image({.picture = icon, .size = {size, size}});
        card->widgetsToHide.push_back(&mark.Object());
        return mark;
    };
    // The picture's upper right corner is at (272, 284), so the marks are centered 28 to the left
    // of it and 58 below.
    constexpr engine::Vec2 corner(244, 226); // of the picture, which is to be seen whole
    card->lockedStyle = state("locked", "icons/lock", {0, 84}, 170);
    card->completeStyle = state("complete", "ui/mark_tick", corner, 110);
    const auto passing = state("passing", "ui/mark_tick", corner, 130, true);
    AddStars(passing);
    card->passAnimation = passing;
    card->unlockAnimation = state("unlocking", "icons/star", corner, 150, true);
    ZVUtil::Hide(card->widgetsToHide);
    return card;
}

} // namespace

// Fills in the scroll view and the pool that Enabled uses unchecked, so it has to run before the
// carousel is enabled.
void BuildCarousel(const ui::Builder& place, CardCarousel& carousel, const std::string& titleKey) {
    AddGarden(place, DayTime::Evening);
    Popup::AddRibbon(place, {.key = titleKey, .at = {0, -90}, .width = 760, .hue = Popup::Hue::Red});
    const auto cards = place.Panel({.name = "cards", .anchor = ui::Fill, .color = engine::Clear});
    const auto row = cards.Empty({.name = "row", .at = {0, -80}, .anchor = ui::FillMiddle});
    carousel.scroll = cards.Add<ui::ScrollView>();
    carousel.scroll->horizontal = true;
    carousel.scroll->vertical = false;
    // The scroll view and the centering move the same object, as the row is also the parent of the
    // pool's cards.
    carousel.scroll->content = row;
    carousel.cardsPool.parent = &row.Object();
    carousel.cardsPool.prefab = engine::Template<CarouselCard>("card", CardRecipe);
    const auto close = Popup::AddCloseButton(place, {-90, -90});
    close.OnClick(Ref(&carousel), &CardCarousel::ButtonCallback_OnBack);
    CloseOnBack(place, close);
    // Added last, so that it lies over the cards and the close button while it is shown.
    carousel.stopInteractionWidget =
        place.Panel({.name = "wait", .anchor = ui::Fill, .color = engine::Clear}).Hidden();
}

} // namespace ZVMatch3
