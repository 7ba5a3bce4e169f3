// Provides information about the current map for the screens.
#include "client/carts/Warp.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/world/objects/QuestNpc.hpp"
#include "client/world/objects/WorldBush.hpp"
#include "client/world/scene/FriendCartVisits.hpp"
#include "client/world/scene/MapManager.hpp"
#include "client/world/scene/building/MapObjectManager.hpp"
#include "client/world/stage/MapNames.hpp"
#include "client/world/stage/MapStage.hpp"
#include "client/world/stage/MapUIManager.hpp"

namespace talvora {
namespace {

// Looks at all places of the group's row until it finds a boss. A monster that isn't in the tables
// doesn't count as one.
bool HasBoss(const MonsterTables::MonsterGroup& group) {
  for (std::int32_t place = 0; place < group.GetMonsterIdCount(); ++place) {
    const auto monster = MonsterRows().GetMonster(group.GetMonsterId(place));
    if (monster && monster->GetTier() == FighterTier::BossMonster) return true;
  }
  return false;
}

}  // namespace

IWorldMap::Mode MapManager::GetMode() const { return MapStage::Instance().Mode; }
float MapManager::GetMapSize() const { return MapStage::Instance().Size; }

// Without a canvas the overlay is left where it is.
void MapManager::AttachUI(RectTransform& overlay) {
  if (const MapUIManager* canvas = MapUIManager::Instance()) canvas->AttachUI(overlay.object());
}

bool MapManager::IsUnderCloud(Vec3 point) const { return WorldBush::IsCovered(point); }
Vec3 MapManager::FindPointInFrontOfClouds(Vec3 point) const { return WorldBush::MoveInFrontOfClouds(point); }

// Reports only clouds that are still closed, each as a circle with a position and a radius.
std::vector<IWorldMap::Bush> MapManager::GetBushes() const {
  std::vector<Bush> closed;
  for (const WorldBush* bush : WorldBush::GetUnclearedClouds())
    closed.push_back({bush->object().position(), bush->GetRadius()});
  return closed;
}

std::vector<IWorldMap::Warp> MapManager::GetWarps() const {
  std::vector<IWorldMap::Warp> warps;
  // The name needs its namespace here, because inside this class a plain Warp means
  // IWorldMap::Warp, the type of the result.
  for (const talvora::Warp* warp : talvora::Warp::FindAll(world()))
    warps.push_back({warp->UniqueIndex, warp->object().position()});
  return warps;
}

// Combines three sources: the scene gives the position, the record gives the level and the number
// of units, and the table row tells whether there is a boss.
std::vector<IWorldMap::MonsterGroup> MapManager::GetMonsterGroups() const {
  std::vector<IWorldMap::MonsterGroup> groups;
  for (const IMapGroup* group : MapObjectManager::Instance().GetMonsterGroups()) {
    const std::int64_t id = group->GetUniqueId();
    const auto* record = Battlefield().GetMapObjectMonsterGroup(id);
    const auto row = record ? record->MasterDataMonsterGroup() : nullptr;
    // A group can stand on the map without a record, or have a level that the tables lack. Such a
    // group is left out, because HasBoss() needs the row.
    if (!row) continue;
    groups.push_back({id, record->GetId(), static_cast<std::int32_t>(record->GetLevel()),
                      Battlefield().GetMapObjectUnitCount(id), HasBoss(*row), group->GetGroupObject().position()});
  }
  return groups;
}

std::vector<IWorldMap::Character> MapManager::GetCharacters() const {
  std::vector<Character> characters;
  // Searches only below the characters' parent object. If the scene doesn't have it, the list is
  // empty.
  if (const Object* holder = world().find(MapPaths::Characters))
    for (const QuestNpc* npc : holder->getAllInChildren<QuestNpc>())
      characters.push_back({npc->Id, npc->object().position()});
  return characters;
}

// Returns no value while no friend's cart is visiting. Otherwise the direction is reduced to the
// yaw of the cart's forward vector.
std::optional<IWorldMap::Visitor> MapManager::GetFriendCart() const {
  const FriendCart* cart = visits_->GetCart();
  if (!cart) return std::nullopt;
  return Visitor{cart->GetPosition(), yawOf(cart->object().forward())};
}

}  // namespace talvora
