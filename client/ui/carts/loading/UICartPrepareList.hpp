#pragma once

#include "client/ui/carts/loading/UICartPrepareElement.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"

namespace talvora {

// A list of birds, piggies or drivers in UICartPrepare. `Type` determines which.
class UICartPrepareList : public ScreenPart, public ICartLoadingList {
 public:
  enum class ElementType : std::int32_t { BirdsAtHome, BirdsAtCart, PiggysAtHome, PiggysAtCart, Driver, Max };

  void Init(std::int16_t cartId, Action<const UICartPrepareElement&> onTap);
  void Refresh();
  // If the list doesn't contain this kind of bird or piggy yet, returns the position where it will be inserted.
  Vec3 GetItemPosition(std::int32_t id) const override { return Scroll->GetItemPosition(GetElementIndex(id)); }

 private:
  void OnShown() override { Refresh(); }
  std::vector<std::int32_t> GetElementIds() const;
  std::int64_t GetElementCount(std::int32_t id) const;
  std::int64_t GetCountAway(std::int32_t id) const;
  int GetElementIndex(std::int32_t id) const;
  void OnUpdateItem(int index, std::int32_t id, Object& view);

  ElementType Type = ElementType::BirdsAtHome;
  Ref<InfiniteScroll> Scroll;
  std::string FirstTarget;  // the name by which event scripts find the first entry
  std::int16_t cartId_ = 0;
  Action<const UICartPrepareElement&> onTap_;

  DESCRIBE(FIELDS(Type, Scroll, FirstTarget))
};

}  // namespace talvora
