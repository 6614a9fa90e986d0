/*
 * Loads the settings that the services answer by, on first use, and looks up single ad units and
 * products in them. A readable services.json in the data folder takes the place of the shipped
 * file.
 */
#include "services/basics/services_file.h"

#include "engine/app.h"
#include "engine/assets.h"
#include "engine/files.h"
#include "engine/json.h"

namespace game {
namespace {

struct Held {
    ServicesFile file;

    Held() {
        if (auto shipped = engine::Resources::Load<ServicesFile>("ServicesFile")) file = *shipped;
        if (auto text = engine::ReadText(ServicesFile::PathInDataFolder())) {
            // It is read into a fresh object, so a broken file can't spoil the shipped settings. A
            // good one replaces them whole; the two aren't merged.
            ServicesFile own;
            if (engine::FromJson(*text, own))
                file = own;
            else
                engine::LogError("services.json can't be read: the services answer as usual");
        }
    }
};

// An id without a row of its own gets the row "*", and without that one a default value.
auto FindOrRest(const auto& rows, const std::string& id) {
    auto found = rows.find(id);
    if (found == rows.end()) found = rows.find("*");
    return found == rows.end() ? decltype(found->second){} : found->second;
}

} // namespace

ServicesFile& ServicesFile::Current() { return engine::App::Get().Own<Held>().file; }

std::string ServicesFile::PathInDataFolder() {
    return engine::App::Get().settings.dataFolder + "/services.json";
}

ServicesFile ServicesFile::Quiet() {
    ServicesFile quiet;
    // No unit has a row of its own here, so this one holds for all of them and no load is filled.
    quiet.adUnits["*"].fills = false;
    quiet.consent.isKnown = true;
    quiet.store.outcome = PurchaseOutcome::Bought;
    return quiet;
}

AdUnit ServicesFile::Unit(const std::string& adUnitId) const { return FindOrRest(adUnits, adUnitId); }

ServicesFile::Store::Product ServicesFile::Store::ProductOf(const std::string& id) const {
    return FindOrRest(products, id);
}

} // namespace game
