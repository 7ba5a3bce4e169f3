#pragma once

#include <string>

#include "client/ui/framework/rewards/Flight.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// A picture that flies across the piggy camp: a grown piggy, or the gold from a sale. Returns to the instance pool when
// it arrives. If the camp closes first, the callback of Init isn't called.
class UIPiggyIcon : public Component {
 public:
  // `start` is a world position. Returns null if the template is missing.
  static UIPiggyIcon* Make(Vec3 start);

  void Init(std::int32_t piggyId, Vec3 target, Action<> callback);  // bounces before it flies
  void Init(const std::string& spriteName, Vec3 target, Action<> callback);
  void Cancel();

  void onFixedStep() override;

 private:
  void Prepare(const std::string& spriteName, float size, Vec3 target, Action<> callback);
  void StartFlight();
  void Complete();

  Ref<Image> ImageItem;
  Action<> completeCallback_;
  Vec3 target_{0};
  Flight flight_{50, 10};
  float timeElapsed_ = 0;
  bool isSteered_ = false;

  DESCRIBE(FIELDS(ImageItem))
};

}  // namespace talvora
