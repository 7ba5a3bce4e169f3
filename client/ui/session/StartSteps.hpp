#pragma once

#include <optional>
#include <span>

#include "engine/flow/Future.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

struct StartStep {
  enum class For { Everybody, AfterTutorial };  // AfterTutorial: not in the run in which the tutorial ended

  For Whom = For::Everybody;
  // Queues the step's request without sending it. The future returns whether to call Show. Returns nothing if the step
  // can be skipped. If null, the step is always shown.
  std::optional<Future<bool>> (*Request)() = nullptr;
  // Shows the step's screen, which must be on Layer::Sub or above, and ends when the player closes it. May be null.
  Routine (*Show)() = nullptr;
};

std::span<const StartStep> StartSteps();  // in the order of showing

}  // namespace talvora
