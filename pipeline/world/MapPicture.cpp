#include "pipeline/world/MapPicture.hpp"

#include <cstdlib>
#include <set>

#include "pipeline/world/SourceText.hpp"

namespace talvora {

float MapFeature::setting(std::string_view name, float otherwise) const {
  const auto found = Settings.find(name);
  return found == Settings.end() ? otherwise : found->second;
}

namespace {

// The last one that was read.
void checkRow(const MapPicture& picture, Mistakes& mistakes) {
  const std::string& row = picture.Rows.back();
  if (row.size() != picture.Rows[0].size()) mistakes.add(picture.Place, "the row is not as long as the first");
  for (const char letter : std::set(row.begin(), row.end())) {
    if (!picture.Legend.contains(letter)) mistakes.add(picture.Place, std::string("no meaning for ") + letter);
  }
}

}  // namespace

MapPicture readMapPicture(const std::filesystem::path& file, Mistakes& mistakes) {
  MapPicture picture;
  picture.Place.File = "maps/" + file.filename().string();
  bool drawing = false;
  for (const SourceLine& line : readSourceLines(file)) {
    picture.Place.Line = line.Number;
    const std::vector<Cell> words = splitCells(line.Text);
    if (drawing) {
      picture.Rows.push_back(line.Text);
      checkRow(picture, mistakes);
    } else if (words[0].Text == "picture") {
      drawing = true;
    } else if (words.size() < 2) {
      mistakes.add(picture.Place, "a letter without a meaning");
    } else if (words[0].Text.size() > 1) {
      picture.Settings[words[0].Text] = words[1].Text;
    } else {
      MapFeature& feature = picture.Legend[words[0].Text[0]];
      feature.Kind = words[1].Text;
      feature.Name = words.size() > 2 ? words[2].Text : "";
      for (std::size_t at = 3; at + 1 < words.size(); at += 2) {
        if (words[at].Text == "target")
          feature.Target = words[at + 1].Text;
        else
          feature.Settings[words[at].Text] = std::strtof(words[at + 1].Text.c_str(), nullptr);
      }
    }
  }
  picture.Place.Line = 1;
  if (picture.Rows.empty()) mistakes.add(picture.Place, "no picture");
  return picture;
}

}  // namespace talvora
