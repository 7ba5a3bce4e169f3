#pragma once

#include <optional>
#include <vector>

#include "client/ui/scenes/IStartPopup.hpp"
#include "engine/flow/Future.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

// StartSteps.cpp lists what it asks and shows.
class StartPopup final : public IStartPopup {
 public:
  void AppendRequest() override;
  bool isWaitResponse() const override;
  void StartState() override;

  void onCreated() override;

 private:
  Routine ShowPopups();

  std::vector<std::optional<Future<bool>>> answers_;  // one for each step; none where it has asked nothing

  DESCRIBE()
};

}  // namespace talvora
