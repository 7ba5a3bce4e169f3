#include "engine/visual/renderers/MeshRenderer.hpp"

#include <glm/geometric.hpp>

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
  const float radius = glm::length(half.x * Vec3(placement[0])) + glm::length(half.y * Vec3(placement[1])) +
                       glm::length(half.z * Vec3(placement[2]));
  // Something just outside may still throw its shadow into the picture.
  if (!context.sees(centre, castsShadow ? radius * 2 : radius)) return;

  const std::size_t parts = mesh->parts().size(), count = std::max(parts, materials.size());
  for (std::size_t i = 0; i < count; ++i) {
    std::shared_ptr<const Material> material = plainMaterial();
    if (!materials.empty()) material = materials[std::min(i, materials.size() - 1)];
    if (!material) material = plainMaterial();
    context.view.meshes.push_back(
        {mesh, int(std::min(i, parts - 1)), std::move(material), placement, tint(), castsShadow});
  }
}

REGISTER_COMPONENT(MeshRenderer);

}  // namespace talvora
