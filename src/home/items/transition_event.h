#pragma once

#include "core/basics/event_dispatcher.h"

namespace Decor {

// What the views of the home tell each other, on a bus of their own.
// GameUITransitionDirector knows who leaves and who comes.
enum class UITransitionEventId {
    ItemInfoOpen = 0,            // the purchase icon of an item was tapped
    ItemInfoUnlockConfirmed = 1, // it is being paid for
    ItemInfoUnlockFailed = 2,
    ItemInfoClose = 3,
    ShowVariant = 4, // choose a look
    ApplyOrExitVariant = 5,
    ShowEdit = 6,
    HideEdit = 7,
    ShowRoomView = 8,
    HideRoomView = 9,
    ShowDialog = 10,
    HideDialog = 11,
};

using UITransitionBus = game::EventDispatcher<UITransitionEventId>;

inline void Raise(UITransitionEventId event) { UITransitionBus::Instance().NotifyEvent(event); }

} // namespace Decor
