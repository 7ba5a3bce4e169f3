/*
 * Runs a visiting cart through its visit: it rises at one bush, drives to another and sinks there.
 * One Init overload picks both bushes at random, the other takes them from the caller. SetState is
 * the centre of control: it starts or halts the agent, and the end of each lift animation calls
 * back into the next step. onUpdate publishes the position, pauses the cart near the player and
 * reacts to the progress of the route. The panel follows the cart in onLateUpdate.
 */
#include "client/carts/FriendCart.hpp"

#include <algorithm>
#include <glm/geometric.hpp>

#include "client/carts/Cart.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/IFriendCartPanel.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/app/App.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

// A divisor: a row speed of 12 makes the visitor drive at 4.
constexpr float SlowerThanItsOwner = 3;
constexpr float WaitingDistance = 40;
constexpr float BushReach = 100, PointReach = 10;  // maximum distances to drivable ground
constexpr float PanelClearance = 20;

bool IsMapInNormalMode() { return MapStage::Instance().Mode == MapMode::Normal; }

// Needs a count of at least 1. SetUp refuses fewer than two bushes, so the number of possible
// goals is at least 1 as well.
std::size_t RandomIndex(std::size_t count) {
  return static_cast<std::size_t>(App::current().random().range(std::int64_t{0}, static_cast<std::int64_t>(count)));
}

}  // namespace

bool FriendCart::Init(std::int32_t id, const std::vector<ClearedBush>& bushes) {
  if (!SetUp(id, bushes) || !InitAppearDisappearWorldBush(bushes)) return false;
  ShowPanel();
  return true;
}

bool FriendCart::Init(std::int32_t id, const std::vector<ClearedBush>& bushes, std::int32_t appearWorldBushId,
                      std::int32_t disappearWorldBushId) {
  if (!SetUp(id, bushes)) return false;
  appearWorldBushId_ = appearWorldBushId;
  disappearWorldBushId_ = disappearWorldBushId;
  const auto goal = std::ranges::find(bushes, disappearWorldBushId, &ClearedBush::Id);
  // If the bush is no longer in the list, Init still succeeds, but goal_ stays empty and
  // MoveToDisappearWorldBush stops the cart.
  if (goal != bushes.end()) goal_ = *goal;
  ShowPanel();
  return true;
}

bool FriendCart::SetUp(std::int32_t id, const std::vector<ClearedBush>& bushes) {
  const auto row = CartRows().GetCart(id);
  if (!row || bushes.size() < 2) return false;
  SetUpModel(*row, Tag, row->SizeInFieldMap, row->Speed / SlowerThanItsOwner);
  return true;
}

// Picks a random bush where the cart appears, and another one where it disappears. There must be a route between them.
bool FriendCart::InitAppearDisappearWorldBush(const std::vector<ClearedBush>& bushes) {
  // Both loops begin at a random index and wrap around, so each pair is tried before giving up.
  // With four bushes and a first start of 2, the order is 2, 3, 0, 1.
  const std::size_t count = bushes.size(), firstStart = RandomIndex(count);
  for (std::size_t tried = 0; tried < count; ++tried) {
    const std::size_t start = (firstStart + tried) % count, others = count - 1, firstGoal = RandomIndex(others);
    // Routes are searched from the cart's own position, so the cart has to stand at the candidate
    // start before goals are tested.
    object().setPosition(FindGroundNear(bushes[start]));
    for (std::size_t step = 0; step < others; ++step) {
      const std::size_t other = (firstGoal + step) % others;
      // Skips the start: if it is 1 of four bushes, the values 0, 1 and 2 of other select bushes
      // 0, 2 and 3.
      const ClearedBush& goal = bushes[other < start ? other : other + 1];
      if (!IsReachablePosition(FindGroundNear(goal))) continue;
      appearWorldBushId_ = bushes[start].Id;
      disappearWorldBushId_ = goal.Id;
      goal_ = goal;
      return true;
    }
  }
  return false;
}

Vec3 FriendCart::FindGroundNear(const ClearedBush& bush) const {
  return FindNearestGround(bush.Position, BushReach).value_or(bush.Position);
}

void FriendCart::SetState(State state) {
  // Assigned before the animations, because a cart without a model gets its callback immediately,
  // and that callback may already set the next state.
  state_ = state;
  if (state == State::Move) return Drive();
  Halt();
  if (state == State::Appear) RiseFromGround({this, &FriendCart::MoveToDisappearWorldBush});
  if (state == State::Disappear) SinkIntoGround({this, &FriendCart::EndVisit});
}

void FriendCart::Move(Vec3 destination) { DriveTo(FindNearestGround(destination, PointReach)); }

// Plans from wherever the cart is now, so it serves the first departure as well as a lost route.
void FriendCart::MoveToDisappearWorldBush() { DriveTo(goal_ ? std::optional(FindGroundNear(*goal_)) : std::nullopt); }

void FriendCart::DriveTo(std::optional<Vec3> ground) {
  std::vector<Vec3> route = ground ? FindRoute(*ground) : std::vector<Vec3>();
  if (route.empty()) return Stop();
  Move(std::move(route));
}

void FriendCart::EndVisit() {
  Friends().GetFriendCart().IsDisappeared = true;
  ClosePanel();  // immediately, because the next visitor may open the same panel before this object is destroyed
  object().destroy();
  // Hides the cart for the rest of the frame, since the object still exists until then.
  object().setActive(false);
  Gone();
}

void FriendCart::PauseNearPlayer() {
  // Outside normal mode no player counts as near, so a paused visitor drives on.
  const Cart* player = IsMapInNormalMode() ? Cart::Instance() : nullptr;
  const bool isNear = player && glm::distance(player->GetPosition(), GetPosition()) <= WaitingDistance;
  // Resume continues the current leg of the stored route. Only one of these two conditions can
  // hold in a frame, as they need opposite values of isNear.
  if (state_ == State::Pause && !isNear) Resume();
  if (state_ == State::Move && isNear) Pause();
}

void FriendCart::onUpdate() {
  Friends().GetFriendCart().Position = GetPosition();
  PauseNearPlayer();
  // Checked after PauseNearPlayer, which may just have stopped or restarted the cart.
  if (!IsDriving()) return;
  const PathFollower::Progress progress = FollowRoute();
  if (progress == PathFollower::Progress::Arrived) Disappear();
  // If no new route exists either, this leaves the cart idle where it stands.
  if (progress == PathFollower::Progress::Lost) MoveToDisappearWorldBush();
}

void FriendCart::ShowPanel() {
  if (!IsMapInNormalMode()) return;
  panel_ = UIManager::Instance().ActivateUI(IFriendCartPanel::ScreenName);
  UpdatePanelPosition();
  if (IFriendCartPanel* panel = panel_ ? panel_->get<IFriendCartPanel>() : nullptr) panel->Init();
}

void FriendCart::UpdatePanelPosition() {
  const Camera* camera = panel_ ? Camera::main(world()) : nullptr;
  if (!camera) return;
  const Vec3 above = GetPosition() + Up * (GetAgent().height + PanelClearance);
  const Vec3 onScreen = UIManager::Instance().CameraViewportToWorldPoint(*camera, above);
  // Keeps the panel's own z, so that only its place on the screen changes.
  panel_->setPosition({onScreen.x, onScreen.y, panel_->position().z});
}

void FriendCart::ClosePanel() {
  // Cleared first, so that the second call, from onDestroyed after EndVisit, finds nothing to
  // close.
  const Ref<Object> panel = std::exchange(panel_, {});
  if (panel && !world().isBeingDestroyed()) UIManager::Instance().DeactivateUI(*panel, {});
}

}  // namespace talvora
