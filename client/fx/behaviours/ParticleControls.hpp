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
  void onStart() override { start(*this, WindDown()); }

 private:
  Routine WindDown();

  DESCRIBE()
};

// Destroys its object when the particles at and below it have died.
class ParticleSystemAutoDestroy : public Component {
 public:
  void onStart() override;
  void onUpdate() override;

 private:
  std::vector<Ref<Particles>> particles_;

  DESCRIBE()
};

// Turns the emission of its particles on and off. Existing particles live on. Only affects particle systems that were
// active when this component was created.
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

// Sets the drawing order of the particles below it. Disabled particles keep theirs.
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

// These use the object's ParticleSystemController, and do nothing without one.
namespace ExpandMethods {
void EnableEmission(Object& object);
void DisableEmission(Object& object);
}  // namespace ExpandMethods

}  // namespace talvora
