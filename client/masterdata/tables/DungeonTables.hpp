/*
 * Describes dungeons, quest givers and computer-controlled friends, and the container that finds
 * them by id. The Set methods build each row from its message struct, and callers then read it
 * through a RowPtr or a reference. Names and descriptions with a text key are translated on each
 * call, while resource names are returned as stored. Loading again replaces the contents, so
 * references into the containers shouldn't be kept across a load.
 */
#pragma once

#include <array>

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"

namespace talvora {

// The messages are only taken by reference, so their definitions can stay out of this header, and
// a change to them doesn't rebuild everything that includes it.
struct Master_Dungeon;
struct Master_Dungeons;
struct Master_NPC;
struct Master_NPCFriend;
struct Master_NPCFriends;
struct Master_NPCs;

// Dungeons, the characters who give quests, and the computer-controlled friends that every player has.
class DungeonTables {
 public:
  class Dungeon {
   public:
    explicit Dungeon(const Master_Dungeon& row);

    std::int32_t GetId() const { return id_; }
    // Callers have to test this themselves: GetDungeon, GetDungeonList and IsDungeon don't filter
    // by it.
    bool IsActive() const { return isActive_; }
    std::int32_t GetRequiredBuildingId() const { return requiredBuildingId_; }
    std::int32_t GetRequiredPlayerLevel() const { return requiredPlayerLevel_; }
    std::int32_t GetLimitTime() const { return limitTime_; }
    std::int32_t GetCoolTime() const { return coolTime_; }
    // The price that GetFinishPrice spreads over the whole cool time.
    std::int32_t GetInstanceCompletePrice() const { return instanceCompletePrice_; }
    std::int32_t GetRecommendedBattleScore() const { return recommendedBattleScore_; }
    // Returned by value, because the text is looked up from its key on each call. GetResourceName
    // can return a reference, as it hands out the stored string.
    std::string GetName() const { return LocalisedText(name_); }
    const std::string& GetResourceName() const { return resourceName_; }
    std::string GetDescription() const { return LocalisedText(description_); }
    float GetCameraScrollLimitDepthLeft() const { return cameraScrollLimitDepthLeft_; }
    float GetCameraScrollLimitDepthRight() const { return cameraScrollLimitDepthRight_; }
    float GetCameraScrollLimitDepthTop() const { return cameraScrollLimitDepthTop_; }
    float GetCameraScrollLimitDepthBottom() const { return cameraScrollLimitDepthBottom_; }
    const std::string& GetWorldName() const { return worldName_; }
    std::int32_t GetMonsterGroupId() const { return monsterGroupId_; }

    // Returns the price in gems for entering again with `seconds` of the cool time left. Never 0.
    std::int32_t GetFinishPrice(std::int64_t seconds) const;

   private:
    Masked<std::int32_t> id_;
    bool isActive_;
    Masked<std::int32_t> requiredBuildingId_;
    std::int32_t requiredPlayerLevel_;
    Masked<std::int32_t> limitTime_;
    // In seconds: GetFinishPrice divides it by the price to find how long one gem lasts. If it is
    // 0, the full price applies.
    Masked<std::int32_t> coolTime_;
    Masked<std::int32_t> instanceCompletePrice_;
    Masked<std::int32_t> recommendedBattleScore_;
    std::string name_;
    std::string resourceName_;
    std::string description_;
    float cameraScrollLimitDepthLeft_;
    float cameraScrollLimitDepthRight_;
    float cameraScrollLimitDepthTop_;
    float cameraScrollLimitDepthBottom_;
    std::string worldName_;
    std::int32_t monsterGroupId_;
  };

  class Npc {
   public:
    // The maximum number of lines that a character has for each situation, and the maximum number of world quests.
    static constexpr std::int32_t QuestStartScriptCount = 5, QuestCompleteScriptCount = 3;
    // These limits match the number of table columns. A character can have fewer lines, as blank
    // ones are dropped, so loops should use the count getters below instead.
    static constexpr std::int32_t QuestWaitScriptCount = 3, QuestNoquestScriptCount = 3;
    // Sizes worldQuests_, and the constructor lists exactly this many slots. A lower number stops
    // that list from compiling, so change the two together.
    static constexpr std::int32_t WorldQuestListCount = 12;

    explicit Npc(const Master_NPC& row);

    std::int32_t GetId() const { return id_; }
    std::string GetName() const { return LocalisedText(name_); }
    // The untranslated key that GetName looks up.
    const std::string& GetNameTextKey() const { return name_; }
    std::int32_t GetMapId() const { return mapId_; }
    const std::string& GetResourceIconName() const { return resourceIconName_; }
    const std::string& GetResourceName() const { return resourceName_; }
    const std::string& GetResourceRecationDefault() const { return resourceRecationDefault_; }
    const std::string& GetResourceRecationThankYou() const { return resourceRecationThankYou_; }
    const std::string& GetResourceRecationAngry() const { return resourceRecationAngry_; }
    const std::string& GetResourceRecationSad() const { return resourceRecationSad_; }

    // Text keys of the character's lines: when offering a quest, when a quest is completed, while a quest is running,
    // and without a quest.
    const std::vector<std::string>& GetQuestRequestScripts() const { return questRequestScripts_; }
    // This list and the two below keep the order of the table's columns and can be empty.
    const std::vector<std::string>& GetQuestCompleteScripts() const { return questCompleteScripts_; }
    const std::vector<std::string>& GetQuestWaitScripts() const { return questWaitScripts_; }
    const std::vector<std::string>& GetQuestNoquestScripts() const { return questNoquestScripts_; }
    // Counts the lines that are filled in, from 0 to QuestStartScriptCount. Check it before
    // choosing an index for GetQuestRequestScript, as an empty list has no valid one.
    std::int32_t GetQuestRequestScriptCount() const { return std::ssize(questRequestScripts_); }
    std::int32_t GetQuestCompleteScriptCount() const { return std::ssize(questCompleteScripts_); }
    std::int32_t GetQuestWaitScriptCount() const { return std::ssize(questWaitScripts_); }
    std::int32_t GetQuestNoquestScriptCount() const { return std::ssize(questNoquestScripts_); }
    // `index` counts within the filtered list, not the table's columns: if the first column is
    // blank, index 0 gives the second.
    const std::string& GetQuestRequestScript(std::int32_t index) const { return NameAt(questRequestScripts_, index); }
    const std::string& GetQuestCompleteScript(std::int32_t index) const { return NameAt(questCompleteScripts_, index); }
    const std::string& GetQuestWaitScript(std::int32_t index) const { return NameAt(questWaitScripts_, index); }
    const std::string& GetQuestNoquestScript(std::int32_t index) const { return NameAt(questNoquestScripts_, index); }

    // The items that the character's world quests ask for. `index` is below WorldQuestListCount.
    ItemGroupKind GetWorldQuestItemGroupId(std::int32_t index) const { return worldQuests_.at(index).Group; }
    // Uses the same index as GetWorldQuestItemGroupId, so both describe one slot. at() throws
    // std::out_of_range from index 12 on, and also for a negative index, which becomes a huge
    // unsigned number.
    std::int32_t GetWorldQuestItemGroupIdRate(std::int32_t index) const { return worldQuests_.at(index).Rate; }
    std::int32_t GetWorldQuestRewardRandomBoxId() const { return worldQuestRewardRandomBoxId_; }

   private:
    // Keeps a group together with its rate. The constructor fills the members by position, so
    // their order matters.
    struct WorldQuest {
      ItemGroupKind Group;
      Masked<std::int32_t> Rate;
    };

    Masked<std::int32_t> id_;
    std::string name_;
    Masked<std::int32_t> mapId_;
    std::string resourceIconName_;
    std::string resourceName_;
    std::string resourceRecationDefault_;
    std::string resourceRecationThankYou_;
    std::string resourceRecationAngry_;
    std::string resourceRecationSad_;
    std::vector<std::string> questRequestScripts_;
    std::vector<std::string> questCompleteScripts_;
    std::vector<std::string> questWaitScripts_;
    std::vector<std::string> questNoquestScripts_;
    std::array<WorldQuest, WorldQuestListCount> worldQuests_;
    Masked<std::int32_t> worldQuestRewardRandomBoxId_;
  };

  class NpcFriend {
   public:
    explicit NpcFriend(const Master_NPCFriend& row);

    // Has 64 bits, as it is looked up with user ids in IsNpcFriend and GetNpcFriend.
    Masked<std::int64_t> Id;
    Masked<std::int32_t> Level;
    Masked<std::int64_t> LastLoginTime;
    std::string Name;
    std::string PortraitFileName;
  };

  void SetDungeonData(const Master_Dungeons& table);
  void SetNpcData(const Master_NPCs& table);
  void SetNpcFriendData(const Master_NPCFriends& table);

  RowPtr<Dungeon> GetDungeon(std::int32_t id) const { return dungeons_.Get(id); }
  // Inactive dungeons are included.
  std::int32_t GetDungeonCount() const { return static_cast<std::int32_t>(dungeons_.Size()); }
  // Returns the member itself, in table order. A later SetDungeonData or InitDungeons changes it
  // and invalidates iterators, so copy the list if it has to outlast a load.
  const RowList<Dungeon>& GetDungeonList() const { return dungeonList_; }
  // Dungeons are keyed by their map id, so this tells dungeon maps from other maps. An inactive
  // dungeon still counts.
  bool IsDungeon(std::int32_t mapId) const { return dungeons_.Contains(mapId); }
  RowPtr<Npc> GetNpc(std::int32_t id) const { return npcs_.Get(id); }
  const OrderedMap<std::int64_t, RowPtr<NpcFriend>>& NpcFriends() const { return npcFriends_; }
  // Tells the friends from the table apart from other users.
  bool IsNpcFriend(std::int64_t userId) const { return npcFriends_.Contains(userId); }
  RowPtr<NpcFriend> GetNpcFriend(std::int64_t userId) const { return npcFriends_.Get(userId); }

 protected:
  void InitDungeons();

 private:
  OrderedMap<std::int32_t, RowPtr<Dungeon>> dungeons_;
  // Holds the same rows as dungeons_, in table order. Code that clears or fills one must do the
  // same to the other, or the list would show dungeons that GetDungeon can't find.
  RowList<Dungeon> dungeonList_;
  OrderedMap<std::int32_t, RowPtr<Npc>> npcs_;
  OrderedMap<std::int64_t, RowPtr<NpcFriend>> npcFriends_;
};

const DungeonTables& DungeonRows();

}  // namespace talvora
