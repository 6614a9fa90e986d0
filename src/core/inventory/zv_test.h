#pragma once

#include <string>
#include <vector>

#include "core/basics/singletons.h"
#include "core/inventory/optimize.h"

namespace game {

// The experiments that run: a settings asset, which the configuration may name.
struct ExperimentDefinitionAssetStore {
    ZVOptimize::ExperimentsDefinition experimentsDefinition;

    static std::shared_ptr<const ExperimentDefinitionAssetStore> Instance(); // none if there is no such asset

    FIELDS(experimentsDefinition)
};

// What the experiments say of a property for this player, or else the given value.
class ZVAB : public SingletonInit<ZVAB> {
public:
    void Init() override;

    static int GetInt(const std::string& property, int otherwise);
    static bool GetBool(const std::string& property, bool otherwise);
    static std::string GetString(const std::string& property, const std::string& otherwise);
    static std::vector<const ZVOptimize::Experiment*> GetActiveExperiments();

private:
    ZVOptimize::Optimize optimize;
};

// What experiments can change in a level.
namespace ZVTest {

std::string StagesDBName();   // another list of stages; empty: the usual one
std::string SettingsDBName(); // other tuning; empty: the usual one
int Match3ParticlesVariant(); // which particles are preferred
bool ShowAdaptiveShowMatch(); // hints adapt to how often a stage was played

} // namespace ZVTest
} // namespace game
