#pragma once

#include <list>
#include <string>
#include <vector>

#include "pipeline/packer/models/ModelSource.hpp"
#include "pipeline/packer/models/Slimming.hpp"

namespace talvora::pipeline {

// An object of a model that is being built.
struct ModelNode {
  std::string name;
  Vec3 position{0}, turn{0}, scale{1};
  std::vector<std::string> words;  // other words in the object's line of the template
  Mesh mesh;
  std::vector<Solid> solids;  // the solid shapes that form the mesh
  std::vector<Outline> components;
  Outline animator;  // empty if there is no animator
  std::list<ModelNode> children;

  ModelNode& findOrAdd(const std::string& childName);
};

// Creates the model's meshes, template and animators. Throws OutlineError if an animator refers to missing objects.
ModelSource::Model finishModel(const std::string& path, ModelNode root, const std::string& collider);

}  // namespace talvora::pipeline
