#pragma once

#include <optional>
#include <span>

#include "engine/flow/Future.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

struct StartStep {
  enum class For { Everybody, AfterTutorial };  // AfterTutorial: only if the tutorial was finished before this start

  For Whom = For::Everybody;
  // Adds the step's request to the next batch. The future returns true if Show must be called. Returns nothing if the
  // step can be skipped. If Request is null, the step is always shown.
  std::optional<Future<bool>> (*Request)() = nullptr;
  // Shows the step's screen, which must be on Layer::Sub or above, and ends when the player closes it. May be null.
  Routine (*Show)() = nullptr;
};

std::span<const StartStep> StartSteps();  // in the order in which they are shown

}  // namespace talvora
