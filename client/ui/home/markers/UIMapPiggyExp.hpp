#pragma once

#include "client/ui/home/markers/MapMarker.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows over a piggy's head how much experience it has gained.
class UIMapPiggyExp : public MapMarker {
 public:
  static constexpr std::string_view TemplatePath = "UI/Common/UIMapPiggyExp";
  enum class PiggyExpType : std::int32_t { Exp = 0, LevelUp = 1 };

  void Init(Object& piggy, PiggyExpType type, std::int32_t exp);

  void onLateUpdate() override;

 private:
  Ref<Text> ExpNumText;
  Ref<Object> LevelUpImage;
  Ref<Object> piggy_;

  DESCRIBE(FIELDS(ExpNumText, LevelUpImage))
};

}  // namespace talvora
