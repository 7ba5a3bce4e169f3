#pragma once

#include <string>
#include <vector>

#include "engine/visual/Mesh.hpp"
#include "pipeline/packer/Palette.hpp"
#include "pipeline/packer/StyleBook.hpp"

namespace talvora::pipeline {

// Builds models from simple shapes, with components and animators. content/README.md describes the format.
class ModelSource {
 public:
  explicit ModelSource(const Palette& palette) : palette_(palette) {}

  struct NamedMesh {
    std::string name;  // path of the model, followed by the part's name
    Mesh mesh;
  };
  struct Model {
    std::string path;
    std::vector<NamedMesh> meshes;
    std::string templateText;
    std::vector<std::pair<std::string, std::string>> animators;  // pairs of a path and the animator's text
  };

  void read(const Outline& source) { book_.read(source); }
  std::size_t count() const { return book_.count(); }
  const Outline& line(std::size_t index) const { return book_.line(index); }
  const std::string& path(std::size_t index) const { return book_.name(index); }
  // Throws OutlineError for a mistake in the source.
  Model build(std::size_t index) const;

 private:
  const Palette& palette_;
  StyleBook book_{{"size", "collider", "closeup"}};
};

}  // namespace talvora::pipeline
