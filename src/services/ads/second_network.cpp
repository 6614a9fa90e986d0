/*
 * Plays an ad network inside the game, with the services file deciding for each ad unit how loads
 * and shows turn out. Full-screen ads go from Load into `ready` and are taken out by Show; banners
 * and rectangles live in `views` from CreateView to DestroyView. Results of loading and showing go
 * through AnswerAfter, so callers hear of them in a later frame through the events of the format.
 */
#include "services/ads/second_network.h"

#include "services/ads/ad_panel.h"
#include "services/basics/answer_after.h"
#include "services/basics/services_file.h"

namespace game {
namespace {

AdUnit UnitOf(const std::string& id) { return ServicesFile::Current().Unit(id); }

AdInfo InfoOf(AdFormat format, const std::string& id) {
    return {.adUnitId = id,
            .format = std::string(engine::NameOf(format)),
            .revenue = UnitOf(id).revenue,
            .networkName = "stand-in"};
}

} // namespace

void SecondNetwork::Start() {
    AnswerAfter(0.4, [this] {
        isInitialized = true;
        initialized();
    });
}

void SecondNetwork::AnswerLoad(AdFormat format, const std::string& id, std::function<void()> filled) {
    const float delay = UnitOf(id).delay;
    // A negative delay means that the load is never answered, neither as loaded nor as failed.
    if (delay < 0) return;
    AnswerAfter(delay, [=, this] {
        // The unit is looked up again here, so a change to the settings during the delay still
        // counts.
        if (!UnitOf(id).fills) return Of(format).loadFailed(id, "no fill");
        // This comes before the event, so that IsReady is already true for a listener that wants
        // to show the ad at once.
        filled();
        Of(format).loaded(id, InfoOf(format, id));
    });
}

void SecondNetwork::Load(AdFormat format, const std::string& id) {
    AnswerLoad(format, id, [this, id] { ready.insert(id); });
}

void SecondNetwork::Show(AdFormat format, const std::string& id) {
    // The ad is used up right away, even if it then fails to present; the next Show needs another
    // Load.
    ready.erase(id);
    AnswerAfter(0, [=, this] {
        const AdUnit unit = UnitOf(id);
        if (!unit.presents) return Of(format).displayFailed(id, "nothing to present");
        const AdInfo info = InfoOf(format, id);
        Of(format).displayed(id, info);
        Of(format).paid(id, info);
        const bool hasReward = format == AdFormat::REWARDED;
        ShowAdPanel({id, unit.length, hasReward}, [=, this](AdPanelEnd end) {
            if (end.isClicked) Of(format).clicked(id, info);
            // A reward needs a rewarded format, an ad watched to its end and a unit that grants
            // it. It is told before hidden, so listeners know of it by the time the ad closes.
            if (hasReward && end.isWatched && unit.rewards) Of(format).rewarded(id, info);
            Of(format).hidden(id, info);
        });
    });
}

void SecondNetwork::CreateView(AdFormat format, const std::string& id, const AdPlace& place) {
    // An id has one view at most. Without this the old one would stay on the screen with nothing
    // left to reach it.
    DestroyView(id);
    const auto view = AdView::Make(format, id, place);
    views[id] = view;
    view->clicked += [=, this] { Of(format).clicked(id, InfoOf(format, id)); };
    AnswerLoad(format, id, [=, this] {
        if (format == AdFormat::BANNER) RefreshLater(format, id);
    });
}

// Banners bring another ad from time to time, for as long as they are there.
void SecondNetwork::RefreshLater(AdFormat format, const std::string& id) {
    // The view itself is captured, not looked up by id later. Once it is destroyed its refreshing
    // ends, even if a new view has taken over the id.
    AnswerAfter(30, [=, this, view = views[id]] {
        if (!view) return;
        Of(format).loaded(id, InfoOf(format, id));
        // A hidden banner still gets new ads but earns nothing for them.
        if (view->object->IsActive()) Of(format).paid(id, InfoOf(format, id));
        RefreshLater(format, id);
    });
}

void SecondNetwork::MoveView(const std::string& id, const AdPlace& place) {
    // Looking up an unknown id adds an empty entry, so the check is needed for that case too.
    if (auto view = views[id]) view->MoveTo(place);
}

void SecondNetwork::ShowView(AdFormat format, const std::string& id) {
    const auto view = views[id];
    if (!view) return;
    view->Show();
    AnswerAfter(0, [=, this] { Of(format).paid(id, InfoOf(format, id)); });
}

void SecondNetwork::HideView(const std::string& id) {
    if (auto view = views[id]) view->Hide();
}

void SecondNetwork::DestroyView(const std::string& id) {
    if (auto view = views[id]) engine::Destroy(view->object);
    views.erase(id);
}

} // namespace game
