#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/AssetDecoder.hpp"
#include "engine/base/Outline.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Makes objects from their readable form. A line names an object, or with + a component of the object above it;
// fields follow their component on the same line or below it.
//
//   UINotice layer UI
//     + UINotice TextTitle Panel/Title ButtonOK Panel/ButtonOK
//     Panel at 0 40 0
//       + Image sprite Panel colour #FFFFFF
//       Title
//         + Text text NOTICE fontSize 40
//       ButtonOK from UI/Common/Button
//         Label
//           + Text text TERM_OK
//
// After an object's name may stand: at X Y Z, turn X Y Z (degrees), scale X Y Z, layer NAME, tag NAME, off, and
// from PATH, which copies another template; the lines below then change or add to what the copy has. (A template's
// first object is always new.)
// An object is named by its path below the component's object or below one of its ancestors; "." is the object itself.
// A word @PATH stands for the text of that text asset. An asset is named by its path, or by the end of it.
class TemplateReader {
 public:
  // Hears of each line that can't be followed; the rest is built all the same.
  using Report = std::function<void(const OutlineError&)>;

  TemplateReader(World& world, AssetFinder find, Report report);

  // The first object of the source. None for a source without objects.
  std::shared_ptr<Template> readTemplate(const Outline& source);
  // All objects of the source, as roots of the scene that is being loaded.
  void readScene(const Outline& source);

 private:
  // References are followed when all objects are there.
  struct Reference {
    Component* component;
    const FieldData* field;
    std::vector<std::string> paths;
    bool list;
    int line;
  };

  Object& build(Object& parent, const Outline& line);
  void fill(Object& object, const Outline& line, bool edits);
  std::size_t place(Object& object, const Outline& line, std::size_t at);
  void addComponent(Object& object, const Outline& line, bool edits);
  std::size_t setField(Component& component, const Outline& line, std::size_t at);
  Value convert(const Value& like, const Outline& line, std::size_t at, std::size_t& used);
  void follow(const Reference& reference);
  void followReferences();
  template <class Step>
  void attempt(int line, Step step);

  World& world_;
  AssetFinder find_;
  Report report_;
  std::vector<Reference> references_;
};

}  // namespace talvora
