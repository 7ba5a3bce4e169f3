#pragma once

#include <string>
#include <vector>

#include "engine/flow/Routine.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

class Particles;

// Stops the particles of an effect, waits until they have died, hides the object and removes itself.
class ParticleSystemAutoDeactive : public Component {
 public:
  void onStart() override { start(*this, StopAndHide()); }

 private:
  Routine StopAndHide();

  DESCRIBE()
};

// Destroys its object when all particles of the object and its descendants have died.
class ParticleSystemAutoDestroy : public Component {
 public:
  void onStart() override;
  void onUpdate() override;

 private:
  std::vector<Ref<Particles>> particles_;

  DESCRIBE()
};

// Turns the emission of its particles on and off. Doesn't affect existing particles, or particle systems that were
// inactive when this component was created.
class ParticleSystemController : public Component {
 public:
  void EnableEmission() { SetEmission(true); }
  void DisableEmission() { SetEmission(false); }

  void onCreated() override;

 private:
  void SetEmission(bool emits);

  std::vector<Ref<Particles>> particles_;

  DESCRIBE(OPERATIONS(EnableEmission, DisableEmission))
};

// Sets the drawing order of all enabled particle systems of the object and its descendants.
class ParticleSystemRendererController : public Component {
 public:
  void SetSortingLayerOrder(const std::string& sortingLayerName, int sortingOrder);
  void SetSortingLayer(const std::string& sortingLayerName);
  void SetSortingOrder(int sortingOrder);

  void onCreated() override;

 private:
  std::vector<Ref<Particles>> renderers_;

  DESCRIBE(OPERATIONS(SetSortingLayer, SetSortingOrder))
};

// Call the same function of the object's ParticleSystemController, if it has one.
namespace ExpandMethods {
void EnableEmission(Object& object);
void DisableEmission(Object& object);
}  // namespace ExpandMethods

}  // namespace talvora
