#pragma once

#include <gtest/gtest.h>

#include "engine/app/App.hpp"
#include "engine/assets/BundleWriter.hpp"
#include "engine/platform/Http.hpp"
#include "engine/platform/Preferences.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {

// Runs a game with a stopped clock. Its files are in a folder that is deleted after the test.
class TestGame : public testing::Test {
 protected:
  void addResource(AssetKind kind, std::string name, std::string bytes) {
    resources_.add(kind, std::move(name), std::move(bytes));
  }
  // Starts or restarts the game. Add resources first.
  App& begin() {
    end();
    resources_.save(folder.path / "resources");
    AppSettings settings;
    settings.folders = Folders::below(folder.path);
    settings.builtInAssets = folder.path / "resources";
    settings.clock = clock;
    settings.network = network;
    configure(settings);
    return *(app_ = std::make_unique<App>(std::move(settings)));
  }
  void end() { app_.reset(); }
  void TearDown() override { end(); }  // before the members of derived fixtures that the game uses
  virtual void configure(AppSettings&) {}

  App& app() { return app_ ? *app_ : begin(); }
  World& world() { return app().world(); }
  void frames(int count, float seconds = 0.1f) {
    for (int i = 0; i < count; ++i) app().step(seconds);
  }
  // Waits for a result from another thread.
  template <class Done>
  void waitFor(Done done) {
    while (!done()) {
      app().mainQueue().waitFor(std::chrono::milliseconds(10));
      app().step(0.01f);
    }
  }

  const TestFolder folder;
  const std::shared_ptr<SetClock> clock = std::make_shared<SetClock>();
  const std::shared_ptr<SetNetwork> network = std::make_shared<SetNetwork>();

 private:
  BundleWriter resources_;
  std::unique_ptr<App> app_;
};

}  // namespace talvora
