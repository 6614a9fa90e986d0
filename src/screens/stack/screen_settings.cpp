/*
 * Gives the settings asset, or else an instance with the defaults from the app.
 */
#include "screens/stack/screen_settings.h"

namespace ZVMatch3 {

const ScreenSettings& ScreenSettings::Get() {
    const ScreenSettings* asset = Instance();
    return asset ? *asset : engine::App::Get().Own<ScreenSettings>();
}

} // namespace ZVMatch3
