#pragma once

#include <cstdint>

#include "client/masterdata/Rewards.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/hud/IMainWorldPanel.hpp"
#include "client/ui/home/hud/UIMainStar.hpp"
#include "client/ui/home/hud/buttons/UIMainMenu.hpp"
#include "client/ui/home/hud/panels/UIMainFriendVillage.hpp"
#include "client/ui/home/hud/panels/UIMainMyVillage.hpp"
#include "client/ui/home/hud/panels/UIMainPlayerGoods.hpp"
#include "client/ui/home/hud/panels/UIMainProfile.hpp"

namespace talvora {

// The display that stays over the village and the world map. Its panels follow the player's state by themselves; it
// switches and slides them as the scenes tell it to, and is where rewards fly to.
class UIMain : public Screen<UIMain> {
 public:
  static constexpr Manners Manner{.IsPartOfDisplay = true, .LeavesWith = Place::Village | Place::Map};

  enum class Mode : std::int32_t { None, MyVillage, MyVillageFriend, World, Battle };

  void SetMode(Mode mode);  // and slides in
  Mode GetMode() const { return mode_; }

  // Slide. At the end its EventActionTarget reads Enabled or Disabled.
  void Show();
  void Hide();
  bool IsShow() const { return !RightTop->IsHidden(); }
  bool IsAnimatorInitialized() const;

  // Switch the mode's parts on or off where they are; IsShow stays as it is.
  void ShowImmediately() { SetActive(true); }
  void HideImmediately() { SetActive(false); }
  void SetActive(bool isActive) { ShowPartsOf(isActive ? mode_ : Mode::None); }
  void SetActiveUiMainEvent(bool isActive);

  void ShowMinimapButton();
  void HideMinimapButton();
  // Brings back what had made room for the building store.
  void ReturnBuilding() { ShowImmediately(); }
  void OnChangeMovieNew(bool active) { MovieNew->setActive(active); }

  // Where a reward flies to; null where nothing counts it.
  Object* GetUITransform(RewardType type, std::int32_t itemId) const;
  float GetLeftBottomWidth() const;

  void onCreated() override;

 private:
  void ShowPartsOf(Mode mode);
  void AnimationEndCallback();
  IMainWorldPanel* ShownWorldPanel() const;
  Object* TargetInCart(IMainWorldPanel::Cargo cargo) const;
  Object* TargetOfItem(std::int32_t itemId) const;

  void OnClickSetting();
  void OnClickChat();
  void OnClickMovie();
  void OnClickBuilding();
  void OnClickCartInventoryBirdAndPiggy();
  void OnClickCartInventoryItemAndBabyPiggy();

  Ref<UIMainProfile> Profile;
  Ref<UIMainPlayerGoods> Goods;
  Ref<UIMainMenu> Menu;
  Ref<UIMainStar> Star;
  Ref<UIMainMyVillage> MyVillage;
  Ref<UIMainFriendVillage> FriendVillage;
  Ref<SlideGroup> Left, LeftBottom, RightTop, Events;
  Ref<Object> Buffs, WorldPanel, MovieNew;
  Mode mode_ = Mode::None;

  DESCRIBE(FIELDS(Profile, Goods, Menu, Star, MyVillage, FriendVillage, Left, LeftBottom, RightTop, Events, Buffs,
                  WorldPanel, MovieNew),
           OPERATIONS(OnClickSetting, OnClickChat, OnClickMovie, OnClickBuilding, OnClickCartInventoryBirdAndPiggy,
                      OnClickCartInventoryItemAndBabyPiggy))
};

}  // namespace talvora
