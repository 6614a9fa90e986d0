/*
 * Answers what the experiments say of a property for this player. Init hands the optimizer the
 * definitions from a settings asset, and the static getters pass each question to the one
 * instance, together with the value to fall back on. The ZVTest functions tie property names to
 * their fallbacks.
 */
#include "core/inventory/zv_test.h"

#include "core/inventory/config_base.h"
#include "engine/assets.h"

namespace game {

std::shared_ptr<const ExperimentDefinitionAssetStore> ExperimentDefinitionAssetStore::Instance() {
    using Store = ExperimentDefinitionAssetStore;
    const auto named = engine::Resources::Load<Store>(ConfigBase::Instance().experimentsResourceName);
    // Reached when nothing loads under the configured name; the result is still null if the
    // default asset is missing too.
    return named ? named : engine::Resources::Load<Store>("ExperimentDefinitionAssetStore");
}

void ZVAB::Init() {
    const auto store = ExperimentDefinitionAssetStore::Instance();
    // Without a store the optimizer gets an empty definition, which spares it a null check.
    optimize.Init(store ? store->experimentsDefinition : ZVOptimize::ExperimentsDefinition{});
}

int ZVAB::GetInt(const std::string& property, int otherwise) {
    return Instance().optimize.GetInt(property, otherwise);
}

bool ZVAB::GetBool(const std::string& property, bool otherwise) {
    return Instance().optimize.GetBool(property, otherwise);
}

std::string ZVAB::GetString(const std::string& property, const std::string& otherwise) {
    return Instance().optimize.GetString(property, otherwise);
}

std::vector<const ZVOptimize::Experiment*> ZVAB::GetActiveExperiments() {
    return Instance().optimize.GetActiveExperiments();
}

std::string ZVTest::StagesDBName() { return ZVAB::GetString("StagesDBName", ""); }
std::string ZVTest::SettingsDBName() { return ZVAB::GetString("SettingsDBName", ""); }
int ZVTest::Match3ParticlesVariant() { return ZVAB::GetInt("Match3ParticlesVariant", 0); }
bool ZVTest::ShowAdaptiveShowMatch() { return ZVAB::GetBool("adaptiveShowMatch", false); }

} // namespace game
