#pragma once

#include <optional>
#include <vector>

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "client/ui/home/world/select/UIMapSelectElement.hpp"

namespace talvora {

class MapRow;

// A kind of resource on a map's card. Shows how many resources are free, and how many piggies work there.
class UIMapResourceSlot : public Component {
 public:
  void Init(MapResourceSort sort);  // only sets the picture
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

// The card of a world map or of the player's village.
class UIMapWorldElement : public UIMapSelectElement {
 public:
  void Init(std::int32_t mapId);
  // Sets the name by which scripts find the card: `UIMapSelectElement` for the first card in the list,
  // `UIMapSelectElement1` for the second.
  void SetListIndex(int index);

  void onUpdate() override;

 private:
  bool IsLocked() const;
  bool RefreshAutoPlayInfo();  // false if no cart is on a trip there

  std::vector<Ref<UIMapResourceSlot>> Slots;
  Ref<Object> CurrentMapMark, LockPanel, MapAutoPlayPanel, MapAutoPlayButton;
  Ref<MultiLanguageText> TextLockDescription;
  Ref<Image> MapAutoPlayCartImage;
  Ref<Text> MapAutoPlayRemainTimeNumText, MapAutoPlayGemText;

  RowPtr<MapRow> row_;
  std::int64_t shownSeconds_ = 0;  // time left of the trip as displayed; 0 if there is none

  DESCRIBE(INHERITS(UIMapSelectElement),
           FIELDS(Slots, CurrentMapMark, LockPanel, MapAutoPlayPanel, MapAutoPlayButton, TextLockDescription,
                  MapAutoPlayCartImage, MapAutoPlayRemainTimeNumText, MapAutoPlayGemText))
};

}  // namespace talvora
