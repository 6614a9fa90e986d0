/*
 * Plays the consent service from two sources: the `consent` part of ServicesFile, which sets
 * delays and failures, and the "consent" setting, where the player's yes or no is kept. Update and
 * LoadForm only wait and set `error`; ShowForm is what changes the setting.
 */
#include "services/consent/consent_service.h"

#include "engine/settings_store.h"
#include "services/basics/services_file.h"
#include "services/consent/consent_form.h"

namespace game {
namespace {

const ServicesFile::Consent& Asked() { return ServicesFile::Current().consent; }
std::string Answer() { return engine::Settings().Text("consent"); }

} // namespace

bool ConsentService::CanRequestAds() const { return Asked().isKnown || Answer() == "yes"; }

engine::Routine ConsentService::Update() {
    co_await engine::RealSeconds{Asked().delay};
    error = Asked().updateFails ? "What was agreed to can't be looked up" : "";
}

// A kept "no" isn't empty, so it too stops the form from coming again.
bool ConsentService::IsFormRequired() const { return !CanRequestAds() && Answer().empty(); }

engine::Routine ConsentService::LoadForm() {
    co_await engine::RealSeconds{Asked().delay};
    error = Asked().formFails ? "The form can't be loaded" : "";
}

// A success leaves `error` untouched, so this must follow a LoadForm that ended without one.
engine::Routine ConsentService::ShowForm() {
    const auto answer = std::make_shared<ConsentAnswer>(ConsentAnswer::Open);
    ShowConsentForm(answer);
    co_await engine::Until{[answer] { return *answer != ConsentAnswer::Open; }};
    // Nothing is stored here, so the form stays required and can be shown again.
    if (*answer == ConsentAnswer::None) {
        error = "The form was closed without an answer";
        co_return;
    }
    engine::Settings().SetText("consent", *answer == ConsentAnswer::Yes ? "yes" : "no");
    engine::Settings().Flush();
}

} // namespace game
