/*
 * Draws a view's triangles in order, limited by the scissor to the parts that need it. draw()
 * uploads the vertices and indices once, then cuts each shape's area down by its clip and the
 * requested part. Masked shapes are split further, so that the costlier shader runs on fewer
 * pixels. drawLayer() reuses the same buffers and the unmasked program to put a finished texture
 * on the screen. Both leave the scissor and blending set.
 */
#include "engine/visual/gl/ShapePainter.hpp"

#include <epoxy/gl.h>

#include <array>
#include <cstddef>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_access.hpp>

#include "engine/visual/PaintedArea.hpp"
#include "engine/visual/gl/DrawStatistics.hpp"
#include "engine/visual/gl/GlResources.hpp"
#include "engine/visual/gl/GlScreen.hpp"
#include "engine/visual/gl/Shaders.hpp"

namespace talvora {
namespace {

// Returns a rectangle in which the mask hides nothing. Empty if there is none around the mask's centre.
Rect opaquePart(const Mask& mask) {
  const auto isOpaque = [&](float x, float y) { return mask.sprite.alphaAt({x, y}) == 1; };
  if (!isOpaque(0.5f, 0.5f)) return {};
  Vec2 ends = mask.corner;
  // If the left and right edges are opaque at mid-height, a band across the full width is free of
  // the mask. For an area of 100 by 40 with corners of 0.25, it is 100 wide and 20 high. Otherwise
  // a full-height band is tried, and failing that, the part inside the corners remains.
  if (isOpaque(0, 0.5f) && isOpaque(1, 0.5f))
    ends.x = 0;
  else if (isOpaque(0.5f, 0) && isOpaque(0.5f, 1))
    ends.y = 0;
  return {mask.area.min + mask.area.size * ends, mask.area.size * (1.0f - 2.0f * ends)};
}

// Returns the four rectangles that remain if `middle` is cut out of `whole`.
std::array<Rect, 4> subtractRect(Rect whole, Rect middle) {
  // The other three rectangles stay empty, and drawShape() skips those.
  if (isEmpty(middle)) return {whole};
  const Vec2 from = middle.min, to = middle.max(), end = whole.max();
  // Two strips of full width, then the two sides between them. They must not overlap, or blended
  // pixels would be drawn twice. Cutting 20 to 80 out of a square of 100 leaves two strips of 100
  // by 20 and two of 20 by 60.
  return {{{whole.min, {whole.size.x, from.y - whole.min.y}},
           {{whole.min.x, to.y}, {whole.size.x, end.y - to.y}},
           {{whole.min.x, from.y}, {from.x - whole.min.x, middle.size.y}},
           {{to.x, from.y}, {end.x - to.x, middle.size.y}}}};
}

// False if the texture is drawn at about its original size or larger. Drawing in software is then faster without
// mipmaps.
bool needsMipmaps(const View& view, const ShapeDraw& shape) {
  const Mat4 worldToClip = view.toClip * view.toCamera;
  // Without perspective, w stays 1, so the edge vectors below can be transformed without a
  // division.
  const bool isFlat = glm::row(worldToClip, 3) == Vec4(0, 0, 0, 1);
  // Repeating textures must keep their own sampler settings, because withoutMipmaps_ clamps to the
  // edge.
  if (!isFlat || !shape.texture || shape.texture->repeats()) return true;
  const Vec2 texels = shape.texture->size(), pixels = view.pixels.size * 0.5f;
  const auto shrinks = [&](const ShapeVertex& from, const ShapeVertex& to) {
    const Vec2 inTexture = (to.uv - from.uv) * texels;
    const Vec2 onScreen = Vec2(worldToClip * Vec4(to.position - from.position, 0)) * pixels;
    // Compares squared lengths, so the limit is a shrinkage of about 1.41. An edge of 100 texels
    // on 60 pixels needs mipmaps (10000 > 7200), but on 80 pixels it doesn't (10000 < 12800).
    return glm::dot(inTexture, inTexture) > 2 * glm::dot(onScreen, onScreen);
  };
  for (std::size_t i = shape.firstIndex; i < shape.firstIndex + shape.indexCount; i += 3) {
    const ShapeVertex &a = view.vertices[view.indices[i]], &b = view.vertices[view.indices[i + 1]],
                      &c = view.vertices[view.indices[i + 2]];
    if (shrinks(a, b) || shrinks(b, c) || shrinks(c, a)) return true;
  }
  return false;
}

}  // namespace

ShapePainter::ShapePainter(const GlScreen& screen, GlResources& resources, DrawStatistics& statistics)
    : screen_(screen), resources_(resources), statistics_(statistics) {
  glSamplerParameteri(withoutMipmaps_, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glSamplerParameteri(withoutMipmaps_, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glSamplerParameteri(withoutMipmaps_, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  // The vertex array remembers the index buffer and the attribute layout, so it must be bound
  // before they are set.
  glBindVertexArray(array_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
  for (const GLuint place : {0, 1, 2}) glEnableVertexAttribArray(place);
  glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(ShapeVertex), offset(offsetof(ShapeVertex, position)));
  glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(ShapeVertex), offset(offsetof(ShapeVertex, uv)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(ShapeVertex), offset(offsetof(ShapeVertex, colour)));
}

void ShapePainter::draw(const View& view, std::span<const Rect> parts) {
  // Comes before the early return, because a cached layer without changed parts still needs its
  // textures.
  markTexturesAsUsed(view);
  if (parts.empty()) return;
  upload(view.vertices, view.indices);
  screen_.setViewport(view.pixels);
  !view.meshes.empty() ? glEnable(GL_DEPTH_TEST) : glDisable(GL_DEPTH_TEST);
  // Shapes can be hidden by meshes but don't write depth, so a translucent shape can't hide a
  // later one behind it.
  glDepthMask(GL_FALSE);
  glEnable(GL_BLEND);
  for (const ShapeDraw& shape : view.shapes) {
    Rect visible = paintedArea(view, shape.firstIndex, shape.indexCount);
    if (shape.clip) visible = intersectInPixels(visible, *shape.clip);
    // A bound sampler overrides the texture's own settings, and 0 brings them back. It affects
    // unit 0, not the mask on unit 1.
    glBindSampler(0, needsMipmaps(view, shape) ? 0 : withoutMipmaps_);
    for (const Rect& part : parts) {
      const Rect here = intersectInPixels(visible, part);
      shape.mask ? drawMasked(view, shape, here) : drawShape(view, shape, here, false);
    }
  }
  // Undone for later drawing: a leftover sampler would override the settings of other textures,
  // and depth clears have no effect while the depth mask is off.
  glBindSampler(0, 0);
  glDepthMask(GL_TRUE);
}

// Marks the textures as used, or they would be freed while a cached layer still shows them.
void ShapePainter::markTexturesAsUsed(const View& view) {
  for (const ShapeDraw& shape : view.shapes) {
    resources_.texture(shape.texture.get());
    if (shape.mask) resources_.texture(shape.mask->sprite.texture.get());
  }
}

// Applies the mask only where it has an effect, because masked pixels take twice as long to draw without a graphics
// card.
void ShapePainter::drawMasked(const View& view, const ShapeDraw& shape, Rect visible) {
  const Mask& mask = *shape.mask;
  if (!mask.hole) visible = intersectInPixels(visible, mask.area);
  // For a hole, the middle is the mask's area and needs the mask, while the surroundings are drawn
  // plainly. For other masks it is the reverse: the opaque middle is plain and the rim is masked.
  const Rect middle = intersectInPixels(visible, mask.hole ? mask.area : opaquePart(mask));
  drawShape(view, shape, middle, mask.hole);
  for (const Rect& side : subtractRect(visible, middle)) drawShape(view, shape, side, !mask.hole);
}

void ShapePainter::drawShape(const View& view, const ShapeDraw& shape, Rect part, bool masked) {
  if (isEmpty(part)) return;
  screen_.setScissor(part);
  GlProgram& program = this->program(masked);
  program.use();
  program.set("worldToClip", GlScreen::FlipY * view.toClip * view.toCamera);
  program.set("picture", 0);
  program.set("coverage", shape.blend == Blend::Additive ? 0.0f : 1.0f);
  if (masked) {
    const Rect area = shape.mask->area, window = shape.mask->sprite.uv();
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, resources_.texture(shape.mask->sprite.texture.get()));
    // Back to unit 0, or the shape's texture would be bound below in place of the mask.
    glActiveTexture(GL_TEXTURE0);
    program.set("maskPicture", 1);
    // gl_FragCoord counts from the bottom and rectangles from the top, hence the negative height.
    // On a screen 600 high, an area from 100 to 150 gives 500 and -50, so a pixel at 475 lies at
    // (475 - 500) / -50 = 0.5.
    program.set("maskArea", Vec4(area.min.x, float(screen_.height) - area.min.y, area.size.x, -area.size.y));
    program.set("maskWindow", Vec4(window.min, window.size));
    program.set("maskCorner", Vec4(shape.mask->corner, 0, 0));
    program.set("maskHole", shape.mask->hole ? 1.0f : 0.0f);
  }
  glBindTexture(GL_TEXTURE_2D, resources_.texture(shape.texture.get()));
  drawTriangles(shape.firstIndex, shape.indexCount);
}

void ShapePainter::drawLayer(unsigned texture, std::span<const Rect> parts, float opacity) {
  View view;
  const Vec2 screen = screen_.area().size;
  for (const Rect& part : parts) {
    ShapeVertex corners[4];
    for (int i = 0; i < 4; ++i) {
      const Vec2 place = (part.min + part.size * Vec2(i & 1, i >> 1)) / screen;
      // The layer is stored upside down like other frame buffers, so v is flipped. Opacity goes
      // into the colour here and into the coverage below, because premultiplied colour and alpha
      // must fade together.
      corners[i] = {Vec3(place * 2.0f - 1.0f, 0), {place.x, 1 - place.y}, packColour({opacity, opacity, opacity, 1})};
    }
    view.addQuad({}, corners);
  }
  upload(view.vertices, view.indices);
  screen_.setViewport(screen_.area());
  screen_.setScissor(screen_.area());
  glDisable(GL_DEPTH_TEST);
  glEnable(GL_BLEND);
  GlProgram& program = this->program(false);
  program.use();
  program.set("worldToClip", GlScreen::FlipY);
  program.set("picture", 0);
  program.set("coverage", opacity);
  glBindTexture(GL_TEXTURE_2D, texture);
  drawTriangles(0, view.indices.size());
}

GlProgram& ShapePainter::program(bool masked) {
  // Compiles a variant on first use; later calls find it in the map, whose references stay valid
  // when the other variant is added.
  return programs_
      .try_emplace(masked, shaders::ShapeVertexSource, shaders::ShapeFragmentSource, masked ? "#define MASKED\n" : "")
      .first->second;
}

void ShapePainter::upload(std::span<const ShapeVertex> vertices, std::span<const std::uint32_t> indices) {
  // Must come first, because the index upload goes to the buffer that belongs to the bound vertex
  // array.
  glBindVertexArray(array_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size_bytes()), vertices.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size_bytes()), indices.data(), GL_STREAM_DRAW);
}

void ShapePainter::drawTriangles(std::size_t firstIndex, std::size_t count) {
  // The offset is in bytes and counts from the start of the last upload, so upload() must have run
  // for the same view.
  glDrawElements(GL_TRIANGLES, GLsizei(count), GL_UNSIGNED_INT, offset(firstIndex * sizeof(std::uint32_t)));
  statistics_.add(int(count));
}

}  // namespace talvora
