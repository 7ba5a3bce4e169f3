#pragma once

#include <optional>
#include <vector>

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/masterdata/Record.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/ui/home/world/select/UIMapSelectElement.hpp"

namespace talvora {

class MapRow;

// One kind of resource on a map's card: how many are free, and how many piggies are at them.
class UIMapResourceSlot : public Component {
 public:
  void Init(MapResourceSort sort);  // its picture alone
  void Refresh(std::int32_t mapId);

 private:
  struct Counts {
    std::int32_t Free = 0, Working = 0;
    bool HasFinished = false;
    bool operator==(const Counts&) const = default;
  };
  Counts Count(std::int32_t mapId) const;

  Ref<Image> ResourceIcon, PiggyIcon;
  Ref<Object> Dim, Piggy;
  Ref<Text> ResourceCount, PiggyCount;

  MapResourceSort sort_ = MapResourceSort::None;
  std::optional<Counts> shown_;
  float pulseDegrees_ = 0;

  DESCRIBE(FIELDS(ResourceIcon, PiggyIcon, Dim, Piggy, ResourceCount, PiggyCount))
};

// The card of a world map, or of the home village.
class UIMapWorldElement : public UIMapSelectElement {
 public:
  void Init(std::int32_t mapId);
  // Scripts find the first of the list as "UIMapSelectElement", and the others with their index after that.
  void SetListIndex(int index);

  void onUpdate() override;

 private:
  bool IsLocked() const;
  bool RefreshAutoPlayInfo();  // false unless a cart is on a trip there

  std::vector<Ref<UIMapResourceSlot>> Slots;
  Ref<Object> CurrentMapMark, LockPanel, MapAutoPlayPanel, MapAutoPlayButton;
  Ref<MultiLanguageText> TextLockDescription;
  Ref<Image> MapAutoPlayCartImage;
  Ref<Text> MapAutoPlayRemainTimeNumText, MapAutoPlayGemText;

  Record<MapRow> row_;
  std::int64_t shownSeconds_ = 0;  // of the trip; 0 while none is shown

  DESCRIBE(INHERITS(UIMapSelectElement),
           FIELDS(Slots, CurrentMapMark, LockPanel, MapAutoPlayPanel, MapAutoPlayButton, TextLockDescription,
                  MapAutoPlayCartImage, MapAutoPlayRemainTimeNumText, MapAutoPlayGemText))
};

}  // namespace talvora
