#include "services/lasting_services.h"

#include "core/player/player_listeners.h"
#include "services/ads/advertisement_manager.h"
#include "services/basics/internet_reachability.h"
#include "services/remote/remote_config.h"
#include "services/reports/app_event_tracker.h"
#include "services/store/iap_manager.h"

namespace game {

void MakeLastingServices() {
    KW::Tracker::TrackerController::Instance();
    PlayerListeners::Instance().earned800Gems = AppEventTracker::PushEventGemEarned_Gequal800;
    // The facade starts first: it must hear how the others end.
    const auto ads = AdvertisementManager::Instance();
    ads->adsLoading = engine::Instantiate(AdsLoadingTemplate, ads->object);
    RemoteConfig::Instance();
    IAPManager::Instance();
    InternetReachability::Instance(); // so that it knows before anybody asks
}

} // namespace game
