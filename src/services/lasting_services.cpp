#include "services/lasting_services.h"

#include "core/player_listeners.h"
#include "services/advertisement_manager.h"
#include "services/app_event_tracker.h"
#include "services/remote_config.h"

namespace game {

void MakeLastingServices() {
    KW::Tracker::TrackerController::Instance();
    PlayerListeners::Instance().earned800Gems = AppEventTracker::PushEventGemEarned_Gequal800;
    // The facade starts first: it must hear how the others end.
    auto ads = AdvertisementManager::Instance();
    ads->adsLoading = engine::Instantiate(AdsLoadingTemplate, ads->object);
    RemoteConfig::Instance();
}

} // namespace game
