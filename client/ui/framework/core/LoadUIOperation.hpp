#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

// Loads additional scenes with screens, one after the other. Each scene has a UIAdditive container named like the
// scene. Skips scenes whose screens are loaded already. UIManager::LoadUIs drives the operation.
class LoadUIOperation {
 public:
  explicit LoadUIOperation(std::vector<std::string> uiList) : uiList_(std::move(uiList)) {}

  void Start();
  // Also starts loading the next scene when the previous one has finished.
  bool isDone();
  float progress() const;  // from 0 to 1

 private:
  void LoadScene();

  std::vector<std::string> uiList_;
  std::vector<std::shared_ptr<const SceneLoad>> loads_;  // null for a skipped scene
};

}  // namespace talvora
