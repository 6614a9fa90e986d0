#pragma once

#include "model.h"

namespace cars {

// Writes all pieces of a model as meshes, into the folder meshes/ of each of the bundles. False if one can't
// be written.
bool Build(const Model& model, const std::vector<std::string>& bundles, bool isTalkative);

} // namespace cars
