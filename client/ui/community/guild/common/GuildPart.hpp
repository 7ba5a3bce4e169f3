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

// Base of the guild screen's pages, popups and rows.
class GuildPart : public ScreenPart {
 public:
  using GuildInfo = GuildState::GuildInfo;
  using GuildInfoPtr = GuildState::GuildInfoPtr;
  using GuildMemberInfo = GuildState::GuildMemberInfo;
  using GuildInfoSort = GuildState::GuildManager::GuildInfoSort;

 protected:
  // Opens the guild screen's popup of this type above all others.
  template <class Popup>
  Popup& OpenPopup() const {
    Popup* popup = GuildScreen().object().getInChildren<Popup>(true);
    if (!popup) throw std::logic_error("the guild screen lacks one of its popups");
    popup->Show();
    return *popup;
  }

  // Calls `then` if the server accepts the request and the guild screen is still open. If the server refuses, checks if
  // the player is still in the guild, and calls `onRefused`, which can fetch data that others may have changed.
  template <class T, class Then>
  void OnSuccess(const Reply<T>& reply, Then then, Action<> onRefused = {}) {
    reply.then(*this, [this, then, onRefused](const Outcome<T>& outcome) {
      if (!GuildScreen().IsShown()) return;
      if (!outcome) {
        ReturnToMenuIfNotMember();
        if (outcome.IsAnswered() && !GameControl::Instance().IsStopped()) onRefused();
        return;
      }
      if constexpr (std::is_void_v<T>)
        then();
      else
        then(*outcome);
    });
  }

  // Call when the player has joined or left a guild. Updates the tabs and opens the first page.
  void RestartGuildMenu() const;
  // Call if the server refuses a request of a player without a guild. Opens the page of the player's guild if a master
  // has accepted the player in the meantime. Otherwise calls `onNoGuild`.
  void ShowOwnGuildIfAccepted(Action<> onNoGuild);

 private:
  void ReturnToMenuIfNotMember() const;
  ScreenBase& GuildScreen() const { return *object().getInParents<ScreenBase>(); }
};

// A popup of the guild screen. Every button closes it. The confirm button then also runs the callback.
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
