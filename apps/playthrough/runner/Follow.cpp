#include "apps/playthrough/runner/Follow.hpp"

#include "engine/app/ScriptLine.hpp"
#include "engine/base/Format.hpp"

namespace talvora::playthrough {
namespace {

constexpr double SecondsOfSilence = 20;  // longer than a journey or a fight
constexpr double SecondsToLook = 0.5, SecondsToRead = 3, SecondsOfOneDrag = 1.5;
constexpr int MostHints = 120;

class Follower {
 public:
  Follower(Stage& stage, const Following& how)
      : stage_(stage), how_(how), hands_(stage.Playing().Player()), random_(stage.Frames()) {}

  int Follow() {
    int followed = 0;
    while (hands_.waitFor(SecondsOfSilence, [this] { return Hint() || IsAtGoal(); }) && !IsAtGoal()) {
      if (++followed > MostHints) throw ScriptFailure("the hints go round in a circle");
      for (int tap = 0; tap < how_.StrayTaps; ++tap) hands_.tap(Vec2{random_.unit(), random_.unit()} * Screen());
      const Object* hint = Hint();
      hands_.wait(hint && hint->name == "UIDialogue" ? SecondsToRead : SecondsToLook);
      if (!how_.Pictures.empty()) stage_.TakePicture(formatText("{0}-{1:D2}", how_.Pictures, followed));
      if (!IsAtGoal()) Obey();
    }
    if (!how_.Goal.empty() && !IsAtGoal()) throw ScriptFailure("the hints end before that");
    return followed;
  }

 private:
  Vec2 Screen() const { return hands_.world().service<UiSystem>().screen(); }

  bool IsAtGoal() const { return !how_.Goal.empty() && hands_.ui().find(how_.Goal); }

  const Object* Hint() const {
    for (const char* name : {"UIDialogue", "UIDragMe", "UIClickMe"})
      if (const Object* shown = hands_.world().find(std::string("UICanvas/UITutorialLayer/") + name)) return shown;
    return nullptr;
  }

  void Obey() {
    const Object* hint = Hint();
    if (!hint) return;
    if (hint->name == "UIDragMe") return Drag(*hint);
    hands_.tap(hands_.ui().centre(*hint));
  }

  // To where the hand gets furthest.
  void Drag(const Object& hint) {
    const Vec2 from = hands_.ui().centre(hint);
    Vec2 to = from;
    hands_.waitFor(SecondsOfOneDrag, [&] {
      const Vec2 hand = hands_.ui().centre(*hint.child("Hand"));
      if (glm::distance(from, hand) > glm::distance(from, to)) to = hand;
      return false;
    });
    hands_.press(from);
    hands_.move(to);
    hands_.drop();
  }

  Stage& stage_;
  const Following& how_;
  Hands& hands_;
  Random random_;
};

}  // namespace

int FollowHints(Stage& stage, const Following& how) { return Follower(stage, how).Follow(); }

}  // namespace talvora::playthrough
