#pragma once

#include <vector>

#include "client/ui/home/markers/MapMarker.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// The health of a bird or a monster, in the style of its rank.
class UIMapHpGauge : public MapMarker {
 public:
  static constexpr std::string_view TemplatePath = "UI/Common/UIMapHpGauge";
  enum class Sort : std::int32_t { Unit = 0, NormalMonster = 1, MiddleBossMonster = 2, FinalBossMonster = 3 };

  // It stays `offset` above the fighter.
  void Init(Sort sort, Object& fighter, float offset, float hp, float maxHp);
  void SetHp(float hp);

  void onLateUpdate() override;

 private:
  std::vector<Ref<Image>> Bars;  // by sort, each a child of its style's root

  Ref<Image> bar_;
  Ref<Object> fighter_;
  float offset_ = 0, maxHp_ = 0;

  DESCRIBE(FIELDS(Bars))
};

}  // namespace talvora
