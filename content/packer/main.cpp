/*
 * Builds an atlas from all sprites and saves its first page over a plain green background as a
 * PNG. The first argument names the file of sprites, which may use the styles read just before it,
 * and the second names the picture.
 */
#include <fstream>
#include <iostream>
#include <sstream>

#include "content/packer/AtlasBuilder.hpp"
#include "content/packer/Lettering.hpp"

using namespace talvora;
static Outline load(const std::string& file) {
  std::ifstream in(file);
  std::stringstream text;
  text << in.rdbuf();
  return Outline::parse(text.str());
}
int main(int, char** argv) {
  try {
    Palette palette;
    palette.read(load("content/palette.txt"));
    SpriteSource source(palette);
    source.read(load("content/sprites/styles.txt"));
    source.read(load(argv[1]));
    Lettering lettering;
    std::vector<PaintedSprite> all;
    for (std::size_t i = 0; i < source.count(); ++i) all.push_back(source.paint(i, lettering));
    Atlas atlas = buildAtlas(all, 1024);
    Picture back(1024, atlas.pages[0].height(), {0.55f, 0.75f, 0.5f, 1});
    for (int y = 0; y < back.height(); ++y)
      for (int x = 0; x < 1024; ++x) {
        auto* p = atlas.pages[0].pixel(x, y);
        auto* b = back.pixel(x, y);
        // Alpha blending in whole numbers: 200 at alpha 128 over 100 gives 38300 / 255, so 150.
        for (int i = 0; i < 3; ++i) b[i] = (p[i] * p[3] + b[i] * (255 - p[3])) / 255;
      }
    back.savePng(argv[2]);
  } catch (const std::exception& e) {
    std::cerr << e.what() << "\n";
    return 1;
  }
}
