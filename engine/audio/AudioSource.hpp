#pragma once

#include <memory>

#include "engine/audio/AudioBackend.hpp"
#include "engine/scene/Component.hpp"

namespace talvora {

template <class T>
class TypeInfo;

// One channel of an object: plays one sound at a time. It falls silent when it is disabled or its object deactivated.
class AudioSource : public Component {
 public:
  std::shared_ptr<const Sound> sound;
  bool loop = false;  // from the next play on
  bool playsWhenEnabled = false;

  // From the beginning, also while it plays.
  void play();
  void stop();
  bool isPlaying() const;

  void setVolume(float volume);  // 0 to 1
  float volume() const { return volume_; }

  void onFieldSet() override { setVolume(volume_); }
  void onEnabled() override;
  void onDisabled() override { stop(); }
  void onDestroyed() override { stop(); }

  static void Describe(TypeInfo<AudioSource>& type);

 private:
  float volume_ = 1;
  VoiceId voice_ = 0;
};

}  // namespace talvora
