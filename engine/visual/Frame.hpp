#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/visual/Material.hpp"
#include "engine/visual/Mesh.hpp"

namespace talvora {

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
  std::uint32_t colour;  // from packColour()
};

std::uint32_t packColour(Colour colour);

// Limits shapes to the opaque part of a sprite or, if `hole` is set, to everything around it. `area` is in screen
// pixels.
struct Mask {
  Sprite sprite;  // if empty, the mask is a rectangle
  Rect area;
  bool hole = false;
  // The size of each corner, as a fraction of the area's size. Each corner shows a quarter of the sprite. Between the
  // corners, the middle of the sprite is stretched.
  Vec2 corner{0.5f};
  bool operator==(const Mask& other) const;
};

// Triangles with the same texture and settings: sprites, letters, particles, trails or lines.
struct ShapeDraw {
  TexturePtr texture;  // null for a plain colour
  Blend blend = Blend::Alpha;
  std::optional<Rect> clip;  // in screen pixels
  std::optional<Mask> mask;
  std::uint32_t firstIndex = 0, indexCount = 0;
};

struct Sun {
  Vec3 direction{-0.4f, -0.8f, 0.45f};  // in which the light travels
  Colour colour{1, 0.9f, 0.7f};
  float strength = 1.15f;
  bool shadows = true;
  bool operator==(const Sun&) const = default;
};

struct Environment {
  Sun sun;
  Colour sky{0.46f, 0.55f, 0.74f}, ground{0.46f, 0.41f, 0.43f};  // ambient light from above and below
  Colour fog{0.74f, 0.87f, 0.96f};
  float fogStart = 0, fogEnd = 0;  // distances from the camera; no fog if both are equal
  float shadowRange = 1000;        // maximum distance from the camera at which shadows are drawn
  bool operator==(const Environment&) const = default;
};

struct View {
  Rect pixels;                  // the view's position on the screen
  std::optional<Colour> clear;  // background; if empty, the previous views remain visible
  std::optional<Rect> clip;     // in screen pixels
  float opacity = 1;            // only used if the view has meshes
  Mat4 toCamera{1}, toClip{1};
  Vec3 eye{0};
  Environment environment;
  std::vector<MeshDraw> meshes;
  std::vector<ShapeDraw> shapes;  // drawn after the meshes, in this order; nearer meshes hide them
  std::vector<ShapeVertex> vertices;
  std::vector<std::uint32_t> indices;

  bool hidesAllBelow() const { return clear && clear->a == 1 && opacity == 1; }

  // Adds a quad. The corners are lower left, lower right, upper left and upper right.
  void addQuad(const ShapeDraw& state, const ShapeVertex (&corners)[4]);
  void addTriangles(const ShapeDraw& state, const std::vector<ShapeVertex>& vertices,
                    const std::vector<std::uint32_t>& indices);
};

// The views that make up a picture, in drawing order: first the game's world as seen by a camera, then the UI. A 3D
// model in the UI is a view of its own.
struct Frame {
  Vec2 screen{1280, 720};  // in pixels; positions are measured from the lower left
  std::vector<View> views;
};

}  // namespace talvora
