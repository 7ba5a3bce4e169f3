#include "pipeline/packer/sprites/Minimap.hpp"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "pipeline/packer/sprites/Canvas.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora::pipeline {

namespace {

constexpr int Side = 640;     // width and height of the minimap in pixels
constexpr int BlurReach = 2;  // in cells
constexpr char Beyond = ' ';  // letter for rock that reaches the map's edge; it isn't drawn, so the paper stays visible

std::vector<std::string> markOuterRock(GroundPlan plan) {
  const int depth = int(plan.rows.size()), width = int(plan.rows.front().size());
  for (bool hasChanged = true; hasChanged;) {
    hasChanged = false;
    for (int z = 0; z < depth; ++z) {
      for (int x = 0; x < width; ++x) {
        char& letter = plan.rows[std::size_t(depth - 1 - z)][std::size_t(x)];
        const auto isBeyond = [&](int dx, int dz) { return plan.letterAt(x + dx, z + dz, Beyond) == Beyond; };
        if (letter != MapGround::Rock) continue;
        if (!isBeyond(1, 0) && !isBeyond(-1, 0) && !isBeyond(0, 1) && !isBeyond(0, -1)) continue;
        letter = Beyond;
        hasChanged = true;
      }
    }
  }
  return plan.rows;
}

// All parts of a map that have the same kind of ground, such as rock. The outlines are smooth.
class Region {
 public:
  Region(const std::vector<std::string>& rows, char letter, float cellPixels)
      : cellPixels_(cellPixels), shares_(std::size_t(Side * Side)) {
    const int depth = int(rows.size()), width = int(rows.front().size());
    std::vector<float> across(std::size_t(depth * Side));  // blurred horizontally only
    for (int row = 0; row < depth; ++row) {
      const auto isIn = [&](int x) {
        return float(rows[std::size_t(row)][std::size_t(std::clamp(x, 0, width - 1))] == letter);
      };
      for (int x = 0; x < Side; ++x) across[row * Side + x] = blur(x, isIn);
    }
    for (int x = 0; x < Side; ++x) {
      const auto inRow = [&](int row) { return across[std::clamp(row, 0, depth - 1) * Side + x]; };
      for (int y = 0; y < Side; ++y) shares_[y * Side + x] = blur(y, inRow);
    }
  }

  // Returns the fraction of the cells around a pixel that belong to this region.
  float at(Vec2 pixel) const {
    const glm::ivec2 nearest = glm::clamp(glm::ivec2(pixel), 0, Side - 1);
    return shares_[nearest.y * Side + nearest.x];
  }

  // Returns the area where at() is at least `level`, extended by `further` pixels on all sides.
  Shape shape(float level, float further = 0) const {
    return {{Vec2(0), Vec2(Side)}, [=, this](Vec2 pixel) { return distance(pixel, level) - further; }};
  }
  Shape surroundingShape(float level) const {
    return {{Vec2(0), Vec2(Side)}, [=, this](Vec2 pixel) { return -distance(pixel, level); }};
  }

 private:
  float distance(Vec2 pixel, float level) const { return (level - at(pixel)) * 2 * cellPixels_; }

  template <class ValueOfCell>
  float blur(int pixel, ValueOfCell value) const {
    const float at = (float(pixel) + 0.5f) / cellPixels_;
    float sum = 0, all = 0;
    for (int cell = int(at) - BlurReach; cell <= int(at) + BlurReach; ++cell) {
      const float off = float(cell) + 0.5f - at, weight = std::exp(-off * off);
      sum += value(cell) * weight;
      all += weight;
    }
    return sum / all;
  }

  float cellPixels_;
  std::vector<float> shares_;  // for each pixel
};

Colour lighten(Colour colour, float amount) { return mix(colour, {1, 1, 1, 1}, amount); }
Colour darken(Colour colour, float amount) { return mix(colour, {0.12f, 0.07f, 0.06f, 1}, amount); }

ShapePaint flatPaint(Colour colour, float rim = 0) {
  return {.top = colour, .bottom = colour, .rimColour = darken(colour, 0.2f), .rim = rim};
}

// Returns the colours and effects that make an area look like a raised button with a thick lower edge.
ShapePaint raisedPaint(Colour colour) {
  return {.top = lighten(colour, 0.16f),
          .bottom = colour,
          .rimColour = darken(colour, 0.5f),
          .rim = 2,
          .lipColour = darken(colour, 0.28f),
          .lip = 5,
          .shadow = 5,
          .highlight = 0.6f};
}

const Picture& signIn(const MinimapArt& art, const std::string& name) {
  const auto found = art.find(name);
  if (found == art.end()) throw std::runtime_error("sprites/minimap.txt has no picture for " + name);
  return found->second;
}

struct Standing {
  Vec2 foot;  // position of the sign's lower edge, in pixels
  const Picture* sign;
};

// Adds copies of a sign, about `step` pixels apart, wherever `mayStand` returns true.
template <class MayStand>
void scatterSigns(std::vector<Standing>& signs, const Picture& sign, int step, MayStand mayStand) {
  for (int y = step / 2; y < Side; y += step) {
    for (int x = step / 2; x < Side; x += step) {
      const Vec2 uneven(std::sin(float(x * 7 + y * 13)), std::cos(float(x * 5 + y * 11)));
      const Vec2 foot = Vec2(x, y) + uneven * 0.35f * float(step);
      if (mayStand(foot)) signs.push_back({foot, &sign});
    }
  }
}

}  // namespace

Picture drawMinimap(const GroundPlan& plan, const GroundColours& colours, const MinimapArt& art,
                    const std::vector<MinimapThing>& things) {
  const float cellPixels = float(Side) / float(std::max(plan.rows.size(), plan.rows.front().size()));
  const std::vector<std::string> rows = markOuterRock(plan);
  const Region beyond(rows, Beyond, cellPixels), rock(rows, MapGround::Rock, cellPixels),
      water(rows, MapGround::Water, cellPixels), road(rows, MapGround::Road, cellPixels);

  Canvas canvas(Side, Side);
  canvas.drawPicture(signIn(art, "Paper"), {Vec2(0), Vec2(Side)}, 0, 0, 1);
  canvas.paint(beyond.surroundingShape(0.5f), raisedPaint(colours.field));
  canvas.paint(road.shape(0.27f), flatPaint(colours.road, 1.5f));
  canvas.paint(water.shape(0.35f, 3), flatPaint(lighten(colours.shore, 0.3f), 1.5f));
  canvas.paint(water.shape(0.35f, -1), flatPaint(lighten(colours.water, 0.4f)));
  canvas.paint(water.shape(0.35f, -6), flatPaint(colours.water));
  canvas.paint(rock.shape(0.5f), raisedPaint(colours.rock));

  std::vector<Standing> signs;
  scatterSigns(signs, signIn(art, "Tuft"), 46,
               [&](Vec2 at) { return beyond.at(at) + rock.at(at) + water.at(at) + road.at(at) < 0.02f; });
  scatterSigns(signs, signIn(art, "Ripple"), 38, [&](Vec2 at) { return water.at(at) > 0.9f; });
  const Rect paper{Vec2(26), Vec2(Side - 52)};
  scatterSigns(signs, signIn(art, "Pines"), 26, [&](Vec2 at) { return paper.contains(at) && beyond.at(at) > 0.8f; });
  for (const auto& [place, sign] : things) {
    const Vec2 cell = (place - plan.southWest) / plan.cellSize;
    signs.push_back({{cell.x * cellPixels, Side - cell.y * cellPixels}, sign});
  }
  std::ranges::stable_sort(signs, {}, [](const Standing& sign) { return sign.foot.y; });  // from back to front
  for (const auto& [foot, sign] : signs) {
    const Vec2 size(sign->width(), sign->height());
    canvas.drawPicture(*sign, {glm::round(foot - size * Vec2(0.5f, 0.85f)), size}, 0, 0, 1);
  }
  return canvas.toPicture();
}

}  // namespace talvora::pipeline
