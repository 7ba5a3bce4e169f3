#pragma once

#include <string>
#include <string_view>

namespace talvora {

class Mesh;

// A mesh in 17 bytes a vertex and, up to 65535 vertices, 6 a triangle: places to a 65535th of its size, normals and
// colours to a byte.
std::string encodeMesh(const Mesh& mesh);
// Throws std::runtime_error for damaged data.
Mesh decodeMesh(std::string_view bytes);

}  // namespace talvora
