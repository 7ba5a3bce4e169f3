/*
 * Loads scenes one at a time, driven by polling. The size of loads_ is the index of the next
 * scene, and each isDone call starts that scene once the latest load has finished.
 */
#include "client/ui/framework/core/LoadUIOperation.hpp"

#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

void LoadUIOperation::Start() {
  loads_.clear();
  if (!uiList_.empty()) LoadScene();
}

void LoadUIOperation::LoadScene() {
  const std::string& scene = uiList_[loads_.size()];
  const bool isThere = UIManager::Instance().CheckUILoaded(scene);
  loads_.push_back(isThere ? nullptr : World::current().loadScene(scene, LoadMode::Additive));
}

bool LoadUIOperation::isDone() {
  if (!loads_.empty() && loads_.back() && !loads_.back()->finished) return false;
  if (loads_.size() == uiList_.size()) return true;
  LoadScene();
  return false;
}

float LoadUIOperation::progress() const {
  float sum = 0;
  // With four scenes, one finished and one half loaded, the result is 1.5 / 4 = 0.375.
  for (const auto& load : loads_) sum += !load || load->finished ? 1 : load->progress;
  return uiList_.empty() ? 1 : sum / static_cast<float>(uiList_.size());
}

}  // namespace talvora
