#pragma once

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/ui/home/world/select/UIMapSelectElement.hpp"

namespace talvora {

// The card of a dungeon. Shows whether it is open, locked, or closed for a while because the player has cleared it.
class UIMapDungeonElement : public UIMapSelectElement {
 public:
  void Init(std::int32_t mapId);

  void onUpdate() override;

 private:
  void ShowLock();

  Ref<Text> TextDesc, RemainTimeNumText, RegenGemNumText;
  Ref<Object> DungeonLockPanel, RegenPanel, Invitation;
  Ref<MultiLanguageText> DungeonLockDescriptionText;

  RowPtr<DungeonTables::Dungeon> row_;
  std::int64_t shownSeconds_ = 0;

  DESCRIBE(INHERITS(UIMapSelectElement), FIELDS(TextDesc, RemainTimeNumText, RegenGemNumText, DungeonLockPanel,
                                                RegenPanel, Invitation, DungeonLockDescriptionText))
};

}  // namespace talvora
