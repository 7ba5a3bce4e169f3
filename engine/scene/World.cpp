/*
 * Owns the objects, scenes and services of a game and calls the components' hooks. beginFrame()
 * advances the clock, fixedStep(), update() and lateUpdate() run the hooks of registered
 * components, and endFrame() carries out what was put off: destroying marked objects, then loading
 * scenes. Objects are allocated in create(), copyTree() and Template, and freed in destroyNow().
 * Code finds its World through current(), which prefers the thread's side world to the last entry
 * of `worlds`.
 */
#include "engine/scene/World.hpp"

#include <algorithm>
#include <stdexcept>

#include "engine/base/ExtractIf.hpp"
#include "engine/scene/SideWorld.hpp"

namespace talvora {
namespace {

std::vector<World*> worlds;
thread_local World* sideWorld = nullptr;  // the current world of a thread that uses a SideWorld
// Set while SideWorld's constructor runs, so that World's constructor stays out of `worlds`.
thread_local bool makesSideWorld = false;

std::map<int, std::string>& layerNames() {
  static std::map<int, std::string> names{
      {0, "Default"}, {1, "TransparentFX"}, {2, "IgnoreRaycast"}, {4, "Water"}, {5, "UI"}};
  return names;
}

// Limits what one slow frame adds to `patience`: a frame of 2 s adds 0.25.
constexpr float LongestFrame = 0.25f;
constexpr std::size_t Kept = 0;  // index of the scene for objects that are kept when scenes are loaded

}  // namespace

void Layers::define(int number, std::string name) { layerNames()[number] = std::move(name); }

int Layers::number(std::string_view name) {
  for (const auto& [number, known] : layerNames()) {
    if (known == name) return number;
  }
  return -1;
}

const std::string& Layers::name(int number) { return layerNames()[number]; }

std::uint32_t Layers::mask(std::initializer_list<std::string_view> names) {
  std::uint32_t bits = 0;
  for (const std::string_view name : names) {
    // Unknown names are skipped. "Water" and "UI" give bits 4 and 5 by default, so 48. Numbers
    // must be below 32 for the shift.
    if (const int layer = number(name); layer >= 0) bits |= 1u << layer;
  }
  return bits;
}

class CloneMap : public std::unordered_map<Handle, Tracked*> {};

Tracked* cloneOf(Handle original, const CloneMap& map) {
  const auto found = map.find(original);
  return found == map.end() ? nullptr : found->second;
}

World::World() {
  if (!makesSideWorld) worlds.push_back(this);
  // The kept scene must come first, at index Kept. getOrCreateScene() skips it and so adds a
  // second, nameless scene.
  scenes_.push_back(std::make_unique<Scene>());
  getOrCreateScene("");
}

World::~World() {
  ending_ = true;
  // Objects go before services, because their hooks may still use them. Services end in reverse
  // order, so that a later one can rely on an earlier one until its end.
  destroyRoots(Kept);
  while (!templates_.empty()) destroyNow(*templates_.back());
  while (!serviceOrder_.empty()) {
    const std::type_index last = serviceOrder_.back();
    serviceOrder_.pop_back();
    services_[last].reset();
  }
  // The world stays listed until here, so that hooks can still reach it through current().
  std::erase(worlds, this);
}

World& World::current() {
  if (sideWorld) return *sideWorld;
  if (worlds.empty()) throw std::logic_error("no game is running");
  return *worlds.back();
}

void World::makeCurrent() {
  std::erase(worlds, this);
  worlds.push_back(this);
}

SideWorld::SideWorld() {
  makesSideWorld = true;
  world_ = std::make_unique<World>();
  makesSideWorld = false;
}

// Remembers the previous world, so uses can be nested. They must end in reverse order.
SideWorld::Use::Use(SideWorld& world) : before_(std::exchange(sideWorld, world.world_.get())) {}
SideWorld::Use::~Use() { sideWorld = before_; }

Object& World::create(std::string name, Object* parent) {
  auto* object = new Object(*this, std::move(name));
  // While a scene is being built, new objects belong to it even if another scene is active.
  object->roots_ = filling_ ? &filling_->roots : &getOrCreateScene(activeScene_).roots;
  object->link(parent);
  object->refreshActive();
  return *object;
}

Object& World::clone(const Object& original, Object* parent) {
  // Two passes are needed: a field may refer to an object or component further down the tree, so
  // copyTree() must have entered the whole tree in the map before copyFields() redirects
  // references. The copy is linked and activated only after its fields are set.
  CloneMap map;
  Object& copy = copyTree(original, original.name + "(Clone)", map);
  copyFields(original, map);
  copy.roots_ = filling_ ? &filling_->roots : &getOrCreateScene(activeScene_).roots;
  copy.link(parent);
  copy.refreshActive();
  return copy;
}

Object& World::copyTree(const Object& original, std::string name, CloneMap& map) {
  auto* copy = new Object(*this, std::move(name));
  copy->tag = original.tag;
  copy->layer = original.layer;
  copy->position_ = original.position_;
  copy->rotation_ = original.rotation_;
  copy->scale_ = original.scale_;
  copy->activeSelf_ = original.activeSelf_;
  map[original.handle()] = copy;
  for (const auto& component : original.components_) {
    if (component->destroyed_) continue;
    // Without an entry in the map, references to this component in the copy still point to the
    // original.
    if (!component->type_->create) {
      Log::error("\"", original.name, "\" was cloned without its ", component->type_->name, ", which can't be copied");
      continue;
    }
    std::unique_ptr<Component> made = component->type_->create();
    made->object_ = copy;
    made->type_ = component->type_;
    made->enabledSelf_ = component->enabledSelf_;
    map[component->handle()] = made.get();
    copy->components_.push_back(std::move(made));
  }
  for (const Object* child : original.children_) {
    if (child->destroyed_) continue;
    Object& childCopy = copyTree(*child, child->name, map);
    childCopy.parent_ = copy;
    copy->children_.push_back(&childCopy);
  }
  return *copy;
}

// Walks the original tree and finds each copy through the map. onAttached() runs as soon as a
// component's own fields are set, when components later in the walk haven't received theirs yet.
void World::copyFields(const Object& original, const CloneMap& map) {
  for (const auto& component : original.components_) {
    Tracked* copy = cloneOf(component->handle(), map);
    if (!copy) continue;
    auto& target = static_cast<Component&>(*copy);
    for (const FieldData& field : component->type_->fields) field.copy(*component, target, map);
    runGuarded(component->type_->name, [&] { target.onAttached(); });
  }
  for (const Object* child : original.children_) copyFields(*child, map);
}

Object* World::find(std::string_view path) const {
  if (path.starts_with('/')) path.remove_prefix(1);
  const std::size_t slash = path.find('/');
  Object* found = nullptr;
  // "/Player/Hand" looks for the child "Hand" of a root "Player". If that root lacks it, a later
  // root of the same name is tried.
  for (Object* root : roots()) {
    if (!root->isActive() || root->name != path.substr(0, slash)) continue;
    found = slash == std::string_view::npos ? root : root->child(path.substr(slash + 1));
    if (found && found->isActive()) return found;
  }
  if (slash != std::string_view::npos) return nullptr;
  for (Object* root : roots()) {
    if (root->isActive() && (found = root->descendant(path, false))) return found;
  }
  return nullptr;
}

void World::forEachRoot(const std::function<void(const Object&)>& visit) const {
  for (const auto& scene : scenes_) {
    // Uses an index because `visit` may add roots, which could move the vector's elements. Roots
    // added to this scene are visited too.
    for (std::size_t i = 0; i < scene->roots.size(); ++i) visit(*scene->roots[i]);
  }
}

std::vector<Object*> World::roots() const {
  std::vector<Object*> all;
  for (const auto& scene : scenes_) all.insert(all.end(), scene->roots.begin(), scene->roots.end());
  return all;
}

void* World::findServiceByType(std::type_index type) const {
  const auto found = services_.find(type);
  return found == services_.end() ? nullptr : found->second.get();
}

void World::addService(std::type_index type, std::shared_ptr<void> service) {
  services_[type] = std::move(service);
  serviceOrder_.push_back(type);
}

World::Scene& World::getOrCreateScene(std::string_view name) {
  for (std::size_t i = Kept + 1; i < scenes_.size(); ++i) {
    if (scenes_[i]->name == name) return *scenes_[i];
  }
  scenes_.push_back(std::make_unique<Scene>());
  scenes_.back()->name = name;
  return *scenes_.back();
}

void World::defineScene(std::string name, SceneBuilder builder) {
  builders_.insert_or_assign(std::move(name), std::move(builder));
}

std::shared_ptr<const SceneLoad> World::loadScene(std::string name, LoadMode mode) {
  auto load = std::make_shared<SceneLoad>();
  load->scene = std::move(name);
  pendingLoads_.push_back({load, mode});
  return load;
}

bool World::isSceneLoaded(std::string_view name) const {
  return std::any_of(scenes_.begin() + 1, scenes_.end(),
                     [&](const auto& scene) { return scene->name == name && scene->loaded; });
}

void World::unloadScene(std::string_view name) {
  for (std::size_t i = Kept + 1; i < scenes_.size(); ++i) {
    if (scenes_[i]->name != name) continue;
    // The scene's entry stays and is used again if the scene is loaded later.
    scenes_[i]->loaded = false;
    for (Object* root : scenes_[i]->roots) root->destroy();
  }
}

void World::keepAcrossScenes(Object& root) {
  // A child must become a root first. Then unlink() takes it off its scene's list, which a Single
  // load clears.
  if (root.parent_) root.setParent(nullptr);
  root.unlink();
  root.roots_ = &scenes_[Kept]->roots;
  root.roots_->push_back(&root);
}

void World::loadPendingScenes() {
  // Loads requested by a builder or by sceneLoaded wait for the next endFrame().
  auto pending = std::move(pendingLoads_);
  pendingLoads_.clear();
  for (const auto& [load, mode] : pending) {
    const auto defined = builders_.find(load->scene);
    // The builder is copied because it may redefine its own scene while it runs. `sceneSource` is
    // asked only for scenes that weren't defined.
    const SceneBuilder builder = defined != builders_.end() ? defined->second
                                 : sceneSource              ? sceneSource(load->scene)
                                                            : nullptr;
    if (!builder) {
      Log::error("there is no scene \"", load->scene, "\"");
      load->finished = load->failed = true;
      continue;
    }
    if (mode == LoadMode::Single) {
      // Objects are destroyed before their scenes, because roots_ points into a Scene.
      destroyRoots(Kept + 1);
      scenes_.resize(Kept + 1);
      activeScene_ = load->scene;
    }
    filling_ = &getOrCreateScene(load->scene);
    filling_->loaded = true;
    load->failed = !runGuarded(load->scene, [&] { builder(*this); });
    filling_ = nullptr;
    load->progress = 1;
    load->finished = true;
    sceneLoaded(load->scene);
  }
}

void World::registerHooks(Component& component) {
  const TypeData& type = component.type();
  if (!component.started_) {
    // Without onStart() the component counts as started at once, because runHooks() skips those
    // that aren't.
    if (type.hasStart)
      starting_.push_back(&component);
    else
      component.started_ = true;
  }
  if (type.hasFixedStep) fixedSteps_.add(component);
  if (type.hasUpdate) updates_.try_emplace(type.updateOrder, Component::Listing::Updates).first->second.add(component);
  if (type.hasLateUpdate) lateUpdates_.add(component);
}

void World::unregisterHooks(Component& component) {
  const TypeData& type = component.type();
  if (type.hasFixedStep) fixedSteps_.remove(component);
  if (type.hasUpdate) updates_.at(type.updateOrder).remove(component);
  if (type.hasLateUpdate) lateUpdates_.remove(component);
}

void World::runHooks(Enabled<Component>& components, void (Component::*hook)()) {
  components.each([hook](Component& component) {
    if (component.started_) runGuarded(component.type().name, [&] { (component.*hook)(); });
  });
}

void World::runStartHooks() {
  // onStart() may enable further components, so this repeats until none is waiting. A disabled one
  // is dropped, and registerHooks() queues it again as long as it hasn't started.
  while (!starting_.empty()) {
    const auto starting = std::move(starting_);
    starting_.clear();
    for (const Ref<Component>& reference : starting) {
      Component* component = reference.get();
      if (!component || component->started_ || !component->enabledNow_) continue;
      // Set before the call, so that a failed onStart() isn't repeated.
      component->started_ = true;
      runGuarded(component->type().name, [&] { component->onStart(); });
    }
  }
}

void World::beginFrame(float seconds) {
  ++time_.frame;
  time_.unscaledDelta = seconds;
  time_.delta = seconds * time_.scale;
  time_.unscaledNow += time_.unscaledDelta;
  time_.patience += std::min(seconds, LongestFrame);
  time_.now += time_.delta;
}

void World::fixedStep() {
  runStartHooks();
  runHooks(fixedSteps_, &Component::onFixedStep);
}

void World::update() {
  runStartHooks();
  for (auto& [order, components] : updates_) runHooks(components, &Component::onUpdate);
}

void World::lateUpdate() { runHooks(lateUpdates_, &Component::onLateUpdate); }

void World::endFrame() {
  // Destroying comes first, so that a scene unloaded and loaded again in one frame doesn't mix old
  // and new objects.
  destroyMarked();
  loadPendingScenes();
}

void World::destroyMarked() {
  // onDestroyed() may mark more, so this repeats until both lists are empty.
  while (!destroyedComponents_.empty() || !destroyedObjects_.empty()) {
    const auto components = std::move(destroyedComponents_);
    const auto objects = std::move(destroyedObjects_);
    destroyedComponents_.clear();
    destroyedObjects_.clear();
    for (const Ref<Component>& reference : components) {
      Component* component = reference.get();
      if (!component) continue;
      component->ending_ = true;
      component->refreshEnabled();
      if (component->created_) runGuarded(component->type().name, [&] { component->onDestroyed(); });
      componentDestroyed(*component);
      // `ended` owns the component until the end of this step, so the list no longer contains it
      // when its destructor runs.
      const auto ended =
          extractIf(component->object_->components_, [&](const auto& held) { return held.get() == component; });
    }
    for (const Ref<Object>& object : objects) {
      if (object) destroyNow(*object);
    }
  }
}

void World::notifyDestroyed(Object& object) {
  for (std::size_t i = 0; i < object.components_.size(); ++i) {
    Component& component = *object.components_[i];
    if (component.created_) runGuarded(component.type().name, [&] { component.onDestroyed(); });
  }
  // Copied because hooks may change the children. One that has moved to another parent isn't
  // notified.
  const std::vector<Object*> children = object.children_;
  for (Object* child : children) {
    if (child->parent_ == &object) notifyDestroyed(*child);
  }
}

// After each object, starts again with `firstScene`, because hooks may add objects to scenes that were already empty.
void World::destroyRoots(std::size_t firstScene) {
  for (std::size_t i = firstScene; i < scenes_.size();) {
    if (scenes_[i]->roots.empty()) {
      ++i;
      continue;
    }
    destroyNow(*scenes_[i]->roots.back());
    i = firstScene;
  }
}

void World::destroyNow(Object& object) {
  // Hooks run while the object still has its place in the tree. unlink() must come before the
  // delete, because destroyRoots() relies on the list getting shorter.
  object.destroyed_ = object.ending_ = true;
  object.refreshActive();
  notifyDestroyed(object);
  object.unlink();
  delete &object;
}

Template::Template(World& world, std::string name) : world_(world) {
  auto* object = new Object(world, std::move(name));
  // A template is kept outside the scenes, so find() and scene loads don't touch it.
  object->roots_ = &world.templates_;
  object->link(nullptr);
  root_ = object;
}

// Destroys the object only at the end of the frame, because the template may be released while it is being cloned.
Template::~Template() {
  if (root_) root_->destroy();
}

Object& Template::instantiate(Object* parent) const { return world_->clone(*root_, parent); }

}  // namespace talvora
