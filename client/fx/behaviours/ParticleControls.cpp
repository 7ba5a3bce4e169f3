/*
 * Controls the particle systems of an object as a group: stops and hides them, destroys the object
 * when they have finished, or changes their emission and sorting. Apart from StopAndHide, which
 * searches when it runs, the components collect their particle systems once and reuse that list.
 * Particle systems added later are therefore not affected, and entries that no longer exist are
 * skipped.
 */
#include "client/fx/behaviours/ParticleControls.hpp"

#include <algorithm>

#include "client/fx/effects/Effect.hpp"
#include "client/fx/effects/FxSupport.hpp"
#include "engine/visual/renderers/Particles.hpp"

namespace talvora {

Routine ParticleSystemAutoDeactive::StopAndHide() {
  float longest = 0;
  for (Particles* particles : object().getAllInChildren<Particles>()) {
    longest = std::max(longest, particles->duration);
    particles->stop();
  }
  // Wait for the longest duration: with systems of 1.5 and 3 seconds, the object stays visible for
  // 3 seconds.
  co_await forSeconds(longest);
  destroy();
  object().setActive(false);
}

void ParticleSystemAutoDestroy::onStart() {
  if (const auto* first = object().getInChildren<Particles>(true))
    particles_ = CollectComponents<Particles>(first->object(), true);
  // By default, an Effect hides its object at the end. This component would then stop updating, and never destroy the
  // object.
  if (auto* effect = object().get<Effect>()) effect->AutoDestroy = true;
}

void ParticleSystemAutoDestroy::onUpdate() {
  const auto isAlive = [](const Ref<Particles>& particles) { return particles && particles->isAlive(); };
  // The test for an empty list is needed because none_of is true for an empty range, which would
  // destroy an object without particles at once.
  if (!particles_.empty() && std::ranges::none_of(particles_, isAlive)) object().destroy();
}

void ParticleSystemController::onCreated() { particles_ = CollectComponents<Particles>(object(), false); }

void ParticleSystemController::SetEmission(bool emits) {
  for (const Ref<Particles>& particles : particles_) {
    if (particles) particles->emits = emits;
  }
}

void ParticleSystemRendererController::onCreated() { renderers_ = CollectComponents<Particles>(object(), true); }

void ParticleSystemRendererController::SetSortingLayerOrder(const std::string& sortingLayerName, int sortingOrder) {
  SetSortingLayer(sortingLayerName);
  SetSortingOrder(sortingOrder);
}

void ParticleSystemRendererController::SetSortingLayer(const std::string& sortingLayerName) {
  for (const Ref<Particles>& renderer : renderers_) {
    // A disabled renderer keeps its old layer, even if it is enabled later.
    if (renderer && renderer->isEnabled()) renderer->sortingLayer = sortingLayerName;
  }
}

void ParticleSystemRendererController::SetSortingOrder(int sortingOrder) {
  for (const Ref<Particles>& renderer : renderers_) {
    if (renderer && renderer->isEnabled()) renderer->sortingOrder = sortingOrder;
  }
}

// Does nothing if the object has no ParticleSystemController.
void ExpandMethods::EnableEmission(Object& object) {
  if (auto* controller = object.get<ParticleSystemController>()) controller->EnableEmission();
}

void ExpandMethods::DisableEmission(Object& object) {
  if (auto* controller = object.get<ParticleSystemController>()) controller->DisableEmission();
}

}  // namespace talvora
