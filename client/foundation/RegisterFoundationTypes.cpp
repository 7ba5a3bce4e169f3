/*
 * Adds a fixed list of component types to the TypeTable, by expanding one template over the list.
 */
#include "client/foundation/RegisterFoundationTypes.hpp"

#include "client/foundation/assets/SpriteFactory.hpp"
#include "client/foundation/components/CameraFacing.hpp"
#include "client/foundation/components/DestroyOnRelease.hpp"
#include "client/foundation/components/DragModel.hpp"
#include "client/foundation/components/Rotate.hpp"
#include "client/foundation/components/SpawnObject.hpp"
#include "client/foundation/components/TransformSync.hpp"
#include "client/foundation/helpers/UniqueId.hpp"
#include "client/foundation/sound/SoundAdditive.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/foundation/text/MultiLanguageTextImage.hpp"

namespace talvora {
namespace {

// The fold over the comma operator calls `TypeTable::add` once per type, from left to right; an
// empty list is valid and does nothing.
template <class... Types>
void registerTypes() {
  (TypeTable::add<Types>(), ...);
}

}  // namespace

void RegisterFoundationTypes() {
  // A new component that only templates or scenes name belongs in this list, and its header among
  // the includes above.
  registerTypes<CameraFacing, DestroyOnRelease, DragModel, MultiLanguageText, MultiLanguageTextImage, Rotate,
                SoundAdditive, SoundManager, SpawnObject, SpriteFactory, TransformSync, UniqueId>();
}

}  // namespace talvora
