/*
 * Borrows a bird model from the instance pool, hangs it under this part and hands it to the
 * ModelView. Show and Clear keep at most one model borrowed at a time. Hiding the part gives the
 * model back too, except while the world is being destroyed.
 */
#include "client/ui/training/birds/BirdView.hpp"

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

std::string BirdView::ModelPath(std::int32_t unitId) {
  constexpr std::size_t LevelSuffix = std::string_view("_Lv01").size();
  const auto row = BirdKinds::LevelRow(unitId);
  // A name no longer than the suffix would leave no folder name.
  if (!row || row->GetResourceName().size() <= LevelSuffix) return {};
  const std::string& name = row->GetResourceName();
  // The folder is the name without its level: "Owl_Lv03" gives "Character/Unit/Owl/Owl_Lv03".
  return formatText("Character/Unit/{0}/{1}", name.substr(0, name.size() - LevelSuffix), name);
}

void BirdView::Show(std::int32_t unitId, Pose pose) {
  Clear();
  const std::string path = ModelPath(unitId);
  if (path.empty()) return;
  model_ = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, false);
  if (!model_) return;

  model_->setParent(&object(), false);
  model_->setLocalPosition(Vec3(0));
  model_->setActive(true);
  View->setModel(model_.get());
  if (auto* animator = model_->getInChildren<Animator>()) animator->setInteger("State", static_cast<int>(pose));
}

void BirdView::Clear() {
  if (!model_) return;
  // The view must let go of the model before the pool can lend it to someone else.
  View->setModel(nullptr);
  ReturnToPool(*model_);
  model_ = nullptr;
}

void BirdView::OnHidden() {
  if (!world().isBeingDestroyed()) Clear();
}

}  // namespace talvora
