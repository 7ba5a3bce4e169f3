#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/visual/Material.hpp"
#include "engine/visual/Mesh.hpp"

namespace talvora {

// Everything that one picture on the screen is made of, as plain data: views, drawn in order. The world is a view
// through a camera, the UI is a flat one, and a 3D model inside the UI is a view between two flat ones.

struct MeshDraw {
  MeshPtr mesh;
  int part = 0;
  std::shared_ptr<const Material> material;
  Mat4 placement{1};
  Colour tint;
  bool castsShadow = true;
};

struct ShapeVertex {
  Vec3 position;
  Vec2 uv;
  std::uint32_t colour;  // see packed()
};

std::uint32_t packed(Colour colour);

// A picture whose alpha shows or, as a hole, hides what is drawn over it. In screen pixels.
struct Mask {
  Sprite sprite;  // none: all of the area
  Rect area;
  bool hole = false;
  Vec2 corner{0.5f};  // the share of the area that each quarter of the sprite takes; the rest is as its middle
  bool operator==(const Mask& other) const;
};

// Triangles of sprites, letters, particles, trails and lines that share a texture and a state.
struct ShapeDraw {
  TexturePtr texture;  // none: plain colour
  Blend blend = Blend::Alpha;
  std::optional<Rect> clip;  // in screen pixels
  std::optional<Mask> mask;
  std::uint32_t firstIndex = 0, indexCount = 0;
};

struct Sun {
  Vec3 direction{-0.4f, -0.8f, 0.45f};  // the way the light goes
  Colour colour{1, 0.9f, 0.7f};
  float strength = 1.15f;
  bool shadows = true;
  bool operator==(const Sun&) const = default;
};

struct Environment {
  Sun sun;
  Colour sky{0.46f, 0.55f, 0.74f}, ground{0.46f, 0.41f, 0.43f};  // the light from above and from below
  Colour fog{0.74f, 0.87f, 0.96f};
  float fogStart = 0, fogEnd = 0;  // distances from the camera; no fog where they are equal
  float shadowRange = 1000;        // nothing is shadowed beyond this distance from the camera
  bool operator==(const Environment&) const = default;
};

struct View {
  Rect pixels;                  // its place on the screen
  std::optional<Colour> clear;  // painted first; none: over what is there
  std::optional<Rect> clip;     // in screen pixels; for views with meshes
  float opacity = 1;            // likewise
  Mat4 toCamera{1}, toClip{1};
  Vec3 eye{0};
  Environment environment;
  std::vector<MeshDraw> meshes;
  std::vector<ShapeDraw> shapes;  // drawn after the meshes, in this order; nearer meshes hide them
  std::vector<ShapeVertex> vertices;
  std::vector<std::uint32_t> indices;

  bool hidesAllBelow() const { return clear && clear->a == 1 && opacity == 1; }

  // Adds a quad (lower left, lower right, upper left, upper right) to the last shape, or to a new one where the
  // state differs.
  void addQuad(const ShapeDraw& state, const ShapeVertex (&corners)[4]);
  void addTriangles(const ShapeDraw& state, const std::vector<ShapeVertex>& vertices,
                    const std::vector<std::uint32_t>& indices);
};

struct Frame {
  Vec2 screen{1280, 720};  // in pixels, counted from the lower left
  std::vector<View> views;
};

}  // namespace talvora
