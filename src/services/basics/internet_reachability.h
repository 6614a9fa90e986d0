#pragma once

#include "core/basics/singletons.h"
#include "services/basics/services_file.h"

namespace game {

// Finds out whether the internet can really be reached, which a network alone doesn't say. It checks again
// when the network has come back, and after a failure.
class InternetReachability : public MonoSingleton<InternetReachability> {
public:
    NetStatus status = NetStatus::PendingVerification;
    engine::Event<NetStatus> statusChanged;

    void Started() override;

private:
    engine::Routine Watch();
    engine::Routine Verify();
    void Set(NetStatus to);
};

namespace ServiceUtility {
// A network is there, and what lies behind it was reached.
bool InternetAvailable();
} // namespace ServiceUtility

} // namespace game
