/*
 * Draws small frames with the OpenGL backend into a hidden window of 200 by 100 pixels and checks
 * the colours that come out. Tests fill the shared frame, through a UI painter or with whole
 * views, call draw() and then probe pixels with at(), which reads the picture taken by the last
 * draw(). Drawing doesn't empty the frame, so a second draw() shows the same content with later
 * changes. The last test compares whole pictures from software backends of its own.
 */
#include <epoxy/gl.h>
#include <gtest/gtest.h>

#include <functional>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/platform/Files.hpp"
#include "engine/platform/Window.hpp"
#include "engine/visual/Projection.hpp"
#include "engine/visual/UiPainter.hpp"
#include "engine/visual/gl/GlBackend.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {
namespace {

class GlBackendTest : public testing::Test {
 protected:
  Colour at(int x, int y) {  // from the lower left
    // Rows of a picture start at the top, so y is turned over: with 100 rows, at(10, 10) reads row
    // 89.
    const std::uint8_t* pixel = picture.pixel(x, picture.height() - 1 - y);
    return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f};
  }
  void expectNear(Colour a, Colour b) {
    EXPECT_NEAR(a.r, b.r, 0.02f);
    EXPECT_NEAR(a.g, b.g, 0.02f);
    EXPECT_NEAR(a.b, b.b, 0.02f);
  }
  void draw() {
    backend.draw(frame);
    picture = backend.takePicture();
  }

  // Returns a view from above that shows 40 by 20 units around the origin.
  static View floorFromAbove() {
    // The camera hangs 30 units above the origin and looks straight down. 20 units fill the 100
    // pixels of height, so a unit takes 5 pixels and the point (x, z) shows at (100 + 5x, 50 +
    // 5z).
    const Mat4 placement = glm::translate(Mat4(1), Vec3(0, 30, 0)) * glm::mat4_cast(fromEuler({90, 0, 0}));
    View view{.pixels = {{0, 0}, {200, 100}},
              .clear = Colour{0, 0, 0},
              .toCamera = glm::inverse(placement),
              .toClip = Projection::orthographic(10, 2, 1, 100)};
    view.meshes.push_back({std::make_shared<Mesh>(Mesh::plane({40, 20})), 0, std::make_shared<Material>()});
    return view;
  }

  const MeshPtr box = std::make_shared<Mesh>(Mesh::box({4, 4, 4}));
  const Window window{{.width = 200, .height = 100, .hidden = true}};
  GlBackend backend{Rendering::Hardware};
  Frame frame{.screen = {200, 100}};
  Picture picture;
};

TEST_F(GlBackendTest, PaintsClippedMaskedAndTransparentShapes) {
  UiPainter painter(frame);
  painter.drawRect({{0, 0}, {200, 100}}, {0, 0, 1});
  painter.pushClip({{0, 0}, {50, 50}});
  painter.drawRect({{0, 0}, {100, 100}}, {1, 0, 0});
  painter.popClip();
  // The mask is a hole from (120, 20) to (160, 60), so what is drawn next shows only outside it.
  // (140, 40) stays blue, while black at half opacity turns the blue at (180, 40) into 0.5.
  painter.pushMask({{120, 20}, {40, 40}}, {}, true, {40, 40});
  painter.pushOpacity(0.5f);
  painter.drawRect({{100, 0}, {100, 100}}, {0, 0, 0});
  painter.popOpacity();
  painter.popMask();
  draw();
  expectNear(at(10, 10), {1, 0, 0});
  expectNear(at(60, 10), {0, 0, 1});
  expectNear(at(140, 40), {0, 0, 1});
  expectNear(at(180, 40), {0, 0, 0.5f});
}

TEST_F(GlBackendTest, ShowsSpritesTheRightWayUp) {
  Picture halves(2, 2, {1, 0, 0});
  // Row 1 is the lower one, so the sprite is red above and green below.
  halves.paste(Picture(2, 1, {0, 1, 0}), 0, 1);
  UiPainter(frame).drawSprite({{0, 0}, {100, 100}}, Sprite(std::make_shared<Texture>(halves)));
  draw();
  expectNear(at(50, 90), {1, 0, 0});
  expectNear(at(50, 10), {0, 1, 0});
  // takePicture() returns the frame buffer from which the window's picture is copied, not the window itself.
  std::uint8_t inWindow[4];
  glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
  glReadPixels(50, 90, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, inWindow);
  EXPECT_GT(inWindow[0], 250);
  EXPECT_LT(inWindow[1], 5);
}

TEST_F(GlBackendTest, AMaskIsAsOpaqueAsItsSprite) {
  Picture openBelow(8, 8, {1, 1, 1});
  // Clears the two lowest rows. The mask covers x from 20 to 180 and y from 20 to 80, so (100, 20)
  // is hidden by these rows and the other hidden points lie just outside.
  openBelow.paste(Picture(8, 2), 0, 6);
  UiPainter painter(frame);
  painter.pushMask({{20, 20}, {160, 60}}, Sprite(std::make_shared<Texture>(openBelow)), false, {8, 8});
  painter.drawRect({{0, 0}, {200, 100}}, {0, 0, 1});
  draw();
  for (const Vec2 shown : {Vec2(100, 50), Vec2(100, 78), Vec2(21, 50), Vec2(178, 50)})
    expectNear(at(shown.x, shown.y), {0, 0, 1});
  for (const Vec2 hidden : {Vec2(100, 20), Vec2(100, 81), Vec2(18, 50), Vec2(181, 50)})
    expectNear(at(hidden.x, hidden.y), {0, 0, 0});
}

TEST_F(GlBackendTest, ShowsLaterChangesOfATexture) {
  const auto texture = std::make_shared<Texture>(Picture(100, 100, {1, 0, 0}));
  UiPainter(frame).drawSprite({{0, 0}, {100, 100}}, Sprite(texture));
  draw();
  // Only the part with x from 50 to 100 and the upper 40 rows lands in the texture, which is y
  // from 60 to 100 on the screen.
  texture->paste(Picture(80, 80, {0, 1, 0}), 50, -40);  // extends beyond two edges
  draw();
  expectNear(at(75, 80), {0, 1, 0});
  expectNear(at(75, 40), {1, 0, 0});
  expectNear(at(25, 80), {1, 0, 0});
}

TEST_F(GlBackendTest, ATextureIsReadAgainAfterItsPixelsWereReleased) {
  const TestFolder folder;
  Picture half(40, 20, {1, 0, 0});
  half.paste(Picture(20, 20), 0, 0);
  half.savePng(folder.path / "half.png");
  // The texture gets a function instead of a picture, so it can fetch the pixels again after
  // drawing. The folder is declared earlier and therefore still exists then.
  const Sprite sprite(std::make_shared<Texture>([&] { return *Files().read(folder.path / "half.png"); }));
  UiPainter(frame).drawSprite({{0, 0}, {200, 100}}, sprite);
  draw();
  expectNear(at(150, 50), {1, 0, 0});
  EXPECT_EQ(sprite.alphaAt({0.25f, 0.5f}), 0);
  EXPECT_EQ(sprite.alphaAt({0.75f, 0.5f}), 1);
  EXPECT_EQ(sprite.texture->picture().bytes(), half.bytes());
}

TEST_F(GlBackendTest, AModelInTheUiKeepsItsSurroundings) {
  UiPainter painter(frame);
  painter.drawRect({{0, 0}, {200, 100}}, {0, 0, 1});
  // Four units fill 100 pixels, so the box covers x from 125 to 175 and y from 25 to 75. The view
  // has no clear colour, and the blue beside the box must remain.
  View model{.pixels = {{100, 0}, {100, 100}}, .toClip = Projection::orthographic(2, 1, 0.1f, 20)};
  auto material = std::make_shared<Material>();
  material->shader = Shader::Unlit;
  material->colour = {0, 1, 0};
  model.meshes.push_back(
      {std::make_shared<Mesh>(Mesh::box({2, 2, 2})), 0, material, glm::translate(Mat4(1), Vec3(0, 0, 5))});
  painter.drawView(model);
  painter.drawRect({{140, 0}, {60, 50}}, {1, 0, 0});
  draw();
  expectNear(at(150, 70), {0, 1, 0});
  expectNear(at(105, 70), {0, 0, 1});
  expectNear(at(150, 40), {1, 0, 0});
}

TEST_F(GlBackendTest, MeshesCastShadows) {
  View view = floorFromAbove();
  // The light falls to the right at 45 degrees, so the box, 4 units high, throws a shadow from its
  // edge at pixel 110 to pixel 130.
  view.environment.sun.direction = {0.7f, -0.7f, 0};
  view.meshes.push_back({box, 0, std::make_shared<Material>(), glm::translate(Mat4(1), Vec3(0, 2, 0))});
  frame.views.push_back(view);
  draw();
  EXPECT_LT(at(120, 50).r, at(60, 50).r - 0.15f);  // the box at (100, 50) casts its shadow to the right
}

TEST_F(GlBackendTest, AFlatShadowDarkensEachSpotOnce) {
  View view = floorFromAbove();
  view.meshes[0].material = std::make_shared<Material>(Material{.shader = Shader::Unlit});
  Material shadow{.shader = Shader::FlatShadow, .blend = Blend::Alpha, .colour = {0, 0, 0, 0.5f}};
  // Flattens the box onto the floor, where its top and bottom coincide. Darkening a spot once
  // gives 0.5, but twice would give 0.25.
  shadow.matrices["worldToShadow"] = glm::scale(Mat4(1), Vec3(1, 0, 1));
  view.meshes.push_back({box, 0, std::make_shared<Material>(shadow), glm::translate(Mat4(1), Vec3(0, 2, 0))});
  frame.views.push_back(view);
  draw();
  expectNear(at(100, 50), {0.5f, 0.5f, 0.5f});
  expectNear(at(150, 50), {1, 1, 1});
}

TEST_F(GlBackendTest, CachedMeshesLookTheSame) {
  View view = floorFromAbove();
  view.environment.sun.direction = {0.7f, -0.7f, 0};
  const auto paint = std::make_shared<Material>();
  for (const float x : {-14, -7, 0, 7, 14}) {
    view.meshes.push_back({box, 0, paint, glm::translate(Mat4(1), Vec3(x, 1, 0))});
  }
  const auto glass = std::make_shared<Material>(Material{.blend = Blend::Alpha, .colour = {0, 0, 1, 0.5f}});
  // Placed first, so the floor moves to index 1 and the five boxes to 2 to 6. meshes[3] below is
  // the box at x = -7.
  view.meshes.insert(view.meshes.begin(), {box, 0, glass, glm::translate(Mat4(1), Vec3(0, 2, 5))});
  const auto picture = std::make_shared<Texture>(Picture(8, 8, {1, 1, 0}));
  View signs{.pixels = view.pixels, .clip = Rect{{0, 0}, {150, 100}}, .toCamera = view.toCamera, .toClip = view.toClip};
  const auto addSign = [&](float x, const ShapeDraw& state) {
    const auto corner = [&](Vec2 part) { return ShapeVertex{{x + 9 * part.x, 5, 3 * part.y}, part, packColour({})}; };
    signs.addQuad(state, {corner({0, 0}), corner({1, 0}), corner({0, 1}), corner({1, 1})});
  };
  for (const float x : {-15, 5}) addSign(x, {.texture = picture});
  const Mask hole{.area = {{90, 50}, {10, 10}}, .hole = true};
  addSign(-5, {.texture = picture, .clip = Rect{{80, 50}, {30, 12}}, .mask = hole});
  frame.views = {view, signs};
  // The frame holds copies of both views, so changes must go through the frame. Materials and the
  // signs' texture are shared and can be changed directly.
  std::vector<MeshDraw>& meshes = frame.views[0].meshes;

  GlBackend runs(Rendering::Software);
  // The changes add up, so their order matters. The first two signs have the same state and share
  // shapes[0], where taking away 6 indices removes one sign. shapes[1] is the sign with its own
  // clip and mask.
  const std::pair<const char*, std::function<void()>> changes[]{
      {"nothing", [] {}},
      {"a step", [&] { meshes[3].placement = glm::translate(meshes[3].placement, {0.5f, 0, 2}); }},
      {"paint on a material", [&] { paint->colour = {1, 0, 0}; }},
      {"a thing that goes", [&] { meshes.pop_back(); }},
      {"a thing that comes", [&] { meshes.push_back({box, 0, std::make_shared<Material>()}); }},
      {"a shadow that goes", [&] { meshes[3].castsShadow = false; }},
      {"paint on a sign", [&] { picture->paste(Picture(4, 4, {0, 0, 1}), 0, 0); }},
      {"a sign that moves", [&] { frame.views[1].vertices[0].position.x -= 3; }},
      {"a hole that moves", [&] { frame.views[1].shapes[1].mask->area.min.x += 6; }},
      {"a clip that widens", [&] { frame.views[1].shapes[1].clip->size.y += 3; }},
      {"a view's clip that narrows", [&] { frame.views[1].clip->size.x -= 12; }},
      {"a sign that goes", [&] { frame.views[1].shapes[0].indexCount -= 6; }},
      {"a turn of the camera",
       [&] {
         for (View& each : frame.views) each.toCamera = glm::rotate(view.toCamera, 0.1f, Up);
       }},
  };
  for (const auto& [what, change] : changes) {
    for (int rest = 0; rest < 50; ++rest) runs.draw(frame);
    change();
    for (const char* when : {"at once", "soon after"}) {
      runs.draw(frame);
      // A new backend has drawn nothing before, so it shows how the changed frame has to look. The
      // one that has drawn over 50 frames must match it exactly, on the first and on the second
      // draw after a change.
      GlBackend starts(Rendering::Software);
      starts.draw(frame);
      EXPECT_TRUE(runs.takePicture().bytes() == starts.takePicture().bytes()) << what << ", " << when;
    }
  }
}

}  // namespace
}  // namespace talvora
