/*
 * Checks which clips the sound manager knows, which voices it starts and how loud they are. The
 * game gets a FakeAudio that plays nothing and records each voice in a map owned by the fixture,
 * so tests can read names and volumes directly. Clips come from two small scenes: SetUp loads the
 * first, and LoadAdditive brings in the second. Frames of 0.1 s drive the fades.
 */
#include <map>

#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "engine/assets/ByteReader.hpp"
#include "engine/audio/AudioBackend.hpp"
#include "engine/audio/Sound.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

struct Voice {
  std::string name;
  float volume = 0;
};

// Mirrors the running voices: start adds an entry, stop removes it, and setVolume throws for a
// voice that isn't running. Voices don't end by themselves here. The map is a reference, since the
// game owns this object while the test reads the entries.
struct FakeAudio : AudioBackend {
  explicit FakeAudio(std::map<VoiceId, Voice>& heard) : voices(heard) {}
  void start(VoiceId voice, std::shared_ptr<const Sound> sound, bool, float volume) override {
    voices[voice] = {sound->name, volume};
  }
  void setVolume(VoiceId voice, float volume) override { voices.at(voice).volume = volume; }
  void stop(VoiceId voice) override { voices.erase(voice); }
  void setPaused(bool) override {}
  std::map<VoiceId, Voice>& voices;
};

// Returns a silent 8-bit sound.
std::string silentWav() {
  // One byte per sample, so 32000 bytes are 4 s, longer than the frames that any of these tests
  // runs.
  constexpr std::uint32_t Rate = 8000, Length = 4 * Rate;
  ByteWriter wav;
  // The RIFF size leaves out its own 8 bytes of header: 4 for WAVE, 24 for the format and 8 for
  // the data header make 36, plus the samples. The two ones stand for PCM and a single channel.
  wav.raw("RIFF").write(Length + 36).raw("WAVEfmt ").write(16u).write(std::uint16_t{1}).write(std::uint16_t{1});
  // With one channel of one byte, the bytes per second equal the sample rate.
  wav.write(Rate).write(Rate).write(std::uint16_t{1}).write(std::uint16_t{8}).raw("data").write(Length);
  // Samples of 8 bits are unsigned, so silence is the middle value 0x80, not 0.
  return wav.raw(std::string(Length, '\x80')).bytes();
}

class SoundTest : public TestGame {
 protected:
  static constexpr SoundClip Music = SoundClip::BgmIslandAmbience, Click = SoundClip::EffectUiButtonReaction;

  void SetUp() override {
    addResource(AssetKind::Sound, "Sounds/Bgm/BgmIslandAmbience.wav", silentWav());
    addResource(AssetKind::Sound, "Sounds/Bgm/BgmForest.wav", silentWav());
    addResource(AssetKind::Sound, "Sounds/Effect/EffectUiButtonReaction.wav", silentWav());
    // The channel numbers limit how many voices sound at once: one for music and three for
    // effects.
    addResource(
        AssetKind::Scene, "SoundDefault",
        "SoundManager\n  + SoundManager\nSounds\n  + SoundAdditive\n    BGM BgmIslandAmbience\n    BGMChannel 1\n"
        "    Effect EffectUiButtonReaction\n    EffectChannel 3\n");
    // Lists a clip that is already known next to a new one, so loading has to cope with
    // duplicates.
    addResource(AssetKind::Scene, "SoundAdditive", "Sounds\n  + SoundAdditive\n    BGM BgmForest BgmIslandAmbience\n");
    world().loadScene("SoundDefault", LoadMode::Additive);
    frames(2);
  }
  void configure(AppSettings& settings) override { settings.audio = std::make_unique<FakeAudio>(voices); }
  static SoundManager& sounds() { return SoundManager::Instance(); }
  // Returns the volume of the only voice, or -1 if there isn't exactly one.
  float volume() const { return voices.size() == 1 ? voices.begin()->second.volume : -1; }

  // Has to outlive the game, which writes to it through FakeAudio.
  std::map<VoiceId, Voice> voices;
};

TEST_F(SoundTest, OnlyTheFirstScreensSoundsAreLoadedAtTheStart) {
  EXPECT_EQ(world().findAll<SoundManager>().size(), 1u);
  EXPECT_TRUE(sounds().IsAdded(Music));
  EXPECT_TRUE(sounds().IsAdded(Click));
  EXPECT_FALSE(sounds().IsAdded(SoundClip::BgmForest));
  bool done = false;
  sounds().LoadAdditive([&done] { done = true; });
  frames(2);
  EXPECT_TRUE(done);
  EXPECT_TRUE(sounds().IsAdded(SoundClip::BgmForest));
}

TEST_F(SoundTest, AManagerCreatedBeforeItsSceneReplacesTheScenesManager) {
  begin();
  SoundManager& early = sounds();
  world().loadScene("SoundDefault");
  frames(3);
  // The manager that exists first is kept, and it takes over the clips of the scene.
  EXPECT_EQ(world().findAll<SoundManager>(), std::vector{&early});
  EXPECT_TRUE(early.IsAdded(Music));
}

TEST_F(SoundTest, BuiltInClipsAreLoadedWithoutAScene) {
  begin();
  sounds().LoadDefaultResources();
  sounds().SetEffectMute(true);
  sounds().PlayLoop(Music);
  // Muting the effects doesn't touch the music.
  EXPECT_EQ(volume(), 1);
}

TEST_F(SoundTest, SoundsWithUnknownNamesAreNotRegistered) {
  for (const char* name : {"None", "Max", "Default", "no clip"}) {
    const auto sound = std::make_shared<Sound>(name, silentWav);
    sounds().AddClip(sound, 1, true);
    // A manager that stored the sound would hold a second reference.
    EXPECT_EQ(sound.use_count(), 1) << name;
  }
}

TEST_F(SoundTest, ClipsArePlayedByNameAndKeepTheirVolume) {
  // Names are compared without regard to case. The volume given here stays with the clip and
  // applies to the later calls that name none.
  sounds().PlayOnce("effectuibuttonREACTION", 0.5f);
  sounds().PlayOnce(Click);
  EXPECT_EQ(voices.size(), 1u);  // a second click in the same frame is skipped
  frames(1);
  sounds().PlayOnce(Click);
  EXPECT_EQ(voices.size(), 2u);
  for (const auto& [id, voice] : voices) EXPECT_EQ(voice.volume, 0.5f);
  for (int i = 0; i < 5; ++i) {
    frames(1);
    sounds().PlayOnce(Click);
  }
  EXPECT_EQ(voices.size(), 3u);  // one for each channel
  sounds().PlayOnce("no clip");
  sounds().PlayOnce(SoundClip::Default);
  sounds().PlayOnce(SoundClip::None);
  EXPECT_EQ(voices.size(), 3u);
}

TEST_F(SoundTest, MusicFadesInAndOut) {
  sounds().PlayLoopFadeIn(Music, 1, 1);
  EXPECT_EQ(volume(), 0);
  sounds().LoadSoundSettings();  // the settings haven't changed, so the fade continues
  frames(5);
  EXPECT_NEAR(volume(), 0.5f, 0.01f);
  sounds().SetBgmMasterVolume(0.5f);  // stops the fade
  frames(5);
  // The fade stops at 0.5, and the master volume halves that to 0.25. A fade still running would
  // have gone on rising.
  EXPECT_NEAR(volume(), 0.25f, 0.01f);
  sounds().SetBgmMasterVolume(1);
  // Starts from the current 0.5, not from 1, so half of the second leads to 0.25.
  sounds().FadeOut(Music, 1);
  frames(5);
  EXPECT_NEAR(volume(), 0.25f, 0.01f);
  frames(6);
  EXPECT_TRUE(voices.empty());
  // Fades change the voice but not the volume stored for the clip.
  EXPECT_EQ(sounds().GetVolume(Music), 1);
  sounds().PlayLoop(Music);
  sounds().FadeOut(Music, 0);
  // A fade of length 0 stops the voice at once, without a frame.
  EXPECT_TRUE(voices.empty());
}

TEST_F(SoundTest, VolumeSettingsAreStored) {
  sounds().SetBgmVolume(40);
  sounds().PlayLoop(Music, 0.5f);
  // 40 percent of 0.5 is 0.2.
  EXPECT_FLOAT_EQ(volume(), 0.2f);
  sounds().SetBgmMasterVolume(1);
  // The master volume set directly isn't stored, so loading the settings returns to 40 percent.
  sounds().LoadSoundSettings();
  EXPECT_FLOAT_EQ(volume(), 0.2f);
  sounds().SetBgmMute(true);
  EXPECT_EQ(volume(), 0);
  sounds().SetBgmMute(false);
  // Unmuting doesn't return to 40 percent: 0.15 is 0.5 times 0.3.
  EXPECT_FLOAT_EQ(volume(), 0.15f);
  sounds().PlayOnce(Click);
  sounds().SetEffectMute(true);
  sounds().PlayOnce(Click);
  // volume() also proves that one voice is left: muting stopped the running click, and the later
  // one wasn't started.
  EXPECT_FLOAT_EQ(volume(), 0.15f);
}

TEST(SoundClipTest, FindsTheMusicOfAMap) {
  EXPECT_EQ(SoundManager::GetMapThema(502), SoundClip::BgmDungeon_02);
  EXPECT_EQ(SoundManager::GetMapThema(12), SoundClip::BgmMyVillage);
  EXPECT_EQ(SoundManager::GetMapThema("WestSkyIsland"), SoundClip::BgmSky);
  // Map names are case-sensitive, and a name without a match gets the village music.
  EXPECT_EQ(SoundManager::GetMapThema("westskyisland"), SoundClip::BgmMyVillage);
}

}  // namespace
}  // namespace talvora
