/*
 * Plays a model's animations in the gallery and answers its animation events as building and
 * construction. onStart shows the parts for the level, connects the event handler, then starts the
 * Animate routine. The settings come from the fields registered in Describe.
 */
#include "client/tools/gallery/StandIn.hpp"

#include "client/fx/animevents/AnimationEventHandler.hpp"
#include "engine/anim/Animator.hpp"

namespace talvora {

REGISTER_COMPONENT(StandIn);

void StandIn::Describe(TypeInfo<StandIn>& type) {
  type.field("Level", &StandIn::level_).field("Size", &StandIn::size_).field("Flags", &StandIn::Flags);
  type.field("Every", &StandIn::Every).field("Trigger", &StandIn::Trigger);
  type.field("Plays", &StandIn::Plays).field("States", &StandIn::States);
}

void StandIn::ActiveObject(std::string_view objectName, bool isActive) {
  if (Object* child = object().descendant(objectName)) child->setActive(isActive);
}

void StandIn::onStart() {
  ShowLevel();
  if (auto* handler = object().getInChildren<AnimationEventHandler>()) {
    handler->SetBuilding(*this);
    // StandIn implements both interfaces, so the handler gets the same object twice.
    handler->SetBuildingConstruction(*this);
  }
  if (auto* animator = object().getInChildren<Animator>()) start(*this, Animate(animator));
}

// Shows the parts of the model for all levels up to the current one. Their names end with the level in two digits.
void StandIn::ShowLevel() {
  const Object* model = object().child("Model");
  if (!model) return;
  for (Object* child : model->children()) {
    for (std::int32_t level = 1; level <= 6; ++level) {
      // At level_ 3, a part ending in "02" is shown and one ending in "04" is hidden. Other
      // children stay as they are.
      if (child->name.ends_with("0" + std::to_string(level))) child->setActive(level <= level_);
    }
  }
}

Routine StandIn::Animate(Ref<Animator> animator) {
  for (const std::string& flag : Flags) animator->setBool(flag, true);
  for (std::size_t turn = 0;; ++turn) {
    if (!Trigger.empty()) animator->setTrigger(Trigger);
    // The lists repeat independently: with 2 Plays and 3 States, turn 3 uses Plays[1] and
    // States[0].
    if (!Plays.empty()) animator->play(Plays[turn % Plays.size()]);
    if (!States.empty()) animator->setInteger("State", States[turn % States.size()]);
    // When played once, "State" keeps its value.
    if (Every <= 0) co_return;
    co_await forSeconds(Every / 2);
    animator->setInteger("State", 0);
    co_await forSeconds(Every / 2);
  }
}

}  // namespace talvora
