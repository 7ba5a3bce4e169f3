/*
 * Reads the cart's record on every update and shows its load, its place and the buttons that fit
 * its seats. One of three displays for the crew is active, depending on whether the cart seats
 * birds, piggies or both, and a fourth shows the items. The displays remember their last numbers
 * and rewrite their texts only after a change, which makes the constant updates cheap. The buttons
 * open other screens or pass the command to the cart's crew.
 */
#include "client/ui/home/world/UIMainWorld.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/home/Gauges.hpp"
#include "client/ui/home/quests/UIQuestList.hpp"
#include "client/ui/home/world/minimap/UIMinimap.hpp"
#include "client/ui/home/world/select/UIMapSelect.hpp"
#include "client/ui/scenes/ICartCrew.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

// Null if the player has no mailbox, so callers check it before use.
const BuildingState::Building* MailBox() { return Buildings().GetOwnBuilding(BuildingType::MailBox); }

bool HaveNewMail() { return MailBox() && Self().IsEventStart && MailBox()->ProcessCompleteCount() > 0; }

}  // namespace

void UIMainCartLoad::SetCount(std::int64_t count, std::int64_t capacity) {
  // Compares the old pair with the new one, because exchange has already stored the new pair when
  // the comparison reads it. At first the optional is empty and differs from every pair, so the
  // first call writes the text.
  if (std::exchange(shownCount_, std::pair(count, capacity)) == shownCount_) return;
  CountText->setText(formatText("{0}/{1}", count, capacity));
  GaugeImage->setFillAmount(ShareOf(count, capacity));
}

// With 3 birds, 2 piggies and a capacity of 10, the text is 5/10, one gauge shows the share of 5
// and the other that of 3. Needs the optional fields, so it is called only on UnitPiggy.
void UIMainCartLoad::SetCrew(std::int64_t birds, std::int64_t piggies, std::int64_t capacity) {
  SetCount(birds + piggies, capacity);
  // Set before the early return, because shownCrew_ doesn't contain the capacity, which can change
  // on its own.
  UnitGaugeImage->setFillAmount(ShareOf(birds, capacity));
  if (std::exchange(shownCrew_, std::pair(birds, piggies)) == shownCrew_) return;
  UnitCountText->setText(std::to_string(birds));
  PiggyCountText->setText(std::to_string(piggies));
}

void UIMainWorld::OnShown() {
  Listen(TextManager::Instance().OnChangeLanguage, &UIMainWorld::UpdateUiTextWorldMap);
  UpdateUiTextWorldMap();
  onUpdate();
}

// Dungeons and maps have separate tables, so the kind of place decides where the id is looked up.
// The text is empty if there is no such row.
void UIMainWorld::UpdateUiTextWorldMap() {
  const auto& maps = Maps();
  const auto show = [this](const auto& row) { TextWorldMap->setText(row ? row->GetName() : ""); };
  if (maps.IsCurrentMapDungeon()) return show(DungeonRows().GetDungeon(maps.GetCurrentMapId()));
  show(MapRows().GetMap(maps.GetCurrentMapId()));
}

void UIMainWorld::Show() {
  for (const Ref<SlideGroup>& slide : Slides) slide->Show();
}

void UIMainWorld::Hide() {
  for (const Ref<SlideGroup>& slide : Slides) slide->Hide();
}

Object* UIMainWorld::DropPosition(Cargo cargo) const {
  if (cargo == Cargo::Gain) return Item->DropPosition.get();
  // UnitPiggy and Unit aren't active together, so birds and piggies fly to the one that is
  // visible.
  return (UnitPiggy->object().isActiveSelf() ? UnitPiggy : Unit)->DropPosition.get();
}

void UIMainWorld::onUpdate() {
  ButtonMail->setActive(HaveNewMail());
  const CartState::Cart* cart = Carts().GetCart();
  // Without a cart, the displays keep what they showed last.
  if (!cart) return;
  const bool seatsBirds = cart->GetTotalSpaceForUnits() > 0, seatsPiggies = cart->GetTotalSpaceForPiggys() > 0;
  ButtonPiggyOut->setActive(seatsPiggies);
  ButtonWhistle->setActive(seatsPiggies);
  // Exactly one of the three conditions is true. A cart without seats for birds shows Piggy, even
  // if it has none for piggies either.
  UnitPiggy->object().setActive(seatsBirds && seatsPiggies);
  Unit->object().setActive(seatsBirds && !seatsPiggies);
  Piggy->object().setActive(!seatsBirds);

  const std::int64_t birds = cart->TotalUnitCount(), piggies = cart->TotalPiggyCount();
  const std::int64_t seats = cart->GetTotalSpaceForUnitsAndPiggys();
  // All displays are filled, also the hidden ones, so they show the right numbers as soon as the
  // seats change.
  UnitPiggy->SetCrew(birds, piggies, seats);
  Unit->SetCount(birds, seats);
  Piggy->SetCount(piggies, seats);
  Item->SetCount(cart->TotalItemCount() + cart->TotalBabyPiggyCount(), cart->GetTotalSpaceForItemAndBabyPiggy());
}

void UIMainWorld::OnClickMail() {
  if (MailBox()) Destinations::OpenScreenForBuilding("UIMailBox", MailBox()->UniqueId);
}

void UIMainWorld::OnClickMinimap() { UIMinimap::Open(); }
// With false, the board shows the quests but doesn't let the player complete or delete them.
void UIMainWorld::OnClickBoard() { UIQuestList::Open().Init(false); }
void UIMainWorld::OnClickMoveWorld() { UIMapSelect::Open().Init(0); }

void UIMainWorld::OnClickPiggyOut() {
  ICartCrew* crew = ICartCrew::Current();
  if (!crew || Maps().IsCurrentMapDungeon()) return;
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction);
  crew->SpawnAllPiggies();
}

void UIMainWorld::OnClickWhistle() {
  if (ICartCrew* crew = ICartCrew::Current()) crew->Whistle();
}

}  // namespace talvora
