#pragma once

#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {

// Draws a mesh. Each part uses the material with the same index. If there are more parts than materials, the remaining
// parts use the last material. If there are more materials, the last part is drawn again with each of the remaining
// ones.
class MeshRenderer : public Renderer {
 public:
  static void Describe(TypeInfo<MeshRenderer>& type);

  MeshPtr mesh;
  std::vector<MaterialPtr> materials;  // shared with other renderers; if empty, the mesh is white
  bool castsShadow = true;

  // Returns a material that only this renderer uses. Copies the shared one on the first call.
  Material& ownMaterial(std::size_t index = 0);

  void draw(ViewContext& context) const override;

 private:
  std::vector<MaterialPtr> own_;
};

// Returns the bounds of all active meshes of an object and its descendants, in world space. If there are none, returns
// the object's position.
Bounds meshBoundsOf(const Object& model);

}  // namespace talvora
