#pragma once

#include <string_view>
#include <vector>

#include "client/state/rules/Reservation.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/physics/Body.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A reward that hovers in the scene until it pops, and then flies to its counter on the main display. During the
// flight, this object is invisible, and a picture on the UI takes its place. Reports State::Dead when the flight ends,
// even if it was interrupted.
class UIMapItem : public ScreenPart, public IMapItem {
 public:
  static UIMapItem* FromPool(Vec3 position);  // null if the template is missing

  void Init(Object& gravityTarget, const Rewards::Reward& reward, Handler onItemClick,
            Handler onItemStateChange) override;
  void SetState(State state) override;
  State GetState() const override { return state_; }
  const Rewards::Reward& GetReward() const override { return reward_; }

  void SetInfo(const Rewards::Reward& reward);
  // Position among the items of a building: 0 is in front, 1 and 2 hover behind it on either side.
  void SetRank(int rank);
  Object& CopyImage() const;  // returns a new object that the caller has to place
  void SetActionTargetName(std::string_view name);
  // The reservations are committed when the reward arrives at its counter. If the reward is split into several items,
  // each item commits its share.
  void SetReservations(std::vector<Reservation> tokens) { tokens_ = std::move(tokens); }

  static constexpr int UpdateOrder = 100;  // after the camera
  void onFixedStep() override;
  void onLateUpdate() override;

 private:
  void OnHidden() override;
  void OnClick();
  void Tell();
  void Grow();
  void PlayBurstEffect();
  void Split();
  void Fly();
  void ApplyHoverForce();
  Vec3 HoverPosition(float size) const;
  float SizeForCameraDistance() const;
  Vec3 PositionOnScreen() const;

  Ref<Body> ItemBody;
  Ref<Object> Look;
  Ref<Image> ImageItem;
  Ref<Text> TextAmount;
  // An item's scale is its distance from the camera divided by ScaleFactor, so that distant items don't look smaller.
  // LocalScaleMin and LocalScaleMax are additional factors for the village's nearest and farthest zoom.
  float ScaleFactor = 1000, LocalScaleMin = 1, LocalScaleMax = 1;

  State state_ = State::None;
  Rewards::Reward reward_{RewardType::None, 0, 0};
  Ref<Object> gravityTarget_;
  Handler onItemClick_, onItemStateChange_;
  std::vector<Reservation> tokens_;
  TweenHandle growth_;
  float age_ = 0;  // seconds since the current up-and-down motion started
  int rank_ = 0;

  DESCRIBE(FIELDS(ItemBody, Look, ImageItem, TextAmount, ScaleFactor, LocalScaleMin, LocalScaleMax),
           OPERATIONS(OnClick))
};

}  // namespace talvora
