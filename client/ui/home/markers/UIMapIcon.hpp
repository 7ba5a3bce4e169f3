#pragma once

#include <optional>
#include <string>

#include "client/events/EventActionTarget.hpp"
#include "client/ui/home/markers/MapMarker.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The icon over a resource, a monster group, a character or a warp. Shows what the player can do there, and calls back
// when tapped. When its timer ends, it changes by itself from InProgress to Complete, and from Regen to Ready. Scripts
// find it by names such as "MAP_ICON_WOOD_READY".
class UIMapIcon : public MapBadge {
 public:
  static constexpr std::string_view TemplatePath = "UI/Common/UIMapIcon";
  static constexpr bool LiesBelow = true;

  enum class Sort : std::int32_t { Resource, Battle, Quest, DailyQuest, Event, Warp, FriendCart };
  enum class State : std::int32_t {
    Ready,
    InProgress,
    Complete,
    Regen,
    Chat,
    Heart,
    AddFriend,
    AddFriendComplete,
    Portrait,
  };

  // `id` is the kind of a resource, or the row id of a character or monster group. Returns false if the player has no
  // record of the resource; the caller must then return the icon to the pool.
  bool Init(std::int32_t id, std::int64_t uniqueId, Sort sort, State state, std::uint64_t startUnixTime,
            std::uint64_t completeUnixTime, Action<> clickCallback, Motion motion);
  Sort MapSort() const { return sort_; }
  State GetState() const { return state_; }
  void OnClick();

  void onUpdate() override;
  void onLateUpdate() override;

 private:
  struct Look {
    std::string Name, Symbol;  // an empty Symbol isn't shown
  };

  // The template's button calls this function by name. With the name OnClick, it would call
  // EventActionTarget::OnClick() instead.
  void OnClickIcon() { OnClick(); }
  void OnHidden() override;
  std::optional<Look> FindIconStyle() const;
  bool HasTreasureBox() const;
  bool HasTimer() const;
  void Show(const Look& look);
  void ShowCountdown();

  Ref<Image> IconBackImage, IconImage, IconCoverImage, ProgressGaugeImage;
  Ref<CanvasGroup> IconCanvasGroup;
  Ref<Text> RemainTimeNumText, RegenTimeNumText;
  Ref<Object> ProgressGauge;
  Ref<EventActionTarget> Target;

  std::int32_t id_ = 0;
  std::int64_t uniqueId_ = 0;
  Sort sort_ = Sort::Resource;
  State state_ = State::Ready;
  std::uint64_t shownSeconds_ = 0;
  bool isTreasureBox_ = false;
  Action<> clickCallback_;

  DESCRIBE(FIELDS(IconBackImage, IconImage, IconCoverImage, ProgressGaugeImage, IconCanvasGroup, RemainTimeNumText,
                  RegenTimeNumText, ProgressGauge, Target),
           OPERATIONS(OnClickIcon))
};

}  // namespace talvora
