#pragma once

#include <string_view>

namespace talvora::shaders {

// For meshes. Variants: LIT, SHADOWED, TEXTURED, FOG, FLAT_SHADOW, DEPTH_ONLY.
extern const std::string_view MeshVertexSource, MeshFragmentSource;
// For sprites, letters, particles, trails and lines. Variant: MASKED.
extern const std::string_view ShapeVertexSource, ShapeFragmentSource;

}  // namespace talvora::shaders
