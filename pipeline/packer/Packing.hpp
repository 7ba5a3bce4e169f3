#pragma once

#include <string>

#include "pipeline/packer/models/ModelSource.hpp"

namespace talvora {
class BundleWriter;
}

namespace talvora::pipeline {

// Returns the name of an asset in a downloaded bundle, which is based on its path.
std::string downloadedName(const std::string& assetPath);

// Adds the model's template, meshes and animators.
void addModel(BundleWriter& writer, const ModelSource::Model& model);

}  // namespace talvora::pipeline
