/*
 * Provides a battlefield that tests can fill by hand: flat walkable ground, and a group that
 * places monsters and deploys birds with their real models. LoadField has to come first and needs
 * a frame before Create adds a group to the new scene. Place and Deploy then enter a record in the
 * battlefield state and initialize the fighter from it or its ids. The group's overrides give
 * fixed answers or note what the fighters report, so that tests can read it afterwards.
 */
#pragma once

#include <algorithm>
#include <vector>

#include "client/battle/fighters/FighterGroup.hpp"
#include "client/battle/fighters/Monster.hpp"
#include "client/battle/fighters/Unit.hpp"
#include "client/battle/fighters/skills/HitShapes.hpp"
#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/BattlefieldState.hpp"

namespace talvora {

// A monster group without a map, a server or screens. Uses the game's models of birds and monsters.
class BareGroup : public FighterGroup {
 public:
  // Replaces the scene with flat ground around the origin, `width` units wide. It is ready after one frame.
  static void LoadField(float width) {
    World::current().defineScene("BareField", [width](World& world) {
      const float half = width / 2;
      NavMesh& mesh = world.service<NavMesh>();
      mesh.clear();
      // A square of two triangles that share the diagonal from corner 0 to corner 2. A width of
      // 200 reaches from -100 to 100 on both axes.
      mesh.add({{{-half, 0, -half}, {-half, 0, half}, {half, 0, half}, {half, 0, -half}}, {0, 1, 2, 0, 2, 3}});
      mesh.build({.cellSize = 1});
    });
    World::current().loadScene("BareField");
  }

  static BareGroup& Create(std::int64_t uniqueId, Vec3 position = Vec3(0)) {
    auto& group = World::current().create("Group").add<BareGroup>();
    group.UniqueId = uniqueId;
    group.object().setPosition(position);
    return group;
  }

  Monster& Place(std::int32_t id, Vec3 offset, std::int32_t level = 1) {
    const std::string name = MonsterRows().GetMonster(id)->GetResourceName();
    Object& model = *AssetManager::Instance().Instantiate("Character/Monster/" + name + "/" + name, false);
    model.setParent(&object(), false);
    model.setLocalPosition(offset);
    Monster& monster = *model.get<Monster>();
    // Ids count from 1 within the group. They are unique only as long as monsters stay in the
    // list, which holds here because MonsterDie removes nothing.
    const std::int64_t uniqueId = std::ssize(GetMonsterList()) + 1;
    // The record and the list entry come before Init, which gets nothing but the two ids.
    Battlefield().AddMapObjectMonster(UniqueId, uniqueId, id, level);
    GetMonsterList().push_back(monster);
    monster.Id = id;
    monster.Init(UniqueId, uniqueId);
    return monster;
  }

  // Places the monsters of a group's row in a circle, as on a map.
  void PlaceCamp(std::int32_t groupId, std::int32_t level) {
    // The row depends on the level as well as on the group. Four monsters would stand at 0, 90,
    // 180 and 270 degrees, 9 units from the center.
    const auto row = MonsterRows().GetMonsterGroup(groupId, static_cast<std::uint32_t>(level));
    const std::int32_t count = row->GetMonsterIdCount();
    for (std::int32_t i = 0; i < count; ++i) Place(row->GetMonsterId(i), DirectionOf(360.0f * i / count) * 9.0f, level);
  }

  Unit& Deploy(std::int32_t id, Vec3 offset) {
    constexpr std::int32_t PlainCart = 101;
    auto& record = Battlefield().AddMapObjectUnit(UniqueId, {id, GetUnitCount(), PlainCart});
    // The model comes from the row of level 1, whatever the level of the bird.
    const std::string name = UnitRows().GetUnitUpgrade(id, 1)->GetResourceName();
    // The folder is the part of the name before the first underscore, so A_1 is loaded from
    // Character/Unit/A/A_1. The model may be one that an earlier bird returned to the pool, so
    // references to a bird that is gone can point to a new one.
    Object& model = *InstancePoolManager::Instance().PopOrInstantiateFromResources(
        "Character/Unit/" + name.substr(0, name.find('_')) + "/" + name, true);
    model.setParent(&object(), false);
    model.setLocalPosition(offset);
    Unit& unit = *model.get<Unit>();
    unit.Init(record);
    unit.StartBattle(*this);
    return unit;
  }

  // One reported hit. The comparison lets tests check whole lists of them in order.
  struct Verified {
    std::int32_t Id, HitId, Amount;
    bool operator==(const Verified&) const = default;
  };
  std::vector<Verified> Records;
  int Revivals = 0;

  Mode GetMode() const override { return Mode::Battle; }
  bool IsInDungeon() const override { return false; }
  float GetNormalizedRemainTime() const override { return 1; }
  void MonsterDie(Fighter&) override {}
  void MonsterRevive(Fighter&) override { ++Revivals; }
  // A dead bird leaves the group at once, although its object remains for a while. Dead monsters,
  // in contrast, stay listed.
  void UnitDie(Fighter& unit) override { RemoveUnit(unit); }
  void AddVerifySkill(std::int32_t id, bool, std::int32_t hitId, std::int32_t amount) override {
    Records.push_back({id, hitId, amount});
  }
  void ShakeCamera(float, float) override {}
};

// Ids in the sample world's tables.
namespace Fighters {
// Birds, monsters and buffs are numbered separately: 1 is the goose for Deploy but the squirrel
// for Place.
constexpr std::int32_t Goose = 1, Robin = 2, Heron = 3, Dove = 4, Rooster = 5, Magpie = 6, Pelican = 7, Owl = 8,
                       Peacock = 9;
constexpr std::int32_t Squirrel = 1, Hedgehog = 2, Raccoon = 3, Moth = 4, Wisp = 8, Barricade = 13, Bear = 21,
                       Griffin = 32;
constexpr std::int32_t Brave = 2, Shielded = 3, Dizzy = 4, Chilled = 5, Rooted = 6, Itch = 7;
}  // namespace Fighters

}  // namespace talvora
