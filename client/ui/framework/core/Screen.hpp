// What every screen is made from. client/ui/README.md shows how one is written.
#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <tuple>
#include <vector>

#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Of the UI's canvas, from the back to the front.
enum class Layer { World, Main, Sub, Popup, Tutorial, Loading, Debug };

// What a player can leave: his village or a map for another place, and his own village for that of a friend.
enum class Place : std::uint8_t { None = 0, Village = 1, Map = 2, Home = 4, Any = Village | Map | Home };
constexpr Place operator|(Place a, Place b) { return Place(int(a) | int(b)); }
constexpr bool operator&(Place a, Place b) { return (int(a) & int(b)) != 0; }

// How a screen gets on with what else happens.
struct Manners {
  bool MayBeCovered = true;        // by a banner that could as well wait
  bool StaysInReach = false;       // a question over whatever else covers all
  bool IsPartOfDisplay = false;    // like an arrow at its edge: while only such are shown, nothing counts as open
  Place LeavesWith = Place::None;  // hidden when the player leaves it
};

// A screen, or a component within one such as a row or a counter. It listens while it is shown, and its operations
// called "OnClick..." take no tap that should not count.
class ScreenPart : public Component {
 public:
  bool IsShown() const { return isActiveAndEnabled(); }
  // False, with a line in the log, while a second finger is down, and while the screen around the object is closing or
  // busy.
  static bool TakesTap(const Object& object);

  bool acceptsCall(std::string_view operation) const override;
  void onEnabled() final;
  void onDisabled() final;

 protected:
  // The widgets are bound when these run. Routines end by themselves when it is hidden.
  virtual void OnShown() {}
  virtual void OnHidden() {}

  // Until it is hidden. The listener, a method or a closure, takes all of the signal's arguments or none:
  //   Listen(player.OnChangeGold, &UIGarage::Refresh);
  template <class... Args, class Listener>
  void Listen(Signal<Args...>& signal, Listener listener) {
    const auto hear = [this, listener](Args... args) {
      if (!IsShown()) return;  // hidden by an earlier listener of the same news
      if constexpr (std::is_member_function_pointer_v<Listener>) {
        auto* self = static_cast<typename MethodOwner<Listener>::type*>(this);
        if constexpr (std::is_invocable_v<Listener, decltype(self)>)
          (self->*listener)();
        else
          (self->*listener)(args...);
      } else if constexpr (std::is_invocable_v<Listener>) {
        listener();
      } else {
        listener(args...);
      }
    };
    connections_.push_back(signal.connect({this, hear}));
  }

 private:
  friend class ScreenBase;
  virtual void AfterHidden() {}

  std::vector<Connection> connections_;
};

// What all screens share, whatever their type. Derive from Screen, below; from this only for what several share.
class ScreenBase : public ScreenPart {
 public:
  // Where the screen's template lies: it is named like the class. A screen hides this, and its manners, with its own.
  static constexpr std::string_view Path = "UI/Common/";
  static constexpr Manners Manner{};

  // With the animation by which it came, or as told. Nothing happens if it is hidden or closing already.
  void Close() { Close({.anim = entrance_}); }
  void Close(const UIHide& hide);
  bool IsClosing() const { return isClosing_; }

  // Where a type of screen belongs. None for a type that is no screen.
  struct Home {
    Layer layer;
    std::string_view path;
    Manners manners;
  };
  static const Home* HomeOf(const TypeData& type);

 protected:
  // The screen takes no taps until the token is dropped. Keep it in a routine, which drops it however it ends.
  [[nodiscard]] std::shared_ptr<void> Busy();

  class AnswerBase {
   public:
    explicit AnswerBase(ScreenBase& screen) : screen_(screen) { screen.answers_.push_back(this); }
    AnswerBase(const AnswerBase&) = delete;
    // Tells the asker, if there is one, what was chosen; or else that nothing was.
    virtual void Settle() = 0;

   protected:
    ~AnswerBase() = default;
    const ScreenBase& screen_;
  };

  // What the screen owes to whoever opened it. He hears exactly once: what the player chose, or, if the screen is
  // hidden or asked again before that, the values that the member was made with.
  //   Answer<bool> answer_{*this, false};
  //   void Init(Action<bool> onClose) { answer_.OweTo(std::move(onClose)); }
  //   void OnClickOk() { answer_.Choose(true); Close(); }
  template <class... Values>
  class Answer final : public AnswerBase {
   public:
    explicit Answer(ScreenBase& screen, Values... unanswered) : AnswerBase(screen), unanswered_(unanswered...) {}

    void OweTo(Action<Values...> asker) {
      const bool wasShown = screen_.IsShown();
      while (asker_) Settle();  // the one who hears may ask again
      chosen_.reset();
      asker_ = std::move(asker);
      if (wasShown && !screen_.IsShown()) Settle();  // or have hidden the screen
    }
    // He hears it when the screen is gone. False where an earlier choice stands, or it is too late for one.
    bool Choose(Values... values) {
      if (chosen_ || !screen_.IsShown() || screen_.IsClosing()) return false;
      chosen_.emplace(values...);
      return true;
    }
    void Settle() override {
      const Action<Values...> asker = std::exchange(asker_, nullptr);
      std::apply(asker, std::exchange(chosen_, std::nullopt).value_or(unanswered_));
    }

   private:
    Action<Values...> asker_;
    std::tuple<Values...> unanswered_;
    std::optional<std::tuple<Values...>> chosen_;
  };

  // He hears it at once, while the screen is on its way out.
  template <class... Values>
  void CloseAndAnswer(Answer<Values...>& answer, std::type_identity_t<Values>... values) {
    if (!answer.Choose(values...)) return;
    Close();
    if (isClosing_) answer.Settle();  // else it is gone, and he has heard
  }

  static void Enter(const TypeData& type, Home home);
  static Component* Open(const TypeData& type, const UIShow& show);
  static Component* Find(const TypeData& type);

 private:
  friend class ScreenPart;
  friend class UIManager;
  friend class ScreenMotions;
  void AfterHidden() final;

  std::vector<AnswerBase*> answers_;
  std::weak_ptr<void> busy_;
  UIAnimationType entrance_ = UIAnimationType::None;
  bool isClosing_ = false;
};

// The game has at most one of each at a time.
//   class UIGarage : public Screen<UIGarage, Layer::Popup> { ... DESCRIBE(FIELDS(TextGold), OPERATIONS(OnClickBuy)) };
template <class T, Layer OnLayer = Layer::Main, class Base = ScreenBase>
class Screen : public Base {
 public:
  // How Open shows it unless told otherwise. A screen hides this with its own.
  static UIShow Entrance() { return OnLayer == Layer::Popup ? UIShow::AsPopup() : UIShow{}; }

  // Shows it, and makes it first where it is missing. Throws if its template holds no such screen.
  static T& Open(const UIShow& show = T::Entrance()) {
    return static_cast<T&>(*ScreenBase::Open(TypeTable::add<T>(), show));
  }
  // Null unless it is there, shown or hidden.
  static T* Find() { return static_cast<T*>(ScreenBase::Find(TypeTable::add<T>())); }
  // Null unless it is shown.
  static T* Shown() {
    T* screen = Find();
    return screen && screen->IsShown() ? screen : nullptr;
  }

  static void onRegistered(const TypeData& type) { ScreenBase::Enter(type, {OnLayer, T::Path, T::Manner}); }
};

}  // namespace talvora
