/*
 * Provides what all renderers share: a visibility test, the numbers of the sorting layers and the
 * registration with the world. Classes that override onEnabled() or onDisabled() must call these
 * versions too, or the list of enabled renderers becomes wrong.
 */
#include "engine/visual/renderers/Renderer.hpp"

#include <glm/geometric.hpp>

namespace talvora {
namespace {

std::vector<std::string>& layerNames() {
  static std::vector<std::string> names{"Default"};
  return names;
}

}  // namespace

bool ViewContext::sees(Vec3 centre, float radius) const {
  for (const Vec4& plane : planes) {
    // The sphere is outside if it lies entirely behind one plane. This requires planes with unit
    // normals that point into the view.
    if (glm::dot(plane, Vec4(centre, 1)) < -radius) return false;
  }
  return true;
}

void SortingLayers::define(std::vector<std::string> names) { layerNames() = std::move(names); }

int SortingLayers::number(std::string_view name) {
  const auto& names = layerNames();
  const auto find = [&](std::string_view wanted) {
    return int(std::find(names.begin(), names.end(), wanted) - names.begin());
  };
  const int found = find(name);
  // If define() was given a list without "Default", unknown names get the number after the last
  // layer.
  return found < int(names.size()) ? found : find("Default");
}

void Renderer::Describe(TypeInfo<Renderer>& type) {
  type.field("sortingLayer", &Renderer::sortingLayer)
      .field("sortingOrder", &Renderer::sortingOrder)
      .field("tint", &Renderer::tint_);
}

void Renderer::onEnabled() { world().service<Enabled<Renderer>>().add(*this); }
void Renderer::onDisabled() { world().service<Enabled<Renderer>>().remove(*this); }

}  // namespace talvora
