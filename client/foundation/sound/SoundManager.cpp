/*
 * Keeps one state per registered clip and plays it on a fixed set of channels. A voice's volume is
 * the clip's own volume times the master volume for music or effects, so a change to either is
 * sent to the clip's channels. Fades only store a target and a remaining time, which onUpdate
 * works through frame by frame. The player's settings are saved as whole numbers and reach the
 * voices as master volumes.
 */
#include "client/foundation/sound/SoundManager.hpp"

#include <algorithm>
#include <utility>

#include "client/foundation/sound/SoundClip.hpp"
#include "engine/app/App.hpp"
#include "engine/assets/Assets.hpp"
#include "engine/audio/Audio.hpp"
#include "engine/audio/Sound.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr const char* BgmKey = "OPTION_GAME_SOUND_BGM";
constexpr const char* EffectKey = "OPTION_GAME_SOUND_EFFECT";
constexpr int FullVolume = 100;
constexpr float VolumeAfterMute = 0.3f;

struct MapThema {
  SoundManager::MapId id;
  std::string_view scene;
  SoundClip clip;
};
using MapId = SoundManager::MapId;
constexpr MapThema MapThemas[] = {
    {MapId::SouthForest, "SouthForest", SoundClip::BgmForest},
    {MapId::NorthForest, "NorthForest", SoundClip::BgmForest},
    {MapId::WestForest, "WestForest", SoundClip::BgmForest},
    {MapId::EastForest, "EastForest", SoundClip::BgmForest},
    {MapId::NorthDesert, "NorthDesert", SoundClip::BgmDesert},
    {MapId::WestDesert, "WestDesert", SoundClip::BgmDesert},
    {MapId::NorthValley, "NorthValley", SoundClip::BgmValley},
    {MapId::WestValley, "WestValley", SoundClip::BgmValley},
    {MapId::NorthSkyIsland, "NorthSkyIsland", SoundClip::BgmSky},
    {MapId::WestSkyIsland, "WestSkyIsland", SoundClip::BgmSky},
    {MapId::ShadowTowerB99F, "ShadowTowerB99F", SoundClip::BgmDungeon_01},
    {MapId::ShadowTowerRoof, "ShadowTowerRoof", SoundClip::BgmDungeon_02},
};

// The member pointer selects the column to search, so one function serves ids and scene names.
// Maps without a row, such as MyVillage, get BgmMyVillage.
template <class Key>
SoundClip FindMapMusic(const Key& key, Key MapThema::* field) {
  const auto found = std::ranges::find(MapThemas, key, field);
  return found == std::end(MapThemas) ? SoundClip::BgmMyVillage : found->clip;
}

// Returns the stored setting as a share of full volume: 45 gives 0.45, while 130 is stored as 100
// and gives 1.
float StoreVolume(const char* key, int volume) {
  volume = std::clamp(volume, 0, FullVolume);
  App::current().preferences().setInteger(key, volume);
  return static_cast<float>(volume) / FullVolume;
}

int LoadVolume(const char* key) {
  return static_cast<int>(App::current().preferences().getInteger(key).value_or(FullVolume));
}

}  // namespace

SoundManager::ClipState* SoundManager::Find(Clip clip) {
  const auto found = clips_.find(clip.clip);
  return found == clips_.end() ? nullptr : &found->second;
}

void SoundManager::AddClip(std::shared_ptr<const Sound> sound, int channelCount, bool isBgm) {
  const SoundClip clip = ConvertNameToSoundClip(sound->name);
  if (clip == SoundClip::None || clip >= SoundClip::Max)
    return Log::warning("there is no sound clip named ", sound->name);
  // The first registration wins, so adding a clip again can't discard the voices that are playing.
  if (Find(clip)) return;
  ClipState& state = clips_[clip];
  state.sound = std::move(sound);
  // At least one channel is needed, because Play indexes the list and divides by its size.
  state.channels.assign(static_cast<std::size_t>(std::max(channelCount, 1)), 0);
  state.volume = state.targetVolume = 1;
  state.isBgm = isBgm;
}

void SoundManager::Play(Clip clip, bool isLoop, float volume) {
  ClipState* state = Find(clip);
  if (!state) return;
  // Applied before the mute check, so a muted effect still remembers the volume. It also ends a
  // running fade.
  if (volume != KeepVolume) SetVolume(*state, volume);
  if (!state->isBgm && isEffectMute_) return;
  // Start each sound only once per frame. Ten coins that land together would otherwise sound like a loud crackle.
  const std::uint64_t frame = world().time().frame;
  if (!isLoop && std::exchange(state->lastStart, frame) == frame) return;
  Audio& audio = world().service<Audio>();
  // Channels are taken in turn, so the oldest start is replaced: with 2 channels, the third start
  // cuts off the first.
  std::uint32_t& voice = state->channels[state->nextChannel];
  audio.stop(voice);
  voice = audio.play(state->sound, isLoop, MasterVolume(*state) * state->volume);
  state->nextChannel = (state->nextChannel + 1) % state->channels.size();
}

void SoundManager::PlayFadeIn(Clip clip, bool isLoop, float fadeInTime, float targetVolume) {
  // The volume must be 0 before Play, which keeps it, so that the voice starts silent and the fade
  // rises from there.
  SetVolume(clip, 0);
  Play(clip, isLoop);
  SetTargetVolume(clip, targetVolume, fadeInTime);
}

void SoundManager::FadeOut(Clip clip, float fadeOutTime) {
  // Without a duration, SetTargetVolume would only silence the voices and leave them running.
  if (fadeOutTime > 0)
    SetTargetVolume(clip, 0, fadeOutTime);
  else
    Stop(clip);
}

void SoundManager::FadeOutAllBgm(float fadeOutTime) {
  for (const auto& [clip, state] : clips_) {
    if (state.isBgm) FadeOut(clip, fadeOutTime);
  }
}

void SoundManager::Stop(Clip clip) {
  if (ClipState* state = Find(clip)) Stop(*state);
}

// Restores volume 1, so that a Play after a fade-out is audible again. Clearing the last start
// lets the clip start again in the same frame.
void SoundManager::Stop(ClipState& state) {
  for (const std::uint32_t voice : state.channels) world().service<Audio>().stop(voice);
  state.volume = state.targetVolume = 1;
  state.changeTimeLeft = 0;
  state.lastStart = {};
}

void SoundManager::StopAll(bool isBgm) {
  for (auto& [clip, state] : clips_) {
    if (state.isBgm == isBgm) Stop(state);
  }
}

void SoundManager::SetVolume(Clip clip, float volume) {
  if (ClipState* state = Find(clip)) SetVolume(*state, volume);
}

void SoundManager::SetVolume(ClipState& state, float volume) {
  state.targetVolume = volume;
  state.changeTimeLeft = 0;
  ChangeVolume(state, volume);
}

// Leaves the target alone, so onUpdate can use this for the steps of a fade. SetVolume also moves
// the target, which ends the fade.
void SoundManager::ChangeVolume(ClipState& state, float volume) {
  state.volume = volume;
  for (const std::uint32_t voice : state.channels) {
    world().service<Audio>().setVolume(voice, MasterVolume(state) * volume);
  }
}

float SoundManager::GetVolume(Clip clip) const { return IsAdded(clip) ? clips_.at(clip.clip).volume : 0; }

void SoundManager::SetTargetVolume(Clip clip, float targetVolume, float changeDuration) {
  ClipState* state = Find(clip);
  if (!state) return;
  if (changeDuration <= 0) return SetVolume(*state, targetVolume);
  state->targetVolume = targetVolume;
  state->changeTimeLeft = changeDuration;
}

void SoundManager::onUpdate() {
  const float delta = world().time().delta;
  for (auto& [clip, state] : clips_) {
    if (state.volume == state.targetVolume) continue;
    if (delta < state.changeTimeLeft) {
      // Taking a share of the time left keeps the fade linear. From 0 to 1 in 1 s with frames of
      // 0.25 s, the first share is 0.25 and gives 0.25; the next is 0.25 / 0.75 and gives 0.5.
      const float share = delta / state.changeTimeLeft;
      state.changeTimeLeft -= delta;
      ChangeVolume(state, lerp(state.volume, state.targetVolume, share));
    } else if (state.targetVolume == 0) {
      Stop(state);
    } else {
      SetVolume(state, state.targetVolume);
    }
  }
}

void SoundManager::SetBgmMasterVolume(float volume) {
  // An unchanged value is ignored, so it doesn't interrupt running fades.
  if (std::exchange(bgmMasterVolume_, volume) != volume) ApplyMasterVolumes();
}

void SoundManager::SetEffectMasterVolume(float volume) {
  if (std::exchange(effectMasterVolume_, volume) != volume) ApplyMasterVolumes();
}

void SoundManager::ApplyMasterVolumes() {
  // Setting the volume a clip already has sends the new master volume to its voices.
  for (auto& [clip, state] : clips_) SetVolume(state, state.volume);
}

void SoundManager::SetBgmVolume(int volume) { SetBgmMasterVolume(StoreVolume(BgmKey, volume)); }

void SoundManager::SetEffectVolume(int volume) { SetEffectMasterVolume(StoreVolume(EffectKey, volume)); }

// Goes through the setters, so a missing setting is written back as 100 and one out of range is
// clamped.
void SoundManager::LoadSoundSettings() {
  SetBgmVolume(LoadVolume(BgmKey));
  SetEffectVolume(LoadVolume(EffectKey));
}

// Muted music keeps running at volume 0, and the stored setting isn't touched.
void SoundManager::SetBgmMute(bool mute) {
  isBgmMute_ = mute;
  SetBgmMasterVolume(mute ? 0 : VolumeAfterMute);
}

void SoundManager::SetEffectMute(bool mute) {
  // The flag keeps Play from starting effects, and the stop ends those already playing. Looped
  // effects don't resume by themselves after unmuting.
  isEffectMute_ = mute;
  if (mute) StopAllEffect();
}

std::shared_ptr<const SceneLoad> SoundManager::LoadAdditive(std::function<void()> onComplete) {
  auto load = world().loadScene("SoundAdditive", LoadMode::Additive);
  start(*this, WaitForScene(load, std::move(onComplete)));
  return load;
}

void SoundManager::LoadDefaultResources() {
  const auto add = [this](const std::string& path, bool isBgm) {
    if (const auto sound = App::current().assets().resource<Sound>(path)) AddClip(sound, 1, isBgm);
  };
  add("Sounds/Bgm/BgmIslandAmbience", true);
  for (const char* popup : {"AlertPopupOpen", "BigPopupClose", "BigPopupOpen", "SmallPopupClose", "SmallPopupOpen"}) {
    add("Sounds/Effect/EffectUi" + std::string(popup), false);
  }
}

// The parameters are taken by value, so the coroutine holds its own copies while it waits, after
// LoadAdditive has returned.
Routine SoundManager::WaitForScene(std::shared_ptr<const SceneLoad> load, std::function<void()> onComplete) {
  co_await *load;
  if (onComplete) onComplete();
}

SoundClip SoundManager::GetMapThema(std::int32_t mapId) {
  return FindMapMusic(static_cast<MapId>(mapId), &MapThema::id);
}

SoundClip SoundManager::GetMapThema(std::string_view sceneName) { return FindMapMusic(sceneName, &MapThema::scene); }

void SoundManager::onDestroyed() {
  // Voices are stopped before the map is cleared, because their ids are kept only there.
  for (auto& [clip, state] : clips_) Stop(state);
  clips_.clear();
  SceneSingleton::onDestroyed();
}

}  // namespace talvora
