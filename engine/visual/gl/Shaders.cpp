/*
 * Holds the GLSL text of two shader pairs, one for meshes and one for shapes. The #define lines
 * passed at compile time pick a variant. Attribute locations and uniform names must match what the
 * painters set. Both fragment shaders expect premultiplied textures and write premultiplied
 * colours.
 */
#include "engine/visual/gl/Shaders.hpp"

namespace talvora::shaders {

// Lighting is computed in linear space. Colours are converted to it by squaring, and back by a square root, which is
// close to sRGB and much faster. As much as possible is computed per vertex, because each pixel is expensive if OpenGL
// runs in software.
const std::string_view MeshVertexSource = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 texCoord;
layout(location = 3) in vec4 colour;
layout(location = 4) in vec4 row0;
layout(location = 5) in vec4 row1;
layout(location = 6) in vec4 row2;
layout(location = 7) in vec4 tint;

uniform mat4 worldToClip;
uniform mat4 worldToShadow;
uniform mat4 worldToShadowMap;
uniform vec4 cameraDepth;
uniform vec4 materialColour;
uniform vec4 textureWindow;
uniform float glow;
uniform vec3 sunDirection, sunColour, skyColour, groundColour;
uniform vec2 fogRange;
uniform float shadowLift;

out vec4 shade;     // colour without sunlight
out vec3 sunlight;  // added where the sun shines
out vec3 shadowCoord;
out vec2 uv;
out float fog;

void main() {
  vec4 local = vec4(position, 1);
  vec4 world = vec4(dot(row0, local), dot(row1, local), dot(row2, local), 1);
#ifdef FLAT_SHADOW
  world = worldToShadow * world;
#endif
  gl_Position = worldToClip * world;
#ifdef DEPTH_ONLY
  gl_Position.z = max(gl_Position.z, -gl_Position.w);
#else
  shade = colour * materialColour * tint;
  shade.rgb *= shade.rgb;
  uv = textureWindow.xy + texCoord * textureWindow.zw;
  uv.y = 1 - uv.y;
  fog = (dot(cameraDepth, world) - fogRange.x) * fogRange.y;
#ifdef LIT
  // Uses the cofactor matrix, because normals must stay perpendicular if the mesh is stretched.
  mat3 turn = transpose(mat3(row0.xyz, row1.xyz, row2.xyz));
  vec3 n = normal.x * cross(turn[1], turn[2]) + normal.y * cross(turn[2], turn[0]) + normal.z * cross(turn[0], turn[1]);
  n = normalize(n) * sign(dot(turn[0], cross(turn[1], turn[2])));
  float facing = -dot(n, sunDirection);
  sunlight = shade.rgb * sunColour * max(0, (facing + 0.15) / 1.15);
  shade.rgb *= mix(groundColour, skyColour, n.y * 0.5 + 0.5) + glow;
#ifdef SHADOWED
  shadowCoord = (worldToShadowMap * vec4(world.xyz + n * shadowLift, 1)).xyz;
#else
  shade.rgb += sunlight;
#endif
#endif
#endif
}
)";

// SHADOWED needs LIT too, because the vertex shader writes sunlight and shadowCoord inside its LIT
// block. The texel is divided by its alpha before squaring, or the alpha in it would be squared as
// well: 0.25 at alpha 0.5 becomes 0.5, then 0.25 in linear space. The floor of 0.004 avoids a
// division by zero. Fog is mixed in before the square root, so fogColour must be linear.
const std::string_view MeshFragmentSource = R"(
#ifdef DEPTH_ONLY
void main() {}
#else
uniform sampler2D picture;
uniform sampler2DShadow shadowMap;
uniform vec3 fogColour;

in vec4 shade;
in vec3 sunlight;
in vec3 shadowCoord;
in vec2 uv;
in float fog;
out vec4 result;

void main() {
  vec4 colour = shade;
#ifdef SHADOWED
  colour.rgb += sunlight * texture(shadowMap, shadowCoord);
#endif
#ifdef TEXTURED
  vec4 texel = texture(picture, uv);
  texel.rgb /= max(texel.a, 0.004);
  colour *= vec4(texel.rgb * texel.rgb, texel.a);
#endif
#ifdef FOG
  colour.rgb = mix(colour.rgb, fogColour, clamp(fog, 0, 1));
#endif
  colour.rgb = sqrt(colour.rgb);
  result = vec4(colour.rgb * colour.a, colour.a);
}
#endif
)";

const std::string_view ShapeVertexSource = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texCoord;
layout(location = 2) in vec4 colour;
uniform mat4 worldToClip;
uniform float coverage;
out vec2 uv;
out vec4 tint;

void main() {
  gl_Position = worldToClip * vec4(position, 1);
  uv = texCoord;
  // Premultiplied, so that all shapes blend in the same way. Additive shapes have a coverage of 0.
  tint = vec4(colour.rgb * colour.a, colour.a * coverage);
}
)";

// shown() keeps the mask picture's corners and stretches its centre lines between them. With a
// maskCorner of 0.25, a place of 0.125 reads the picture at 0.25, places from 0.25 to 0.75 read it
// at 0.5, and 0.9 reads it at 0.8. Outside the area alpha is 0, so a mask hides what is there,
// while a hole, which inverts alpha, leaves it visible.
const std::string_view ShapeFragmentSource = R"(
uniform sampler2D picture;
in vec2 uv;
in vec4 tint;
out vec4 result;

#ifdef MASKED
uniform sampler2D maskPicture;
uniform vec4 maskArea;
uniform vec4 maskWindow;
uniform vec4 maskCorner;
uniform float maskHole;

float shown() {
  vec2 place = (gl_FragCoord.xy - maskArea.xy) / maskArea.zw;
  bool inside = all(greaterThanEqual(place, vec2(0))) && all(lessThanEqual(place, vec2(1)));
  vec2 fromEdge = min(min(place, 1 - place) / maskCorner.xy, 1) * 0.5;
  place = mix(fromEdge, 1 - fromEdge, step(0.5, place));
  float alpha = inside ? texture(maskPicture, maskWindow.xy + place * maskWindow.zw).a : 0.0;
  return mix(alpha, 1 - alpha, maskHole);
}
#endif

void main() {
  result = texture(picture, uv) * tint;
#ifdef MASKED
  result *= shown();
#endif
}
)";

}  // namespace talvora::shaders
