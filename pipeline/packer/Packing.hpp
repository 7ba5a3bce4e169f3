#pragma once

#include <string>

#include "pipeline/packer/models/ModelSource.hpp"

namespace talvora {
class BundleWriter;
}

namespace talvora::pipeline {

// What an asset is called in a bundle that is downloaded: the game finds it there by its path.
std::string downloadedName(const std::string& assetPath);

// A model is a template, the meshes of its parts and its animators.
void addModel(BundleWriter& writer, const ModelSource::Model& model);

}  // namespace talvora::pipeline
