/*
 * Shows won stars and coins as heaps in a row and sends them to their counters after a touch. Show
 * fills the row from a pool and starts InAnimation, which Update steps once a frame.
 * Callback_OnClick puts TravelToAnimation in its place, and that one hides the object and calls
 * onComplete. Both routines share the pool's used objects and the two flags, which let a touch
 * through once, after all have appeared. The recipes at the end build the tap area, the row and
 * the heaps.
 */
#include "screens/widgets/money_pickup_animation.h"

#include <algorithm>

#include "core/basics/frame_time.h"
#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/texts/custom_localization.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/dialogs/row.h"
#include "screens/stack/screen_settings.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec3;

namespace {

constexpr int MostIcons = 100; // in a heap: more can't be told apart

// One lies in the middle, more lie all over the place.
void Heap(ComponentPool<engine::ui::Image>& icons, int count) {
    // Half the size of the parent, as places are counted from its middle: a parent of 150 by 120
    // gives x from -75 to 75 and y from -60 to 60.
    const engine::Vec2 room = engine::ui::RectTransform::Of(*icons.parent)->Size() / 2.0f;
    auto& random = engine::App::Get().freeRandom;
    icons.Clear();
    for (int i = 0; i < count; i++)
        icons.Next()->object->SetLocalPosition(
            count == 1 ? Vec3(0) : Vec3(random.Range(-room.x, room.x), random.Range(-room.y, room.y), 0));
    // The pool keeps its icons between calls, so those left from a larger heap have to be hidden.
    icons.HideNotUsed();
}

// It grows, then nods up and down.
float ScaleAfter(float time, const MoneyPickupAnimationSettings& s) {
    if (time < s.inAnimationDuration) return s.inScaleCurve.Eval(Share(time, s.inAnimationDuration));
    const float up = ThereAndBack(time - s.inAnimationDuration, s.bobDuration);
    // The curve moves the scale between 1 and bobScale: with a bobScale of 1.2, a curve value of
    // 0.5 gives 1.1.
    return 1 + (s.bobScale - 1) * s.bobCurve.Eval(up);
}

} // namespace

const MoneyPickupAnimationSettings& MoneyPickupAnimation::Settings() {
    return ScreenSettings::Get().moneyPickupAnimationSettings;
}

// Sets up one pooled element completely, since it may have shown the other style before. The
// position is also kept as the start of the later flight. Stars are labelled with a word, coins
// with their number.
void MoneyPickupAnimationMoney::Init(Vec3 position, Style shownStyle, int count) {
    style = shownStyle;
    startLocalPosition = position;
    object->SetLocalPosition(position);
    ZVUtil::ChangeText(bottomLabel, style == Style::Star ? game::CustomLocalization::Get("design_star")
                                                         : std::to_string(count));
    ZVUtil::SetActive(starStyle, style == Style::Star);
    ZVUtil::SetActive(coinStyle, style == Style::Coin);
    // Only the heap of the chosen style is laid out; the other is hidden along with its style
    // object. The cap concerns the icons alone: 250 coins lie there as 100 icons, while the label
    // still says 250.
    for (StylePool& each : stylePools)
        if (each.style == style) Heap(each.pool, std::min(count, MostIcons));
}

void MoneyPickupAnimation::Show(const ShowParams& params) {
    showParams = params;
    // Both flags start anew, or a second Show would take over the finished state of the first and
    // ignore or misjudge touches.
    isInAnimationComplete = isInTranslateAnimation = false;
    std::vector<std::pair<Money::Style, int>> elements;
    // Stars go before coins, so they also appear and leave first. A count of zero or less adds no
    // element.
    if (params.numberOfStars > 0) elements.emplace_back(Money::Style::Star, params.numberOfStars);
    if (params.numberOfCoins > 0) elements.emplace_back(Money::Style::Coin, params.numberOfCoins);

    object->SetActive(true);
    coinPool.Clear();
    for (size_t i = 0; i < elements.size(); i++) {
        const auto money = coinPool.Next();
        const float x = PlaceInRow(int(i), int(elements.size()), elementWith, 0);
        money->Init({x, 0, 0}, elements[i].first, elements[i].second);
        ZVUtil::Hide(money); // until it is its turn
    }
    coinPool.HideNotUsed();
    animationEnumerator = InAnimation();
    // The first step is made here, so the start doesn't have to wait for the next Update.
    animationEnumerator.Step();
}

// Never ends by itself: after growing, the elements go on nodding until a touch replaces the
// routine or a new Show starts another.
engine::Routine MoneyPickupAnimation::InAnimation() {
    const MoneyPickupAnimationSettings s = Settings();
    const auto all = coinPool.usedObjects;
    // The total delay is shared out among the elements: 0.4 s for two makes the second start 0.2 s
    // after the first. An empty row counts as one, to avoid dividing by zero.
    const float delay = s.totalDelayForInAnimationIndexes / float(std::max<size_t>(all.size(), 1));
    for (float time = 0;; time += FrameTime()) {
        // Worked out anew in each frame: it stays true only if every element has finished growing.
        // With an empty row it is true at once.
        isInAnimationComplete = true;
        for (size_t i = 0; i < all.size(); i++) {
            const float since = time - delay * float(i), scale = ScaleAfter(since, s);
            isInAnimationComplete &= since >= s.inAnimationDuration;
            ZVUtil::Show(all[i]);
            all[i]->object->SetLocalScale({scale, scale, 1});
        }
        co_await engine::NextFrame{};
    }
}

void MoneyPickupAnimation::Callback_OnClick() {
    if (!isInAnimationComplete || isInTranslateAnimation) return;
    isInTranslateAnimation = true;
    // The assignment drops the nodding routine, so the two never set the same scales. The next
    // Update takes the first step of the flight.
    animationEnumerator = TravelToAnimation();
}

engine::Routine MoneyPickupAnimation::TravelToAnimation() {
    const MoneyPickupAnimationSettings s = Settings();
    const auto all = coinPool.usedObjects;
    const float delay = s.totalDelayForIndexes / float(std::max<size_t>(all.size(), 1));
    // Brings a counter's position into the coordinates of the row, in which startLocalPosition is
    // kept too. Without a counter the element flies to the row's origin.
    const auto placeOf = [this](Ref<engine::SceneObject> counter) {
        return counter ? coinPool.parent->ToLocal(counter->Position()) : Vec3(0);
    };
    const Vec3 stars = placeOf(showParams.starDestinationTransform),
               coins = placeOf(showParams.coinDestinationTransform);
    // A touch can come in the middle of a nod, so the flight shrinks from the present scale and
    // doesn't jump.
    for (const auto& money : all) money->startTravelScale = money->object->LocalScale();
    bool isOnItsWay = true;
    for (float time = 0; isOnItsWay; time += FrameTime()) {
        isOnItsWay = false;
        for (size_t i = 0; i < all.size(); i++) {
            Money& money = *all[i];
            const float since = time - delay * float(i), share = Share(since, s.travelDuration);
            // One element still travelling keeps the loop going. In the last pass all are at their
            // end, and the loop is left without waiting another frame. An empty row ends in its
            // first pass.
            isOnItsWay |= since < s.travelDuration;
            money.object->SetLocalPosition(engine::LerpUnclamped(
                money.startLocalPosition, money.style == Money::Style::Star ? stars : coins,
                s.travelCurve.Eval(share)));
            money.object->SetLocalScale(engine::LerpUnclamped(money.startTravelScale,
                                                              {s.travelEndScale, s.travelEndScale, 0},
                                                              s.travelScaleCurve.Eval(share)));
        }
        if (isOnItsWay) co_await engine::NextFrame{};
    }
    // Hidden before the callback, so onComplete finds the animation already gone.
    object->SetActive(false);
    engine::Call(showParams.onComplete);
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

// The picture is chosen by a template argument, so each version takes nothing but the builder, as
// the pools' recipes do.
template <bool isStar>
Ref<ui::Image> IconRecipe(ui::Builder& build) {
    return build.Image({.picture = isStar ? "icons/star" : "icons/coin", .size = {84, 84}});
}

Ref<MoneyPickupAnimationMoney> MoneyRecipe(ui::Builder& build) {
    using Style = MoneyPickupAnimationMoney::Style;
    auto place = build.Empty({.name = "money", .size = {280, 300}});
    auto money = place.Add<MoneyPickupAnimationMoney>();
    const auto addStyle = [&](const char* name, Style style, auto recipe, engine::Color glow) {
        auto heap = place.Empty({.name = name, .at = {0, 30}});
        Popup::AddGlow(heap, {0, 0}, 420, glow);
        const auto icons = heap.Empty({.name = "icons", .size = {150, 120}});
        // Another emplace_back may move the vector's elements, so this reference is used only
        // here, before the next style is added.
        auto& pool = money->stylePools.emplace_back(style).pool;
        // The size of this parent is the room over which Heap spreads the icons.
        pool.parent = icons;
        pool.prefab = engine::Template<ui::Image>(name, recipe);
        return heap;
    };
    money->starStyle = addStyle("stars", Style::Star, IconRecipe<true>, {1, 0.8f, 0.3f, 1});
    money->coinStyle = addStyle("coins", Style::Coin, IconRecipe<false>, {1, 0.6f, 0.2f, 1});
    money->bottomLabel = place.Text({.name = "count",
                                     .text = "0",
                                     .at = {0, -104},
                                     .size = {280, 80},
                                     .fontSize = 66,
                                     .style = Popup::Letters(Hue::Ink)});
    return money;
}

// A touch anywhere sends them off.
Ref<MoneyPickupAnimation> Recipe(ui::Builder& build) {
    const auto place = AddTapArea(build, "money");
    auto animation = place.Add<MoneyPickupAnimation>();
    place.OnClick(animation, &MoneyPickupAnimation::Callback_OnClick);
    animation->coinPool.parent = place.Empty({.name = "row"});
    animation->coinPool.prefab = {"Money", MoneyRecipe};
    animation->elementWith = 330;
    return animation;
}

} // namespace

const engine::Template<MoneyPickupAnimation> MoneyPickup{"MoneyPickupAnimation", Recipe};

} // namespace ZVMatch3
