#pragma once

#include <vector>

#include "client/ui/home/markers/MapMarker.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// The health bar of a bird or a monster. Its style depends on the fighter's rank.
class UIMapHpGauge : public MapMarker {
 public:
  static constexpr std::string_view TemplatePath = "UI/Common/UIMapHpGauge";
  enum class Sort : std::int32_t { Unit = 0, NormalMonster = 1, MiddleBossMonster = 2, FinalBossMonster = 3 };

  // The gauge follows the fighter, `offset` above it.
  void Init(Sort sort, Object& fighter, float offset, float hp, float maxHp);
  void SetHp(float hp);

  void onLateUpdate() override;

 private:
  std::vector<Ref<Image>> Bars;  // indexed by Sort; only the parent of the selected bar is visible

  Ref<Image> bar_;
  Ref<Object> fighter_;
  float offset_ = 0, maxHp_ = 0;

  DESCRIBE(FIELDS(Bars))
};

}  // namespace talvora
