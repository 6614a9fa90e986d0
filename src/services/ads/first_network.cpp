/*
 * Simulates an ad network: the unit's entry in the services file decides how long a load takes,
 * whether it fills and what it earns. Load hands a FullScreenAd to its answer, and that ad's Show
 * opens a panel and reports the outcome through events. A ViewAd reports loading and showing
 * through its own events instead. Both kinds need a shared_ptr owner, because their delayed steps
 * get at the object through it.
 */
#include "services/ads/first_network.h"

#include <cmath>

#include "services/ads/ad_panel.h"
#include "services/basics/answer_after.h"
#include "services/basics/services_file.h"

namespace game::FirstNetwork {
namespace {

AdUnit UnitOf(const std::string& id) { return ServicesFile::Current().Unit(id); }

// Revenue becomes whole micros, rounded to the nearest: 0.0125 gives 12500.
void Earn(Ad& ad) { ad.paid({.micros = std::llround(UnitOf(ad.adUnitId).revenue * 1e6)}); }

} // namespace

void Start(engine::Callback<> done) {
    AnswerAfter(0.2, [done] { done(); });
}

void Load(const std::string& adUnitId, Answer answer) {
    const float delay = UnitOf(adUnitId).delay;
    // With a negative delay the answer is never called, neither with an ad nor with a reason.
    if (delay < 0) return;
    AnswerAfter(delay, [=] {
        if (!UnitOf(adUnitId).fills) return answer(nullptr, "no fill");
        const auto ad = std::make_shared<FullScreenAd>();
        ad->adUnitId = adUnitId;
        answer(ad, "");
    });
}

void FullScreenAd::Show(AdFormat format, engine::Callback<> rewarded) {
    canShow = false;
    // It lives until it has told everything, even if nobody holds it any more.
    AnswerAfter(0, [=, me = shared_from_this()] {
        const AdUnit unit = UnitOf(me->adUnitId);
        // This ends the show: none of opened, seen, paid or closed follows a failure to present.
        if (!unit.presents) return me->failedToPresent("nothing to present");
        me->opened();
        me->seen();
        Earn(*me);
        const bool hasReward = format == AdFormat::REWARDED || format == AdFormat::REWARDED_INTERSTITIAL;
        // The reward comes before closed, so a listener to closed can already know whether it was
        // earned. It needs a rewarded format, an ad watched to its end and a unit that rewards.
        ShowAdPanel({me->adUnitId, unit.length, hasReward}, [=](AdPanelEnd end) {
            if (end.isClicked) me->clicked();
            if (hasReward && end.isWatched && unit.rewards) rewarded();
            me->closed();
        });
    });
}

ViewAd::ViewAd(AdFormat format, const std::string& id, const AdPlace& place)
    : view(AdView::Make(format, id, place)) {
    adUnitId = id;
}

ViewAd::~ViewAd() {
    if (view) engine::Destroy(view->object);
}

void ViewAd::Load() {
    // Subscribed here and not in the constructor, where shared_from_this would throw because no
    // shared_ptr owns the object yet.
    view->clicked += {shared_from_this(), [](ViewAd& me) { me.clicked(); }};
    const float delay = UnitOf(adUnitId).delay;
    if (delay < 0) return;
    // Held weakly, so a pending load doesn't keep an abandoned view alive; if it is gone by then,
    // no event comes.
    AnswerAfter(delay, [weak = weak_from_this()] {
        const auto me = weak.lock();
        if (!me) return;
        if (UnitOf(me->adUnitId).fills)
            me->loaded();
        else
            me->loadFailed("no fill");
    });
}

void ViewAd::Show() {
    if (view) view->Show();
    // Only the first Show counts as seen and earns; showing again after Hide just brings the view
    // back.
    if (std::exchange(wasSeen, true)) return;
    AnswerAfter(0, [weak = weak_from_this()] {
        if (auto me = weak.lock()) {
            me->seen();
            Earn(*me);
        }
    });
}

void ViewAd::Hide() {
    if (view) view->Hide();
}

void ViewAd::MoveTo(const AdPlace& place) {
    if (view) view->MoveTo(place);
}

} // namespace game::FirstNetwork
