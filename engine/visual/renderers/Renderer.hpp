#pragma once

#include <array>
#include <functional>

#include "engine/scene/World.hpp"
#include "engine/visual/Frame.hpp"

namespace talvora {

// Passed to Renderer::draw(): the view to fill, and the camera's axes in the world.
struct ViewContext {
  View& view;
  Vec3 right, up, forward;
  std::array<Vec4, 6> planes;

  bool sees(Vec3 centre, float radius) const;
};

// The names of the sorting layers in drawing order. Unknown names count as "Default".
class SortingLayers {
 public:
  static void define(std::vector<std::string> names);
  static int number(std::string_view name);
};

// Base class of all visible components. Disable the component to hide it.
class Renderer : public Component {
 public:
  static void Describe(TypeInfo<Renderer>& type);

  // Sprites, particles, lines and trails are drawn by layer, then by order, then from far to near.
  std::string sortingLayer = "Default";
  int sortingOrder = 0;

  // Multiplies all colours by `tint`.
  void setTint(Colour tint) { tint_ = tint; }
  void clearTint() { tint_ = {}; }
  Colour tint() const { return tint_; }

  virtual void draw(ViewContext& context) const = 0;

  void onEnabled() override;
  void onDisabled() override;

 private:
  Colour tint_;
};

}  // namespace talvora
