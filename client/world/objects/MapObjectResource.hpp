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

// A place of a map at which piggies gather. The player's state has its record, and the actions change that; this shows
// it: the models of its kind, the icon over it and the piggy at work. Its own object is an empty holder with the child
// "icon"; that of a fishing spot also has "FishingPoint", where the piggy stands, and "F_Cube", where the float lands.
class MapObjectResource : public Component {
 public:
  using Place = ResourceState::MapObjectResource;
  using Sort = Place::Sort;

  Sort Kind = Sort::None;
  std::int64_t UniqueId = 0;
  // Its models lie at these two and a suffix, one after the other.
  std::string AssetPath, TemplateName;
  static std::span<const char* const> ModelSuffixesOf(Sort kind);  // none for fishing spots and farms

  // Takes up its record and enters MapResources. One without a record only stands there.
  void Init();
  void Show();  // the models of the record's state
  virtual void Hide();
  // Brings back the piggy that the record says is at work.
  void RefreshWorkingPiggy();

  // What is seen of a work that an action has just started, or ended. Null stands for a piggy without a model.
  virtual void Collect(Piggy* piggy);
  virtual void Complete(bool destroyPiggyImmediately);

  // A ready place only gets an icon while the player has a piggy for it on this map.
  void ShowMapIcon(bool stateRefresh);
  void HideMapIcon();  // a piggy at work leaves its picture
  bool IsShowMapIcon() const { return bool(icon_); }
  void CallbackClickMapIcon();

  void EnableNavMeshObstacleCarving() { SetCarving(true); }
  void DisableNavMeshObstacleCarving() { SetCarving(false); }

  Place* GameDataMap() const { return place_.get(); }  // null before Init, and without a record
  Sort GetSort() const { return Kind; }
  ItemGroupKind GetItemGroupId() const;
  // Where a piggy has to get to. None for a fishing spot that doesn't say.
  std::optional<Vec3> GetWorkPoint() const;
  Vec3 GetIconPoint() const;
  Vec3 GetIconPointOnScreen() const;  // in the UI's world

  void onDestroyed() override;

 protected:
  // Its models, as bits of a set.
  enum Model : unsigned { Standing = 1, FirstBase = 2, SecondBase = 4 };
  void ShowModels(unsigned models);
  Ref<Object>& StandingModel() { return models_.front(); }
  bool IsIn(Place::State state) const { return place_ && place_->GetState() == state; }

 private:
  struct Look;
  static const Look& LookOf(Sort kind);
  void BuildModels();
  void OnRegen();

  bool IsWorked() const { return IsIn(Place::State::Collect) || IsIn(Place::State::Complete); }
  bool IsIconDue() const;
  void ShowMapPiggyIcon();
  void HideMapPiggyIcon();
  void TakeYield();

  Piggy* DeployPiggy(std::int32_t piggyId);
  std::optional<Vec3> FindStand(const Piggy& piggy) const;
  void SetCarving(bool isCarving);

  Ref<Place> place_;
  std::array<Ref<Object>, 3> models_;
  Vec3 iconPosition_{0};
  Ref<UIMapIcon> icon_;
  Ref<UIMapPiggyIcon> piggyIcon_;
  Ref<Piggy> workingPiggy_;

  DESCRIBE(FIELDS(Kind, UniqueId, AssetPath, TemplateName))
};

}  // namespace talvora
