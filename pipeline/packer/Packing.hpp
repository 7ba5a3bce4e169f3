#pragma once

#include <string>

#include "pipeline/packer/models/ModelSource.hpp"

namespace talvora {
class BundleWriter;
}

namespace talvora::pipeline {

// Converts an asset's path into its name in a downloaded bundle.
std::string downloadedName(const std::string& assetPath);

// Adds the model's template, meshes and animators.
void addModel(BundleWriter& writer, const ModelSource::Model& model);

}  // namespace talvora::pipeline
