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
            ServicesFile own;
            if (engine::FromJson(*text, own))
                file = own;
            else
                engine::LogError("services.json can't be read: the services answer as usual");
        }
    }
};

} // namespace

ServicesFile& ServicesFile::Current() { return engine::App::Get().Own<Held>().file; }

std::string ServicesFile::PathInDataFolder() {
    return engine::App::Get().settings.dataFolder + "/services.json";
}

ServicesFile ServicesFile::Quiet() {
    ServicesFile quiet;
    quiet.adUnits["*"].fills = false;
    quiet.consent.isKnown = true;
    quiet.store.outcome = PurchaseOutcome::Bought;
    return quiet;
}

static auto FindOrRest(const auto& rows, const std::string& id) {
    auto found = rows.find(id);
    if (found == rows.end()) found = rows.find("*");
    return found == rows.end() ? decltype(found->second){} : found->second;
}

AdUnit ServicesFile::Unit(const std::string& adUnitId) const { return FindOrRest(adUnits, adUnitId); }

ServicesFile::Store::Product ServicesFile::Store::ProductOf(const std::string& id) const {
    return FindOrRest(products, id);
}

void AdUnit::Fields(engine::Fields<AdUnit>& f) {
    f("fills", &AdUnit::fills);
    f("delay", &AdUnit::delay);
    f("presents", &AdUnit::presents);
    f("rewards", &AdUnit::rewards);
    f("length", &AdUnit::length);
    f("revenue", &AdUnit::revenue);
}

void ServicesFile::Fields(engine::Fields<ServicesFile>& f) {
    f("adUnits", &ServicesFile::adUnits);
    f("remote", &ServicesFile::remote);
    f("consent", &ServicesFile::consent);
    f("reachability", &ServicesFile::reachability);
    f("analytics", &ServicesFile::analytics);
    f("store", &ServicesFile::store);
    f("device", &ServicesFile::device);
}

void ServicesFile::Remote::Fields(engine::Fields<Remote>& f) {
    f("source", &Remote::source);
    f("isAvailable", &Remote::isAvailable);
    f("delay", &Remote::delay);
    f("outcome", &Remote::outcome);
}

void ServicesFile::Consent::Fields(engine::Fields<Consent>& f) {
    f("isKnown", &Consent::isKnown);
    f("delay", &Consent::delay);
    f("updateFails", &Consent::updateFails);
    f("formFails", &Consent::formFails);
}

void ServicesFile::Reachability::Fields(engine::Fields<Reachability>& f) {
    f("isReachable", &Reachability::isReachable);
    f("delay", &Reachability::delay);
    f("status", &Reachability::status);
    f("endpoint", &Reachability::endpoint);
    f("expected", &Reachability::expected);
}

void ServicesFile::Analytics::Fields(engine::Fields<Analytics>& f) {
    f("isAvailable", &Analytics::isAvailable);
}

void ServicesFile::Store::Product::Fields(engine::Fields<Product>& f) {
    f("isAvailable", &Product::isAvailable);
    f("priceText", &Product::priceText);
    f("price", &Product::price);
    f("currency", &Product::currency);
}

void ServicesFile::Store::Fields(engine::Fields<Store>& f) {
    f("products", &Store::products);
    f("delay", &Store::delay);
    f("outcome", &Store::outcome);
}

void ServicesFile::Device::Fields(engine::Fields<Device>& f) {
    f("systemMemory", &Device::systemMemory);
    f("graphicsMemory", &Device::graphicsMemory);
}

} // namespace game
