/*
 * Draws the meshes of a view with their shadows. The shadow map is fitted to the heights of the
 * visible geometry, filled with the depth of the meshes that cast shadows, and then read while the
 * scene is drawn. Both passes select the meshes that can be seen, let MeshBatches sort them, and
 * set the state for each batch. Shader programs are variants of one source, kept by their defines.
 * Call fitShadowMap before drawScene, and have a cleared stencil buffer before draw, because flat
 * shadows count in it.
 */
#include "engine/visual/gl/MeshPainter.hpp"

#include <epoxy/gl.h>

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <iterator>

#include "engine/visual/gl/GlResources.hpp"
#include "engine/visual/gl/GlScreen.hpp"
#include "engine/visual/gl/Shaders.hpp"
#include "engine/visual/gl/ShadowMap.hpp"

namespace talvora {
namespace {

void enable(GLenum what, bool isEnabled) { isEnabled ? glEnable(what) : glDisable(what); }

// Lit meshes are closed, so their back faces are never visible.
bool cullsBackFaces(const Material& material) {
  return material.blend == Blend::Opaque && material.shader == Shader::Lit;
}

bool castsShadow(const MeshDraw& draw) {
  return draw.castsShadow && draw.material->blend == Blend::Opaque && draw.material->shader != Shader::FlatShadow;
}

// Squaring approximates the conversion from screen colours to linear light: 0.5 becomes 0.25.
Vec3 toLinear(Colour c) { return {c.r * c.r, c.g * c.g, c.b * c.b}; }

Mat4 worldToShadow(const Material& material) {
  const auto flat = material.matrices.find("worldToShadow");
  return flat == material.matrices.end() ? Mat4(0) : flat->second;
}

// A flat shadow appears where the mesh is projected to, not where the mesh is, so visibility has
// to be tested with the combined matrix.
Mat4 worldToClipFor(const Material& material, const Mat4& worldToClip) {
  return material.shader == Shader::FlatShadow ? worldToClip * worldToShadow(material) : worldToClip;
}

// Returns a projection in which `part` fills the whole picture.
Mat4 worldToPart(const View& view, Rect part) {
  // For a view 800 pixels wide from 0 and a part from 0 to 200, the size is 0.25 and the middle
  // (100 - 400) / 800 * 2 = -0.75. The part's edges at -1 and -0.5 are moved by 0.75 and scaled by
  // 4, to -1 and 1. The result serves visibility tests; the shaders get the projection of the
  // whole view.
  const Vec2 size = part.size / view.pixels.size;
  const Vec2 middle = (part.centre() - view.pixels.centre()) / view.pixels.size * 2.0f;
  return glm::scale(Mat4(1), Vec3(1.0f / size, 1)) * glm::translate(Mat4(1), Vec3(-middle, 0)) * view.toClip *
         view.toCamera;
}

void setViewUniforms(GlProgram& program, const View& view, const ShadowMap& shadows) {
  const Environment& environment = view.environment;
  const float fogLength = environment.fogEnd - environment.fogStart;
  // The texture units that draw binds: 0 for the material's picture and 1 for the shadow map.
  program.set("picture", 0);
  program.set("shadowMap", 1);
  program.set("worldToClip", GlScreen::FlipY * view.toClip * view.toCamera);
  program.set("worldToShadowMap", shadows.worldToTexture());
  program.set("cameraDepth", glm::row(view.toCamera, 2));
  program.set("sunDirection", glm::normalize(environment.sun.direction));
  program.set("sunColour", toLinear(environment.sun.colour) * environment.sun.strength);
  program.set("skyColour", toLinear(environment.sky));
  program.set("groundColour", toLinear(environment.ground));
  program.set("fogColour", toLinear(environment.fog));
  // Passes the reciprocal of the length: fog from 100 to 300 gives 1 / 200 = 0.005. Without a
  // length it is 0, which avoids dividing by zero.
  program.set("fogRange", Vec2(environment.fogStart, fogLength > 0 ? 1 / fogLength : 0));
  // Reads the shadow map slightly above the surface, or the surface would cast a shadow on itself.
  program.set("shadowLift", 1.5f * shadows.texelSize());
}

}  // namespace

MeshPainter::MeshPainter(const GlScreen& screen, GlResources& resources, DrawStatistics& statistics)
    : screen_(screen), resources_(resources), batches_(resources, statistics) {}

void MeshPainter::fitShadowMap(const View& view, ShadowMap& shadows) {
  if (view.environment.sun.shadows) shadows.fitTo(view, heightsOf(view));
}

// Finds the lowest and highest world position of what the view shows, piece by piece, so that
// parts of a landscape outside the picture don't widen the range. With nothing visible, the
// initial Heights are returned.
Heights MeshPainter::heightsOf(const View& view) {
  Heights heights;
  for (const MeshDraw& draw : view.meshes) {
    const GlResources::MeshBuffers& mesh = resources_.mesh(*draw.mesh);
    const Mat4 toClip = view.toClip * view.toCamera * draw.placement;
    if (std::size_t(draw.part) >= mesh.parts.size() || !isInPicture(draw.mesh->bounds(), toClip)) continue;
    const Vec4 height = glm::row(draw.placement, 1);
    for (const GlResources::MeshBuffers::Piece& piece : mesh.parts[draw.part]) {
      if (!isInPicture(piece.bounds, toClip)) continue;
      const float middle = glm::dot(height, Vec4(piece.bounds.centre(), 1));
      // Half the height of the box after it has been placed. Absolute values make each side add to
      // it, however the mesh is turned. A box 4 high with its centre at 5, moved up by 10, reaches
      // from 13 to 17.
      const float half = glm::dot(glm::abs(Vec3(height)), piece.bounds.size()) / 2;
      heights = {std::min(heights.lowest, middle - half), std::max(heights.highest, middle + half)};
    }
  }
  return heights;
}

void MeshPainter::drawScene(const View& view, const MeshDraws& meshes, unsigned frame, Rect part,
                            const ShadowMap& shadows) {
  if (view.environment.sun.shadows) {
    shadows.clear();
    drawShadows(meshes, shadows);
  }
  // Bound only now, because drawing the shadows binds the shadow map instead.
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  clear(view, part);
  draw(view, meshes, part, shadows);
}

// Draws the depth of the meshes as the sun sees them, and returns those that were drawn.
MeshDraws MeshPainter::drawShadows(const MeshDraws& meshes, const ShadowMap& shadows) {
  const Mat4& worldToClip = shadows.worldToClip();
  MeshDraws casters;
  std::ranges::copy_if(meshes, std::back_inserter(casters), [&](const MeshDraw* draw) {
    // Tests against the shadow map's area and not the view's, because a mesh outside the picture
    // can still cast a shadow into it.
    return castsShadow(*draw) && isInPicture(draw->mesh->bounds(), worldToClip * draw->placement);
  });

  shadows.bind();
  glEnable(GL_DEPTH_TEST);
  glEnable(GL_POLYGON_OFFSET_FILL);
  // Pushes the stored depth slightly away from the sun, more on steep surfaces, so that these
  // don't shadow themselves.
  glPolygonOffset(1.5f, 4);
  GlProgram& depthOnly = program("#define DEPTH_ONLY\n");
  depthOnly.use();
  depthOnly.set("worldToClip", worldToClip);
  // The matrix only matters for the order of transparent meshes, and the casters are all opaque.
  for (const MeshBatch& batch : batches_.sort(casters, Mat4(1))) {
    enable(GL_CULL_FACE, cullsBackFaces(*batch.draw->material));
    batches_.draw(batch, worldToClip);
  }
  glDisable(GL_CULL_FACE);
  glDisable(GL_POLYGON_OFFSET_FILL);
  return casters;
}

void MeshPainter::clear(const View& view, Rect part) const {
  // A view without a clear colour starts out transparent, so that what lies below it can show
  // through when it is blended.
  screen_.clear(part, view.clear.value_or(Colour{0, 0, 0, 0}),
                GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void MeshPainter::draw(const View& view, const MeshDraws& meshes, Rect part, const ShadowMap& shadows) {
  const Mat4 toPart = worldToPart(view, part);
  MeshDraws seen;
  std::ranges::copy_if(meshes, std::back_inserter(seen), [&](const MeshDraw* draw) {
    return isInPicture(draw->mesh->bounds(), worldToClipFor(*draw->material, toPart) * draw->placement);
  });

  // The viewport stays that of the whole view and the scissor limits drawing to the part, so the
  // projection doesn't depend on the part.
  screen_.setViewport(view.pixels);
  screen_.setScissor(part);
  glEnable(GL_DEPTH_TEST);
  glActiveTexture(GL_TEXTURE1);
  glBindTexture(GL_TEXTURE_2D, shadows.texture());
  // Leaves unit 0 active, because setMaterial binds and uploads textures on the active unit. On
  // unit 1 they would replace the shadow map.
  glActiveTexture(GL_TEXTURE0);
  const GlProgram* current = nullptr;
  for (const MeshBatch& batch : batches_.sort(std::move(seen), view.toCamera)) {
    const Material& material = *batch.draw->material;
    GlProgram& program = programFor(material, view.environment);
    // The view's uniforms belong to a program, so they are set again only when the program changes
    // between batches.
    if (&program != current) {
      program.use();
      setViewUniforms(program, view, shadows);
      current = &program;
    }
    setMaterial(program, material);
    batches_.draw(batch, worldToClipFor(material, toPart));
  }
  // Transparent materials turn depth writing off, and glClear would then leave the depth buffer as
  // it is in the next view.
  glDepthMask(GL_TRUE);
  for (const GLenum state : {GL_CULL_FACE, GL_POLYGON_OFFSET_FILL, GL_STENCIL_TEST}) glDisable(state);
}

// Creates a program only for defines that haven't been asked for yet.
GlProgram& MeshPainter::program(const std::string& defines) {
  return programs_.try_emplace(defines, shaders::MeshVertexSource, shaders::MeshFragmentSource, defines).first->second;
}

// The defines are also the key in programs_, so they are always added in the same order.
GlProgram& MeshPainter::programFor(const Material& material, const Environment& environment) {
  std::string defines;
  if (material.shader == Shader::Lit) defines += "#define LIT\n";
  if (material.shader == Shader::Lit && environment.sun.shadows) defines += "#define SHADOWED\n";
  if (material.shader == Shader::FlatShadow) defines += "#define FLAT_SHADOW\n";
  if (material.texture) defines += "#define TEXTURED\n";
  if (environment.fogEnd > environment.fogStart) defines += "#define FOG\n";
  return program(defines);
}

// Sets each state either way, on or off, because the previous batch may have left another value.
void MeshPainter::setMaterial(GlProgram& program, const Material& material) {
  program.set("materialColour", Vec4(material.colour.r, material.colour.g, material.colour.b, material.colour.a));
  program.set("textureWindow", Vec4(material.textureOffset, material.textureScale));
  program.set("glow", material.glow);
  if (material.texture) glBindTexture(GL_TEXTURE_2D, resources_.texture(material.texture.get()));

  const bool isOpaque = material.blend == Blend::Opaque;
  enable(GL_BLEND, !isOpaque);
  // Transparent meshes are still hidden by opaque ones in front, but don't hide what is drawn
  // after them.
  glDepthMask(isOpaque);
  enable(GL_CULL_FACE, cullsBackFaces(material));

  // Flat shadows use the stencil buffer, so that overlapping ones don't get darker. The polygon offset lifts them just
  // above the ground.
  const bool isFlatShadow = material.shader == Shader::FlatShadow;
  if (isFlatShadow) program.set("worldToShadow", worldToShadow(material));
  enable(GL_STENCIL_TEST, isFlatShadow);
  // Draws only where the stencil value is still 0 and then raises it, so a second flat shadow
  // fails on the same pixel.
  glStencilFunc(GL_EQUAL, 0, 0xff);
  glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
  enable(GL_POLYGON_OFFSET_FILL, isFlatShadow);
  // Negative values pull the surface towards the viewer, the opposite of the offset in
  // drawShadows.
  glPolygonOffset(-1, -2);
}

}  // namespace talvora
