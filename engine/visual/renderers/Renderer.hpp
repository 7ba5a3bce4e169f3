#pragma once

#include <array>
#include <functional>

#include "engine/scene/World.hpp"
#include "engine/visual/Frame.hpp"

namespace talvora {

// A view that is being filled, and how its camera stands in the world.
struct ViewContext {
  View& view;
  Vec3 right, up, forward;
  std::array<Vec4, 6> planes;

  bool sees(Vec3 centre, float radius) const;
};

// Names of sorting layers in the order in which they are drawn; unknown ones count as "Default".
class SortingLayers {
 public:
  static void define(std::vector<std::string> names);
  static int number(std::string_view name);
};

// Base of the components that can be seen. Switch the component off to hide it.
class Renderer : public Component {
 public:
  static void Describe(TypeInfo<Renderer>& type);

  // Transparent things are drawn by layer, then by order, then from far to near.
  std::string sortingLayer = "Default";
  int sortingOrder = 0;

  // Multiplies all colours until it is cleared.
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
