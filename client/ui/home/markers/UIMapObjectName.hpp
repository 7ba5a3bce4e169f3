#pragma once

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/home/markers/MapMarker.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The name of a character, a monster or a group. A name that appears under a cloud is hidden until nothing covers it.
// With the type ResistBuffDebuff, this is a short notice instead, which returns to the pool by itself.
class UIMapObjectName : public MapMarker {
 public:
  static constexpr std::string_view TemplatePath = "UI/Common/UIMapObjectName";
  enum class MapObjectType : std::int32_t {
    Npc,
    NormalMonster,
    MiddleBossMonster,
    FinalBossMonster,
    NormalMonsterGroup,
    MiddleBossMonsterGroup,
    FinalBossMonsterGroup,
    ResistBuffDebuff,
  };

  // If `target` is null, the name remains at its current position plus `offset`.
  void Init(MapObjectType type, std::string_view nameKey, Object* target, Vec3 offset);
  void SetFontSizeDouble();

  void onLateUpdate() override;

 private:
  void MoveUpAndFade();
  void HideUnderCloud();

  Ref<Text> MapObjectNameText;
  Ref<MultiLanguageText> Translation;

  MapObjectType type_ = MapObjectType::Npc;
  Ref<Object> target_;
  Vec3 offset_{0};  // for notices: the start position
  float elapsed_ = 0;
  bool mayBeCovered_ = false;

  DESCRIBE(FIELDS(MapObjectNameText, Translation))
};

}  // namespace talvora
