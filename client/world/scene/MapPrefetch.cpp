/*
 * Works out which models and effects the current map needs, and how many copies of them the object
 * pools should get. One list passes through the loaders for the cart, its units, its piggys, the
 * monsters and the resources. They read the state records, the tables and the scene, so the
 * monster records and the scene's objects must exist before GetResourcesForCurrentMap() is called.
 * LoadMapResources() works separately and loads the models collected in models_ straight into the
 * pools.
 */
#include "client/world/scene/MapPrefetch.hpp"

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/world/stage/MapNames.hpp"

namespace talvora {
namespace {

constexpr int CopiesOfBird = 5, CopiesOfMonsterEffect = 3, CopiesOfIcon = 30, CopiesOfTree = 30, CopiesOfResource = 10;
// Length of a level such as "_Lv01" at the end of a bird model's name. The name of the model's folder doesn't contain
// it.
constexpr std::size_t LettersOfBirdLevel = 5;

class ResourceList {
 public:
  void LoadCart(const CartState::Cart& cart) {
    AddResources(MapPrefetch::CartPath(cart.CartMasterId), 1);
    // The name must be checked before the folder is put in front, because AddResources()
    // recognises a missing model only by an empty path.
    if (const std::string driver = MapPrefetch::DriverModelName(); !driver.empty())
      AddResources("Character/Bird/" + driver, 1);
    for (const std::string effect : {"CartDestination", "fx_cart_worldmove_in", "fx_cart_worldmove_out", "UnitSpawn"})
      AddResources("Effect/Map/" + effect, 1);
  }

  void LoadUnits(const CartState::Cart& cart) {
    for (const auto& [id, loaded] : cart.GetLoadedUnits()) {
      const auto* bird = Units().GetUnit(id);
      if (!bird) continue;
      // The minimum is taken in 64 bits, so a huge number can't overflow the int. 12 loaded birds
      // give 5 copies, 3 give 3.
      const auto count = static_cast<int>(std::min<std::int64_t>(loaded, CopiesOfBird));
      const auto upgrade = UnitRows().GetUnitUpgrade(id, bird->GetLevel());
      // For "Owl_Lv03" with its 8 letters, the folder is the first 3 and the path is
      // Character/Unit/Owl/Owl_Lv03. Names of 5 letters or fewer are skipped, because the
      // subtraction would leave no folder or wrap around.
      if (const std::string model = upgrade ? upgrade->GetResourceName() : ""; model.size() > LettersOfBirdLevel)
        AddMissingCopies("Character/Unit/" + model.substr(0, model.size() - LettersOfBirdLevel) + "/" + model, count);
      // The unit's own skill is the same at each level, so the level picks the effect, and level 1
      // uses index 0. The driver's skill is looked up by its level instead and uses index 0.
      if (const auto row = UnitRows().GetUnit(id)) AddSkillEffect(row->GetSkillId(), bird->GetLevel() - 1, count);
      if (const auto row = UnitRows().GetUnitSkillUpgrade(id, bird->GetDriverSkillLevel()))
        AddSkillEffect(row->SkillId, 0, count);
    }
  }

  void LoadPiggys(const CartState::Cart& cart) {
    for (const auto& [id, count] : cart.GetLoadedPiggys())
      if (const auto row = PiggyRows().GetPiggy(id))
        AddMissingCopies("Character/Piggy/" + row->AssetPath, static_cast<int>(count));
  }

  void LoadMonsterEffects() {
    if (!ExistsInScene(MapPaths::Monsters)) return;
    AddResources("Battle/TreasureBox", 1);
    for (const auto& [groupId, group] : Battlefield().GetMapObjectMonsterGroupDictionary()) {
      const auto* monsters = Battlefield().GetMapObjectMonsterDictionary(groupId);
      if (!monsters) continue;
      for (const auto& [id, monster] : *monsters) {
        const auto row = MonsterRows().GetMonster(monster->Id);
        // An unknown monster has a null row, which ends the loop before its first step.
        for (std::int32_t skill = 0; row && skill < row->GetSkillCount(); ++skill)
          AddSkillEffect(row->GetSkillId(skill), 0, CopiesOfMonsterEffect);
      }
    }
  }

  void LoadResourceEffects() {
    using namespace MapPaths;
    if (std::ranges::any_of(std::array{Trees, Mana, Minerals, Parts, Sheep}, ExistsInScene))
      AddMissingCopies("Effect/Map/TreeCollectEffect", 1);
    if (!ExistsInScene(Fishes)) return;
    for (const std::string effect : {"Collect", "Splash", "Wave"})
      AddMissingCopies("Effect/Map/Fishing" + effect + "Effect", 1);
  }

  // Keeps the largest request for a path, not the sum, so ten monsters that share a skill still
  // need only 3 copies of its effect.
  void AddResources(const std::string& path, int count) {
    if (!path.empty()) Wanted[path] = std::max(Wanted[path], count);
  }

  MapPrefetch::Resources Wanted;

 private:
  static bool ExistsInScene(const char* path) { return World::current().find(path) != nullptr; }

  // Requests only what the pool lacks: with 5 wanted and 2 pooled, it asks for 3. With 5 pooled,
  // it adds nothing.
  void AddMissingCopies(const std::string& path, int count) {
    const int missing = count - InstancePoolManager::Instance().GetPooledObjectCount(path);
    if (missing > 0) AddResources(path, missing);
  }

  void AddSkillEffect(std::int32_t skillId, std::int32_t index, int count) {
    const auto skill = SkillRows().GetSkill(skillId);
    if (!skill) return;
    const auto add = [&](const std::string& name) {
      if (!name.empty()) AddMissingCopies("SkillEffect/" + name, count);
    };
    add(skill->GetCastingEffectName(index));
    for (std::int32_t step = 0; step < skill->GetHitOrProjectileCount(); ++step) {
      // The projectile lookup is left out for a hit, but the hit lookup below runs for both kinds,
      // so a projectile step can add two effects.
      const auto shot =
          skill->IsHit(step) ? nullptr : SkillRows().GetSkillProjectile(skill->GetHitOrProjectileId(step));
      if (shot) add(shot->GetEffectName(index));
      if (const auto hit = skill->GetSkillHit(step)) add(hit->GetEffectName(index));
    }
  }
};

}  // namespace

MapPrefetch::Resources MapPrefetch::GetResourcesForCurrentMap() {
  ResourceList resources;
  if (const CartState::Cart* cart = Carts().GetCart()) {
    resources.LoadCart(*cart);
    resources.LoadUnits(*cart);
    resources.LoadPiggys(*cart);
  }
  resources.LoadMonsterEffects();
  resources.LoadResourceEffects();
  if (!Maps().IsCurrentMapDungeon()) resources.AddResources("UI/Common/UIMapIcon", CopiesOfIcon);
  // Wanted is a member of a local object, so without the move the whole map would be copied.
  return std::move(resources.Wanted);
}

// Doesn't subtract the copies that are already pooled. models_ stays filled, so a second call
// requests all its models again.
void MapPrefetch::LoadMapResources() const {
  for (const auto& [sort, paths] : models_) {
    const int copies = sort == MapResourceSort::Wood ? CopiesOfTree : CopiesOfResource;
    for (const std::string& path : paths) InstancePoolManager::Instance().InstantiateAndPushFromResources(path, copies);
  }
}

std::string MapPrefetch::CartPath(std::int32_t cartMasterId) {
  const auto row = CartRows().GetCart(cartMasterId);
  return row ? "Character/Cart/" + row->CartModelFileName : "";
}

std::string MapPrefetch::DriverModelName(std::int32_t unitId, std::int32_t level) {
  const auto row = UnitRows().GetUnitUpgrade(unitId, level);
  return row ? row->GetDriverResourceName() : "";
}

std::string MapPrefetch::DriverModelName() {
  const CartState::Cart* cart = Carts().GetCart();
  const auto* driver = cart ? Units().GetUnit(cart->DriverId) : nullptr;
  return driver ? DriverModelName(cart->DriverId, driver->GetLevel()) : "";
}

}  // namespace talvora
