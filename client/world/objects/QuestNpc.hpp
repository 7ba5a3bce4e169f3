#pragma once

#include <cstdint>

#include "engine/scene/World.hpp"

namespace talvora {

class UIMapIcon;
class UIMapObjectName;

// A character of a map, with his name before him. While the cart is near, an icon at his child "IconPos" tells of his
// quest: a tap on it opens his offer, or makes him say a line.
class QuestNpc : public Component {
 public:
  enum class State : std::int32_t { None, ShowStartIcon, ShowInProgress, ShowRegen };

  std::int32_t Id = 0;  // his row of the characters

  void ShowMapIcon();  // as his quest stands now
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

// Marks that a map's author may put on objects. The game does nothing with them.
struct QuestObstacle : Component {
  DESCRIBE()
};
struct PiggyMarker : Component {
  DESCRIBE()
};

}  // namespace talvora
