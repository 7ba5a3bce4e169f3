/*
 * Tests sound playback on three levels. Audio and AudioSource run against Listener, a backend that
 * keeps the current volumes in a map, with time moved on by step. Sound is fed WAV data built in
 * memory, both whole and cut off. The last tests open a real device through SDL, once with a
 * driver that writes to a file and once with a driver name that doesn't exist.
 */
#include <SDL_stdinc.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <thread>

#include "engine/audio/Audio.hpp"
#include "engine/audio/AudioSource.hpp"
#include "engine/audio/Sound.hpp"
#include "engine/scene/World.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

// Records the volume of each voice.
struct Listener : AudioBackend {
  // The map belongs to the test because Audio owns the backend and gives no view into it.
  explicit Listener(std::map<VoiceId, float>& heard) : volumes(heard) {}
  void start(VoiceId voice, std::shared_ptr<const Sound>, bool, float volume) override { volumes[voice] = volume; }
  // Uses at, so changing the volume of a voice that isn't playing throws and fails the test.
  void setVolume(VoiceId voice, float volume) override { volumes.at(voice) = volume; }
  void stop(VoiceId voice) override { volumes.erase(voice); }
  void setPaused(bool) override {}
  std::map<VoiceId, float>& volumes;
};

// The cast cuts to whole frames before multiplying by the channels, so the sound can't end in the
// middle of a frame.
std::shared_ptr<Sound> makeSound(float seconds, std::int16_t level = 0) {
  const auto length = static_cast<std::size_t>(seconds * Sound::Rate) * Sound::Channels;
  return std::make_shared<Sound>("tone", Sound::Samples(length, level));
}

class AudioTest : public testing::Test {
 protected:
  // Declared before audio and so destroyed after it, which keeps the map valid for as long as the
  // Listener exists.
  std::map<VoiceId, float> volumes;
  Audio audio{std::make_unique<Listener>(volumes)};
  const std::shared_ptr<Sound> sound = makeSound(1);
};

TEST_F(AudioTest, VoicesEndByGameTime) {
  const VoiceId once = audio.play(sound), loop = audio.play(sound, true);
  audio.step(0.6f);
  EXPECT_TRUE(audio.playing(once));
  // The 10 s spent paused don't count. The voice has played 0.6 s before and 0.6 s after, 1.2 s in
  // all, and so passes its 1 s, while the looping one goes on.
  audio.setPaused(true);
  audio.step(10);
  audio.setPaused(false);
  EXPECT_TRUE(audio.playing(once));
  audio.step(0.6f);
  EXPECT_FALSE(audio.playing(once));
  EXPECT_TRUE(audio.playing(loop));
  // No sound gives the voice number 0.
  EXPECT_EQ(audio.play(nullptr), 0u);
}

TEST_F(AudioTest, FadesAreLinearAndEndAtTheirTarget) {
  const VoiceId voice = audio.play(sound, true, 0);
  audio.fade(voice, 1, 1);
  // A fade from 0 to 1 over 1 s gains 0.25 in each step. The fifth step shows that the volume then
  // stays at its target.
  for (const float expected : {0.25f, 0.5f, 0.75f, 1.0f, 1.0f}) {
    audio.step(0.25f);
    EXPECT_FLOAT_EQ(volumes.at(voice), expected);
  }
}

TEST_F(AudioTest, ASourcePlaysOneSoundWhileItsObjectIsActive) {
  World world;
  world.service<Audio>().setBackend(std::make_unique<Listener>(volumes));
  Object& object = world.create("Speaker");
  auto& source = object.add<AudioSource>();
  source.sound = sound;
  source.setVolume(0.5f);
  source.play();
  // Playing again must not leave two voices running; the map would then hold two entries.
  source.play();
  EXPECT_EQ(volumes.size(), 1u);
  EXPECT_FLOAT_EQ(volumes.begin()->second, 0.5f);
  // A new volume reaches the running voice at once, without another play.
  source.setVolume(0.25f);
  EXPECT_FLOAT_EQ(volumes.begin()->second, 0.25f);

  object.setActive(false);
  EXPECT_FALSE(source.isPlaying());
  // On an inactive object play does nothing, so no voice is left over that nobody would stop.
  source.play();
  EXPECT_TRUE(volumes.empty());

  object.setActive(true);
  source.play();
  EXPECT_TRUE(source.isPlaying());
  source.destroy();
  world.endFrame();
  EXPECT_TRUE(volumes.empty());
}

// Builds a mono WAV file with 16-bit samples, all of the same level.
std::string wavFile(int rate, int frames, std::int16_t level) {
  std::string file;
  const auto number = [&](std::uint32_t value, int bytes) {
    // Writes the lowest byte first, as WAV requires, whatever the byte order of the machine.
    for (; bytes > 0; --bytes, value >>= 8) file += static_cast<char>(value & 255);
  };
  file += "RIFF";
  // The size of all that follows this number: 36 bytes of headers plus 2 bytes for each sample.
  number(36 + frames * 2, 4);
  file += "WAVEfmt ";
  // In order: size of the format block, PCM, one channel, frames per second, bytes per second,
  // bytes per frame, bits per sample.
  for (const auto& [value, bytes] : {std::pair{16, 4}, {1, 2}, {1, 2}, {rate, 4}, {rate * 2, 4}, {2, 2}, {16, 2}}) {
    number(value, bytes);
  }
  file += "data";
  number(frames * 2, 4);
  for (int i = 0; i < frames; ++i) number(static_cast<std::uint16_t>(level), 2);
  return file;
}

TEST(Sound, ConvertsAnySampleRate) {
  const auto read = [](const std::string& file) { return Sound("tone", [=] { return file; }); };
  for (const int rate : {Sound::Rate, 22050, 8000}) {
    // rate / 2 frames last half a second at any rate, so the length and level after conversion
    // must agree for all three.
    const Sound sound = read(wavFile(rate, rate / 2, 5000));
    EXPECT_NEAR(sound.seconds(), 0.5f, 0.01f);
    EXPECT_NEAR(static_cast<float>(sound.samples().size()), sound.seconds() * Sound::Rate * Sound::Channels, 200);
    EXPECT_NEAR(sound.samples()[sound.samples().size() / 2], 5000, 50);
  }
  // A valid file without samples is no error; it just gives an empty sound.
  EXPECT_TRUE(read(wavFile(Sound::Rate, 0, 0)).samples().empty());
  ExpectLoggedError("sound tone");
  const std::string whole = wavFile(Sound::Rate, 100, 1);
  // 30 bytes end inside the 44 bytes of headers. Broken data gives an empty sound and a logged
  // error, not an exception.
  for (const std::string& broken : {std::string(), std::string("RIFF"), whole.substr(0, 30)}) {
    EXPECT_EQ(read(broken).seconds(), 0);
    EXPECT_TRUE(read(broken).samples().empty());
  }
}

// SDL's "disk" driver writes the sound to a file. It mixes on its own thread, at any time between the calls here. So
// both sounds loop, and only the end of the file is checked.
TEST(AudioDevice, PlaysSoundsAtTheirVolumeUntilStopped) {
  const TestFolder folder;
  const std::filesystem::path file = folder.path / "sound.raw";
  // Both variables must be set before openAudioDevice, because SDL reads them when it opens the
  // device.
  SDL_setenv("SDL_AUDIODRIVER", "disk", 1);
  SDL_setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
  Audio audio(openAudioDevice());
  audio.play(makeSound(0.05f, 10000), true, 0.5f);
  // If this sound weren't stopped, its 20000 would be added to the 5000 expected below.
  audio.stop(audio.play(makeSound(0.05f, 20000), true));

  constexpr std::uintmax_t BeyondAllBuffers = 32 * 1024;  // bytes
  std::int16_t sample = 0;
  // Rounds the size down to a whole sample, then skips 32 KiB, so that the sample read was mixed
  // after the calls above and not taken from a buffer filled earlier.
  const std::uintmax_t place = std::filesystem::file_size(file) / sizeof sample * sizeof sample + BeyondAllBuffers;
  while (std::filesystem::file_size(file) < place + sizeof sample)
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  std::ifstream(file, std::ios::binary).seekg(place).read(reinterpret_cast<char*>(&sample), sizeof sample);
  // 10000 at volume 0.5 is 5000. The level is constant, so any place in the loop will do.
  EXPECT_NEAR(sample, 5000, 100);
}

TEST(AudioDevice, IsSilentIfThereIsNoDevice) {
  SDL_setenv("SDL_AUDIODRIVER", "none such", 1);
  Audio audio(openAudioDevice());
  // Without a device the voice still counts as playing, so game code that waits for a sound works
  // the same.
  EXPECT_TRUE(audio.playing(audio.play(makeSound(1))));
}

}  // namespace
}  // namespace talvora
