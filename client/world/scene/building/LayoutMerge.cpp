/*
 * Lays the server's objects over a layout, one row at a time, and checks the result at the end.
 * Monsters and groups also depend on the battlefield records, which therefore must be created for
 * the right level before the merge. Other objects must already be in the layout, or the merge
 * fails.
 */
#include "client/world/scene/building/LayoutMerge.hpp"

#include "client/masterdata/MapObjectComposition.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/world/layout/ToolJSONFileManager.hpp"

namespace talvora {
namespace {

constexpr const char* CharacterFolder = "Assets/ResourcesForBundle/Character/";

// Combines the server's data for an object with the values that only the layout contains.
ObjectInfo ObjectInfoOf(const Master_MapObject& row, const MapInfo& layout) {
  using ToolJSONFileManager::StringToVector3;
  ObjectInfo info;
  info.Index = row.Index;
  info.UniqueId = row.ID;
  info.Name = row.Name;
  info.TemplateIndex = row.PrefabIndex;
  info.Type = MapObjectType{row.TypeNo};
  info.Position = StringToVector3(row.Position);
  info.Rotation = fromEuler(StringToVector3(row.Rotation));
  info.Scale = StringToVector3(row.Scale);
  info.ActiveSelf = row.ActiveSelf;
  info.ParentUniqueId = row.ParentUniqueID;
  info.ColliderRadius = row.ColliderRadius;
  info.MasterId = row.MasterId;
  const ObjectInfo& listed = layout.GetObjectInfo(row.Index);
  info.EventActionTarget = listed.EventActionTarget;
  info.FishingPoint = listed.FishingPoint;
  return info;
}

// Replaces the layout's object that has the same id. Returns false if there is none.
bool ReplaceObject(MapInfo& layout, ObjectInfo info) {
  // The server's row has no parent index or waypoints, so they are carried over from the placed
  // object before it is replaced.
  const ObjectInfo* placed = layout.GetObjectInfoOfId(info.UniqueId);
  if (!placed) return false;
  info.ParentIndex = placed->ParentIndex;
  info.Waypoints = placed->Waypoints;
  layout.ReplaceObjectInfo(std::move(info));
  return true;
}

void MergeMonster(MapInfo& layout, ObjectInfo info) {
  const auto* record = Battlefield().GetMapObjectMonster(info.ParentUniqueId, info.UniqueId);
  const auto row = record ? MonsterRows().GetMonster(record->Id) : nullptr;
  // A monster has no place here if its level doesn't include it or its group is gone from the
  // layout. Its entry is blanked out rather than removed.
  if (!row || !layout.GetObjectInfoOfId(info.ParentUniqueId)) {
    info.Type = MapObjectType::NONE;
    info.TemplateIndex = ObjectInfo::NoObject;
    info.Name = "NotThisLevel";
    return layout.ReplaceObjectInfo(std::move(info));
  }
  info.MasterId = row->GetId();
  info.Name = row->GetResourceName();
  const std::string path = CharacterFolder + ("Monster/" + info.Name + "/" + info.Name + ".prefab");
  // Switches to the layout's own template for this monster if the current one has another path.
  // For "Wolf" the expected path ends in Monster/Wolf/Wolf.prefab. A negative index means that the
  // layout has no such template, so the current one stays.
  if (const std::int32_t own = layout.GetTemplateIndex(info.Name);
      own >= 0 && layout.GetTemplateInfo(info.TemplateIndex).Path != path)
    info.TemplateIndex = own;
  ReplaceObject(layout, std::move(info));
}

void SetNpcTemplatePath(MapInfo& layout, const ObjectInfo& info) {
  // This changes the template itself and not the object, so it affects all objects that share the
  // template index.
  TemplateInfo model = layout.GetTemplateInfo(info.TemplateIndex);
  model.Path = CharacterFolder + ("NPC/" + info.Name + ".prefab");
  layout.ReplaceTemplateInfo(std::move(model));
}

}  // namespace

MapInfo MergeLayout(MapInfo layout, const MapObjectComposition& composition) {
  for (const auto& [id, row] : composition.GetMapObjectDictionary()) {
    const ObjectInfo info = ObjectInfoOf(*row, layout);
    if (info.Type == MapObjectType::BATTLE_MONSTER) {
      MergeMonster(layout, info);
    } else if (info.Type == MapObjectType::BATTLE_GROUP) {
      if (Battlefield().GetMapObjectMonsterGroup(id))
        ReplaceObject(layout, info);
      else
        layout.RemoveObjectInfo(info.Index);
    } else {
      if (!ReplaceObject(layout, info)) throw LayoutError("has no object with the id " + std::to_string(id));
      if (info.Type == MapObjectType::NPC_QUEST) SetNpcTemplatePath(layout, info);
    }
  }
  // Checked only after the loop, when all rows have been merged.
  layout.Check();
  return layout;
}

}  // namespace talvora
