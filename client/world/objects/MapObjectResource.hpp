#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "client/masterdata/RowKinds.hpp"
#include "client/state/map/ResourceState.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

class Piggy;
class UIMapIcon;
class UIMapPiggyIcon;

// A resource on a map that piggies can gather, such as a tree or a fishing spot. Shows its record from the player's
// state: the models, the icon and the working piggy. The object needs a child "icon". A fishing spot also needs
// "FishingPoint", where the piggy stands, and "F_Cube", where the float lands.
class MapObjectResource : public Component {
 public:
  using Record = ResourceState::MapObjectResource;
  using Sort = Record::Sort;

  Sort Kind = Sort::None;
  std::int64_t UniqueId = 0;
  // The path of a model is AssetPath + TemplateName + a suffix from ModelSuffixesOf().
  std::string AssetPath, TemplateName;
  static std::span<const char* const> ModelSuffixesOf(Sort kind);  // empty for fishing spots and farms

  // Finds the record and adds the resource to MapResources. Without a record, only shows the models.
  void Init();
  void Show();  // shows the models for the record's state
  virtual void Hide();
  // Creates the working piggy if the record has one.
  void RefreshWorkingPiggy();

  // Show the start and the end of a piggy's work. Update the player's state first. `piggy` can be null if its model is
  // missing.
  virtual void Collect(Piggy* piggy);
  virtual void Complete(bool destroyPiggyImmediately);

  // Shows the resource's icon. An existing icon is only updated if `stateRefresh` is true. A resource that is ready to
  // be gathered only gets an icon if the player has a suitable piggy on this map.
  void ShowMapIcon(bool stateRefresh);
  void HideMapIcon();  // while a piggy is working, shows its picture instead
  bool IsShowMapIcon() const { return bool(icon_); }
  void CallbackClickMapIcon();

  void EnableNavMeshObstacleCarving() { SetCarving(true); }
  void DisableNavMeshObstacleCarving() { SetCarving(false); }

  Record* GameDataMap() const { return record_.get(); }  // null before Init, or if there is no record
  Sort GetSort() const { return Kind; }
  ItemGroupKind GetItemGroupId() const;
  // Returns the point to which piggies walk. Empty for a fishing spot without a "FishingPoint".
  std::optional<Vec3> GetWorkPoint() const;
  Vec3 GetIconPoint() const;
  Vec3 GetIconPointOnScreen() const;  // in the UI's world coordinates

  void onDestroyed() override;

 protected:
  enum Model : unsigned { Standing = 1, FirstBase = 2, SecondBase = 4 };
  void ShowModels(unsigned models);
  Ref<Object>& StandingModel() { return models_.front(); }
  bool IsInState(Record::State state) const { return record_ && record_->GetState() == state; }

 private:
  struct Look;
  static const Look& GetVisibleModels(Sort kind);
  void BuildModels();
  void OnRegen();

  bool HasWorkingPiggy() const { return IsInState(Record::State::Collect) || IsInState(Record::State::Complete); }
  bool ShouldShowIcon() const;
  void ShowMapPiggyIcon();
  void HideMapPiggyIcon();
  void CollectYield();

  Piggy* DeployPiggy(std::int32_t piggyId);
  std::optional<Vec3> FindWorkPosition(const Piggy& piggy) const;
  void SetCarving(bool isCarving);

  Ref<Record> record_;
  std::array<Ref<Object>, 3> models_;
  Vec3 iconPosition_{0};
  Ref<UIMapIcon> icon_;
  Ref<UIMapPiggyIcon> piggyIcon_;
  Ref<Piggy> workingPiggy_;

  DESCRIBE(FIELDS(Kind, UniqueId, AssetPath, TemplateName))
};

}  // namespace talvora
