/*
 * Hands out the board's tuning from the asset held by the App, or default values if it didn't
 * load, so callers get a reference either way.
 */
#include "match3/board/match3_settings.h"

#include "engine/app.h"
#include "engine/assets.h"

namespace ZVMatch3 {

namespace {

struct Loaded {
    std::shared_ptr<Match3Settings> settings =
        engine::Resources::Load<Match3Settings>("ZVMatch3.Match3Settings");
    Match3Settings defaults;
};

} // namespace

const Match3Settings& Match3Settings::Instance() {
    auto& loaded = engine::App::Get().Own<Loaded>();
    return loaded.settings ? *loaded.settings : loaded.defaults;
}

} // namespace ZVMatch3
