/*
 * Keeps copies of textures and meshes on the graphics card, keyed by id, and brings them up to
 * date when a caller asks for them. A texture's first request uploads the whole picture, and later
 * ones only the patches added since; a mesh is uploaded again when its version differs from the
 * stored one. On the way, pixels are premultiplied and triangles are regrouped into compact pieces
 * with bounds, which lets MeshBatches skip the ones outside the picture. Each request stamps its
 * entry with the current frame number, and endFrame erases entries by these stamps.
 */
#include "engine/visual/gl/GlResources.hpp"

#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <cstddef>

#include "engine/visual/Frame.hpp"

namespace talvora {
namespace {

constexpr std::size_t TrianglesOfAPiece = 500;
constexpr int RowsOfAStrip = 64;

// The layout of a vertex in the buffer. GlResources::upload describes it to OpenGL field by field,
// so the two must change together.
struct PackedVertex {
  Vec3 position, normal;
  Vec2 uv;
  std::uint32_t colour;
};

// Copies the part row by row, then multiplies the colours by alpha. Adding 127 rounds to the
// nearest value: colour 200 with alpha 128 gives (25600 + 127) / 255 = 100.
std::vector<std::uint8_t> premultipliedPixels(const Picture& picture, const Texture::Patch& part) {
  std::vector<std::uint8_t> bytes;
  bytes.reserve(std::size_t(part.width) * part.height * 4);
  for (int y = part.y; y < part.y + part.height; ++y) {
    const std::uint8_t* row = picture.pixel(part.x, y);
    bytes.insert(bytes.end(), row, row + std::ptrdiff_t(part.width) * 4);
  }
  for (std::size_t i = 0; i < bytes.size(); i += 4) {
    const unsigned alpha = bytes[i + 3];
    if (alpha == 255) continue;
    for (int c = 0; c < 3; ++c) bytes[i + c] = std::uint8_t((bytes[i + c] * alpha + 127) / 255);
  }
  return bytes;
}

using Triangle = std::array<std::uint32_t, 3>;

// Splits the triangles in [first, last) into pieces of at most TrianglesOfAPiece. Repeatedly divides them into two
// equal groups, along the longer horizontal side of their bounding box.
void addPieces(std::vector<GlResources::MeshBuffers::Piece>& pieces, const Mesh& mesh, std::vector<Triangle>& triangles,
               std::size_t first, std::size_t last) {
  // A part without triangles gets no pieces. The bounds below need at least one triangle to start
  // from.
  if (first == last) return;
  const auto corner = [&](std::uint32_t index) { return mesh.vertices()[index].position; };
  Bounds bounds{corner(triangles[first][0]), corner(triangles[first][0])};
  for (std::size_t i = first; i < last; ++i) {
    for (const std::uint32_t index : triangles[i])
      bounds = {glm::min(bounds.min, corner(index)), glm::max(bounds.max, corner(index))};
  }
  const auto at = [&](std::size_t i) { return triangles.begin() + std::ptrdiff_t(i); };
  if (last - first <= TrianglesOfAPiece) {
    std::sort(at(first), at(last));  // in vertex order, which lets OpenGL reuse transformed vertices
    // Pieces count indices, not triangles: triangles 500 to 900 become start 1500 and count 1200.
    return pieces.push_back({first * 3, int(last - first) * 3, bounds});
  }
  const Vec3 size = bounds.size();
  const int axis = size.x > size.z ? 0 : 2;
  const std::size_t middle = (first + last) / 2;
  // A full sort isn't needed, only that no triangle in the first half lies beyond one in the
  // second, judged by first corners. For example, 1200 triangles are split into 600 and 600, then
  // into four pieces of 300.
  std::nth_element(at(first), at(middle), at(last),
                   [&](const Triangle& a, const Triangle& b) { return corner(a[0])[axis] < corner(b[0])[axis]; });
  addPieces(pieces, mesh, triangles, first, middle);
  addPieces(pieces, mesh, triangles, middle, last);
}

// Uploads the pixels in strips, because converting a large picture at once is slow.
void uploadPixels(const Picture& picture, const Texture::Patch& part) {
  // The last strip may be shorter: 150 rows are uploaded as 64, 64 and 22.
  for (int y = part.y; y < part.y + part.height; y += RowsOfAStrip) {
    const int height = std::min(RowsOfAStrip, part.y + part.height - y);
    const std::vector<std::uint8_t> bytes = premultipliedPixels(picture, {part.x, y, part.width, height});
    glTexSubImage2D(GL_TEXTURE_2D, 0, part.x, y, part.width, height, GL_RGBA, GL_UNSIGNED_BYTE, bytes.data());
  }
}

}  // namespace

GlResources::GlResources() {
  const std::uint32_t pixel = 0xffffffff;
  glBindTexture(GL_TEXTURE_2D, white_);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
  // The default minifying filter needs mipmaps. Without this call the texture would be incomplete,
  // as it has only one level.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
}

unsigned GlResources::texture(const Texture* texture) {
  if (!texture || texture->size() == Vec2(0)) return white_;
  const auto [found, isNew] = textures_.try_emplace(texture->id());
  TextureEntry& entry = found->second;
  // Stamps the entry even if nothing is uploaded, or endFrame would erase textures that are still
  // in use.
  entry.lastUse = frame_;
  const std::vector<Texture::Patch>& patches = texture->patches();
  if (isNew) {
    glBindTexture(GL_TEXTURE_2D, entry.name);
    upload(*texture);
    texture->releasePixels();
  } else if (entry.patches < patches.size()) {
    glBindTexture(GL_TEXTURE_2D, entry.name);
    // Patches are only expected to be appended. If 3 of 5 have been uploaded, this uploads those
    // at 3 and 4.
    for (std::size_t i = entry.patches; i < patches.size(); ++i) uploadPatch(texture->picture(), patches[i]);
  }
  // Also right for a new texture: the whole picture has just been uploaded, so the patches so far
  // count as done.
  entry.patches = patches.size();
  return entry.name;
}

// Fills the texture that is currently bound, so the caller must bind it first. The same holds for
// uploadPatch.
void GlResources::upload(const Texture& texture) {
  const Picture& picture = texture.picture();
  // Textures that have been changed, such as those for letters, get no mipmaps: they would have to be computed again
  // after each change.
  const bool hasMipmaps = texture.patches().empty();
  const GLint edge = texture.repeats() ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasMipmaps ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
  // Set the filters before this call, because they determine whether the driver allocates memory for mipmaps.
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, picture.width(), picture.height(), 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  uploadPixels(picture, {0, 0, picture.width(), picture.height()});
  if (hasMipmaps) glGenerateMipmap(GL_TEXTURE_2D);
}

void GlResources::uploadPatch(const Picture& picture, const Texture::Patch& patch) {
  uploadPixels(picture, patch);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);  // the mipmaps are out of date
}

// The reference stays valid when other meshes are added, because an unordered_map doesn't move its
// elements, but not after endFrame has erased the entry. A new entry has version 0, so the first
// upload relies on the mesh having a different version.
const GlResources::MeshBuffers& GlResources::mesh(const Mesh& mesh) {
  MeshEntry& entry = meshes_[mesh.id()];
  entry.lastUse = frame_;
  if (entry.version != mesh.version()) {
    upload(mesh, entry.buffers);
    entry.version = mesh.version();
  }
  return entry.buffers;
}

void GlResources::upload(const Mesh& mesh, MeshBuffers& buffers) {
  std::vector<PackedVertex> vertices;
  vertices.reserve(mesh.vertices().size());
  for (const MeshVertex& v : mesh.vertices()) vertices.push_back({v.position, v.normal, v.uv, packColour(v.colour)});

  std::vector<Triangle> triangles;
  buffers.parts.clear();
  for (const Mesh::Part& part : mesh.parts()) {
    // The parts share one index buffer, so the pieces of a part start where the triangles of the
    // previous part end.
    const std::size_t first = triangles.size();
    // Leaves out an incomplete triangle at the end: 8 indices give 2 triangles.
    for (std::size_t i = 0; i + 2 < part.size(); i += 3) triangles.push_back({part[i], part[i + 1], part[i + 2]});
    // Adds a list even for an empty part, to keep the positions equal to those in Mesh::parts. The
    // triangles are reordered in place, so they can be uploaded only after this loop.
    addPieces(buffers.parts.emplace_back(), mesh, triangles, first, triangles.size());
  }

  // Bind the vertex array first: it records the index buffer and the attributes that are set while
  // it is bound.
  glBindVertexArray(buffers.array);
  glBindBuffer(GL_ARRAY_BUFFER, buffers.vertices);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(PackedVertex)), vertices.data(), GL_STATIC_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers.indices);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(triangles.size() * sizeof(Triangle)), triangles.data(),
               GL_STATIC_DRAW);
  const auto attribute = [](GLuint place, GLint count, GLenum type, std::size_t at) {
    glEnableVertexAttribArray(place);
    // Bytes are normalized, so a colour value of 255 reaches the shader as 1.0. Places 0 to 3 are
    // used here; MeshBatches::bind uses 4 to 7 of the same vertex array.
    glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(PackedVertex), offset(at));
  };
  attribute(0, 3, GL_FLOAT, offsetof(PackedVertex, position));
  attribute(1, 3, GL_FLOAT, offsetof(PackedVertex, normal));
  attribute(2, 2, GL_FLOAT, offsetof(PackedVertex, uv));
  attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(PackedVertex, colour));
}

// Looks for old entries only once in FramesKept frames, so they live somewhat longer than that.
// One last used in frame 100 is 500 frames old at the check in frame 600 and stays; in frame 1200
// it is 1100 frames old and goes.
void GlResources::endFrame() {
  if (++frame_ % FramesKept != 0) return;
  const auto isOld = [this](const auto& item) { return frame_ - item.second.lastUse > FramesKept; };
  std::erase_if(textures_, isOld);
  std::erase_if(meshes_, isOld);
}

}  // namespace talvora
