#pragma once

#include <memory>

#include "engine/audio/AudioBackend.hpp"
#include "engine/scene/Component.hpp"

namespace talvora {

template <class T>
class TypeInfo;

// Plays one sound at a time for an object. Stops when the component is disabled or the object is deactivated.
class AudioSource : public Component {
 public:
  std::shared_ptr<const Sound> sound;
  bool loop = false;  // takes effect on the next play()
  bool playsWhenEnabled = false;

  // Starts the sound, or restarts it if it is playing.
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
