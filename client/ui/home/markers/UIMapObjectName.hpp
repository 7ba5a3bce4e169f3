#pragma once

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/home/markers/MapMarker.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The name of a character, a monster or a group, in the colour of its rank and in the player's language. As
// ResistBuffDebuff it is a notice instead, which rises, fades and goes back to the pool by itself.
// A name that begins under a closed cloud doesn't show until it is out of it.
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

  // Without a target it stays where it was put, moved by the offset.
  void Init(MapObjectType type, std::string_view nameKey, Object* target, Vec3 offset);
  void SetFontSizeDouble();

  void onLateUpdate() override;

 private:
  void Rise();
  void KeepBehindClouds();

  Ref<Text> MapObjectNameText;
  Ref<MultiLanguageText> Translation;

  MapObjectType type_ = MapObjectType::Npc;
  Ref<Object> target_;
  Vec3 offset_{0};  // of a notice: where it began
  float elapsed_ = 0;
  bool mayBeCovered_ = false;

  DESCRIBE(FIELDS(MapObjectNameText, Translation))
};

}  // namespace talvora
