/*
 * Applies one layout entry to an object that already exists: transform first, then type-specific
 * components, collider, id, script name and light maps, and activation last. The transform is
 * local, so its effect depends on the parent the object has by then. Some types get a missing
 * component added, while others are changed only if the object already has the component.
 */
#include "client/world/scene/building/ObjectSetup.hpp"

#include "client/carts/Warp.hpp"
#include "client/events/EventActionTarget.hpp"
#include "client/foundation/helpers/UniqueId.hpp"
#include "client/world/objects/QuestNpc.hpp"
#include "client/world/objects/WorldBush.hpp"
#include "client/world/stage/IMapGroup.hpp"
#include "engine/nav/NavObstacle.hpp"

namespace talvora {
namespace {

constexpr float HeightOfRangeMark = 1;

void ApplyTransform(const ObjectInfo& info, Object& object) {
  Vec3 position = info.Position;
  // Only the height is replaced: a mark at (5, 0, 7) ends up at (5, 1, 7).
  if (info.Name == IMapGroup::RangeMarkName) position.y = HeightOfRangeMark;
  object.setLocalPosition(position);
  object.setLocalRotation(info.Rotation);
  // Monsters and quest characters keep the scale they already have.
  if (info.Type != MapObjectType::BATTLE_MONSTER && info.Type != MapObjectType::NPC_QUEST)
    object.setLocalScale(info.Scale);
}

void SetUpComponents(const ObjectInfo& info, Object& object) {
  using enum MapObjectType;
  switch (info.Type) {
    case BATTLE_GROUP:
      // The component type is looked up by name at run time. Nothing is added if the name isn't
      // found or the object already has a group.
      if (const TypeData* type = TypeTable::find(IMapGroup::TypeName); type && !object.get<IMapGroup>())
        object.add(*type);
      break;
    case MAP_BUSH:
      object.getOrAdd<WorldBush>().Id = info.MasterId;
      break;
    case MAP_BUSH_OBSTACLE:
      if (auto* obstacle = object.get<NavObstacle>()) info.ApplyBushObstacle(*obstacle);
      break;
    case MAP_FISH:
      if (Object* point = object.child("FishingPoint")) point->setLocalPosition(info.FishingPoint);
      break;
    case MAP_WARP:
      if (auto* warp = object.get<Warp>()) {
        warp->UniqueIndex = info.UniqueIndex;
        warp->IsActivate = info.WarpActivate;
      }
      break;
    case NPC_QUEST:
      if (auto* character = object.get<QuestNpc>()) character->Id = info.MasterId;
      break;
    default:
      break;
  }
}

void SetColliderRadius(const ObjectInfo& info, Object& object) {
  const bool isTrigger = info.Type == MapObjectType::BATTLE_GROUP || info.Type == MapObjectType::MAP_WARP;
  // Only the first sphere gets the radius and the trigger flag. Other shapes and later spheres
  // stay as they are.
  for (const auto& component : object.components()) {
    auto* sphere = dynamic_cast<Collider*>(component.get());
    if (!sphere || sphere->shape != ColliderShape::Sphere) continue;
    sphere->radius = info.ColliderRadius;
    sphere->isTrigger = isTrigger;
    return;
  }
}

}  // namespace

void SetUpObject(const ObjectInfo& info, Object& object) {
  ApplyTransform(info, object);
  SetUpComponents(info, object);
  if (info.ColliderRadius > 0) SetColliderRadius(info, object);
  if (info.UniqueId != 0 && !object.get<UniqueId>()) object.add<UniqueId>().uniqueId = info.UniqueId;
  SetScriptName(info, object);
  info.ApplyLightMaps(object);
  // Comes last, so that the object becomes active with its ids, radius and script name already in
  // place.
  object.setActive(info.ActiveSelf);
}

void SetScriptName(const ObjectInfo& info, Object& object) {
  if (info.EventActionTarget.empty()) return;
  // A target on the first child takes precedence over one on the object itself.
  auto* target = object.children().empty() ? nullptr : object.children().front()->get<EventActionTarget>();
  if (!target) target = &object.getOrAdd<EventActionTarget>();
  // The text "null" clears the name, whereas an empty text has returned above and leaves an
  // existing name alone.
  target->Name = info.EventActionTarget == "null" ? "" : info.EventActionTarget;
}

}  // namespace talvora
