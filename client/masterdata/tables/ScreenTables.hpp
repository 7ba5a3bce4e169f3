#pragma once

#include "client/masterdata/RowPtr.hpp"

namespace talvora {

struct Master_MainUIControl;
struct Master_MainUIControls;
struct Master_RollingTip;
struct Master_RollingTips;
struct Master_UIControl;
struct Master_UIControls;

// Unlocks an element of a screen when the player reaches a level, and optionally when a building reaches a level.
class UIControlRow {
 public:
  // The element's state until it is unlocked.
  enum class Status : std::int32_t { Hide = 1, Show = 2, ButtonBlock = 3, Max = 4, Min = 1 };

  explicit UIControlRow(const Master_UIControl& row);

  const std::string& GetKey() const { return key_; }
  std::int32_t GetRequiredPlayerLevel() const { return requiredPlayerLevel_; }  // negative if there is no requirement
  std::int32_t GetRequiredBuildingId() const { return requiredBuildingId_; }
  std::int32_t GetRequiredBuildingLevel() const { return requiredBuildingLevel_; }
  Status GetStatus() const { return status_; }

 private:
  std::string key_;
  std::int32_t requiredPlayerLevel_;
  std::int32_t requiredBuildingId_;
  std::int32_t requiredBuildingLevel_;
  Status status_;
};

// A button of the main display.
struct MainUIControlRow {
  enum class UiType : std::int32_t {
    URLInGame = 1,
    URLBrowser = 2,
    Popup = 3,
    GoogleAchievement = 4,
    Newsfeed = 5,
    Gamble = 6,  // only in the local server's table
  };

  explicit MainUIControlRow(const Master_MainUIControl& row);

  IdList ShopIds;
  std::int32_t Index;
  std::int32_t Position;  // 1 for the list of events, which is ordered by priority
  UiType Type;
  std::int32_t Priority;
  std::string URL;  // empty if it isn't a valid web address
  std::string IconName;
  std::int32_t LevelMin, LevelMax;
  std::int32_t PopupType;
  std::string PopupName;

  // These functions depend on the current player.
  bool IsActive() const;
  bool IsBuyItems() const;
};

// The screens' tips, the elements that unlock at a player level, and the buttons of the main display.
class ScreenTables {
 public:
  class RollingTip {
   public:
    // Where a tip is shown. Values can be combined with bitwise or.
    enum class Goto : std::int32_t { MyVillage = 1, FriendVilage = 2, World = 4, Dungeon = 8, Chat = 16 };

    explicit RollingTip(const Master_RollingTip& row);

    Masked<std::int32_t> Id;
    Masked<std::int32_t> Normal;
    Masked<std::int32_t> Guild;
    std::int32_t LevelMin;
    std::int32_t LevelMax;
    Goto ShowCase{};

    std::string Text() const { return LocalisedText(text_); }

   private:
    std::string text_;
  };

  void SetRollingTips(const Master_RollingTips& table);
  void SetUIControlData(const Master_UIControls& table);
  void SetMainUIControlData(const Master_MainUIControls& table);

  RowPtr<RollingTip> GetRollingTip(std::int32_t id) const { return rollingTips_.Get(id); }
  const IdList& GetRollingTipIdListToNormal() const { return normalTipIds_; }
  const IdList& GetRollingTipIdListToGuild() const { return guildTipIds_; }
  // Returns the id of a random tip for the player's level, or 0 if there is none.
  std::int32_t GetRandomGotoRollingTip(RollingTip::Goto value) const;

  RowPtr<UIControlRow> GetUIControl(const std::string& key) const { return uiControls_.Get(key); }

  RowPtr<MainUIControlRow> GetMainUiControl(std::int32_t index) const { return mainControls_.Get(index); }
  const RowList<MainUIControlRow>& GetMainUiControls(std::int32_t position) const {
    return mainControlsByPosition_.Get(position);
  }
  std::int32_t GetMainUiControlPositionItemCount(std::int32_t position) const {
    return static_cast<std::int32_t>(GetMainUiControls(position).size());
  }
  RowPtr<MainUIControlRow> GetMainUiControlPositionIndex(std::int32_t position, std::int32_t index) const;
  RowPtr<MainUIControlRow> GetMainUiControlPosition1(std::int32_t priority) const {
    return eventControlsByPriority_.Get(priority);
  }
  // Return true if the main display should show the button at this position, or the entry `index` of the list that this
  // button opens.
  bool IsPositionMainUiControlActive(std::int32_t position) const;
  bool IsPositionMainUiControlActive(std::int32_t position, std::int32_t index) const;

 protected:
  void InitScreens();

 private:
  static constexpr std::int32_t EventsPosition = 1;  // the list of events on the main display

  OrderedMap<std::int32_t, RowPtr<RollingTip>> rollingTips_;
  IdList normalTipIds_, guildTipIds_;
  OrderedMap<RollingTip::Goto, IdList> tipIdsByPlaces_;
  OrderedMap<std::string, RowPtr<UIControlRow>> uiControls_;
  OrderedMap<std::int32_t, RowPtr<MainUIControlRow>> mainControls_;
  OrderedMap<std::int32_t, RowList<MainUIControlRow>> mainControlsByPosition_;
  OrderedMap<std::int32_t, RowPtr<MainUIControlRow>> eventControlsByPriority_;
};

const ScreenTables& ScreenRows();

}  // namespace talvora
