#include "pipeline/packer/models/Terrain.hpp"

#include <algorithm>
#include <cmath>
#include <map>

#include "pipeline/world/SampleWorld.hpp"

namespace talvora::pipeline {

namespace {

constexpr int Margin = 12;  // cells beyond the drawing, like its edge
constexpr int Steps = 2;    // vertices along a cell
constexpr float WaterLevel = -0.7f;

// The same for the same place, from 0 to 1.
float noise(int x, int z) {
  std::uint32_t n = std::uint32_t(x) * 374761393u + std::uint32_t(z) * 668265263u;
  n = (n ^ n >> 13) * 1274126177u;
  return float((n ^ n >> 16) & 0xffff) / 65535;
}

class Landscape {
 public:
  Landscape(const GroundPlan& plan, const GroundColours& colours) : plan_(plan), colours_(colours) {
    width_ = int(plan.rows.front().size()), depth_ = int(plan.rows.size());
  }

  // All ground that touches a cell of one of these letters.
  Mesh mesh(std::string_view letters) {
    if (vertices_.empty()) makeVertices();
    std::vector<MeshVertex> used;
    std::map<std::uint32_t, std::uint32_t> places;
    Mesh::Part indices;
    const auto corner = [&](int x, int z) {
      const auto index = std::uint32_t(z * columns() + x);
      const auto [place, isNew] = places.try_emplace(index, std::uint32_t(used.size()));
      if (isNew) used.push_back(vertices_[index]);
      return place->second;
    };
    for (int z = 0; z + 1 < lines(); ++z) {
      for (int x = 0; x + 1 < columns(); ++x) {
        if (letters.find(letterAt(x / Steps - Margin, z / Steps - Margin)) == std::string_view::npos) continue;
        const std::uint32_t a = corner(x, z), b = corner(x, z + 1), c = corner(x + 1, z), d = corner(x + 1, z + 1);
        indices.insert(indices.end(), {a, b, c, c, b, d});
      }
    }
    return Mesh(std::move(used), std::move(indices));
  }

  Mesh water() const {
    const Vec2 size = Vec2(width_ + Margin * 2, depth_ + Margin * 2) * plan_.cellSize;
    const Vec2 middle = plan_.southWest + Vec2(width_, depth_) * plan_.cellSize * 0.5f;
    Mesh surface;
    Mat4 place(1);
    place[3] = Vec4(middle.x, WaterLevel, middle.y, 1);
    return surface.add(Mesh::plane(size, 1), place, colours_.water);
  }

 private:
  int columns() const { return (width_ + Margin * 2) * Steps + 1; }
  int lines() const { return (depth_ + Margin * 2) * Steps + 1; }

  // Cells are counted from the south-west.
  char letterAt(int x, int z) const {
    x = std::clamp(x, 0, width_ - 1), z = std::clamp(z, 0, depth_ - 1);
    return plan_.rows[std::size_t(depth_ - 1 - z)][std::size_t(x)];
  }

  float heightOf(char letter, int x, int z) const {
    if (letter == MapGround::kWater) return -2.2f;
    if (letter == MapGround::kRock) return plan_.cellSize * (0.35f + 0.45f * noise(x, z));
    return 0;
  }

  Colour colourOf(char letter) const {
    if (letter == MapGround::kWater) return colours_.shore;
    if (letter == MapGround::kRoad) return colours_.road;
    return letter == MapGround::kRock ? colours_.rock : colours_.field;
  }

  void makeVertices() {
    Mesh::Part indices;
    for (int z = 0; z < lines(); ++z) {
      for (int x = 0; x < columns(); ++x) vertices_.push_back(vertexAt(x, z));
    }
    for (int z = 0; z + 1 < lines(); ++z) {
      for (int x = 0; x + 1 < columns(); ++x) {
        const auto a = std::uint32_t(z * columns() + x), b = a + std::uint32_t(columns());
        indices.insert(indices.end(), {a, b, a + 1, a + 1, b, b + 1});
      }
    }
    Mesh whole(std::move(vertices_), std::move(indices));
    whole.recalculateNormals();
    vertices_ = whole.vertices();
  }

  // The mean of the four cells around a point half a cell away.
  MeshVertex vertexAt(int x, int z) const {
    const Vec2 cell = Vec2(x, z) / float(Steps) - float(Margin);
    float height = 0;
    Colour colour{0, 0, 0, 1};
    bool flat = true;
    for (const Vec2 off : {Vec2(-0.5f, -0.5f), Vec2(0.5f, -0.5f), Vec2(-0.5f, 0.5f), Vec2(0.5f, 0.5f)}) {
      const Vec2 at = glm::floor(cell + off * 0.98f);
      const char letter = letterAt(int(at.x), int(at.y));
      height += heightOf(letter, int(at.x), int(at.y)) / 4;
      const Colour part = colourOf(letter);
      colour = {colour.r + part.r / 4, colour.g + part.g / 4, colour.b + part.b / 4, 1};
      flat = flat && letter != MapGround::kRock;
    }
    const float light = 0.95f + 0.1f * noise(x / 2, z / 2);
    MeshVertex vertex;
    vertex.position = {plan_.southWest.x + cell.x * plan_.cellSize, flat ? std::min(height, 0.0f) : height,
                       plan_.southWest.y + cell.y * plan_.cellSize};
    vertex.colour = {std::min(colour.r * light, 1.0f), std::min(colour.g * light, 1.0f),
                     std::min(colour.b * light, 1.0f), 1};
    return vertex;
  }

  const GroundPlan& plan_;
  const GroundColours& colours_;
  int width_ = 0, depth_ = 0;
  std::vector<MeshVertex> vertices_;
};

}  // namespace

ModelSource::Model makeTerrain(const std::string& path, const GroundPlan& plan, const GroundColours& colours) {
  Landscape landscape(plan, colours);
  ModelSource::Model model{path, {}, "Terrain tag Terrain layer Terrain\n"};
  const auto add = [&](const std::string& name, Mesh mesh) {
    if (mesh.vertices().empty()) return;
    model.templateText += "  " + name + " tag Terrain layer Terrain\n";
    model.templateText += "    + MeshRenderer castsShadow false mesh " + path + "_" + name + "\n";
    if (name != "Sea") model.templateText += "    + Collider shape Mesh\n";
    model.meshes.push_back({path + "_" + name, std::move(mesh)});
  };
  add("Grass", landscape.mesh(".="));
  add("Rock", landscape.mesh("^"));
  add("Shore", landscape.mesh("~"));
  add("Sea", landscape.water());
  return model;
}

}  // namespace talvora::pipeline
