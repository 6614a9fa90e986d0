/*
 * Decides which value of a named property a player gets from the running experiments. Init must
 * come first: it takes the definition, restores the player's saved data and, if no bucket is saved
 * yet, draws one. Each lookup then gathers the active experiments, lets the bucket choose a
 * variation in each, and takes the first match from the last experiment backwards, then the
 * defaults. Buckets are saved with the player, so the choice holds between runs while the
 * definition stays the same.
 */
#include "core/inventory/optimize.h"

#include <algorithm>

#include "core/inventory/config_base.h"
#include "core/inventory/zv_player_settings.h"
#include "engine/lists.h"

namespace ZVOptimize {
namespace {

constexpr int Buckets = 100;

// Drawn from 0 to 99 by the free generator, so the game's seeded sequence isn't moved.
int NewBucket() { return engine::App::Get().freeRandom.Range(0, Buckets); }

} // namespace

const NamedProperty* Variation::GetProperty(const std::string& property) const {
    // Searched from the end, so of two with the same name the later one counts.
    const auto found = std::find_if(properties.rbegin(), properties.rend(),
                                    [&](const NamedProperty& each) { return each.name == property; });
    return found == properties.rend() ? nullptr : &*found;
}

const Variation* Experiment::GetActiveVariation(int bucket) const {
    if (!bucketRange.IsAcceptable(bucket) || variations.empty()) return nullptr;
    // Equal shares, with the rest going to the last variation: a Count() of 10 for 3 variations
    // gives width 3, and an offset of 9 would be index 3, held to 2. With more variations than
    // buckets the width is 0 and the first is taken.
    const int count = int(variations.size()), width = bucketRange.Count() / count;
    const int index = width == 0 ? 0 : (bucket - bucketRange.min) / width;
    return &variations[std::min(index, count - 1)];
}

void Optimize::Init(ExperimentsDefinition given) {
    definition = std::move(given);
    const ProtoModels::PlayerModel& player = game::ZVPlayerSettings::Instance().model;
    data = player.experiments.value_or(Data());
    // A saved bucket ends it here, so experiments defined later don't mark this player as new.
    if (data.isUserBucketSet) return;
    data = {};
    if (player.version == game::ConfigBase::Instance().initialPlayerVersion)
        for (const Experiment& experiment : definition.experiments)
            if (experiment.acceptsNewUsers) PartIn(experiment).isNewUserOnExperiment = true;
    data.userBucket = NewBucket();
    data.isUserBucketSet = true;
    Save();
}

void Optimize::Save() {
    auto& player = game::ZVPlayerSettings::Instance();
    player.model.experiments = data;
    player.Save();
}

Optimize::Data::ExperimentData* Optimize::FindPart(const Experiment& experiment) {
    return engine::FindIn(data.experiments, experiment.guid, &Data::ExperimentData::guid);
}

Optimize::Data::ExperimentData& Optimize::PartIn(const Experiment& experiment) {
    if (auto* part = FindPart(experiment)) return *part;
    data.experiments.emplace_back().guid = experiment.guid;
    // The reference holds until the next part is added, as the vector may then move its elements.
    return data.experiments.back();
}

int Optimize::GetInt(const std::string& name, int otherwise) {
    auto* property = GetNamedProperty(name);
    return property ? property->intVal : otherwise;
}

bool Optimize::GetBool(const std::string& name, bool otherwise) {
    auto* property = GetNamedProperty(name);
    return property ? property->boolVal : otherwise;
}

std::string Optimize::GetString(const std::string& name, const std::string& otherwise) {
    auto* property = GetNamedProperty(name);
    return property ? property->strVal : otherwise;
}

const NamedProperty* Optimize::GetNamedProperty(const std::string& name) {
    const auto active = GetActiveExperiments();
    for (auto experiment = active.rbegin(); experiment != active.rend(); experiment++)
        if (auto* variation = (*experiment)->GetActiveVariation(GetUserBucket(**experiment)))
            if (auto* property = variation->GetProperty(name)) return property;
    return definition.defaultProperties.GetProperty(name);
}

std::vector<const Experiment*> Optimize::GetActiveExperiments() {
    std::vector<const Experiment*> active;
    for (const Experiment& experiment : definition.experiments)
        if (IsActive(experiment)) active.push_back(&experiment);
    return active;
}

bool Optimize::IsActive(const Experiment& experiment) {
    if (experiment.isArchived || (experiment.onlyNewUsers && !IsNewUserOnExperiment(experiment)))
        return false;
    return experiment.bucketRange.IsAcceptable(GetUserBucket(experiment));
}

int Optimize::GetUserBucket(const Experiment& experiment) {
    if (!experiment.useLocalBucket) return data.userBucket;
    auto& part = PartIn(experiment);
    // The first question draws and saves a bucket, even when it comes from IsActive; later ones
    // get the same.
    if (!part.isBucketSet) {
        part.isBucketSet = true;
        part.userBucket = NewBucket();
        Save();
    }
    return part.userBucket;
}

bool Optimize::IsNewUserOnExperiment(const Experiment& experiment) {
    // Looks without adding a part, so asking leaves the data as it was.
    const auto* part = FindPart(experiment);
    return part && part->isNewUserOnExperiment;
}

} // namespace ZVOptimize
