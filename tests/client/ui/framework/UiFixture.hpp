/*
 * Runs an App in a test folder with an audio backend that merely notes the names of sounds. Time
 * passes only in steps of 0.02 s, made by Frames or by the simulated user's input.
 */
#pragma once

#include <gtest/gtest.h>

#include "apps/playthrough/player/InputSimulator.hpp"
#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/app/App.hpp"
#include "engine/audio/AudioBackend.hpp"
#include "engine/audio/Sound.hpp"
#include "engine/platform/Http.hpp"
#include "engine/visual/DrawBackend.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {

// Runs the game's UI without content. All screens use plain templates.
class UiFixture : public testing::Test {
 protected:
  struct Listener : SilentBackend {
    explicit Listener(std::string& names) : names(names) {}
    void start(VoiceId, std::shared_ptr<const Sound> sound, bool, float) override { names += sound->name + " "; }
    std::string& names;
  };

  UiFixture() { BackButtonManager::Instance().SetActivate(true); }
  AppSettings settings(const Path& home) {
    AppSettings made;
    made.folders = Folders::below(home);
    made.audio = std::make_unique<Listener>(heard);
    return made;
  }
  // Rounds up to whole steps: 0.05 makes three of them, so 0.06 s pass.
  void Frames(float seconds) {
    for (float passed = 0; passed < seconds; passed += 0.02f) app.step(0.02f);
  }

  // The order of these members matters: settings() needs the folder and binds the Listener to
  // heard, so both must be initialized before app and destroyed after it.
  std::string heard;  // names of the played sounds, if the test has added them
  TestFolder folder;
  App app{settings(folder.path)};
  UIManager& ui = UIManager::Instance();
  InputSimulator user{app.world(), [this] { app.step(0.02f); }, 0.02f};
};

}  // namespace talvora
