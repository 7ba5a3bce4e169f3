#include "client/foundation/RegisterFoundationTypes.hpp"

#include "client/foundation/CameraFacing.hpp"
#include "client/foundation/DestroyOnRelease.hpp"
#include "client/foundation/DragModel.hpp"
#include "client/foundation/MultiLanguageText.hpp"
#include "client/foundation/MultiLanguageTextImage.hpp"
#include "client/foundation/Rotate.hpp"
#include "client/foundation/SoundAdditive.hpp"
#include "client/foundation/SoundManager.hpp"
#include "client/foundation/SpawnObject.hpp"
#include "client/foundation/SpriteFactory.hpp"
#include "client/foundation/TransformSync.hpp"
#include "client/foundation/UniqueId.hpp"

namespace talvora {
namespace {

template <class... Types>
void registerTypes() {
  (TypeTable::add<Types>(), ...);
}

}  // namespace

void RegisterFoundationTypes() {
  registerTypes<CameraFacing, DestroyOnRelease, DragModel, MultiLanguageText, MultiLanguageTextImage, Rotate,
                SoundAdditive, SoundManager, SpawnObject, SpriteFactory, TransformSync, UniqueId>();
}

}  // namespace talvora
