#pragma once

#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {

// Shows a mesh, each part in the material of the same number. Materials beyond the last part draw that part again;
// parts beyond the last material wear the last one.
class MeshRenderer : public Renderer {
 public:
  static void Describe(TypeInfo<MeshRenderer>& type);

  MeshPtr mesh;
  std::vector<MaterialPtr> materials;  // shared with other renderers; without one it is plain white
  bool castsShadow = true;

  // A copy of the material for this renderer alone, made at the first call.
  Material& ownMaterial(std::size_t index = 0);

  void draw(ViewContext& context) const override;

 private:
  std::vector<MaterialPtr> own_;
};

// Around all active meshes at and below an object, in the world; just its place where there are none.
Bounds meshBoundsOf(const Object& model);

}  // namespace talvora
