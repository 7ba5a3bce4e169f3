/*
 * Turns named tabs into positions in a tab strip, so that callers can choose a page by name.
 */
#pragma once

#include "client/ui/community/people/UIButtonAddFriend.hpp"
#include "client/ui/kit/TabStrip.hpp"

namespace talvora {

// The friends window. Switches between its pages, which fetch their data when shown.
class UIFriend : public Screen<UIFriend>, public IFriendScreen {
 public:
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Any};

  // The values are indexes into the strip, so their order must match the order of its tabs:
  // RecommendFriend selects index 2. GameFriendTab also relies on GameFriend being first.
  enum class Tab : std::int32_t { GameFriend = 0, FacebookFriend = 1, RecommendFriend = 2, ThanksFriend = 3 };

  void SetTab(Tab tab) { Tabs->Select(static_cast<int>(tab)); }
  Object& GameFriendTab() override { return Tabs->Tabs.front()->object(); }

 private:
  void OnShown() override;
  void OnClickClose() { Close({.anim = UIAnimationType::SlideUp}); }
  void OnClickDim() { OnClickClose(); }

  Ref<TabStrip> Tabs;

  DESCRIBE(FIELDS(Tabs), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
