#pragma once

#include <string>
#include <vector>

#include "engine/flow/Routine.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

class Particles;

// Added to an effect, it lets the particles run out, hides the object and goes.
class ParticleSystemAutoDeactive : public Component {
 public:
  void onStart() override { start(*this, WindDown()); }

 private:
  Routine WindDown();

  DESCRIBE()
};

// Destroys its object once the first particles at or below it, and those below them, have died.
class ParticleSystemAutoDestroy : public Component {
 public:
  void onStart() override;
  void onUpdate() override;

 private:
  std::vector<Ref<Particles>> particles_;

  DESCRIBE()
};

// Switches the emission of the particles that were active below it when it was made. Those that live, live on.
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

// Says in front of what the particles below it are drawn. Those that are switched off stay as they are.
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

// Through the object's ParticleSystemController; nothing happens without one.
namespace ExpandMethods {
void EnableEmission(Object& object);
void DisableEmission(Object& object);
}  // namespace ExpandMethods

}  // namespace talvora
