#pragma once

#include <string>

#include "client/ui/framework/rewards/Flight.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// A piggy that has grown up, or the gold of a sale, on its way over the camp. It comes from the instance pool and gives
// itself back; without its callback where the camp is hidden first.
class UIPiggyIcon : public Component {
 public:
  // At that place of the UI's world. Null where there is no template.
  static UIPiggyIcon* Make(Vec3 start);

  void Init(std::int32_t piggyId, Vec3 target, Action<> callback);  // bounces before it flies
  void Init(const std::string& spriteName, Vec3 target, Action<> callback);
  void Cancel();

  void onFixedStep() override;

 private:
  void Prepare(const std::string& spriteName, float size, Vec3 target, Action<> callback);
  void Kick();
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
