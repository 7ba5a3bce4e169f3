#pragma once

#include <functional>
#include <optional>
#include <string>

#include "client/ui/framework/rewards/Flight.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A picture of a reward that flies to the reward's counter. Created by RewardFlights.
class UIItem : public Component {
 public:
  enum class State { None, Born, Move, Arrival, Dead };
  // Returns the position that the picture flies to, in UI world coordinates. Returns nothing while the target is
  // hidden.
  using Target = std::function<std::optional<Vec3>()>;

  Ref<Image> ImageItem;
  Ref<Text> TextAmount;

  // If `size` is 0, uses the sprite's size. `onComplete` runs once, even if the flight is cancelled.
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
  float timeElapsed_ = 0;  // seconds in the current state
  Flight flight_{100, 20};
  float distanceBefore_ = 0;
  bool isApproaching_ = false;

  DESCRIBE(OPTIONAL_FIELDS(ImageItem, TextAmount))
};

}  // namespace talvora
