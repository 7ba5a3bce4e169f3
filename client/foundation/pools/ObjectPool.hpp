#pragma once

#include <string>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

// A pool of copies of one object, for lists on screens. Resize deactivates surplus copies and keeps them for later. T
// is a component of the copied object.
template <class T>
class ObjectPool {
 public:
  virtual ~ObjectPool() = default;

  void Initialize(Object& parent, T& sample) {
    parent_ = parent;
    sample_ = sample;
  }

  int Size() const { return static_cast<int>(list_.size()); }
  int Count() const { return count_; }  // the number of items in use, which come first
  virtual T& operator[](int index) { return *list_.at(index); }

  // Reused items remain inactive unless `forceActive` is set.
  void Resize(int count, bool forceActive = false) {
    while (Size() < count) list_.push_back(CreateObject());
    for (int i = count; i < Size(); ++i) SetActive(i, false);
    count_ = count;
    if (forceActive) SetActiveAll(true);
  }

  void SetActive(int index, bool active) { list_.at(index)->object().setActive(active); }
  void SetActiveAll(bool active) {
    for (int i = 0; i < count_; ++i) SetActive(i, active);
  }

 private:
  Ref<T> CreateObject() const {
    Object& copy = parent_->world().clone(sample_->object(), parent_.get());
    copy.name = sample_->object().name + "_" + std::to_string(Size() + 1);
    copy.setLocalPosition(Vec3(0));
    copy.setLocalScale(Vec3(1));
    copy.layer = parent_->layer;
    return copy.get<T>();
  }

  std::vector<Ref<T>> list_;
  int count_ = 0;
  Ref<Object> parent_;
  Ref<T> sample_;
};

}  // namespace talvora
