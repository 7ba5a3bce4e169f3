#pragma once

#include <string_view>
#include <vector>

#include "client/foundation/Singleton.hpp"
#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Popups of which several may be open at once, each over the one before. Their objects come from the instance pool.
class PooledPopups : public Singleton<PooledPopups> {
 public:
  // Null where the popup can't be made. "UI/Common/" and its name is the path of its template.
  template <class Popup>
  Popup* Open(SoundClip sound) {
    Object* popup = Open(TypeTable::add<Popup>(), sound);
    return popup ? popup->get<Popup>() : nullptr;
  }
  // The popup counts as open until it has given its answer.
  void Close(Object& popup, SoundClip sound, UIAnimationType animation = UIAnimationType::PopScale2);
  bool IsAnyOpen() const;

 private:
  Object* Open(const TypeData& type, SoundClip sound);
  std::vector<Ref<Object>> open_;
};

}  // namespace talvora
