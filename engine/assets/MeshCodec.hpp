#pragma once

#include <string>
#include <string_view>

namespace talvora {

class Mesh;

// A mesh in 17 bytes a vertex: places to a 65535th of its size, normals and colours to a byte.
std::string encodeMesh(const Mesh& mesh);
// Throws std::runtime_error for damaged data.
Mesh decodeMesh(std::string_view bytes);

}  // namespace talvora
