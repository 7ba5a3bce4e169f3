/*
 * Declares the quest popup and its rows. A row keeps just a quest id and a callback: a tap sends
 * the id to the popup's Select, which then passes the chosen id back to the rows through
 * UpdateData, so the rows never need to know about one another.
 */
#pragma once

#include "client/ui/community/guild/common/GuildPart.hpp"
#include "client/ui/community/guild/common/PooledRows.hpp"

namespace talvora {

class UIGuildQuestPopupQuestElement : public GuildPart {
 public:
  void Init(std::int32_t guildQuestId, Action<std::int32_t> callbackClick);
  // Needs the id set by Init. The completion marks are looked up again on each call, so this also
  // brings a row up to date after a quest is completed.
  void UpdateData(std::int32_t selectedId);

 private:
  void OnClick() { callbackClick_(guildQuestId_); }

  std::int32_t guildQuestId_ = 0;
  Action<std::int32_t> callbackClick_;

  Ref<Image> TargetItemImage;
  Ref<Text> TargetItemCountNumText;
  Ref<Object> CompletePossibleImage, CompletedImage;

  DESCRIBE(FIELDS(TargetItemImage, TargetItemCountNumText, CompletePossibleImage, CompletedImage), OPERATIONS(OnClick))
};

// Lists today's guild quests. To complete one, the player gives items, and the guild receives experience.
class UIGuildQuestPopup : public GuildPopup {
 public:
  // The callback runs when the popup closes, but only if the player has completed a quest.
  void Init(Action<> closeCompleteCallback) { closeCompleteCallback_ = std::move(closeCompleteCallback); }

 private:
  void OnShown() override;
  void ShowMissions();
  void Select(std::int32_t guildQuestId);

  void OnClickComplete();
  void OnClickClose() override;

  // 0 while nothing is selected.
  std::int32_t selectedGuildQuestId_ = 0;
  // Cleared each time the popup is shown, so a completion in an earlier opening doesn't count for
  // this one.
  bool completed_ = false;
  Action<> closeCompleteCallback_;

  Ref<PooledRows> GuildQuestListContainer;
  Ref<Object> Details;
  Ref<Image> TargetItemImage;
  Ref<Text> TargetItemCountNumText, RewardGuildStarNumText, RewardGuildExpNumText, RewardRandomBoxCountNumText,
      RewardContributionPointNumText;
  Ref<Button> ButtonComplete;

  DESCRIBE(INHERITS(GuildPopup),
           FIELDS(GuildQuestListContainer, Details, TargetItemImage, TargetItemCountNumText, RewardGuildStarNumText,
                  RewardGuildExpNumText, RewardRandomBoxCountNumText, RewardContributionPointNumText, ButtonComplete),
           OPERATIONS(OnClickComplete))
};

}  // namespace talvora
