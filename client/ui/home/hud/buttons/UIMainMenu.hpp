#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// The menu at the lower left of the main display. Badges show where something waits for the player.
class UIMainMenu : public ScreenPart {
 public:
  Ref<Object> Building, ButtonStore;

 private:
  void OnShown() override;
  void OnChangeBuildingNew();
  void OnChangeBuyHistory();
  void OnChangeNewbieQuest();
  Routine RefreshNewbieQuest(std::int64_t remainTime);

  void OnClickRanking();
  void OnClickFriend();
  void OnClickGuild();
  void OnClickStore();
  void OnClickNewbieQuest();

  Ref<Object> BuildingNew, StoreNew, ButtonNewbieQuest, NewbieQuestNew;
  Ref<Image> ImageStoreAlarm;
  RoutineHandle newbieQuest_;

  DESCRIBE(FIELDS(Building, ButtonStore, BuildingNew, StoreNew, ButtonNewbieQuest, NewbieQuestNew, ImageStoreAlarm),
           OPERATIONS(OnClickRanking, OnClickFriend, OnClickGuild, OnClickStore, OnClickNewbieQuest))
};

}  // namespace talvora
