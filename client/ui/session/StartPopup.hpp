#pragma once

#include <optional>
#include <vector>

#include "client/ui/scenes/IStartPopup.hpp"
#include "engine/flow/Future.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

// Shows the startup popups, which are listed in StartSteps.cpp.
class StartPopup final : public IStartPopup {
 public:
  void AppendRequest() override;
  bool isWaitResponse() const override;
  void StartState() override;

  void onCreated() override;

 private:
  Routine ShowPopups();

  std::vector<std::optional<Future<bool>>> answers_;  // one per step; empty if the step is skipped

  DESCRIBE()
};

}  // namespace talvora
