#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/AssetDecoder.hpp"
#include "engine/base/Outline.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Creates objects from their text form. A line contains the name of an object, or + and a component of the object above
// it. A component's fields follow on the same line or below it.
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
// These may follow an object's name: at X Y Z, turn X Y Z (degrees), scale X Y Z, layer NAME, tag NAME, off, and
// from PATH, which copies another template; the lines below then change the copy or add to it. The first object of a
// template can't be a copy.
// References to objects are paths, starting at the component's object or one of its ancestors; "." is the object
// itself.
// @PATH inserts the content of a text asset. Assets are found by their path, or the end of it.
class TemplateReader {
 public:
  // Called for each line with an error. The reader skips such lines.
  using Report = std::function<void(const OutlineError&)>;

  TemplateReader(World& world, AssetFinder find, Report report);

  // Creates a template from the source's first object. Null if the source has no objects.
  std::shared_ptr<Template> readTemplate(const Outline& source);
  // Adds all objects of the source to the scene that is being loaded.
  void readScene(const Outline& source);

 private:
  // A field that refers to other objects. It is set after all objects have been created.
  struct Reference {
    Component* component;
    const FieldData* field;
    std::vector<std::string> paths;
    bool list;
    int line;
  };

  Object& createObject(Object& parent, const Outline& line);
  void fillObject(Object& object, const Outline& line, bool edits);
  std::size_t applySetting(Object& object, const Outline& line, std::size_t at);
  void addComponent(Object& object, const Outline& line, bool edits);
  std::size_t setField(Component& component, const Outline& line, std::size_t at);
  Value parseValue(const Value& like, const Outline& line, std::size_t at, std::size_t& used);
  void resolve(const Reference& reference);
  void resolveReferences();
  template <class Step>
  void runAndReportErrors(int line, Step step);

  World& world_;
  AssetFinder find_;
  Report report_;
  std::vector<Reference> references_;
};

}  // namespace talvora
