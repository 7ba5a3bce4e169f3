/*
 * Declares the guild war map, the elements for its areas, and the arithmetic that packs a sector
 * and a location into one id. The popup gives an id to an element in Init, and the element returns
 * it through its callback when tapped. The same id then goes to the popup for that area, which
 * splits it again for display and requests.
 */
#pragma once

#include "client/ui/community/guild/UIGuild.hpp"
#include "engine/ui/widgets/Slider.hpp"

namespace talvora {

// An area's id is sector * 100 + location. Sector n has n locations.
namespace GuildArea {

// Equals Id(1, 1), the one area of the first sector.
inline constexpr std::uint32_t OfMaster = 101;
// The location must stay below 100, or it would spill into the sector: Id(3, 4) is 304, but Id(3,
// 100) would equal Id(4, 0).
constexpr std::uint32_t Id(std::uint32_t sector, std::uint32_t location) { return sector * 100 + location; }
constexpr std::int32_t SectorOf(std::uint32_t id) { return static_cast<std::int32_t>(id / 100); }
constexpr std::int32_t Location(std::uint32_t id) { return static_cast<std::int32_t>(id % 100); }

}  // namespace GuildArea

class UIGuildBattleAreaMapPopupAreaElement : public GuildPart {
 public:
  void Init(std::uint32_t areaId, Action<std::uint32_t> callback);
  void SetAreaState(UIGuild::DefenceAreaState state);
  void AssignToUser(std::int64_t memberId) { assignedMemberId_ = memberId; }

 private:
  void OnClickArea() { callback_(areaId_); }

  std::uint32_t areaId_ = 0;
  std::int64_t assignedMemberId_ = 0;
  Action<std::uint32_t> callback_;

  Ref<Text> TextArea, TextState;
  Ref<Image> ImageState;

  DESCRIBE(FIELDS(TextArea, TextState, ImageState), OPERATIONS(OnClickArea))
};

// Shows the ten areas of the guild war. The server sends no data about them, so all states and counters are fixed.
class UIGuildBattleAreaMapPopup : public GuildPopup {
 public:
  // Has the same type as GroupSector.size(), because std::min needs two arguments of one type.
  static constexpr std::size_t SectorMax = 4;

  void SetMode(UIGuild::BattleMode mode);

 private:
  void UpdateGuildInfo();
  void UpdateDefenceArea();

  void OnClickDefenceArea(std::uint32_t areaId);
  void OnClickGuildReinforcement();
  void OnClickPresentCondition();
  void OnClickSearchEnemy() {}
  void OnClickStart() {}

  UIGuild::BattleMode battleMode_ = UIGuild::BattleMode::Max;

  std::vector<Ref<Object>> GroupSector;
  Ref<Object> DefenceMode, AttackMode;
  Ref<Image> ImageGuildMark;
  Ref<Text> TextGuildLevel, TextGuildName, TextGuildRank;
  Ref<Text> TextEnemyGuildName, TextMyGuildName, TextCurrQuanqueredAreaCount, TextTotalAreaCount, TextMessage;
  Ref<Slider> SliderQuanquer;

  DESCRIBE(INHERITS(GuildPopup),
           FIELDS(GroupSector, DefenceMode, AttackMode, ImageGuildMark, TextGuildLevel, TextGuildName, TextGuildRank,
                  TextEnemyGuildName, TextMyGuildName, TextCurrQuanqueredAreaCount, TextTotalAreaCount, TextMessage,
                  SliderQuanquer),
           OPERATIONS(OnClickGuildReinforcement, OnClickPresentCondition, OnClickSearchEnemy, OnClickStart))
};

}  // namespace talvora
