#pragma once

#include <string>
#include <vector>

#include "contracts/save_records.h"
#include "engine/fields.h"

// Experiments that try variations of the game on a share of the players. Every player has a number from 0 to
// 99, drawn once; it says which experiments they are in, and which variation they see.
namespace ZVOptimize {

enum class NamedPropertyDataType { Int = 0, String = 1, Bool = 2, Float = 3 };

constexpr auto EnumNames(NamedPropertyDataType) {
    using enum NamedPropertyDataType;
    return engine::Names<NamedPropertyDataType>(
        {{"Int", Int}, {"String", String}, {"Bool", Bool}, {"Float", Float}});
}

struct NamedProperty {
    std::string name;
    NamedPropertyDataType dataType = NamedPropertyDataType::Int;
    int intVal = 0;
    bool boolVal = false;
    std::string strVal;
    float floatVal = 0;

    FIELDS(name, dataType, intVal, boolVal, strVal, floatVal)
};

struct Variation {
    std::string name;
    std::vector<NamedProperty> properties; // of two with the same name the later one counts

    const NamedProperty* GetProperty(const std::string& property) const; // none if it has no such one

    FIELDS(name, properties)
};

struct BucketRange {
    int min = 0, max = 100; // the last one is not in it

    int Count() const { return max - min; }
    bool IsAcceptable(int bucket) const { return min <= bucket && bucket < max; }

    FIELDS(min, max)
};

struct Experiment {
    std::string name;
    std::string guid; // under which the player's part in it is saved
    BucketRange bucketRange;
    bool onlyNewUsers = false;
    bool acceptsNewUsers = true;
    bool useLocalBucket = false; // a number of its own for each player
    bool isArchived = false;
    std::vector<Variation> variations; // each has an equal share of the range, the last one also the rest

    const Variation* GetActiveVariation(int bucket) const; // none outside the range

    FIELDS(name, guid, bucketRange, onlyNewUsers, acceptsNewUsers, useLocalBucket, isArchived, variations)
};

struct ExperimentsDefinition {
    Variation defaultProperties{"Default_Properties", {}};
    std::vector<Experiment> experiments;

    FIELDS(defaultProperties, experiments)
};

// What this player sees of a definition.
class Optimize {
public:
    // Draws the player's number, if that has not happened.
    void Init(ExperimentsDefinition definition);

    int GetInt(const std::string& name, int otherwise);
    bool GetBool(const std::string& name, bool otherwise);
    std::string GetString(const std::string& name, const std::string& otherwise);
    // Of the last active experiment that has it, or else the default one; none if that is missing too.
    const NamedProperty* GetNamedProperty(const std::string& name);

    std::vector<const Experiment*> GetActiveExperiments();
    bool IsActive(const Experiment& experiment);
    int GetUserBucket(const Experiment& experiment);
    bool IsNewUserOnExperiment(const Experiment& experiment);

private:
    using Data = ProtoModels::ExperimentsData;

    // The player's part in an experiment: none if there is none yet, or else made.
    Data::ExperimentData* FindPart(const Experiment& experiment);
    Data::ExperimentData& PartIn(const Experiment& experiment);
    void Save();

    ExperimentsDefinition definition;
    Data data; // this run's: whoever begins anew stays where they are until the next run
};

} // namespace ZVOptimize
