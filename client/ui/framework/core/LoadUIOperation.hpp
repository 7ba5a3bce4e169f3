#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

// Loads scenes with screens in addition, one after the other. Each has a UIAdditive container that is named like the
// scene; one whose screens are there already is skipped. UIManager::LoadUIs drives it.
class LoadUIOperation {
 public:
  explicit LoadUIOperation(std::vector<std::string> uiList) : uiList_(std::move(uiList)) {}

  void Start();
  // Also starts the next scene when the one before has come.
  bool isDone();
  float progress() const;  // from 0 to 1

 private:
  void LoadScene();

  std::vector<std::string> uiList_;
  std::vector<std::shared_ptr<const SceneLoad>> loads_;  // so far; null for a scene that was skipped
};

}  // namespace talvora
