/*
 * Decides whether the player's next level may begin without a connection. NeedsConnection picks
 * the levels by the remote settings, and PassConnectionGate asks for the network just for those. A
 * refusal opens a message whose action leads to the device's settings.
 */
#include "flow/level/connection_gate.h"

#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "core/texts/custom_localization.h"
#include "engine/system/device.h"
#include "flow/level/popup_message.h"
#include "services/basics/internet_reachability.h"
#include "services/remote/remote_config.h"

namespace game {
namespace {

bool NeedsConnection(int level) {
    const auto& remote = AdvertisementRemoteConfigHandler::Instance();
    if (!remote.onOffCheckInternet || level < remote.levelStartCheckInternet) return false;
    const int every = remote.m3LevelCheckInternet; // -1 for all levels, 0 for none
    // With a start at 20 and every 5, levels 20 and 25 need a connection and 21 doesn't. The test
    // for 0 must stand before the modulo, which would otherwise divide by zero.
    return every == -1 || (every != 0 && level % every == 0);
}

} // namespace

bool PassConnectionGate() {
    if (!NeedsConnection(PlayerData::Current().match3Data.level) || ServiceUtility::InternetAvailable())
        return true;
    const auto message = Popup::Open<PopupMessage>(PopupType::PopupMessage,
                                                   {.current = Popup::CurrentPopupBehaviour::HideTemporary});
    // The level is kept back even if the message couldn't be opened.
    if (message)
        message->SetData(CustomLocalization::Get("required_connection_for_m3"),
                         CustomLocalization::Get("no_connection_title"),
                         [] { engine::Device::Get().OpenSettingsPage(); });
    return false;
}

} // namespace game
