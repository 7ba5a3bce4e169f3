/*
 * Paints a fixed sample screen whenever the world's overlay is painted. Everything is drawn from
 * back to front, so the order of the calls decides what covers what. Positions are in pixels from
 * the lower left corner and laid out for 1280 x 720; only the dark backdrop adapts to the frame.
 * The panels all use one white sprite, made in code and tinted at each call.
 */
#include "apps/preview/SampleScreen.hpp"

#include <cmath>

#include "engine/visual/Camera.hpp"
#include "engine/visual/DrawWorld.hpp"
#include "engine/visual/UiPainter.hpp"
#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {
namespace {

Sprite roundedPanel() {
  constexpr int size = 64;
  constexpr float radius = 24, edge = 5;
  Picture picture(size, size);
  for (int y = 0; y < size; ++y) {
    for (int x = 0; x < size; ++x) {
      // The distance to a rounded square: inner is how far the pixel lies beyond the middle square
      // of 16 pixels. At the corner pixel it is 23.5 both ways, which gives outside = 9.2 and
      // alpha 0; in the middle of an edge, outside is -0.5 and alpha 1.
      const Vec2 inner = glm::max(glm::abs(Vec2(x, y) + 0.5f - size / 2.0f) - (size / 2.0f - radius), Vec2(0));
      const float outside = std::hypot(inner.x, inner.y) - radius;
      const float shade = outside > -edge ? 0.86f : 1;
      std::uint8_t* pixel = picture.pixel(x, y);
      for (int i = 0; i < 3; ++i) pixel[i] = std::uint8_t(255 * shade);
      pixel[3] = std::uint8_t(255 * std::clamp(0.5f - outside, 0.0f, 1.0f));
    }
  }
  // The borders of 28 contain the corners' radius of 24, so stretching the sprite leaves the
  // corners round.
  return Sprite(std::make_shared<Texture>(std::move(picture)), {{0, 0}, {size, size}}, {28, 28, 28, 28}, "panel");
}

void paint(World& world, Frame& frame) {
  static const Sprite panel = roundedPanel();
  UiPainter painter(frame);
  painter.drawRect({{0, 0}, frame.screen}, {0.1f, 0.12f, 0.2f, 0.45f});
  painter.drawSprite({{140, 60}, {1000, 600}}, panel, {1, 0.97f, 0.89f});
  painter.drawSprite({{340, 620}, {600, 76}}, panel, {0.95f, 0.55f, 0.32f});
  TextStyle title{.size = 40, .colour = {1, 1, 1}, .bold = true, .align = TextAlign::Centre, .row = TextRow::Middle};
  title.outline = 3;
  title.outlineColour = {0.55f, 0.24f, 0.12f};
  title.shadow = {0, -3};
  painter.drawText(TextLayout("Piggy Market 🐷", title, {600, 76}), {340, 620});

  const char* texts[] = {
      "한국어  돼지 마을에 오신 것을 환영해요! 수레를 보내 <color=#DF3905>보물</color>을 찾아보세요.",
      "English  Welcome to the village! Send a <b>cart</b> and find <color=#DF3905>treasure</color>.",
      "日本語  村へようこそ！荷車を出して<color=#DF3905>宝物</color>を探しましょう。",
      "中文  欢迎来到小猪村！派出马车去寻找<color=#DF3905>宝藏</color>吧。",
      "ไทย  ยินดีต้อนรับสู่หมู่บ้าน! ส่งเกวียนออกไปค้นหา<color=#DF3905>สมบัติ</color>กันเถอะ"};
  // The rows start at 500, 404, 308, 212 and 116. Each is 86 high, which leaves gaps of 10.
  float y = 500;
  for (const char* text : texts) {
    painter.drawSprite({{180, y}, {560, 86}}, panel, {1, 1, 1}, 0.6f);
    painter.drawText(TextLayout(text, {.size = 24, .row = TextRow::Middle, .bestFitFrom = 12}, {520, 70}),
                     {200, y + 8});
    y -= 96;
  }
  painter.drawSprite({{780, 250}, {320, 336}}, panel, {0.72f, 0.88f, 0.95f});
  if (Object* piggy = world.find("Piggy")) {
    Object& eye = world.create("Model camera");
    // The offset turns with the pig, so the camera sees its face from whatever way it stands. The
    // camera exists only for this view and is destroyed below, or each painting would add another
    // one.
    eye.setPosition(piggy->position() + piggy->rotation() * Vec3(-1.6f, 2, -3.6f));
    eye.setRotation(lookAlong(piggy->position() + Vec3(0, 0.95f, 0) - eye.position()));
    auto& camera = eye.add<Camera>();
    // Keeps the panel that was drawn behind the model.
    camera.clears = false;
    camera.fieldOfView = 38;
    View model = viewOf(world, camera, {320, 336}, [&](const Renderer& r) { return &r.object() == piggy; });
    model.pixels.min = {780, 250};
    painter.drawView(std::move(model));
    eye.destroy();
  }
  painter.drawSprite({{780, 90}, {320, 70}}, panel, {0.45f, 0.74f, 0.36f});
  painter.drawText(TextLayout("💎 1,250",
                              {.size = 34,
                               .colour = {1, 1, 1},
                               .bold = true,
                               .align = TextAlign::Centre,
                               .row = TextRow::Middle,
                               .outline = 2,
                               .outlineColour = {0.2f, 0.4f, 0.16f}},
                              {320, 70}),
                   {780, 90});
  painter.drawSprite({{780, 180}, {320, 40}}, panel, {0.85f, 0.8f, 0.7f}, 0.6f);
  // Clipping a full-size bar to 200 of 320 pixels shows 62.5% with a straight end, while a
  // narrower sprite would have a round one. The clip must be popped before the next drawing, which
  // lies outside it.
  painter.pushClip({{780, 180}, {200, 40}});
  painter.drawSprite({{780, 180}, {320, 40}}, panel, {0.98f, 0.76f, 0.25f}, 0.6f);
  painter.popClip();
  painter.drawFilled({{1040, 500}, {60, 60}}, panel, {0, 0, 0, 0.4f}, Fill::Radial, 0.7f);
}

}  // namespace

void showSampleScreen(World& world) {
  // The handler keeps a reference to the world, so the world must outlive it.
  world.service<Overlay>().paint.Add(Action<Frame&>(world, [&world](Frame& frame) { paint(world, frame); }));
}

}  // namespace talvora
