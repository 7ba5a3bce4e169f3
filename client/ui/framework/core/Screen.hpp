// The base classes of all screens. client/ui/README.md shows how to write a screen.
#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <tuple>
#include <vector>

#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Layers of the UI's canvas, from back to front.
enum class Layer { World, Main, Sub, Popup, Tutorial, Loading, Debug };

// Areas that the player can leave. A player who visits a friend's village leaves Home, but not Village, because the
// village scene stays loaded.
enum class GameArea : std::uint8_t { None = 0, Village = 1, Map = 2, Home = 4, Any = Village | Map | Home };
constexpr GameArea operator|(GameArea a, GameArea b) { return GameArea(int(a) | int(b)); }
constexpr bool operator&(GameArea a, GameArea b) { return (int(a) & int(b)) != 0; }

// How a screen behaves towards other screens.
struct ScreenPolicy {
  bool MayBeCovered = true;                  // alerts about achievements may appear over the screen
  bool StaysInReach = false;                 // can be used while the wait sign is shown or touches are blocked
  bool IsPartOfDisplay = false;              // part of the main display, so it doesn't count as open
  GameArea HidesOnLeaving = GameArea::None;  // the screen is hidden when the player leaves this area
};

// A screen, or a component within a screen, such as a row or a counter. Receives signals only while it is shown.
// Operations named "OnClick..." don't run if AcceptsTap returns false.
class ScreenPart : public Component {
 public:
  bool IsShown() const { return isActiveAndEnabled(); }
  // Returns false and logs the reason if a second finger is down, or if the object's screen is closing or busy.
  static bool AcceptsTap(const Object& object);

  bool acceptsCall(std::string_view operation) const override;
  void onEnabled() final;
  void onDisabled() final;

 protected:
  // Called when the screen is shown, after its fields have been bound. Routines stop by themselves when it is hidden.
  virtual void OnShown() {}
  virtual void OnHidden() {}

  // Connects a listener until the screen is hidden. The listener, a method or a closure, accepts all of the signal's
  // arguments or none:
  //   Listen(player.OnChangeGold, &UIGarage::Refresh);
  template <class... Args, class Listener>
  void Listen(Signal<Args...>& signal, Listener listener) {
    const auto hear = [this, listener](Args... args) {
      if (!IsShown()) return;  // hidden by an earlier listener of the same signal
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

// The part of Screen that doesn't depend on the screen's type. Derive screens from Screen, and only common base classes
// of several screens from ScreenBase.
class ScreenBase : public ScreenPart {
 public:
  // `Path` is the folder of the screen's template, which has the same name as the class. Screens can redefine both
  // constants.
  static constexpr std::string_view Path = "UI/Common/";
  static constexpr ScreenPolicy Policy{};

  // Closes the screen with the animation that opened it, or with `hide`. Does nothing if the screen is already hidden
  // or closing.
  void Close() { Close({.anim = entrance_}); }
  void Close(const UIHide& hide);
  bool IsClosing() const { return isClosing_; }

  // The settings of a screen type. FindRegistration returns null if the type isn't a screen.
  struct Registration {
    Layer layer;
    std::string_view path;
    ScreenPolicy policy;
  };
  static const Registration* FindRegistration(const TypeData& type);

 protected:
  // Blocks taps on the screen until the token is released. Keep the token in a routine's local variable, so that it is
  // always released.
  [[nodiscard]] std::shared_ptr<void> BlockTaps();

  class AnswerBase {
   public:
    explicit AnswerBase(ScreenBase& screen) : screen_(screen) { screen.answers_.push_back(this); }
    AnswerBase(const AnswerBase&) = delete;
    // Calls the callback with the player's answer, or with the default values if there is none.
    virtual void Deliver() = 0;

   protected:
    ~AnswerBase() = default;
    const ScreenBase& screen_;
  };

  // Calls the callback exactly once: with the player's answer, or with the constructor's default values if the screen
  // is hidden or opened again before the player has answered.
  //   Answer<bool> answer_{*this, false};
  //   void Init(Action<bool> onClose) { answer_.SetCallback(std::move(onClose)); }
  //   void OnClickOk() { answer_.Set(true); Close(); }
  template <class... Values>
  class Answer final : public AnswerBase {
   public:
    explicit Answer(ScreenBase& screen, Values... unanswered) : AnswerBase(screen), unanswered_(unanswered...) {}

    void SetCallback(Action<Values...> callback) {
      const bool wasShown = screen_.IsShown();
      while (callback_) Deliver();  // the callback may set another callback
      answer_.reset();
      callback_ = std::move(callback);
      if (wasShown && !screen_.IsShown()) Deliver();  // the previous callback has hidden the screen
    }
    // Sets the answer, which the callback receives when the screen is hidden. Returns false if the player has already
    // answered, or if the screen is closing or hidden.
    bool Set(Values... values) {
      if (answer_ || !screen_.IsShown() || screen_.IsClosing()) return false;
      answer_.emplace(values...);
      return true;
    }
    void Deliver() override {
      const Action<Values...> callback = std::exchange(callback_, nullptr);
      std::apply(callback, std::exchange(answer_, std::nullopt).value_or(unanswered_));
    }

   private:
    Action<Values...> callback_;
    std::tuple<Values...> unanswered_;
    std::optional<std::tuple<Values...>> answer_;
  };

  // Closes the screen. The answer's callback runs immediately, not after the closing animation.
  template <class... Values>
  void CloseAndAnswer(Answer<Values...>& answer, std::type_identity_t<Values>... values) {
    if (!answer.Set(values...)) return;
    Close();
    if (isClosing_) answer.Deliver();  // otherwise the screen is hidden, and the callback has run
  }

  static void Register(const TypeData& type, Registration registration);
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

// A screen. The game has at most one instance of each screen type.
//   class UIGarage : public Screen<UIGarage, Layer::Popup> { ... DESCRIBE(FIELDS(TextGold), OPERATIONS(OnClickBuy)) };
template <class T, Layer OnLayer = Layer::Main, class Base = ScreenBase>
class Screen : public Base {
 public:
  // Returns how Open shows the screen by default. Screens can redefine this function.
  static UIShow DefaultShow() { return OnLayer == Layer::Popup ? UIShow::AsPopup() : UIShow{}; }

  // Shows the screen, creating it if needed. Throws if the template doesn't contain a T.
  static T& Open(const UIShow& show = T::DefaultShow()) {
    return static_cast<T&>(*ScreenBase::Open(TypeTable::add<T>(), show));
  }
  // Returns the instance, shown or hidden, or null if there is none.
  static T* Find() { return static_cast<T*>(ScreenBase::Find(TypeTable::add<T>())); }
  // Returns the instance if it is shown, otherwise null.
  static T* Shown() {
    T* screen = Find();
    return screen && screen->IsShown() ? screen : nullptr;
  }

  static void onRegistered(const TypeData& type) { ScreenBase::Register(type, {OnLayer, T::Path, T::Policy}); }
};

}  // namespace talvora
