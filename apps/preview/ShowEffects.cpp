// Takes pictures of the effect gallery, without servers and without a display:
//
//   show_effects CONTENT PICTURES
#include <filesystem>
#include <iostream>
#include <span>

#include "client/sdk/device/GameSettings.hpp"
#include "client/tools/gallery/EffectGallery.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Window.hpp"
#include "engine/visual/Camera.hpp"
#include "engine/visual/gl/GlBackend.hpp"

namespace talvora {
namespace {

using EffectGallery::Room;

// The shots of a list must be in order of time, because the scene only runs forwards.
struct Shot {
  const char* name;
  float time;  // seconds after the scene has begun
  Vec3 target;
  float distance;
};

constexpr Shot GalleryShots[] = {{"landing", 0.6f, {-44, 4, 8}, 62},    {"attack", 4.55f, {24, 3, 6}, 38},
                                 {"star", 5.0f, {-22, 12, 8}, 70},      {"site", 5.6f, {-44, 4, 8}, 55},
                                 {"completion", 6.6f, {-44, 8, 8}, 70}, {"working", 7.0f, {-36, 9, 34}, 70},
                                 {"cart", 7.6f, {0, 2, 8}, 50},         {"touched", 8.5f, {12, 9, 34}, 70},
                                 {"components", 8.9f, {0, 3, -22}, 90}, {"gallery", 10.5f, {0, 2, 6}, 145}};
constexpr Shot ShadowShots[] = {{"flat-shadows", 1, {0, 2, 0}, 50}};
constexpr Shot LampShots[] = {{"lamp-shadows", 1, {0, 5, 0}, 66}};

void takePictures(App& app, Room room, std::span<const Shot> shots, const std::filesystem::path& folder) {
  // Steps of a fixed length make the pictures independent of the machine's speed. The shots' times
  // are multiples of it.
  constexpr float Frame = 1 / 20.0f;
  EffectGallery::Open(room);
  // The room gets one frame before its camera is looked up and its time starts to count.
  app.step(Frame);
  Camera& camera = *Camera::main(app.world());
  const double begin = app.world().time().now;
  for (const Shot& shot : shots) {
    camera.setEnabled(false);  // nobody sees these frames
    while (app.world().time().now + Frame < begin + shot.time) app.step(Frame);
    camera.setEnabled(true);
    // Moves the camera back along its own view, so the target is in the centre and the room's
    // viewing angle stays. The loop above has stopped about one frame early, and the step below
    // reaches the shot's time and draws from the new place.
    camera.object().setPosition(shot.target - camera.object().forward() * shot.distance);
    app.step(Frame);
    app.picture().savePng(folder / (std::string(shot.name) + ".png"));
  }
}

}  // namespace
}  // namespace talvora

int main(int count, char** arguments) {
  using namespace talvora;
  // The count includes the program's name, so 3 means that both folders were given.
  if (count < 3) {
    std::cerr << "usage: show_effects CONTENT PICTURES\n";
    return 2;
  }
  const std::filesystem::path content = std::filesystem::absolute(arguments[1]), pictures = arguments[2];
  std::filesystem::create_directories(pictures);
  // The window must exist before the GlBackend, which needs its OpenGL context. Locals are
  // destroyed in reverse order, so it also outlives the app.
  const Window window({.width = 1280, .height = 720, .hidden = true});
  AppSettings settings;
  settings.folders = Folders::below(content / "show-effects");
  settings.builtInAssets = content / "resources.bundle";
  settings.network = std::make_shared<SetNetwork>(true);
  settings.draw = std::make_unique<GlBackend>();
  App app(std::move(settings));
  GameSettings::Instance().IsDevelopment = true;
  EffectGallery::LoadContent(app, content);
  // The rooms follow each other in the same app, and each measures its shots from its own opening.
  takePictures(app, Room::EffectGallery, GalleryShots, pictures);
  takePictures(app, Room::FlatShadows, ShadowShots, pictures);
  takePictures(app, Room::LampShadows, LampShots, pictures);
}
