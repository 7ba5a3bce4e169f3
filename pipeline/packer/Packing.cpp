/*
 * Names the downloaded assets and splits a built model into separate assets: a template, meshes
 * and animators.
 */
#include "pipeline/packer/Packing.hpp"

#include "engine/assets/AssetPath.hpp"
#include "engine/assets/BundleWriter.hpp"
#include "engine/assets/MeshCodec.hpp"
#include "pipeline/packer/models/Slimming.hpp"

namespace talvora::pipeline {

// "World/Village/Bushes" becomes "assets/resourcesforbundle/world/village/bushes". The extension
// isn't added here.
std::string downloadedName(const std::string& assetPath) {
  return "assets/resourcesforbundle/" + AssetPath::toLower(assetPath);
}

void addModel(BundleWriter& writer, const ModelSource::Model& model) {
  writer.add(AssetKind::Template, downloadedName(model.path) + ".template", model.templateText);
  // Meshes and animators have paths of their own, so their names needn't match the model's.
  for (const auto& [path, mesh] : model.meshes)
    writer.add(AssetKind::Mesh, downloadedName(path) + ".mesh", encodeMesh(removeUnusedVertices(mesh)));
  for (const auto& [path, text] : model.animators)
    writer.add(AssetKind::Text, downloadedName(path) + ".animator", text);
}

}  // namespace talvora::pipeline
