#pragma once

#include <optional>
#include <set>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/ui/home/world/minimap/UIMinimapIcon.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// The map's picture. Tapping it sends the cart to that position.
class UIMinimapPicture : public Component, public PointerClickHandler {
  void onPointerClick(PointerEvent& event) override;

  DESCRIBE()
};

// Shows the whole map with icons for its objects. While open, hides the main display, including the minimap button.
class UIMinimap : public Screen<UIMinimap> {
 public:
  static constexpr std::string_view Path = "UI/World/";
  static constexpr ScreenPolicy Policy{.HidesOnLeaving = GameArea::Village | GameArea::Map};

  // The selected group of icons. Kept while the minimap is closed.
  enum class State : std::int32_t { Piggy, Npc, Monster };

  State GetState() const { return state_; }
  void SetState(State state) { state_ = state; }  // takes effect when the minimap opens

  void UpdateButtonWhistle();
  void ShowWhistleReward() const;

  void onUpdate() override;

 private:
  void OnShown() override;
  void OnHidden() override;
  void SetMainDisplayHidden(bool isOpen);
  void MoveCameraToCart() const;

  void LoadBushes(const IWorldMap& map);
  void LoadMonsterIcons(const IWorldMap& map);
  void LoadPiggyIcons(std::int32_t mapId);
  void LoadCartIcons();
  Object* Add(std::string_view path, Object& family, Vec3 position);
  UIMinimapIcon* AddIcon(Object& family, UIMinimapIcon::Sort sort, std::int64_t uniqueId, Vec3 position);
  void Place(Object& icon, Vec3 position) const;
  void PlaceCart(UIMinimapIcon* icon, std::optional<Vec3> position, float heading = 0) const;
  void CallbackClickIcon(Vec3 position) const;
  void CallbackClickWarp(Vec3 position) const;

  void Filter(State state);
  Object& IconContainerOf(State state) const { return *Families[static_cast<std::size_t>(state)]; }
  bool HasIcons(State state) const { return !IconContainerOf(state).children().empty(); }
  Routine MovePiggyIconsToCartIcon();
  void FreeMovingPiggyIcons();

  void OnClickPiggyFilter() { Filter(State::Piggy); }
  void OnClickNpcFilter() { Filter(State::Npc); }
  void OnClickMonsterFilter() { Filter(State::Monster); }
  void OnClickWhistle();
  void OnPiggiesRecalled(const std::set<std::int64_t>& recalled);
  void OnClickGuideFrame() { GuideFrame->setActive(false); }
  void OnClickClose() { Close(); }

  Ref<Image> MinimapImage;
  Ref<Text> MapNameText;
  Ref<Object> Bushes, Warps, Carts;
  std::vector<Ref<Object>> Families, FilterButtons;  // indexed by State; each button has the children "On" and "Off"
  Ref<Object> ButtonWhistle, GuideFrame;

  State state_ = State::Piggy;
  float mapSize_ = 1;
  float pulseDegrees_ = 0;
  Ref<UIMinimapIcon> cartIcon_, destinationIcon_, friendCartIcon_;
  std::vector<Ref<Object>> movingPiggyIcons_;
  RoutineHandle flight_;
  Rewards reward_;
  std::optional<Vec3> leftCartAt_;  // the cart's position when the minimap opened

  DESCRIBE(FIELDS(MinimapImage, MapNameText, Bushes, Warps, Carts, Families, FilterButtons, ButtonWhistle, GuideFrame),
           OPERATIONS(OnClickPiggyFilter, OnClickNpcFilter, OnClickMonsterFilter, OnClickWhistle, OnClickGuideFrame,
                      OnClickClose))
};

}  // namespace talvora
