#pragma once

#include <string_view>

namespace talvora::shaders {

// Meshes. Variants: LIT, SHADOWED, TEXTURED, FOG, FLAT_SHADOW, DEPTH_ONLY.
extern const std::string_view MeshVertexSource, MeshFragmentSource;
// Sprites, letters, particles, trails, lines. Variants: MASKED.
extern const std::string_view ShapeVertexSource, ShapeFragmentSource;

}  // namespace talvora::shaders
