/*
 * Queues draws of mesh parts in the view, after testing a sphere around the mesh against the
 * camera's planes. Materials are shared by pointer until ownMaterial() puts a private copy into a
 * slot. own_ remembers that copy under the same index, which is how later calls recognise it. A
 * separate function merges the world-space corners of the meshes below an object.
 */
#include "engine/visual/renderers/MeshRenderer.hpp"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <limits>

namespace talvora {
namespace {

const std::shared_ptr<const Material>& plainMaterial() {
  static const std::shared_ptr<const Material> plain = std::make_shared<Material>();
  return plain;
}

}  // namespace

void MeshRenderer::Describe(TypeInfo<MeshRenderer>& type) {
  type.inherits<Renderer>()
      .field("mesh", &MeshRenderer::mesh)
      .field("materials", &MeshRenderer::materials)
      .field("castsShadow", &MeshRenderer::castsShadow);
}

Material& MeshRenderer::ownMaterial(std::size_t index) {
  if (materials.size() <= index) materials.resize(index + 1);
  if (own_.size() <= index) own_.resize(index + 1);
  MaterialPtr& material = materials[index];
  // A slot is private only while it holds the pointer kept in own_. After another material is
  // assigned to it, the next call copies that one. Slots that resize() left null are drawn with
  // the plain material.
  if (!material || material != own_[index]) {
    material = std::make_shared<Material>(material ? *material : Material{});
    own_[index] = material;
  }
  return *material;
}

void MeshRenderer::draw(ViewContext& context) const {
  if (!mesh || mesh->vertices().empty()) return;
  const Mat4& placement = object().worldMatrix();
  const Bounds& bounds = mesh->bounds();
  const Vec3 centre(placement * Vec4(bounds.centre(), 1));
  const Vec3 half = bounds.size() * 0.5f;
  // The sum of the three transformed half axes reaches at least as far as any corner, even if the
  // scale is uneven. An unscaled unit cube gives 1.5, although its corners are only 0.87 away.
  const float radius = glm::length(half.x * Vec3(placement[0])) + glm::length(half.y * Vec3(placement[1])) +
                       glm::length(half.z * Vec3(placement[2]));
  // A mesh outside the picture can still cast a visible shadow.
  const bool isShadowSeen = castsShadow && context.view.environment.sun.shadows;
  if (!context.sees(centre, isShadowSeen ? radius * 2 : radius)) return;

  const std::size_t parts = mesh->parts().size(), count = std::max(parts, materials.size());
  // With 2 parts and 3 materials, this queues part 0 with material 0, part 1 with material 1 and
  // part 1 with material 2.
  for (std::size_t i = 0; i < count; ++i) {
    std::shared_ptr<const Material> material = plainMaterial();
    if (!materials.empty()) material = materials[std::min(i, materials.size() - 1)];
    if (!material) material = plainMaterial();
    context.view.meshes.push_back(
        {mesh, int(std::min(i, parts - 1)), std::move(material), placement, tint(), castsShadow});
  }
}

Bounds meshBoundsOf(const Object& model) {
  constexpr float Endless = std::numeric_limits<float>::infinity();
  Bounds bounds{Vec3(Endless), Vec3(-Endless)};
  for (const MeshRenderer* renderer : model.getAllInChildren<MeshRenderer>()) {
    if (!renderer->mesh) continue;
    for (const Vec3 corner : renderer->mesh->bounds().corners()) {
      const Vec3 point = renderer->object().toWorld(corner);
      bounds = {glm::min(bounds.min, point), glm::max(bounds.max, point)};
    }
  }
  // Without any corner, min is still +infinity and max -infinity, which marks the empty result.
  return bounds.min.x > bounds.max.x ? Bounds{model.position(), model.position()} : bounds;
}

REGISTER_COMPONENT(MeshRenderer);

}  // namespace talvora
