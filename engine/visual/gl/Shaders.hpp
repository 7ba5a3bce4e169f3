#pragma once

#include <string_view>

namespace talvora::shaders {

// The shaders for meshes. Define LIT, SHADOWED, TEXTURED, FOG, FLAT_SHADOW or DEPTH_ONLY to compile a variant.
extern const std::string_view MeshVertexSource, MeshFragmentSource;
// The shaders for sprites, letters, particles, trails and lines. Define MASKED to apply a mask.
extern const std::string_view ShapeVertexSource, ShapeFragmentSource;

}  // namespace talvora::shaders
