/*
 * Fills a picture of the current map with pooled icons and sends the cart to wherever the player
 * taps. OnShown loads the icons by family, and Filter then shows one of the families for piggies,
 * characters and monsters, while bushes, warps and carts stay visible. onUpdate moves the icons of
 * the carts and lets those of the chosen family pulse. OnHidden returns all icons to the pool and
 * restores the main display. The whistle recalls the piggies and lets their icons fly to the cart
 * before the rewards are listed.
 */
#include "client/ui/home/world/minimap/UIMinimap.hpp"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/rules/FunctionPrice.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "client/ui/home/world/minimap/UIMinimapBush.hpp"
#include "client/ui/scenes/ICartCrew.hpp"
#include "client/ui/scenes/IPlayerCart.hpp"

namespace talvora {
namespace {

using IconSort = UIMinimapIcon::Sort;

// Indexed by State, as are the filter buttons, so the order must match the enum.
constexpr const char* EmptyFilterKeys[]{"MINIMAP_NO_COLLECTING_PIGGY", "MINIMAP_NO_NPC", "MINIMAP_NO_MONSTER"};
// One pulse takes 360 / 270, or about 1.33 seconds, and the scale runs between 0.9 and 1.1.
constexpr float PulseDegreesPerSecond = 270, PulseDepth = 0.1f;
constexpr float RecallSeconds = 0.9f;
// Bushes are drawn larger on smaller maps, and vanish at `MapSizeWithoutBushes`. `PlainBushRadius` is the radius for
// which their sprite was drawn.
constexpr float MapSizeWithoutBushes = 4000, PlainBushRadius = 60;

// Having icons isn't enough, because a group may have a record in another state or none at all.
bool HasVisibleMonsters() {
  using enum BattlefieldState::MapObjectMonsterGroup::State;
  return std::ranges::any_of(IWorldMap::Required().GetMonsterGroups(), [](const IWorldMap::MonsterGroup& group) {
    const auto* record = Battlefield().GetMapObjectMonsterGroup(group.UniqueId);
    return record && (record->GetState() == Idle || record->GetState() == Battle);
  });
}

void ReturnChildrenToPool(const Object& family) {
  // Loops over a copy, because returning a child to the pool can change the family's own list.
  for (Object* child : std::vector(family.children())) ReturnToPool(*child);
}

}  // namespace

void UIMinimapPicture::onPointerClick(PointerEvent& event) {
  IPlayerCart* cart = IPlayerCart::Current();
  if (!cart || !ScreenPart::AcceptsTap(object())) return;
  const RectTransform& picture = *rectOf(object());
  // The share of the picture's size, measured from its minimum corner, is what Move expects. A tap
  // in the middle gives 0.5 and 0.5, whatever the size of the map.
  const Vec2 share = (picture.fromScreen(event.position) - picture.rect().min) / picture.rect().size;
  cart->Move(share.x, share.y);
}

void UIMinimap::OnShown() {
  const IWorldMap* map = IWorldMap::Current();
  if (!map) return;
  const std::int32_t mapId = Maps().GetCurrentMapId();
  if (const auto row = MapRows().GetMap(mapId)) {
    MapNameText->setText(row->GetName());
    ImageExtension::ChangeSprite(*MinimapImage, "Minimap_Map_" + row->GetResourceName(), false);
  }
  // Must be set before the first icon is added, because Place divides by it.
  mapSize_ = map->GetMapSize();

  LoadBushes(*map);
  for (const IWorldMap::Warp& warp : map->GetWarps()) AddIcon(*Warps, IconSort::Warp, warp.UniqueIndex, warp.Position);
  LoadMonsterIcons(*map);
  for (const IWorldMap::Character& npc : map->GetCharacters())
    AddIcon(IconContainerOf(State::Npc), IconSort::Npc, npc.Id, npc.Position);
  LoadPiggyIcons(mapId);
  LoadCartIcons();
  UpdateButtonWhistle();

  SetMainDisplayHidden(true);
  // Keeps the filter from the last time if it has icons on this map. The icons must be loaded by
  // now, because Filter counts them.
  Filter(HasIcons(state_) ? state_ : State::Piggy);
  GuideFrame->setActive(false);
  const IPlayerCart* cart = IPlayerCart::Current();
  // MoveCameraToCart compares this with the cart's position on closing.
  leftCartAt_ = cart ? std::optional(cart->GetPosition()) : std::nullopt;
  // Places the carts' icons, which were created at the map's origin, before they are first seen.
  onUpdate();
  SoundManager::Instance().PlayOnce(SoundClip::EffectMinimapOpen);
}

void UIMinimap::OnHidden() {
  // Without a map, OnShown returns early and leaves cartIcon_ null, so there is nothing to clean
  // up.
  if (world().isBeingDestroyed() || !cartIcon_) return;
  // These icons are still children of the piggies' family and return to the pool with it. Clearing
  // the list first keeps them from being returned twice.
  movingPiggyIcons_.clear();
  for (const Ref<Object>& family : Families) ReturnChildrenToPool(*family);
  for (const Ref<Object>& family : {Bushes, Warps, Carts}) ReturnChildrenToPool(*family);
  // The pool may hand these icons to another user, so they must not be reached from here any more.
  cartIcon_ = destinationIcon_ = friendCartIcon_ = nullptr;
  SetMainDisplayHidden(false);
  MoveCameraToCart();
}

// Moves the camera to the cart if the cart has moved while the minimap was open.
void UIMinimap::MoveCameraToCart() const {
  const IPlayerCart* cart = IPlayerCart::Current();
  if (!cart || !leftCartAt_ || cart->GetPosition() == *leftCartAt_) return;
  if (cart->GetState() == IPlayerCart::State::Disappear) return;
  cart->MoveCameraToDestination();
}

// On opening, the whole display is deactivated if it is out, and otherwise only its minimap button
// is hidden. On closing, both are brought back.
void UIMinimap::SetMainDisplayHidden(bool isOpen) {
  if (UIMain* display = UIMain::Find()) {
    if (!isOpen)
      UIMain::Open().ShowMinimapButton();
    else if (display->IsShow())
      UIManager::Instance().DeactivateUI<UIMain>();
    else
      display->HideMinimapButton();  // the button remains when the rest of the display has slid out
  }
  // While the minimap is open, the cart must not show or hide the display by itself.
  if (IPlayerCart* cart = IPlayerCart::Current()) cart->SetSkipUIMainShowHide(isOpen);
}

Object* UIMinimap::Add(std::string_view path, Object& family, Vec3 position) {
  Object* added = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, true);
  if (!added) return nullptr;
  added->setParent(&family, false);
  // An object from the pool still has the rotation and scale of its last use, such as the heading
  // of a cart.
  added->setLocalRotation(Quat(1, 0, 0, 0));
  added->setLocalScale(Vec3(1));
  Place(*added, position);
  return added;
}

UIMinimapIcon* UIMinimap::AddIcon(Object& family, IconSort sort, std::int64_t uniqueId, Vec3 position) {
  const Object* added = Add("UI/Common/UIMinimapIcon", family, position);
  UIMinimapIcon* icon = added ? added->get<UIMinimapIcon>() : nullptr;
  const Action<Vec3> onClick{this,
                             sort == IconSort::Warp ? &UIMinimap::CallbackClickWarp : &UIMinimap::CallbackClickIcon};
  // Icons of carts get no callback, so a tap on them doesn't send the cart anywhere.
  if (icon) icon->Init(sort, uniqueId, position, &family == Carts.get() ? nullptr : onClick);
  return icon;
}

// Maps x and z to the picture and ignores the height. On a map of size 2000 with a picture 400
// wide that starts at -200, an x of 500 is a quarter of the way and lands at -100.
void UIMinimap::Place(Object& icon, Vec3 position) const {
  const Rect picture = rectOf(MinimapImage->object())->rect();
  icon.setLocalPosition(Vec3(picture.min + Vec2(position.x, position.z) / mapSize_ * picture.size, 0));
}

void UIMinimap::LoadBushes(const IWorldMap& map) {
  // On a map of size 2000 the scale is ln 2, about 0.69. A bush with a radius of 120 doubles it to
  // about 1.39, and one without a radius uses it as it is.
  const float scale = std::log(MapSizeWithoutBushes / mapSize_);
  for (const IWorldMap::Bush& bush : map.GetBushes()) {
    if (Object* picture = Add("UI/Common/UIMinimapBush", *Bushes, bush.Position))
      picture->setLocalScale(Vec3(bush.Radius > 0 ? scale * bush.Radius / PlainBushRadius : scale));
  }
}

void UIMinimap::LoadMonsterIcons(const IWorldMap& map) {
  std::vector<IWorldMap::MonsterGroup> groups = map.GetMonsterGroups();
  std::ranges::stable_sort(groups, {}, &IWorldMap::MonsterGroup::HasBoss);  // bosses are drawn on top
  Object& family = IconContainerOf(State::Monster);
  for (const IWorldMap::MonsterGroup& group : groups) {
    if (auto* icon = AddIcon(family, IconSort::Monster, group.UniqueId, group.Position)) icon->SetMonsterIcon(group);
  }
  // Runs after the loop, because each icon needs the full list to keep its name clear of the
  // others. Inactive icons are included, as the family may still be hidden from the last time.
  const auto icons = family.getAllInChildren<UIMinimapIcon>(true);
  for (UIMinimapIcon* icon : icons) icon->AvoidNameOverlap(icons);
}

void UIMinimap::LoadPiggyIcons(std::int32_t mapId) {
  using enum ResourceState::MapObjectResource::State;
  const auto layout = MapRows().GetMapObjectComposition(mapId);
  for (const auto& [uniqueId, resource] : Resources().GetMapObjectResourceDictionary()) {
    // Only resources where piggies are gathering or have finished get an icon.
    if (resource->GetState() != Collect && resource->GetState() != Complete) continue;
    AddIcon(IconContainerOf(State::Piggy), IconSort::Piggy, uniqueId,
            layout ? layout->GetMapObjectPosition(uniqueId) : Vec3(0));
  }
}

// The destination is added first, so the cart is drawn over it. The positions are only
// placeholders until onUpdate sets them.
void UIMinimap::LoadCartIcons() {
  destinationIcon_ = AddIcon(*Carts, IconSort::CartDestination, 0, Vec3(0));
  cartIcon_ = AddIcon(*Carts, IconSort::Cart, 0, Vec3(0));
  friendCartIcon_ = AddIcon(*Carts, IconSort::FriendCart, 0, Vec3(0));
}

// Without a position the icon is hidden, for example when no friend is visiting.
void UIMinimap::PlaceCart(UIMinimapIcon* icon, std::optional<Vec3> position, float heading) const {
  if (!icon) return;
  icon->object().setActive(position.has_value());
  if (!position) return;
  Place(icon->object(), *position);
  // The heading turns the other way round than the picture's z axis, so 90 degrees become -90.
  icon->object().setRotation(fromEuler({0, 0, -heading}));
}

void UIMinimap::onUpdate() {
  const IWorldMap* map = IWorldMap::Current();
  const IPlayerCart* cart = IPlayerCart::Current();
  if (!map || !cart) return;
  PlaceCart(cartIcon_.get(), cart->GetPosition(), cart->GetHeading());
  PlaceCart(destinationIcon_.get(), cart->GetDestination());
  const auto visitor = map->GetFriendCart();
  PlaceCart(friendCartIcon_.get(), visitor ? std::optional(visitor->Position) : std::nullopt,
            visitor ? visitor->Heading : 0);

  // The remainder keeps the angle below 360, so it doesn't lose precision while the minimap stays
  // open.
  pulseDegrees_ = std::fmod(pulseDegrees_ + world().time().delta * PulseDegreesPerSecond, 360.0f);
  const float iconScale = 1 + PulseDepth * std::cos(glm::radians(pulseDegrees_));
  // For the other filters the list is empty, so a character or piggy whose id equals that of a
  // group isn't updated as a monster.
  const auto groups = state_ == State::Monster ? map->GetMonsterGroups() : std::vector<IWorldMap::MonsterGroup>();
  for (UIMinimapIcon* icon : IconContainerOf(state_).getAllInChildren<UIMinimapIcon>()) {
    const auto group = std::ranges::find(groups, icon->GetUniqueId(), &IWorldMap::MonsterGroup::UniqueId);
    if (group != groups.end()) icon->UpdateState(*group);
    icon->SetPulseScale(iconScale);
  }
}

void UIMinimap::CallbackClickIcon(Vec3 position) const {
  if (IPlayerCart* cart = IPlayerCart::Current()) cart->MoveBeside(position);
}

// Drives the cart onto the warp, because a warp only transports carts that are inside it. For all other icons, the cart
// stops beside them.
void UIMinimap::CallbackClickWarp(Vec3 position) const {
  // Move takes shares of the map while MoveBeside takes a position. On a map of size 4000, an x of
  // 1000 becomes 0.25.
  if (IPlayerCart* cart = IPlayerCart::Current()) cart->Move(position.x / mapSize_, position.z / mapSize_);
}

// Shows one family and hides the others. OnShown calls it too, so the message about an empty
// filter can appear right on opening.
void UIMinimap::Filter(State state) {
  state_ = state;
  for (const State each : {State::Piggy, State::Npc, State::Monster}) {
    IconContainerOf(each).setActive(each == state);
    Object& button = *FilterButtons[static_cast<std::size_t>(each)];
    // The button for piggies always stays, so there is a filter to return to even on a map without
    // icons.
    button.setActive(each == state || each == State::Piggy || HasIcons(each));
    UIExtension::ToggleUI(button, each == state);
  }
  // Monsters have a second check, because their icons may exist while no group is idle or in
  // battle.
  if (!HasIcons(state) || (state == State::Monster && !HasVisibleMonsters()))
    Popups::ShowAlertMessage(TextOf(EmptyFilterKeys[static_cast<std::size_t>(state)]));
}

void UIMinimap::UpdateButtonWhistle() {
  const auto whistle = FunctionRows().GetFunction(static_cast<std::int32_t>(FunctionId::Whistle));
  // The member Carts hides the function of the same name, so the call needs the namespace.
  const auto* cart = talvora::Carts().GetCart();
  ButtonWhistle->setActive(whistle && ItemRows().GetItem(whistle->ItemId) && cart &&
                           cart->GetTotalSpaceForPiggys() > 0);
}

void UIMinimap::ShowWhistleReward() const { Popups::ShowMinimapWhistleRewardPopup(reward_); }

void UIMinimap::OnClickWhistle() {
  ICartCrew* crew = ICartCrew::Current();
  if (!crew) return;
  // A second whistle during the flight stops it and returns its icons first, because the stopped
  // routine no longer does so.
  flight_.stop();
  FreeMovingPiggyIcons();
  // List the rewards only after RecallSeconds, when the piggies' icons have reached the cart.
  crew->Whistle({this, &UIMinimap::OnPiggiesRecalled}, RecallSeconds);
}

void UIMinimap::OnPiggiesRecalled(const std::set<std::int64_t>& recalled) {
  // The answer can arrive after the minimap was closed, when its icons are already back in the
  // pool.
  if (!IsShown()) return;
  // Includes inactive icons, because another filter may be chosen when the player whistles.
  for (UIMinimapIcon* icon : IconContainerOf(State::Piggy).getAllInChildren<UIMinimapIcon>(true)) {
    if (recalled.contains(icon->GetUniqueId())) movingPiggyIcons_.emplace_back(icon->object());
  }
  flight_ = start(*this, MovePiggyIconsToCartIcon());
}

Routine UIMinimap::MovePiggyIconsToCartIcon() {
  // Each frame covers a share of the remaining way equal to the elapsed seconds, so after 0.5
  // seconds an icon moves half of what is left. The cart's position is read anew each time,
  // because it may be driving. When the time is up, the icons vanish wherever they are.
  for (float elapsed = world().time().delta; elapsed < RecallSeconds; elapsed += world().time().delta) {
    for (const Ref<Object>& icon : movingPiggyIcons_)
      icon->setPosition(lerp(icon->position(), cartIcon_->object().position(), elapsed));
    co_await nextFrame();
  }
  FreeMovingPiggyIcons();
}

void UIMinimap::FreeMovingPiggyIcons() {
  // The list is emptied before the icons are returned, so none of them can be returned again by a
  // later call.
  for (Ref<Object>& icon : std::exchange(movingPiggyIcons_, {})) ReturnToPool(icon);
}

}  // namespace talvora
