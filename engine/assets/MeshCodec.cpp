/*
 * Converts a mesh to a compact byte string and back. pack() maps a number from a known range to an
 * unsigned integer and unpack() maps it back; the bounds are stored first because positions are
 * relative to them. encodeMesh() and decodeMesh() must handle the same fields in the same order,
 * as the data carries no field names. Counts are compared with the remaining bytes before memory
 * is allocated for them.
 */
#include "engine/assets/MeshCodec.hpp"

#include <algorithm>
#include <cmath>

#include "engine/assets/ByteReader.hpp"
#include "engine/visual/Mesh.hpp"

namespace talvora {

namespace {

// Three 16-bit positions, three 8-bit normal parts, two 16-bit texture coordinates and four 8-bit
// colour parts make 17 bytes. A change to the stored vertex must change this sum too.
constexpr std::size_t VertexSize = 3 * 2 + 3 + 2 * 2 + 4;

template <class Stored>
Stored pack(float value, float low, float high) {
  constexpr float Max = std::numeric_limits<Stored>::max();
  // Values outside the range are clamped, and an empty range gives 0 instead of a division by
  // zero. In 8 bits, a normal part of 0 between -1 and 1 becomes 127.5, is rounded to 128 and is
  // read back as about 0.004.
  return high > low ? static_cast<Stored>(std::lround(std::clamp((value - low) / (high - low), 0.0f, 1.0f) * Max)) : 0;
}
template <class Stored>
float unpack(Stored value, float low, float high) {
  return low + (high - low) * static_cast<float>(value) / static_cast<float>(std::numeric_limits<Stored>::max());
}

// Writes the vertex indices of a part. `Index` is the smallest type that can hold them.
template <class Index>
void writePart(ByteWriter& out, const Mesh::Part& part) {
  for (const std::uint32_t index : part) out.write(static_cast<Index>(index));
}
template <class Index>
Mesh::Part readPart(ByteReader& in, std::uint32_t vertexCount) {
  const auto indexCount = in.read<std::uint32_t>();
  if (indexCount % 3 != 0 || indexCount > in.rest().size() / sizeof(Index))
    throw std::runtime_error("triangles are missing");
  Mesh::Part part(indexCount);
  for (std::uint32_t& index : part) {
    index = in.read<Index>();
    if (index >= vertexCount) throw std::runtime_error("a triangle refers to a missing vertex");
  }
  return part;
}
constexpr bool usesShortIndices(std::size_t vertexCount) {
  // The index width isn't stored. Both directions derive it from the vertex count, so moving this
  // limit would misread meshes that are already stored.
  return vertexCount <= std::numeric_limits<std::uint16_t>::max();
}

}  // namespace

std::string encodeMesh(const Mesh& mesh) {
  const Bounds& bounds = mesh.bounds();
  ByteWriter out;
  for (int i = 0; i < 3; ++i) out.write(bounds.min[i]).write(bounds.max[i]);
  out.write(static_cast<std::uint32_t>(mesh.vertices().size()));
  for (const MeshVertex& vertex : mesh.vertices()) {
    for (int i = 0; i < 3; ++i) out.write(pack<std::uint16_t>(vertex.position[i], bounds.min[i], bounds.max[i]));
    for (int i = 0; i < 3; ++i) out.write(pack<std::uint8_t>(vertex.normal[i], -1, 1));
    for (int i = 0; i < 2; ++i) out.write(pack<std::uint16_t>(vertex.uv[i], 0, 1));
    const Colour& colour = vertex.colour;
    for (const float part : {colour.r, colour.g, colour.b, colour.a}) out.write(pack<std::uint8_t>(part, 0, 1));
  }
  out.write(static_cast<std::uint32_t>(mesh.parts().size()));
  for (const Mesh::Part& part : mesh.parts()) {
    out.write(static_cast<std::uint32_t>(part.size()));
    usesShortIndices(mesh.vertices().size()) ? writePart<std::uint16_t>(out, part)
                                             : writePart<std::uint32_t>(out, part);
  }
  return out.bytes();
}

Mesh decodeMesh(std::string_view bytes) {
  ByteReader in(bytes);
  Bounds bounds;
  for (int i = 0; i < 3; ++i) {
    bounds.min[i] = in.read<float>();
    bounds.max[i] = in.read<float>();
    // One test covers several cases: the difference isn't finite if either end is NaN or infinite,
    // or if the range overflows a float.
    if (!std::isfinite(bounds.max[i] - bounds.min[i])) throw std::runtime_error("its bounds are invalid");
  }
  const auto vertexCount = in.read<std::uint32_t>();
  if (vertexCount > in.rest().size() / VertexSize) throw std::runtime_error("vertices are missing");
  std::vector<MeshVertex> vertices(vertexCount);
  for (MeshVertex& vertex : vertices) {
    for (int i = 0; i < 3; ++i) vertex.position[i] = unpack(in.read<std::uint16_t>(), bounds.min[i], bounds.max[i]);
    for (int i = 0; i < 3; ++i) vertex.normal[i] = unpack(in.read<std::uint8_t>(), -1, 1);
    for (int i = 0; i < 2; ++i) vertex.uv[i] = unpack(in.read<std::uint16_t>(), 0, 1);
    Colour& colour = vertex.colour;
    for (float* part : {&colour.r, &colour.g, &colour.b, &colour.a}) *part = unpack(in.read<std::uint8_t>(), 0, 1);
  }
  const auto partCount = in.read<std::uint32_t>();
  // Each part needs at least the four bytes of its index count, even when it has no triangles.
  if (partCount > in.rest().size() / sizeof(std::uint32_t)) throw std::runtime_error("parts are missing");
  std::vector<Mesh::Part> parts(partCount);
  for (Mesh::Part& part : parts)
    part = usesShortIndices(vertexCount) ? readPart<std::uint16_t>(in, vertexCount)
                                         : readPart<std::uint32_t>(in, vertexCount);
  Mesh mesh;
  mesh.setVertices(std::move(vertices));
  mesh.setParts(std::move(parts));
  return mesh;
}

}  // namespace talvora
