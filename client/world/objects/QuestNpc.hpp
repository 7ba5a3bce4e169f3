#pragma once

#include <cstdint>

#include "engine/scene/World.hpp"

namespace talvora {

class UIMapIcon;
class UIMapObjectName;

// A character on a map, with a name plate. While the cart is near, an icon at the child "IconPos" shows the state of
// the character's quest. A tap on the icon opens the quest, or makes the character say something.
class QuestNpc : public Component {
 public:
  enum class State : std::int32_t { None, ShowStartIcon, ShowInProgress, ShowRegen };

  std::int32_t Id = 0;  // id in the table of characters

  void ShowMapIcon();  // shows the state of the character's quest
  void HideMapIcon() { SetNewState(State::None); }
  State GetState() const { return state_; }
  void SetState(State state);
  void SetNewState(State state);
  UIMapIcon* UIMapIconItem() const;
  void OnClickMapIcon();

  void onStart() override;
  void onDisabled() override;

 private:
  void CallbackAccept();
  void SayLine() const;

  State state_ = State::None;
  Ref<UIMapIcon> icon_;
  Ref<UIMapObjectName> namePlate_;

  DESCRIBE(FIELDS(Id))
};

// These components only mark objects in a map's scene. No code reads them.
struct QuestObstacle : Component {
  DESCRIBE()
};
struct PiggyMarker : Component {
  DESCRIBE()
};

}  // namespace talvora
