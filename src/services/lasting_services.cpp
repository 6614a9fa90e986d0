#include "services/lasting_services.h"

#include "services/advertisement_manager.h"
#include "services/remote_config.h"

namespace game {

void MakeLastingServices() {
    // The facade starts first: it must hear how the others end.
    auto ads = AdvertisementManager::Instance();
    ads->adsLoading = engine::Instantiate(AdsLoadingTemplate, ads->object);
    RemoteConfig::Instance();
}

} // namespace game
