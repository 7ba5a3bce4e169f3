/*
 * Declares the screen on which a destination is chosen for the cart of one parking lot or for the
 * cart already on a map. Init has to run before the first choice, since it sets the lot by which
 * the cart is found and fills the world tab. From a tapped card, the private methods form chains
 * that continue through popups and server-like requests, each step taking the map's id.
 */
#pragma once

#include "client/state/map/CartState.hpp"
#include "client/ui/framework/popups/GemPrompt.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "client/ui/home/world/select/UIMapWorldElement.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/scenes/ways/IMapSelectScreen.hpp"

namespace talvora {

// Lets the player choose where a cart goes next. In the village, the player then prepares the cart. On a map, the cart
// leaves immediately.
class UIMapSelect : public Screen<UIMapSelect>, public IBuildingScreen, public IMapSelectScreen {
 public:
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Any};
  static UIShow DefaultShow() { return Destinations::SlideInFromAbove(); }
  // The values double as tab indexes, 0 for worlds and 1 for dungeons, so their order has to match
  // the tabs.
  enum class State : std::int32_t { World, Dungeon };

  void Init(std::int32_t parkingLotId);  // 0 on a map
  void SetState(State state);
  // The tab strip is the only place where the state is kept.
  State GetState() const { return State{Tabs->Selected()}; }

  // The building is the parking lot itself, so its id is used as the lot's id.
  void OpenForBuilding(std::int32_t buildingId) override { Open().Init(buildingId); }
  void ReopenForLot(std::int32_t parkingLotId) override;
  void Return(bool toDungeons) override;

  void onCreated() override;

 private:
  void FillWorlds();
  void FillDungeons();
  CartState::Cart* TravellingCart() const;

  bool CheckDestination(std::int32_t mapId, bool isDungeon);  // may ask to download the map
  void OnChooseWorld(std::int32_t mapId);
  void OnChooseDungeon(std::int32_t mapId);
  void PromptToReopenDungeon(std::int32_t mapId);
  void PromptToEndTrip(std::int32_t mapId);
  void Prepare(const CartState::Cart& cart, std::int32_t mapId, Action<bool> onStart);
  void RequestStartAutoPlay(std::int32_t mapId);
  void StartAutoPlay(std::int32_t mapId);
  void TryEnterDungeon(std::int32_t mapId);
  void RequestDungeonEnter(std::int32_t mapId);
  void DepartFor(std::int32_t mapId);

  void OnClickCartChange();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<TabStrip> Tabs;
  Ref<Object> ButtonCartChange;
  Ref<UIMapWorldElement> MyVillageElement;
  Ref<InfiniteScroll> WorldList, DungeonList;

  // Still needed after the screen closes, when the preparation screen reports back.
  std::int16_t parkingLotId_ = 0;
  GemPrompt regen_;

  DESCRIBE(FIELDS(Tabs, ButtonCartChange, MyVillageElement, WorldList, DungeonList),
           OPERATIONS(OnClickCartChange, OnClickClose, OnClickDim))
};

}  // namespace talvora
