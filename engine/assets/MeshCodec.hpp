#pragma once

#include <string>
#include <string_view>

namespace talvora {

class Mesh;

// Stores a mesh in 17 bytes per vertex and 6 per triangle (12 if it has more than 65535 vertices). Positions are
// rounded to 16 bits, normals and colours to 8.
std::string encodeMesh(const Mesh& mesh);
// Throws std::runtime_error if the data is damaged.
Mesh decodeMesh(std::string_view bytes);

}  // namespace talvora
