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

// The main display over the village and the world map. Its panels update by themselves. Scenes set the mode, and slide
// the display in and out. Rewards fly to its counters.
class UIMain : public Screen<UIMain> {
 public:
  static constexpr ScreenPolicy Policy{.IsPartOfDisplay = true, .HidesOnLeaving = GameArea::Village | GameArea::Map};

  enum class Mode : std::int32_t { None, MyVillage, MyVillageFriend, World, Battle };

  void SetMode(Mode mode);  // also slides the display in
  Mode GetMode() const { return mode_; }

  // Slide the display in or out. Event scripts can wait until the animation has ended.
  void Show();
  void Hide();
  bool IsShow() const { return !RightTop->IsHidden(); }
  bool IsAnimatorInitialized() const;

  // Show or hide the display without an animation. This doesn't affect IsShow().
  void ShowImmediately() { SetActive(true); }
  void HideImmediately() { SetActive(false); }
  void SetActive(bool isActive) { ShowPartsOf(isActive ? mode_ : Mode::None); }
  void SetActiveUiMainEvent(bool isActive);

  void ShowMinimapButton();
  void HideMinimapButton();
  // Call when the building store closes, to show the display again.
  void ReturnBuilding() { ShowImmediately(); }
  void OnChangeMovieNew(bool active) { MovieNew->setActive(active); }

  // Returns the counter to which a reward flies, or null if there is none.
  Object* GetUITransform(RewardType type, std::int32_t itemId) const;
  float GetLeftBottomWidth() const;

  void onCreated() override;

 private:
  void ShowPartsOf(Mode mode);
  void AnimationEndCallback();
  IMainWorldPanel* ShownWorldPanel() const;
  Object* FlightTargetInCart(IMainWorldPanel::Cargo cargo) const;
  Object* FlightTargetOfItem(std::int32_t itemId) const;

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
