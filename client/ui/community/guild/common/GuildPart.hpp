#pragma once

#include <stdexcept>
#include <string>

#include "client/state/Reply.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A page, popup or row of the guild screen.
class GuildPart : public ScreenPart {
 public:
  using GuildInfo = GuildState::GuildInfo;
  using GuildInfoPtr = GuildState::GuildInfoPtr;
  using GuildMemberInfo = GuildState::GuildMemberInfo;
  using GuildInfoSort = GuildState::GuildManager::GuildInfoSort;

 protected:
  // Shows the screen's popup of that type, over all others.
  template <class Popup>
  Popup& OpenPopup() const {
    Popup* popup = GuildScreen().object().getInChildren<Popup>(true);
    if (!popup) throw std::logic_error("the guild screen lacks one of its popups");
    popup->Show();
    return *popup;
  }

  // Goes on after the server's yes, unless the guild screen has been hidden by then. A no may show that the player has
  // lost his guild, or that others have changed what he sees: `lookAgain` fetches that anew.
  template <class T, class Then>
  void WhenGranted(const Reply<T>& reply, Then then, Action<> lookAgain = {}) {
    reply.then(*this, [this, then, lookAgain](const Outcome<T>& outcome) {
      if (!GuildScreen().IsShown()) return;
      if (!outcome) {
        CheckMembership();
        if (outcome.IsAnswered() && !GameControl::Instance().IsStopped()) lookAgain();
        return;
      }
      if constexpr (std::is_void_v<T>)
        then();
      else
        then(*outcome);
    });
  }

  // After the player's membership has changed: other tabs, and their first page.
  void RestartGuildMenu() const;

 private:
  void CheckMembership() const;
  ScreenBase& GuildScreen() const { return *object().getInParents<ScreenBase>(); }
};

// A popup within the guild screen. It hides itself on any of its buttons, and only then runs what it was given.
class GuildPopup : public GuildPart {
 public:
  void Show();
  void Hide() { object().setActive(false); }

 protected:
  virtual void OnClickConfirm();
  virtual void OnClickClose() { Hide(); }
  void OnClickCancel() { Hide(); }

  Action<> onConfirm_;

  DESCRIBE(OPERATIONS(OnClickConfirm, OnClickClose, OnClickCancel))
};

}  // namespace talvora
