#pragma once

#include <optional>
#include <span>

#include "engine/flow/Future.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

struct StartStep {
  enum class For { Everybody, AfterTutorial };  // the second: whose tutorial ended in an earlier run of the game

  For Whom = For::Everybody;
  // Queues its request without sending, and tells whether there is something to show. None where nothing is to be
  // asked; the step is then left out. A step without this function is always shown.
  std::optional<Future<bool>> (*Request)() = nullptr;
  // Ends when the player has closed it; the screen has to lie on Layer::Sub or higher. A step without this function
  // only asks.
  Routine (*Show)() = nullptr;
};

std::span<const StartStep> StartSteps();  // in their order

}  // namespace talvora
