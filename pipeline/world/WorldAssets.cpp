/*
 * Gathers the assets that the world needs, first from the asset columns of all tables, then from
 * the templates of the layouts. Both paths end in one set, where an asset is identified by kind
 * and name alone. An asset used in several places is therefore listed once, with the place that
 * was visited first.
 */
#include "pipeline/world/WorldAssets.hpp"

#include <string>

#include "client/protocol/Fields.hpp"

namespace talvora {
namespace {

constexpr std::string_view BundleFolder = "ResourcesForBundle/";

class Collector {
 public:
  explicit Collector(const WorldSchema& schema) : schema_(schema) {}

  void addTable(const WorldTable& table) {
    const XDR::Field list = XDR::FindField(*table.List, "Data").value();
    for (std::size_t row = 0; row < list.Size(); ++row) {
      XDR::IMessage& record = list.Element(row).Record();
      // Locations runs parallel to the rows of the message, so both share one index.
      place_ = table.Locations[row];
      for (const auto& [column, meaning] : table.Schema->Columns) {
        if (meaning.Kind != ColumnMeaning::Kind::Asset) continue;
        for (const std::string& name : split(XDR::FindField(record, column).value().Text(), ';')) {
          if (name.empty()) continue;
          add(meaning.Name, folderOf(*table.Schema, record, meaning.Folder) + name);
          // Extra sprites are named after the bare asset, without the folder.
          for (const std::string& ending : meaning.ExtraSprites) add("sprite", name + ending);
        }
      }
    }
  }

  // Adds the models of a layout. Resources have additional models, such as the stump of a tree.
  void addLayout(const MapLayout& layout) {
    place_ = {"maps/" + layout.Name + ".txt", 1};
    for (const TemplateInfo& model : layout.Templates) {
      const std::string path = model.Path.substr(model.Path.find(BundleFolder) + BundleFolder.size());
      // Keeps the path below the bundle folder, without the file extension.
      const std::string name = path.substr(0, path.rfind('.'));
      add("model", name);
      const bool tree = model.Type == MapObjectType::MAP_TREE;
      const bool based = tree || model.Type == MapObjectType::MAP_MINERAL || model.Type == MapObjectType::MAP_PART ||
                         model.Type == MapObjectType::MAP_MANA;
      // A tree thus gives four models, a mineral three and a sheep two.
      if (based || model.Type == MapObjectType::MAP_SHEEP) add("model", name + "_Resource");
      if (based) add("model", name + "_ResourceBase1");
      if (tree) add("model", name + "_ResourceBase2");
    }
  }

  std::set<WorldAsset> take() { return std::move(assets_); }

 private:
  // The set ignores a repeated asset, so place_ must be set before the first call for a row or
  // layout.
  void add(const std::string& kind, const std::string& name) { assets_.insert({kind, name, place_}); }

  // Replaces the braces in a folder with a value from the row. In {Type-2|Other}, Type is the
  // column, 2 is the number of characters to cut from the end, and Other replaces a value of 0. If
  // Type is an enumeration and its number belongs to Gems, Icon/{Type-2}/ becomes Icon/Ge/.
  std::string folderOf(const TableSchema& table, XDR::IMessage& record, const std::string& folder) const {
    const std::size_t open = folder.find('{');
    if (open == std::string::npos) return folder;
    const std::size_t close = folder.find('}', open);
    const std::vector<std::string> choices = split(folder.substr(open + 1, close - open - 1), '|');
    const std::vector<std::string> parts = split(choices[0], '-');
    std::string text = XDR::FindField(record, parts[0]).value().Text();
    // This comes before the enumeration lookup, so the replacement wins over the name of member 0.
    if (text == "0" && choices.size() > 1) text = choices[1];
    const ColumnMeaning* meaning = table.column(parts[0]);
    if (meaning && meaning->Kind == ColumnMeaning::Kind::Enum) {
      for (const EnumMember& member : *schema_.enumMembers(meaning->Name)) {
        if (std::to_string(member.Number) == text) {
          text = member.Name;
          break;
        }
      }
    }
    // Cutting more characters than there are leaves an empty text.
    if (parts.size() > 1) text.resize(text.size() - std::min(text.size(), std::stoul(parts[1])));
    return folder.substr(0, open) + text + folder.substr(close + 1);
  }

  const WorldSchema& schema_;
  SourceLocation place_;
  std::set<WorldAsset> assets_;
};

}  // namespace

std::set<WorldAsset> collectAssets(const WorldTables& tables, const WorldSchema& schema,
                                   const std::vector<MapLayout>& layouts) {
  // Tables come first, so a model used by both a table and a layout is listed with its table row.
  Collector collector(schema);
  for (const WorldTable& table : tables.all()) collector.addTable(table);
  for (const MapLayout& layout : layouts) collector.addLayout(layout);
  return collector.take();
}

}  // namespace talvora
