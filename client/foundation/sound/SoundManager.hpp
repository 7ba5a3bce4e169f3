#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

class Sound;
enum class SoundClip : std::int32_t;
SoundClip ConvertNameToSoundClip(std::string_view name);

// Plays all music and effects:
//   SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction);
// Ignores clips that aren't registered. Clips can also be passed by name, ignoring case.
class SoundManager : public SceneSingleton<SoundManager> {
 public:
  // Pass this as the volume to keep the clip's current volume.
  static constexpr float KeepVolume = -1;

  // A parameter that accepts a SoundClip or its name.
  struct Clip {
    Clip(SoundClip clip) : clip(clip) {}
    template <std::convertible_to<std::string_view> Name>
    Clip(const Name& name) : clip(ConvertNameToSoundClip(name)) {}
    SoundClip clip;
  };

  // Registers a sound for the clip with the same name. Up to `channelCount` copies can play at the same time.
  void AddClip(std::shared_ptr<const Sound> sound, int channelCount, bool isBgm);
  bool IsAdded(Clip clip) const { return clips_.contains(clip.clip); }

  // Volumes are from 0 to 1, times are in seconds.
  void Play(Clip clip, bool isLoop, float volume = KeepVolume);
  void PlayOnce(Clip clip, float volume = KeepVolume) { Play(clip, false, volume); }
  void PlayLoop(Clip clip, float volume = KeepVolume) { Play(clip, true, volume); }
  void PlayFadeIn(Clip clip, bool isLoop, float fadeInTime, float targetVolume);
  void PlayOnceFadeIn(Clip clip, float fadeInTime, float targetVolume) {
    PlayFadeIn(clip, false, fadeInTime, targetVolume);
  }
  void PlayLoopFadeIn(Clip clip, float fadeInTime, float targetVolume) {
    PlayFadeIn(clip, true, fadeInTime, targetVolume);
  }
  void FadeOut(Clip clip, float fadeOutTime);
  void FadeOutAllBgm(float fadeOutTime);
  void Stop(Clip clip);
  void StopAllBgm() { StopAll(true); }
  void StopAllEffect() { StopAll(false); }

  void SetVolume(Clip clip, float volume);
  float GetVolume(Clip clip) const;
  void SetTargetVolume(Clip clip, float targetVolume, float changeDuration);

  // Changing a master volume stops all fades at their current volume.
  void SetBgmMasterVolume(float volume);
  void SetEffectMasterVolume(float volume);
  float GetBgmMasterVolume() const { return bgmMasterVolume_; }
  float GetEffectMasterVolume() const { return effectMasterVolume_; }

  // The player's settings, from 0 to 100. Stored in the preferences.
  void SetBgmVolume(int volume);
  void SetEffectVolume(int volume);
  void LoadSoundSettings();

  void SetBgmMute(bool mute);
  void SetEffectMute(bool mute);
  bool IsBgmMute() const { return isBgmMute_; }
  bool IsEffectMute() const { return isEffectMute_; }

  // Registers the built-in sounds: the island's ambience and the popups' sounds.
  void LoadDefaultResources();
  // Loads the scene with the sounds that aren't built in.
  std::shared_ptr<const SceneLoad> LoadAdditive(std::function<void()> onComplete);

  // Maps with their own music.
  enum class MapId : std::int32_t {
    MyVillage = 1,
    SouthForest = 2,
    NorthForest = 3,
    NorthDesert = 4,
    NorthValley = 5,
    NorthSkyIsland = 6,
    WestForest = 7,
    WestDesert = 8,
    WestValley = 9,
    WestSkyIsland = 10,
    EastForest = 11,
    ShadowTowerB99F = 501,
    ShadowTowerRoof = 502,
  };
  // Returns a map's music, by its id or by its scene's name.
  static SoundClip GetMapThema(std::int32_t mapId);
  static SoundClip GetMapThema(std::string_view sceneName);

  void onUpdate() override;
  void onDestroyed() override;

 private:
  struct ClipState {
    std::shared_ptr<const Sound> sound;
    std::vector<std::uint32_t> channels;  // the id of the last voice on each channel
    std::size_t nextChannel = 0;
    float volume = 0, targetVolume = 0;
    float changeTimeLeft = 0;
    std::optional<std::uint64_t> lastStart;  // the frame of the last PlayOnce
    bool isBgm = false;
  };

  // Null if the clip isn't registered.
  ClipState* Find(Clip clip);
  float MasterVolume(const ClipState& state) const { return state.isBgm ? bgmMasterVolume_ : effectMasterVolume_; }
  void ChangeVolume(ClipState& state, float volume);
  void SetVolume(ClipState& state, float volume);
  void Stop(ClipState& state);
  void ApplyMasterVolumes();
  void StopAll(bool isBgm);
  static Routine WaitForScene(std::shared_ptr<const SceneLoad> load, std::function<void()> onComplete);

  std::map<SoundClip, ClipState> clips_;
  float bgmMasterVolume_ = 1, effectMasterVolume_ = 1;
  bool isBgmMute_ = false, isEffectMute_ = false;

  DESCRIBE()
};

}  // namespace talvora
