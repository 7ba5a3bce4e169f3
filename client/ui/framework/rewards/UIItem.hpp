#pragma once

#include <functional>
#include <optional>
#include <string>

#include "client/ui/framework/rewards/Flight.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A picture of something that the player got, on its way to the place that counts it. It is thrown away from there and
// then drawn towards it. RewardFlights launches it.
class UIItem : public Component {
 public:
  enum class State { None, Born, Move, Arrival, Dead };
  // Where it flies to, in the UI's world; none while that can't be seen.
  using Target = std::function<std::optional<Vec3>()>;

  Ref<Image> ImageItem;
  Ref<Text> TextAmount;

  // A size of 0 is that of the sprite. `onComplete` runs once, however the flight ends.
  void Init(const std::string& iconPath, const std::string& text, float size, Target target, Action<> onComplete);

  void onFixedStep() override;
  void onDisabled() override;

 private:
  void SetState(State state);
  void Steer(Vec2 way);
  void Die(std::optional<Vec3> place);

  Target target_;
  Action<> onComplete_;
  State state_ = State::None;
  float timeElapsed_ = 0;  // in the state
  Flight flight_{100, 20};
  float distanceBefore_ = 0;
  bool isApproaching_ = false;

  DESCRIBE(OPTIONAL_FIELDS(ImageItem, TextAmount))
};

}  // namespace talvora
