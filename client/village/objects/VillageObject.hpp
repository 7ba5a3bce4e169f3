#pragma once

#include <cstdint>

#include "client/events/EventActionTarget.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Base class of all objects in the village that can be tapped. Tap positions are in pixels.
class VillageObject : public Component {
 public:
  enum class Type : std::int32_t { Building, Bush, BushItemBox, DecoWall, DecoRoad, PiggyCatch };

  Type ObjectType = Type::Building;

  EventActionTarget* ActionTarget() const { return actionTarget_.get(); }

  virtual std::int32_t UniqueId() const { return 0; }  // unique among objects of the same type
  virtual void Refresh() {}
  virtual bool IsCanClick() const { return true; }
  virtual void OnClick(Vec2 position);

  void onCreated() override;

 protected:
  virtual void OnClickMyVillage(Vec2 /*position*/) {}
  virtual void OnClickFriendVillage(Vec2 /*position*/) {}

  Ref<Object> model_;  // the child "Model", or null
  Ref<Animator> animatorMain_;
  Ref<EventActionTarget> actionTarget_;
  bool isProcessClick_ = true;  // false while taps are ignored
};

}  // namespace talvora
