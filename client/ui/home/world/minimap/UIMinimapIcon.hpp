#pragma once

#include <string>
#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/scenes/IWorldMap.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// An icon on the minimap. Spawn it from the pool as "UI/Common/UIMinimapIcon".
class UIMinimapIcon : public ScreenPart {
 public:
  enum class Sort : std::int32_t { Warp, Monster, Piggy, Npc, Quest, Cart, CartDestination, FriendCart };
  enum class State : std::int32_t { Normal, InProgress, Complete, Regen };

  // `clickCallback` receives `position`, in world coordinates. Without a callback, the icon doesn't block taps. For
  // monsters, also call SetMonsterIcon, which draws the icon.
  void Init(Sort sort, std::int64_t uniqueId, Vec3 position, Action<Vec3> clickCallback);
  std::int64_t GetUniqueId() const { return uniqueId_; }
  State GetState() const { return state_; }

  void SetMonsterIcon(const IWorldMap::MonsterGroup& group);
  void SetPiggyIcon();
  // Moves the icon's name from below to above the icon, if that avoids an overlap with other names.
  void AvoidNameOverlap(const std::vector<UIMinimapIcon*>& icons);
  // Call every frame. Updates the icon when a fight ends, or when the monsters have come back.
  void UpdateState(const IWorldMap::MonsterGroup& group);
  void SetPulseScale(float iconScale);

  void onUpdate() override;

 private:
  void ShowSprite(const std::string& sprite, bool pulses);
  void ShowName(const std::string& name, Colour colour);
  void PlaceName(bool isAbove);
  bool OverlapsNameOf(const UIMinimapIcon& other) const;
  void ShowExclamation(Vec2 position);
  void SetNpcIcon();
  void OnClick() { clickCallback_(position_); }

  Ref<Image> IconImage;
  Ref<Object> IconExclamation;
  Ref<Text> NameText;

  Sort sort_ = Sort::Warp;
  State state_ = State::Normal;
  std::int64_t uniqueId_ = 0;
  Vec3 position_{0};
  Action<Vec3> clickCallback_;
  bool applySizeChange_ = false;

  DESCRIBE(FIELDS(IconImage, IconExclamation, NameText), OPERATIONS(OnClick))
};

}  // namespace talvora
