#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

// Loads scenes that contain screens, one after the other. Skips scenes whose screens are already loaded. Each scene
// must have a UIAdditive object with the scene's name. Started by UIManager::LoadUIs.
class LoadUIOperation {
 public:
  explicit LoadUIOperation(std::vector<std::string> uiList) : uiList_(std::move(uiList)) {}

  void Start();
  // Call this regularly, because it also starts loading the next scene.
  bool isDone();
  float progress() const;  // from 0 to 1

 private:
  void LoadScene();

  std::vector<std::string> uiList_;
  std::vector<std::shared_ptr<const SceneLoad>> loads_;  // null for a skipped scene
};

}  // namespace talvora
