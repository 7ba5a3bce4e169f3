/*
 * Builds objects, components and field values from the lines of an outline, for a template or a
 * scene. createObject() and fillObject() call each other down the tree, and addComponent() and
 * setField() handle the "+" lines. Paths to other objects are only collected in references_ on the
 * way, because their targets may come later, and resolveReferences() sets them at the end. Errors
 * are reported with their line and reading goes on, so a damaged source can still give a partial
 * result.
 */
#include "engine/assets/TemplateReader.hpp"

#include <algorithm>

#include "engine/assets/AssetKind.hpp"

namespace talvora {

namespace {

Vec3 vectorAt(const Outline& line, std::size_t at) {
  return {line.number(at), line.number(at + 1), line.number(at + 2)};
}

bool isReference(const Value& value) {
  return std::holds_alternative<Ref<Object>>(value.data) || std::holds_alternative<Ref<Component>>(value.data);
}

// Looks for the path below `object`, then below each of its ancestors. Null if not found.
Object* resolvePath(Object* object, const std::string& path) {
  // "." means the object itself. For a component of "Button" inside "Panel" inside "Menu", the
  // path "Title" is tried below Button, then Panel, then Menu, so the nearest match wins.
  if (path == ".") return object;
  for (; object; object = object->parent()) {
    if (Object* found = object->child(path)) return found;
  }
  return nullptr;
}

}  // namespace

TemplateReader::TemplateReader(World& world, AssetFinder find, Report report)
    : world_(world), find_(std::move(find)), report_(std::move(report)) {}

template <class Step>
void TemplateReader::runAndReportErrors(int line, Step step) {
  try {
    // The innermost guard catches an error, so only the rest of that step is lost. An OutlineError
    // is passed on with its own line; other exceptions get the line given here.
    step();
  } catch (const OutlineError& error) {
    report_(error);
  } catch (const std::exception& error) {  // a field rejected its value
    report_(OutlineError(line, error.what()));
  }
}

std::shared_ptr<Template> TemplateReader::readTemplate(const Outline& source) {
  if (source.children.empty()) return nullptr;
  const Outline& line = source.children.front();
  // The root is still built after this report, because applySetting() skips "from" and its path.
  // The search starts after the name, so a line needs at least one word.
  if (std::find(line.words.begin() + 1, line.words.end(), "from") != line.words.end())
    report_(OutlineError(line.line, "a template's root can't come from another template"));
  auto made = std::make_shared<Template>(world_, line.key());
  fillObject(made->root(), line, false);
  resolveReferences();
  return made;
}

void TemplateReader::readScene(const Outline& source) {
  // The parent is inactive until all objects exist, so that no hook runs in an incomplete scene.
  Object& holder = world_.create("");
  holder.setActive(false);
  std::vector<Ref<Object>> roots;
  for (const Outline& line : source.children) {
    runAndReportErrors(line.line, [&] { roots.emplace_back(createObject(holder, line)); });
  }
  // References are resolved while all roots are still below the holder, so a path can climb to it
  // and reach another root by name. After the detaching, the climb would end at the component's
  // own root.
  resolveReferences();
  for (const Ref<Object>& root : roots) root->setParent(nullptr, false);
  holder.destroy();
}

Object& TemplateReader::createObject(Object& parent, const Outline& line) {
  const auto from = std::find(line.words.begin() + 1, line.words.end(), "from");
  if (from == line.words.end()) {
    Object& object = world_.create(line.key(), &parent);
    fillObject(object, line, false);
    return object;
  }
  const std::string& path = line.word(static_cast<std::size_t>(from - line.words.begin()) + 1);
  const auto original = find_(typeid(Template), path).as<Template>();
  // Nothing has been created yet, so a missing template skips the line with all its children.
  if (!original) line.fail("there is no template \"" + path + "\"");
  Object& object = original->instantiate(&parent);
  object.name = line.key();
  fillObject(object, line, true);
  return object;
}

// Applies the line and its children to the object. If `edits` is true, lines for existing components and children
// change them instead of adding new ones.
void TemplateReader::fillObject(Object& object, const Outline& line, bool edits) {
  runAndReportErrors(line.line, [&] {
    // Each setting returns where the next one starts: in "Door at 1 2 3 off", "at" is word 1 and
    // returns 5, the index of "off". A bad setting ends the line, since the place of the next is
    // unknown, but the children are still read.
    for (std::size_t at = 1; at < line.words.size();) at = applySetting(object, line, at);
  });
  for (const Outline& child : line.children) {
    // Without `edits`, names aren't matched, so two children with the same name become two
    // objects.
    Object* known = edits ? object.child(child.key()) : nullptr;
    runAndReportErrors(child.line, [&] {
      if (child.key() == "+")
        addComponent(object, child, edits);
      else if (known)
        fillObject(*known, child, true);
      else
        createObject(object, child);
    });
  }
}

// Applies a setting of the object's line and returns the index of the next one.
std::size_t TemplateReader::applySetting(Object& object, const Outline& line, std::size_t at) {
  const std::string& setting = line.words[at];
  if (setting == "off") {
    object.setActive(false);
    return at + 1;
  }
  if (setting == "at") return object.setLocalPosition(vectorAt(line, at + 1)), at + 4;
  if (setting == "turn") return object.setLocalRotation(fromEuler(vectorAt(line, at + 1))), at + 4;
  if (setting == "scale") return object.setLocalScale(vectorAt(line, at + 1)), at + 4;
  if (setting == "tag") return object.tag = line.word(at + 1), at + 2;
  if (setting == "layer") {
    const int layer = Layers::number(line.word(at + 1));
    if (layer < 0) line.fail("there is no layer \"" + line.word(at + 1) + "\"");
    return object.layer = layer, at + 2;
  }
  if (setting == "from") return at + 2;  // handled when the object was created
  line.fail("an object has no setting \"" + setting + "\"");
}

void TemplateReader::addComponent(Object& object, const Outline& line, bool edits) {
  const TypeData* type = TypeTable::find(line.word(1));
  if (!type || !type->create) line.fail("there is no component \"" + line.word(1) + "\"");
  Component* component = nullptr;
  for (const auto& known : object.components()) {
    // The search goes on after a match, so the last component of the type is the one that is
    // edited.
    if (edits && &known->type() == type) component = known.get();
  }
  if (!component) component = &object.add(*type);
  const auto setFields = [&](const Outline& fields, std::size_t first) {
    runAndReportErrors(fields.line, [&] {
      for (std::size_t at = first; at < fields.words.size();) at = setField(*component, fields, at);
    });
  };
  // On a "+" line the fields start after the mark and the type's name; the lines below it start
  // directly with a field.
  setFields(line, 2);
  for (const Outline& fields : line.children) setFields(fields, 0);
}

// Sets the field whose name is at index `at`. Returns the index after its value.
std::size_t TemplateReader::setField(Component& component, const Outline& line, std::size_t at) {
  const std::string& name = line.word(at);
  const FieldData* field = component.type().field(name);
  if (!field || !field->isAccessible()) line.fail(component.type().name + " has no field \"" + name + "\"");
  // The present value shows which type to parse. A list may be empty, so its element type comes
  // from defaultElement().
  const Value now = field->get(component);
  const bool isList = std::holds_alternative<Value::List>(now.data);
  const Value like = isList ? field->defaultElement() : now;

  Value::List values;
  std::vector<std::string> paths;
  const auto take = [&](const Outline& source, std::size_t from) {
    std::size_t used = 1;
    if (isReference(like))
      paths.push_back(source.word(from));
    else
      values.push_back(parseValue(like, source, from, used));
    return from + used;
  };
  // The elements of a list follow on the same line or, one per line, below it.
  std::size_t next = at + 1;
  // A list takes all remaining words, so no other field can follow it on the line. For a list of
  // Vec3, "points 1 2 3 4 5 6" moves `next` from 1 to 4 to 7 and gives two elements.
  if (!isList) next = take(line, next);
  while (isList && next < line.words.size()) next = take(line, next);
  // Only a list that begins its own line takes the lines below as elements; below a "+" line they
  // are further fields.
  if (isList && at == 0) {
    for (const Outline& element : line.children) take(element, 0);
  }

  if (isReference(like))
    references_.push_back({&component, field, std::move(paths), isList, line.line});
  else if (isList)
    field->set(component, values);
  else
    field->set(component, values.front());
  return next;
}

Value TemplateReader::parseValue(const Value& like, const Outline& line, std::size_t at, std::size_t& used) {
  const std::string& text = line.word(at);
  if (std::holds_alternative<Vec2>(like.data)) return used = 2, Vec2(line.number(at), line.number(at + 1));
  if (std::holds_alternative<Vec3>(like.data)) return used = 3, vectorAt(line, at);
  if (std::holds_alternative<Vec4>(like.data)) return used = 4, Vec4(vectorAt(line, at), line.number(at + 3));
  if (std::holds_alternative<Colour>(like.data)) return line.colour(at);
  if (const auto* asset = std::get_if<Asset>(&like.data)) {
    if (text == "none") return Value();
    Asset found = find_(asset->type(), text);
    if (!found) line.fail("there is no asset \"" + text + "\" of the field's type");
    return found;
  }
  // This comes before the number and text cases, so a word such as "@intro" is replaced by the
  // text of that asset. A lone "@" stays ordinary text.
  if (text.size() > 1 && text.starts_with('@')) {
    const auto file = find_(typeid(TextAsset), text.substr(1)).as<TextAsset>();
    if (!file) line.fail("there is no text \"" + text.substr(1) + "\"");
    return file->text;
  }
  if (std::holds_alternative<double>(like.data)) return double{line.number(at)};
  return text;
}

void TemplateReader::resolveReferences() {
  // Taking the list out first leaves references_ empty for the next read.
  for (const Reference& reference : std::exchange(references_, {}))
    runAndReportErrors(reference.line, [&] { resolve(reference); });
}

void TemplateReader::resolve(const Reference& reference) {
  Value::List targets;
  for (const std::string& path : reference.paths) {
    Object* target = path == "none" ? nullptr : resolvePath(&reference.component->object(), path);
    // One missing object throws before set() is called, so even a list with other valid paths
    // isn't changed.
    if (!target && path != "none") throw OutlineError(reference.line, "there is no object \"" + path + "\"");
    targets.push_back(Ref<Object>(target));
  }
  if (reference.list)
    reference.field->set(*reference.component, targets);
  else
    reference.field->set(*reference.component, targets.front());
}

}  // namespace talvora
