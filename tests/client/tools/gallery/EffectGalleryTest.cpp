/*
 * Plays the gallery scene for 80 frames and collects which particle effects became visible and
 * which sounds were started, then checks both sets for known names. Afterwards it loads an asset
 * for each effect name that the event lists offer. A log listener turns warnings and errors from
 * either part into failures.
 */
#include <set>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/fx/animevents/EventList.hpp"
#include "engine/audio/AudioBackend.hpp"
#include "engine/audio/Sound.hpp"
#include "engine/visual/renderers/Particles.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/packed/PackedContent.hpp"

namespace talvora {
namespace {

// Stands in for the sound output and just notes names. It writes to the test's set by reference,
// because the settings take over the backend itself.
struct GalleryEar : SilentBackend {
  explicit GalleryEar(std::set<std::string>& names) : heard(names) {}
  void start(VoiceId, std::shared_ptr<const Sound> sound, bool, float) override { heard.insert(sound->name); }
  std::set<std::string>& heard;
};

class EffectGalleryTest : public TestGame {
 protected:
  void configure(AppSettings& settings) override {
    settings.builtInAssets = TestPaths::PackedContent() / "resources.bundle";
    settings.audio = std::make_unique<GalleryEar>(heard);
  }
  std::set<std::string> heard;
};

TEST_F(EffectGalleryTest, ClipsTriggerEffectsAndSounds) {
  LoadPackedContent(app());
  // Added after the content is loaded, so messages from that step don't count, while those from
  // both scenes and the asset loads do.
  const int listener = Log::addListener([](LogLevel level, std::string_view line) {
    if (level >= LogLevel::Warning) ADD_FAILURE() << line;
  });
  world().loadScene("EffectGallery");
  std::set<std::string> seen;
  for (int i = 0; i < 80; ++i) {
    frames(1);
    for (const Particles* particles : world().findAll<Particles>()) {
      // Particles may sit deep inside an effect, so the names of all parents are added too. An
      // emitter without live particles doesn't count as seen.
      for (Object* at = &particles->object(); at && particles->count() > 0; at = at->parent()) seen.insert(at->name);
    }
  }
  // Effects come and go during the run, so the set is checked after the last frame and not against
  // a single moment.
  for (const char* effect : {"fx_Factroy_Food_01_active", "fx_Factory_Jewelry_01_touch", "fx_pig_sleeping_01",
                             "fx_Building_Construction_completion_2", "fx_cart_run_01", "fx_Totemtree_atk"})
    EXPECT_TRUE(seen.contains(effect)) << effect;
  for (const char* sound : {"effectbuildingrestaurantmaking", "effectbuildingsculptshopreaction", "effectbuildingland",
                            "effectcartmovemetal01", "effectmonsterbear_attack"})
    EXPECT_TRUE(heard.contains(sound)) << sound;

  world().loadScene("FlatShadows");
  frames(3);
  using namespace EventList::Type;
  // The list decides the folder: a name from FxCart is loaded as "Effect/Cart/" plus that name, so
  // a name listed under the wrong kind fails.
  for (const auto& [folder, names] : {std::pair{"Common/", FxCommon::Names()},
                                      {"Building/", FxBuilding::Names()},
                                      {"Cart/", FxCart::Names()},
                                      {"Monster/", FxMonster::Names()}}) {
    for (const std::string& name : names)
      EXPECT_TRUE(AssetManager::Instance().LoadAsset<Template>("Effect/" + (folder + name))) << name;
  }
  Log::removeListener(listener);
}

}  // namespace
}  // namespace talvora
