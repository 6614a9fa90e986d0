/*
 * Keeps the open pop-ups on a stack, makes each from the template added for its type, and moves
 * one blocker so that it lies directly beneath the top one. Opening deals with the former top,
 * pushes the new entry, places the blocker and then lets the pop-up appear, at once or after its
 * delay. Closing takes the entry off first and uncovers the next; the blocker follows when
 * PopupBase reports through OnPopupTerminate that the hide animation has ended. Refresh, Show and
 * the events can open or close pop-ups themselves, so the stack is looked at anew after such
 * calls.
 */
#include "core/popups/popup_system.h"

#include <algorithm>
#include <map>

#include "core/popups/popup_dark_effect.h"
#include "core/popups/popup_lite_message.h"
#include "core/scenes/overlay.h"
#include "engine/lists.h"
#include "engine/ui/builder.h"

namespace Popup {

using engine::Ref;
using game::PopupType;

namespace {

struct Table {
    std::map<PopupType, engine::Template<PopupBase>> templates;
};
Table& PopupTable() { return engine::App::Get().Own<Table>(); }

// Two quick touches outside close one pop-up, not the one below it too.
constexpr double DeafAfterClose = 0.5;

// While it disappears, touches go through it to the blocker, which still lies beneath it.
void SendAway(Ref<PopupBase> popup, bool forceDestroying) {
    popup->canvasGroup->blocksTouches = false;
    popup->Close(forceDestroying);
}

} // namespace

void AddPopup(PopupType type, engine::Template<PopupBase> what) {
    PopupTable().templates.insert_or_assign(type, std::move(what));
}

// ---- opening

PopupOpenBuilder& PopupOpenBuilder::SetType(PopupType value) {
    type = value;
    return *this;
}

PopupOpenBuilder& PopupOpenBuilder::SetCurrentPopupBehaviour(CurrentPopupBehaviour value) {
    currentPopupBehaviour = value;
    return *this;
}

PopupOpenBuilder& PopupOpenBuilder::SetBackgroundEffectEnabled(bool value) {
    backgroundEffectEnabled = value;
    return *this;
}

PopupOpenBuilder& PopupOpenBuilder::SetBackBlockerEvent(engine::Callback<> value) {
    backBlockerEvent = std::move(value);
    return *this;
}

PopupOpenBuilder& PopupOpenBuilder::SetDelayTime(float seconds) {
    delayTime = seconds;
    return *this;
}

Ref<PopupBase> PopupOpenBuilder::Open() const {
    const auto system = PopupSystem::Instance();
    return system ? system->Open(*this) : Ref<PopupBase>();
}

Ref<PopupBase> Open(PopupType type, const OpenOptions& options) {
    const auto system = PopupSystem::Instance();
    return system ? system->ShowPopup(type, options.current, options.closesOutside, options.hasBackground,
                                      options.delay)
                  : Ref<PopupBase>();
}

PopupOpenBuilder PopupSystem::GetOpenBuilder() {
    PopupOpenBuilder request;
    // This event closes whatever is on top when the touch comes, not a particular pop-up. A
    // builder made without this method has an empty one.
    request.backBlockerEvent = {Instance(), &PopupSystem::ClosePopup};
    return request;
}

Ref<PopupBase> PopupSystem::ShowPopup(PopupType type, CurrentPopupBehaviour currentPopupBehaviour,
                                      bool exitByBackBlocker, bool enableBackgroundEffect, float delayTime) {
    PopupOpenBuilder request = GetOpenBuilder();
    request.SetType(type)
        .SetCurrentPopupBehaviour(currentPopupBehaviour)
        .SetBackgroundEffectEnabled(enableBackgroundEffect)
        .SetDelayTime(delayTime);
    if (!exitByBackBlocker) request.SetBackBlockerEvent({});
    return Open(request);
}

Ref<PopupBase> PopupSystem::Open(const PopupOpenBuilder& request) {
    const auto& templates = PopupTable().templates;
    const auto found = templates.find(request.type);
    // This comes before the present top pop-up is put aside, so a request that fails here leaves
    // the stack as it was.
    if (found == templates.end()) {
        engine::LogWarning("Nobody has added the pop-up {}", int(request.type));
        return {};
    }
    if (!rootTransform) return {};

    Ref<PopupBase> popup = engine::Instantiate(found->second, rootTransform->object);
    if (!popup) return {};
    popup->type = request.type;
    const bool isDelayed = request.delayTime > 0;
    if (isDelayed) popup->object->SetActive(false);
    // Listeners hear this before the stack changes: TopPopup() still gives the former one.
    showPopupEvent(popup);

    if (!popupInfoStack.empty()) PutAside(request.currentPopupBehaviour);
    // It has to be on the stack before it appears, since Appear and AppearLater look it up there.
    // A waiting one counts as well, so the blocker is active during the delay.
    popupInfoStack.push_back(
        {request.type, popup, request.backgroundEffectEnabled, request.backBlockerEvent, isDelayed});
    PlaceBlocker();
    if (isDelayed)
        Run(AppearLater(popup, request.delayTime));
    else
        Appear(popup);
    return popup;
}

void PopupSystem::PutAside(CurrentPopupBehaviour behaviour) {
    const PopupInfo top = popupInfoStack.back();
    // CanClose isn't asked here, and no close event tells of it.
    if (behaviour == CurrentPopupBehaviour::Close) {
        popupInfoStack.pop_back();
        if (top.instance) SendAway(top.instance, true);
    } else if (behaviour == CurrentPopupBehaviour::HideTemporary || top.isWaiting) { // it begins when seen
        // A waiting pop-up is hidden even with KeepShowing. Say it has a delay of 2 s and another
        // opens after 1 s: at 2 s AppearLater only clears isWaiting, and Uncover shows it once the
        // other one closes. If that closes at 1.5 s, Uncover clears isHidden and AppearLater shows
        // it at 2 s.
        popupInfoStack.back().isHidden = true;
        if (top.instance && !top.isWaiting) SendAway(top.instance, false);
    }
}

engine::Routine PopupSystem::AppearLater(Ref<PopupBase> popup, float delay) {
    co_await engine::Seconds{delay};
    // Looked up only after the wait: the stack may have changed meanwhile, which would make an
    // older pointer invalid.
    PopupInfo* info = Find(popup);
    if (!info) co_return; // it was closed meanwhile
    info->isWaiting = false;
    if (info->isHidden) co_return;
    popup->object->SetActive(true);
    Appear(popup);
}

void PopupSystem::Appear(Ref<PopupBase> popup) {
    popup->Refresh();
    popup->Show();
    // Show may have closed it again; then neither background nor sound follows.
    if (!Find(popup)) return;
    bgEffect->SetActive(popupInfoStack.back().enableBackgroundEffect); // Show may have opened another one
    playSFXOnShowEvent(popup->type);
}

// ---- closing

void PopupSystem::ClosePopup() {
    if (popupInfoStack.empty()) return;
    const PopupInfo closed = popupInfoStack.back();
    if (closed.instance && !closed.instance->CanClose()) return;
    // Off the stack before anyone is told, so that listeners which open a pop-up don't put aside
    // the one that closes.
    popupInfoStack.pop_back();
    backBlocker->deafUntil = engine::App::Get().clock.time + DeafAfterClose;
    closePopupEvent(closed.instance);
    if (closed.instance)
        SendAway(closed.instance, true);
    else
        PlaceBlocker(); // nobody else will tell that it has gone
    playSFXOnCloseEvent(closed.type);

    if (popupInfoStack.empty()) clearPopupEvent();
    // Any of them may have opened another one.
    if (popupInfoStack.empty())
        bgEffect->SetActive(false);
    else
        Uncover();
}

void PopupSystem::Close(PopupBase& popup) {
    const auto found = std::ranges::find_if(
        popupInfoStack, [&](const PopupInfo& info) { return info.instance.Get() == &popup; });
    if (found == popupInfoStack.end()) return;
    // The top one needs all that ClosePopup does. A lower one leaves without uncovering anything,
    // since the top stays the same.
    if (found + 1 == popupInfoStack.end()) return ClosePopup();
    if (!popup.CanClose()) return;
    popupInfoStack.erase(found);
    closePopupEvent(Ref(&popup));
    popup.Close(true);
}

void PopupSystem::Uncover() {
    PopupInfo& info = popupInfoStack.back();
    info.isHidden = false;
    // A copy: Refresh and Show below may open pop-ups, and a growing vector would leave info
    // dangling.
    const PopupInfo top = info;
    backBlocker->pointerDownAction = top.backBlockerPressedEvent;
    DarkenBeneathTop();
    if (top.isWaiting) return;
    bgEffect->SetActive(top.enableBackgroundEffect);
    if (!top.instance) return;
    // Still active means that it stayed visible, or that its hide animation isn't over. In the
    // second case OnPopupTerminate shows it again afterwards.
    if (top.instance->object->IsSetActive())
        top.instance->Refresh();
    else
        ShowAgain(top.instance);
}

void PopupSystem::ShowAgain(Ref<PopupBase> popup) {
    // SendAway has turned this off.
    popup->canvasGroup->blocksTouches = true;
    popup->object->SetActive(true);
    popup->Refresh();
    popup->Show();
}

void PopupSystem::OnPopupTerminate(const PopupBase& popup) {
    PlaceBlocker();
    if (popupInfoStack.empty() || popupInfoStack.back().instance.Get() != &popup) return;
    if (popupInfoStack.back().isHidden) return; // the one that hides it comes only now
    // It was uncovered before it had quite disappeared.
    if (!popup.object->IsDying()) ShowAgain(popupInfoStack.back().instance);
}

void PopupSystem::CloseAllPopupsImmediately() {
    CloseAll();
    // A pop-up that opened during CloseAll keeps its background.
    if (bgEffect && popupInfoStack.empty()) bgEffect->SetActiveImmediately(false);
}

void PopupSystem::CloseAllPopups() {
    CloseAll();
    if (bgEffect && popupInfoStack.empty()) bgEffect->SetActive(false);
}

void PopupSystem::CloseAll() {
    const std::vector<PopupInfo> closed = std::exchange(popupInfoStack, {}); // one may open another one
    for (size_t i = closed.size(); i-- > 0;)
        if (closed[i].instance) SendAway(closed[i].instance, true);
    PlaceBlocker();
}

// ---- the blocker and the background

void PopupSystem::PlaceBlocker() {
    if (!backBlocker) return;
    backBlocker->pointerDownAction =
        IsShowingPopup() ? popupInfoStack.back().backBlockerPressedEvent : engine::Callback<>();
    engine::SceneObject& blocker = *backBlocker->object;
    if (Ref<PopupBase> popup = TopPopup()) {
        // Directly beneath it.
        const int top = popup->object->SiblingIndex();
        // Taking the blocker out shifts those after it down by one. With blocker 0, A 1 and B 2 on
        // top it goes to 1, which gives A 0, blocker 1, B 2. If A at 0 is then the top, the
        // blocker at 1 goes to 0 and A moves to 1.
        blocker.SetSiblingIndex(blocker.SiblingIndex() < top ? top - 1 : top);
    }
    DarkenBeneathTop();
    blocker.SetActive(IsShowingPopup());
}

// A pop-up that stays visible beneath the top one is darkened like the game.
void PopupSystem::DarkenBeneathTop() const {
    const auto& stack = popupInfoStack;
    if (stack.empty()) return blockerEffect->SetActiveImmediately(false);
    // Only the entry directly beneath counts. The index size() - 2 is reached with two or more
    // entries only, as the first condition guards it.
    blockerEffect->SetActive(stack.size() > 1 && stack.back().enableBackgroundEffect &&
                             !stack[stack.size() - 2].isHidden);
}

Ref<PopupBase> PopupSystem::TopPopup() const {
    return popupInfoStack.empty() ? Ref<PopupBase>() : popupInfoStack.back().instance;
}

void PopupSystem::SetBackBlockerPressedEventOfCurrentPopup(engine::Callback<> action) {
    if (popupInfoStack.empty()) return;
    // Kept in the entry as well, because PlaceBlocker and Uncover take the blocker's action from
    // there.
    popupInfoStack.back().backBlockerPressedEvent = action;
    backBlocker->pointerDownAction = std::move(action);
}

void PopupSystem::ForceBackgroundEffectActive(bool flag) {
    if (bgEffect) bgEffect->SetActive(flag);
}

PopupSystem::PopupInfo* PopupSystem::Find(Ref<PopupBase> popup) {
    return popup ? engine::FindIn(popupInfoStack, popup, &PopupInfo::instance) : nullptr;
}

// ---- how it is made

namespace {

Ref<PopupSystem> PopupSystemRecipe(engine::ui::Builder& build) {
    const engine::ui::Builder here(build.Child("PopupSystem"));
    auto system = here.Add<PopupSystem>();

    const auto canvas = game::AddOverlay(here, {.distance = 5000, .order = 100});
    system->popupCamera = canvas->camera;
    system->bgEffect = canvas.Make(game::PopupDarkEffectTemplate);
    const auto root = canvas.Empty({.name = "popups", .anchor = engine::ui::Fill});
    system->rootTransform = root;
    // A child of the same parent as the pop-ups: PlaceBlocker compares and sets places among these
    // siblings. Clear, yet there to catch touches.
    const auto blocker = root.Panel({.name = "blocker", .anchor = engine::ui::Fill, .color = engine::Clear});
    system->backBlocker = blocker.Add<BlockingImage>();
    // Gone by the time the blocker leaves the uncovered pop-up: when the one above it has disappeared.
    system->blockerEffect = blocker.Make(game::PopupDarkEffectTemplate);
    system->blockerEffect->disabledDuration = 0.1f;
    blocker.Hidden();
    const auto messages = canvas.Empty({.name = "messages", .anchor = engine::ui::Fill});
    messages.Make(game::PopupLiteMessageTemplate, {0, -250});
    system->addOnTransform = messages.Hidden();
    return system;
}

} // namespace

const engine::Template<PopupSystem> PopupSystemTemplate{"PopupSystem", PopupSystemRecipe};

} // namespace Popup
