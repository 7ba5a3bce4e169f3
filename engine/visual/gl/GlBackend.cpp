#include "engine/visual/gl/GlBackend.hpp"

#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <cstddef>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <iterator>
#include <stdexcept>
#include <string_view>
#include <tuple>

#include "engine/visual/PaintedArea.hpp"
#include "engine/visual/gl/Canvas.hpp"
#include "engine/visual/gl/FlatLayer.hpp"
#include "engine/visual/gl/GlProgram.hpp"
#include "engine/visual/gl/GlStore.hpp"
#include "engine/visual/gl/Shaders.hpp"
#include "engine/visual/gl/ShadowBox.hpp"
#include "engine/visual/gl/ShadowMap.hpp"
#include "engine/visual/gl/ShapePainter.hpp"
#include "engine/visual/gl/StillLayer.hpp"

namespace talvora {
namespace {

bool isSoftware() {
  const std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return name.find("llvmpipe") != name.npos || name.find("softpipe") != name.npos ||
         name.find("SwiftShader") != name.npos;
}

struct Instance {
  Vec4 row0, row1, row2;
  Colour tint;
};

Vec3 linear(Colour c) { return {c.r * c.r, c.g * c.g, c.b * c.b}; }

bool isMirrored(const Mat4& placement) { return glm::determinant(glm::mat3(placement)) < 0; }

// Meshes that are drawn with one call: the same part of the same mesh in the same material.
struct Group {
  const MeshDraw* draw;
  std::size_t first, count;
  bool mirrored;
  float size;
};

float sizeOf(const MeshDraw& draw) { return glm::length(glm::mat3(draw.placement) * draw.mesh->bounds().size()); }

// Whether a part of the box may lie between the four sides of the picture.
bool reaches(const Mat4& toClip, const Bounds& box) {
  const Vec4 depth = glm::row(toClip, 3);
  for (const int axis : {0, 1}) {
    for (const float side : {1.0f, -1.0f}) {
      const Vec4 plane = depth + side * glm::row(toClip, axis);
      const float farthest = glm::dot(Vec3(plane), box.centre()) + glm::dot(glm::abs(Vec3(plane)), box.size() * 0.5f);
      if (farthest + plane.w < 0) return false;
    }
  }
  return true;
}

// Lit surfaces are closed, so their back is never seen.
bool showsFrontOnly(const Material& material) {
  return material.blend == Blend::Opaque && material.shader == Shader::Lit;
}

// To the clip space of a part of the view's pixels.
Mat4 clipOf(Rect part, Rect pixels) {
  const Vec2 size = part.size / pixels.size, middle = (part.centre() - pixels.centre()) / pixels.size * 2.0f;
  return glm::scale(Mat4(1), Vec3(1.0f / size, 1)) * glm::translate(Mat4(1), Vec3(-middle, 0));
}

Mat4 worldToShadow(const Material& material) {
  const auto flat = material.matrices.find("worldToShadow");
  return flat == material.matrices.end() ? Mat4(0) : flat->second;
}

// For the corners of a mesh once its placement has moved them.
Mat4 placedToClip(const Mat4& worldToClip, const Material& material) {
  return material.shader == Shader::FlatShadow ? worldToClip * worldToShadow(material) : worldToClip;
}

bool hidesAll(const View& view) { return view.clear && view.clear->a == 1 && view.opacity == 1; }

}  // namespace

struct GlBackend::Impl {
  explicit Impl(Edges edges);
  ~Impl();

  void resize(int width, int height);
  void draw(const View& view);
  void drawFlat(const View& view);
  void finish(const View& view);
  void groupMeshes(const View& view, MeshDraws meshes);
  Heights heightsOf(const View& view);
  void aimSun(const View& view);
  float texelSize() const;                                             // of the shadow map, in the world
  MeshDraws drawShadowMap(const View& view, const MeshDraws& meshes);  // returns those that throw one
  void drawSolid(const View& view);
  void paintAnew(GLuint frame, const View& view, const MeshDraws& meshes);
  void drawMeshes(const View& view, const MeshDraws& meshes, Rect part);
  void light(GlProgram& program, const View& view) const;
  void drawGroup(const Group& group, const Mat4& worldToClip);
  void drawTriangles(std::size_t firstIndex, int indexCount, int instanceCount);
  GlProgram& meshProgram(const Material& material, const Environment& environment);

  const int samples;  // a pixel, in views with meshes; 0 means one
  ShadowMap shadows;
  Statistics statistics;
  Canvas canvas;
  GlStore store;
  ShapePainter shapes{canvas, store, statistics};
  StillLayer still;
  std::map<std::string, GlProgram> programs;
  GLuint paintFrame = 0, paintColour = 0, paintDepth = 0;  // views with meshes are painted here
  GLuint resultFrame = 0, resultColour = 0;                // the whole picture comes together here
  GLuint layerFrame = 0, layerColour = 0;                  // a view with meshes on its way there
  GLuint instanceBuffer = 0;
  std::vector<std::unique_ptr<FlatLayer>> flatLayers;
  std::size_t flatViews = 0;  // of this frame, so far
  Rect area;                  // what the current view can change
  GLuint target = 0;          // the frame that it is painted in

  std::vector<Instance> instances;
  std::vector<Group> groups;
  Mat4 worldToSun{1};
  float lowest = 0;  // that the view shows
};

GlBackend::Impl::Impl(Edges edges)
    : samples(edges == Edges::SmoothIfFast && isSoftware() ? 0 : 4),
      shadows(samples ? 1024 : 512),
      still(shadows.texels()) {
  glGenFramebuffers(1, &paintFrame);
  glGenRenderbuffers(1, &paintColour);
  glGenRenderbuffers(1, &paintDepth);
  glGenFramebuffers(1, &resultFrame);
  glGenTextures(1, &resultColour);
  glGenFramebuffers(1, &layerFrame);
  glGenTextures(1, &layerColour);
  glGenBuffers(1, &instanceBuffer);
}

GlBackend::Impl::~Impl() {
  const GLuint frames[] = {paintFrame, resultFrame, layerFrame};
  const GLuint renderbuffers[] = {paintColour, paintDepth};
  const GLuint textures[] = {resultColour, layerColour};
  glDeleteFramebuffers(3, frames);
  glDeleteRenderbuffers(2, renderbuffers);
  glDeleteBuffers(1, &instanceBuffer);
  glDeleteTextures(2, textures);
}

void GlBackend::Impl::resize(int width, int height) {
  if (width == canvas.width && height == canvas.height) return;
  canvas = {width, height};
  flatLayers.clear();
  const auto storage = [&](GLuint buffer, int samples, GLenum format) {
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
  };
  if (samples) storage(paintColour, samples, GL_RGBA8);
  storage(paintDepth, samples, GL_DEPTH24_STENCIL8);
  still.resize(canvas);
  canvas.store(resultColour);
  // Not in the order of the window's bytes: where there is no depth buffer, software lays that in wrong colours.
  glBindTexture(GL_TEXTURE_2D, layerColour);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);

  glBindFramebuffer(GL_FRAMEBUFFER, paintFrame);
  if (samples) {
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, paintColour);
  } else {
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, layerColour, 0);
  }
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, paintDepth);
  glBindFramebuffer(GL_FRAMEBUFFER, layerFrame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, layerColour, 0);
  glBindFramebuffer(GL_FRAMEBUFFER, resultFrame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, resultColour, 0);
  if (!samples) glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, paintDepth);
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
    throw std::runtime_error("No frame buffer of this size");
  }
}

GlProgram& GlBackend::Impl::meshProgram(const Material& material, const Environment& environment) {
  std::string defines;
  if (material.shader == Shader::Lit) defines += "#define LIT\n";
  if (material.shader == Shader::Lit && environment.sun.shadows) defines += "#define SHADOWED\n";
  if (material.shader == Shader::FlatShadow) defines += "#define FLAT_SHADOW\n";
  if (material.texture) defines += "#define TEXTURED\n";
  if (environment.fogEnd > environment.fogStart) defines += "#define FOG\n";
  return programs.try_emplace(defines, shaders::MeshVertexSource, shaders::MeshFragmentSource, defines).first->second;
}

void GlBackend::Impl::draw(const View& view) {
  area = commonPixels(paintedArea(view), canvas.all());
  if (isEmpty(area)) return;
  canvas.fit(view.pixels);
  canvas.cut(area);
  const bool isSolid = !view.meshes.empty();
  // Without several samples a pixel, a view that hides all below it goes into the picture at once.
  target = isSolid && (samples > 0 || !hidesAll(view)) ? paintFrame : resultFrame;
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  const Colour c = view.clear.value_or(Colour{0, 0, 0, 0});
  glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a);
  if (isSolid) {
    drawSolid(view);
  } else if (view.clear) {
    glClear(GL_COLOR_BUFFER_BIT);
  }
  if (samples == 0 && !isSolid)
    drawFlat(view);
  else if (!view.shapes.empty())
    shapes.paint(view, {{area}});
  if (target == paintFrame) finish(view);
}

// Software keeps flat views as pictures.
void GlBackend::Impl::drawFlat(const View& view) {
  if (flatViews == flatLayers.size()) flatLayers.push_back(std::make_unique<FlatLayer>(canvas, paintDepth));
  FlatLayer& layer = *flatLayers[flatViews++];
  const bool isKept = layer.follow(view, area);
  if (isKept) {
    layer.wipe();
    shapes.paint(view, layer.changed());
  }
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  isKept ? shapes.lay(layer.picture(), layer.filled(), 1) : shapes.paint(view, {{area}});
}

constexpr GLbitfield AllBuffers = GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT;

// What stands still comes from its layer, with the shadows of the others drawn onto it.
void GlBackend::Impl::drawSolid(const View& view) {
  if (view.environment.sun.shadows) aimSun(view);
  glDepthMask(GL_TRUE);
  const bool mayKeep = target != paintFrame;  // not what has several samples a pixel, or lies over other views
  if (mayKeep && still.follow(view, worldToSun)) {
    paintAnew(still.frame(), view, still.held());
    shadows.copyTo(still.shadows());
  }
  if (!mayKeep || still.held().empty()) {
    MeshDraws meshes;
    for (const MeshDraw& draw : view.meshes) meshes.push_back(&draw);
    return paintAnew(target, view, meshes);
  }

  canvas.copy(still.frame(), target, area, AllBuffers);
  if (view.environment.sun.shadows) {
    still.shadows().copyTo(shadows);
    const MeshDraws casters = drawShadowMap(view, still.others());
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    for (const Rect& shade : shadesOf(view, casters, lowest, 3 * texelSize())) {
      canvas.cut(shade);
      glClear(AllBuffers);
      drawMeshes(view, still.held(), shade);
    }
    canvas.cut(area);
  }
  drawMeshes(view, still.others(), area);
}

void GlBackend::Impl::paintAnew(GLuint frame, const View& view, const MeshDraws& meshes) {
  if (view.environment.sun.shadows) {
    shadows.clear();
    drawShadowMap(view, meshes);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glClear(AllBuffers);
  drawMeshes(view, meshes, area);
}

// Meshes need several samples a pixel for smooth edges. Flat views don't, which makes screens cheap.
void GlBackend::Impl::finish(const View& view) {
  const bool isOpaque = hidesAll(view);
  // With one sample a pixel, it was painted in the layer.
  if (samples) canvas.copy(paintFrame, isOpaque ? resultFrame : layerFrame, area, GL_COLOR_BUFFER_BIT);
  glBindFramebuffer(GL_FRAMEBUFFER, resultFrame);
  if (!isOpaque) shapes.lay(layerColour, {{area}}, view.opacity);
}

// Sorts what is drawn next, and uploads where it stands.
void GlBackend::Impl::groupMeshes(const View& view, MeshDraws sorted) {
  const Vec4 depth = glm::row(view.toCamera, 2);
  const auto isClear = [](const MeshDraw* draw) { return draw->material->blend != Blend::Opaque; };
  const auto clear = std::stable_partition(sorted.begin(), sorted.end(), [&](auto* draw) { return !isClear(draw); });
  const auto key = [](const MeshDraw* d) {
    return std::tuple(d->material.get(), d->mesh.get(), d->part, isMirrored(d->placement));
  };
  std::sort(sorted.begin(), clear, [&](auto* a, auto* b) { return key(a) < key(b); });
  std::stable_sort(clear, sorted.end(), [&](const MeshDraw* a, const MeshDraw* b) {
    return glm::dot(depth, a->placement[3]) > glm::dot(depth, b->placement[3]);
  });

  instances.clear();
  groups.clear();
  for (const MeshDraw* draw : sorted) {
    if (groups.empty() || key(groups.back().draw) != key(draw)) {
      groups.push_back({draw, instances.size(), 0, isMirrored(draw->placement), sizeOf(*draw)});
    }
    ++groups.back().count;
    const Mat4& m = draw->placement;
    instances.push_back({glm::row(m, 0), glm::row(m, 1), glm::row(m, 2), draw->tint});
  }
  // The large ones last: the ground is then only painted where nothing stands on it.
  const auto firstClear = std::find_if(groups.begin(), groups.end(), [&](const Group& g) { return isClear(g.draw); });
  std::stable_sort(groups.begin(), firstClear, [](const Group& a, const Group& b) { return a.size < b.size; });

  glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(instances.size() * sizeof(Instance)), instances.data(), GL_STREAM_DRAW);
}

void GlBackend::Impl::drawGroup(const Group& group, const Mat4& worldToClip) {
  const GlStore::MeshBuffers& mesh = store.mesh(*group.draw->mesh);
  const auto part = std::size_t(group.draw->part);
  if (part >= mesh.parts.size() || mesh.parts[part].empty()) return;
  glBindVertexArray(mesh.array);
  glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
  for (GLuint i = 0; i < 4; ++i) {
    glEnableVertexAttribArray(4 + i);
    glVertexAttribDivisor(4 + i, 1);
    glVertexAttribPointer(4 + i, 4, GL_FLOAT, GL_FALSE, sizeof(Instance),
                          offset(group.first * sizeof(Instance) + i * sizeof(Vec4)));
  }
  glFrontFace(group.mirrored ? GL_CW : GL_CCW);

  const std::vector<GlStore::MeshBuffers::Piece>& pieces = mesh.parts[part];
  const Mat4 toClip = worldToClip * group.draw->placement;
  const auto isSeen = [&](const auto& piece) {
    return group.count > 1 || pieces.size() == 1 || reaches(toClip, piece.bounds);
  };
  for (auto piece = pieces.begin(); piece != pieces.end();) {
    const auto first = std::find_if(piece, pieces.end(), isSeen);
    piece = std::find_if_not(first, pieces.end(), isSeen);
    int count = 0;
    for (auto seen = first; seen != piece; ++seen) count += seen->count;
    if (count > 0) drawTriangles(first->start, count, int(group.count));
  }
}

void GlBackend::Impl::drawTriangles(std::size_t firstIndex, int indexCount, int instanceCount) {
  glDrawElementsInstanced(GL_TRIANGLES, indexCount, GL_UNSIGNED_INT, offset(firstIndex * sizeof(std::uint32_t)),
                          instanceCount);
  ++statistics.calls;
  statistics.triangles += indexCount / 3 * instanceCount;
}

Heights GlBackend::Impl::heightsOf(const View& view) {
  Heights heights;
  for (const MeshDraw& draw : view.meshes) {
    const GlStore::MeshBuffers& mesh = store.mesh(*draw.mesh);
    const Mat4 toClip = view.toClip * view.toCamera * draw.placement;
    if (std::size_t(draw.part) >= mesh.parts.size() || !reaches(toClip, draw.mesh->bounds())) continue;
    const Vec4 height = glm::row(draw.placement, 1);
    for (const GlStore::MeshBuffers::Piece& piece : mesh.parts[draw.part]) {
      if (!reaches(toClip, piece.bounds)) continue;
      const float middle = glm::dot(height, Vec4(piece.bounds.centre(), 1));
      const float half = glm::dot(glm::abs(Vec3(height)), piece.bounds.size()) / 2;
      heights = {std::min(heights.lowest, middle - half), std::max(heights.highest, middle + half)};
    }
  }
  return heights;
}

void GlBackend::Impl::aimSun(const View& view) {
  const Heights heights = heightsOf(view);
  lowest = heights.lowest;
  worldToSun = Canvas::UpsideDown * shadowBox(view, heights, shadows.texels());
}

MeshDraws GlBackend::Impl::drawShadowMap(const View& view, const MeshDraws& meshes) {
  MeshDraws casters;
  std::ranges::copy_if(meshes, std::back_inserter(casters), [&](const MeshDraw* draw) {
    return draw->castsShadow && draw->material->blend == Blend::Opaque &&
           draw->material->shader != Shader::FlatShadow && reaches(worldToSun * draw->placement, draw->mesh->bounds());
  });
  glBindFramebuffer(GL_FRAMEBUFFER, shadows.frame());
  glViewport(0, 0, shadows.texels(), shadows.texels());
  glDisable(GL_SCISSOR_TEST);
  glEnable(GL_DEPTH_TEST);
  glEnable(GL_POLYGON_OFFSET_FILL);
  glPolygonOffset(1.5f, 4);
  static constexpr const char* defines = "#define DEPTH_ONLY\n";
  GlProgram& program =
      programs.try_emplace(defines, shaders::MeshVertexSource, shaders::MeshFragmentSource, defines).first->second;
  program.use();
  program.set("worldToClip", worldToSun);
  groupMeshes(view, casters);
  for (const Group& group : groups) {
    showsFrontOnly(*group.draw->material) ? glEnable(GL_CULL_FACE) : glDisable(GL_CULL_FACE);
    drawGroup(group, worldToSun);
  }
  glDisable(GL_POLYGON_OFFSET_FILL);
  canvas.fit(view.pixels);
  glEnable(GL_SCISSOR_TEST);
  return casters;
}

float GlBackend::Impl::texelSize() const {
  return 2 / (glm::length(Vec3(glm::row(worldToSun, 0))) * float(shadows.texels()));
}

// What all meshes of a view share.
void GlBackend::Impl::light(GlProgram& program, const View& view) const {
  const Environment& environment = view.environment;
  const float fogLength = environment.fogEnd - environment.fogStart;
  program.use();
  program.set("picture", 0);
  program.set("shadowMap", 1);
  program.set("worldToClip", Canvas::UpsideDown * view.toClip * view.toCamera);
  program.set("worldToMap", glm::translate(Mat4(1), Vec3(0.5f)) * glm::scale(Mat4(1), Vec3(0.5f)) * worldToSun);
  program.set("cameraDepth", glm::row(view.toCamera, 2));
  program.set("sunDirection", glm::normalize(environment.sun.direction));
  program.set("sunColour", linear(environment.sun.colour) * environment.sun.strength);
  program.set("skyColour", linear(environment.sky));
  program.set("groundColour", linear(environment.ground));
  program.set("fogColour", linear(environment.fog));
  program.set("fogRange", Vec2(environment.fogStart, fogLength > 0 ? 1 / fogLength : 0));
  // Surfaces ask a texel and a half above themselves, so that they don't shadow themselves.
  program.set("shadowLift", 1.5f * texelSize());
}

void GlBackend::Impl::drawMeshes(const View& view, const MeshDraws& meshes, Rect part) {
  const Mat4 worldToPart = clipOf(part, view.pixels) * view.toClip * view.toCamera;
  MeshDraws seen;
  std::ranges::copy_if(meshes, std::back_inserter(seen), [&](const MeshDraw* draw) {
    return reaches(placedToClip(worldToPart, *draw->material) * draw->placement, draw->mesh->bounds());
  });

  glEnable(GL_DEPTH_TEST);
  glStencilFunc(GL_EQUAL, 0, 0xff);
  glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
  glActiveTexture(GL_TEXTURE1);
  glBindTexture(GL_TEXTURE_2D, shadows.texture());
  glActiveTexture(GL_TEXTURE0);

  groupMeshes(view, std::move(seen));
  GlProgram* current = nullptr;
  for (const Group& group : groups) {
    const Material& material = *group.draw->material;
    GlProgram& program = meshProgram(material, view.environment);
    if (&program != current) light(program, view);
    current = &program;
    program.set("materialColour", Vec4(material.colour.r, material.colour.g, material.colour.b, material.colour.a));
    program.set("textureWindow", Vec4(material.textureOffset, material.textureScale));
    program.set("glow", material.glow);
    if (material.shader == Shader::FlatShadow) program.set("worldToShadow", worldToShadow(material));
    if (material.texture) glBindTexture(GL_TEXTURE_2D, store.texture(material.texture.get()));

    const bool opaque = material.blend == Blend::Opaque;
    opaque ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
    // A flat shadow marks where it fell, so that no spot is darkened twice, and lies just above the floor.
    const bool isFlatShadow = material.shader == Shader::FlatShadow;
    glDepthMask(opaque);
    isFlatShadow ? glEnable(GL_STENCIL_TEST) : glDisable(GL_STENCIL_TEST);
    isFlatShadow ? glEnable(GL_POLYGON_OFFSET_FILL) : glDisable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(-1, -2);
    showsFrontOnly(material) ? glEnable(GL_CULL_FACE) : glDisable(GL_CULL_FACE);
    drawGroup(group, placedToClip(worldToPart, material));
  }
  glDisable(GL_CULL_FACE);
  glDisable(GL_POLYGON_OFFSET_FILL);
  glDisable(GL_STENCIL_TEST);
}

GlBackend::GlBackend(Edges edges) : impl_(std::make_unique<Impl>(edges)) {}
GlBackend::~GlBackend() = default;

void GlBackend::draw(const Frame& frame) {
  Impl& gl = *impl_;
  gl.statistics = {};
  gl.resize(std::max(1, int(frame.screen.x)), std::max(1, int(frame.screen.y)));
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glDepthFunc(GL_LESS);
  glCullFace(GL_BACK);

  glBindFramebuffer(GL_FRAMEBUFFER, gl.resultFrame);
  glDisable(GL_SCISSOR_TEST);
  if (frame.views.empty() || !frame.views.front().clear) {
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  gl.flatViews = 0;
  for (const View& view : frame.views) gl.draw(view);
  gl.flatLayers.resize(gl.flatViews);  // each takes as much memory as the screen

  gl.canvas.show(gl.resultFrame);
  gl.store.endFrame();
}

Picture GlBackend::picture() {
  Picture picture(impl_->canvas.width, impl_->canvas.height);
  if (picture.empty()) return picture;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, impl_->resultFrame);
  glPixelStorei(GL_PACK_ALIGNMENT, 4);
  glReadPixels(0, 0, impl_->canvas.width, impl_->canvas.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixel(0, 0));
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < picture.width(); ++x) picture.pixel(x, y)[3] = 255;
  }
  return picture;
}

GlBackend::Statistics GlBackend::lastFrame() const { return impl_->statistics; }

}  // namespace talvora
