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

// A reward whose body hovers in the scene until it is popped, and then flies to where the main display counts it.
// Nothing of the scene can be drawn over the display, so from Drop on it is unseen, and a picture on the screen flies
// in its place. Once it has been popped, its owner hears Dead however the flight ends.
class UIMapItem : public ScreenPart, public IMapItem {
 public:
  static UIMapItem* FromPool(Vec3 position);  // null without its template

  void Init(Object& gravityTarget, const Rewards::Reward& reward, Handler onItemClick,
            Handler onItemStateChange) override;
  void SetState(State state) override;
  State GetState() const override { return state_; }
  const Rewards::Reward& GetReward() const override { return reward_; }

  void SetInfo(const Rewards::Reward& reward);
  // Among those of one building: 0 is the front item, the next two hover to either side behind it.
  void SetRank(int rank);
  Object& CopyImage() const;  // a new object with its picture, for the caller to place
  void SetActionTargetName(std::string_view name);
  // Of what it shows. Each of its pieces commits its own share.
  void Carry(std::vector<Reservation> tokens) { tokens_ = std::move(tokens); }

  static constexpr int UpdateOrder = 100;  // after the camera has moved
  void onFixedStep() override;
  void onLateUpdate() override;

 private:
  void OnHidden() override;
  void OnClick();
  void Tell();
  void Grow();
  void Burst();
  void Split();
  void Fly();
  void Hover();
  Vec3 HoverPlace(float size) const;
  float SizeAtCamera() const;
  Vec3 PlaceOnScreen() const;

  Ref<Body> ItemBody;
  Ref<Object> Look;
  Ref<Image> ImageItem;
  Ref<Text> TextAmount;
  // The distance at which a unit of its canvas is one of the world, and its size over the village's range of zoom.
  float ScaleFactor = 1000, LocalScaleMin = 1, LocalScaleMax = 1;

  State state_ = State::None;
  Rewards::Reward reward_{RewardType::None, 0, 0};
  Ref<Object> gravityTarget_;
  Handler onItemClick_, onItemStateChange_;
  std::vector<Reservation> tokens_;
  TweenHandle growth_;
  float age_ = 0;  // seconds into the present bob
  int rank_ = 0;

  DESCRIBE(FIELDS(ItemBody, Look, ImageItem, TextAmount, ScaleFactor, LocalScaleMin, LocalScaleMax),
           OPERATIONS(OnClick))
};

}  // namespace talvora
