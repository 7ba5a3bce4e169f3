#include "client/ui/session/StartPopup.hpp"

#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/session/StartSteps.hpp"

namespace talvora {
namespace {

bool IsMeantForPlayer(const StartStep& step) {
  return step.Whom == StartStep::For::Everybody || (Self().IsEventStart && !Game().IsTutorialEnd);
}

}  // namespace

void StartPopup::onCreated() {
  GameControl::Instance().Stopping.Add({this, [this] {
                                          stopRoutines(*this);
                                          destroy();
                                        }});
}

void StartPopup::AppendRequest() {
  for (const StartStep& step : StartSteps()) {
    if (!IsMeantForPlayer(step))
      answers_.emplace_back();
    else
      answers_.push_back(step.Request ? step.Request() : Future<bool>::of(true));
  }
}

bool StartPopup::isWaitResponse() const {
  return std::ranges::any_of(answers_, [](const auto& answer) { return answer && answer->running(); });
}

void StartPopup::StartState() { start(*this, ShowPopups()); }

// Who has just finished the tutorial has read enough.
Routine StartPopup::ShowPopups() {
  const auto blocked = UIManager::Instance().BlockTouches(Layer::Sub);  // below them
  for (std::size_t index = 0; index < answers_.size() && !Game().IsTutorialEnd; ++index) {
    const auto show = StartSteps()[index].Show;
    if (show && answers_[index] && co_await *answers_[index]) co_await show();
  }
  std::exchange(OnFinish, nullptr)();
  destroy();
}

}  // namespace talvora
