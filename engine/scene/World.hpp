#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/scene/Action.hpp"
#include "engine/scene/Enabled.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Seconds of game time run at `scale`; unscaled ones as the frames do.
struct Time {
  double now = 0, unscaledNow = 0;
  float delta = 0, unscaledDelta = 0;
  float scale = 1;
  std::uint64_t frame = 0;
  // Unscaled seconds in which a long frame counts as a short one: time-outs go by it, so that a machine that slept
  // doesn't fire them all at once.
  double patience = 0;
  static constexpr float FixedStep = 0.02f;
};

// Names of layers. Their numbers are ordered, and cameras and rays mask them by bit.
class Layers {
 public:
  static constexpr int Default = 0, IgnoreRaycast = 2, UI = 5;
  static void define(int number, std::string name);
  static int number(std::string_view name);  // -1 for an unknown name
  static const std::string& name(int number);
  static std::uint32_t mask(std::initializer_list<std::string_view> names);
};

enum class LoadMode { Single, Additive };

// A scene load under way. A routine can wait for it; a name that nobody defined fails.
struct SceneLoad {
  std::string scene;
  float progress = 0;
  bool finished = false;
  bool failed = false;

  bool running() const { return !finished; }
};

// Holds all objects, runs their hooks and keeps one service of each kind for the engine's other modules and
// for the game's managers.
class World final : public Tracked {
 public:
  World();
  ~World() override;
  World(const World&) = delete;

  // The world made last, as long as it lives: managers reached through Instance() belong to it.
  static World& current();
  void makeCurrent();  // as if it had been made last

  // While it is being destroyed, when nobody is left to be told anything.
  bool isEnding() const { return ending_; }

  const Time& time() const { return time_; }
  void setTimeScale(float scale) { time_.scale = scale; }

  Object& create(std::string name, Object* parent = nullptr);
  // A copy with all components, children and described fields; references inside the original point into the
  // copy. Named "NAME(Clone)". It keeps its local placement below the parent.
  Object& clone(const Object& original, Object* parent = nullptr);

  // An active object by path ("Map/Warps") or name, roots first.
  Object* find(std::string_view path) const;
  // Active ones of all loaded scenes.
  template <class T>
  std::vector<T*> findAll() const {
    std::vector<T*> found;
    eachRoot([&](const Object& root) { root.collect(found, false); });
    return found;
  }
  template <class T>
  T* findFirst() const {
    T* found = nullptr;
    eachRoot([&](const Object& root) {
      if (!found) found = root.getInChildren<T>();
    });
    return found;
  }
  void eachRoot(const std::function<void(const Object&)>& visit) const;
  std::vector<Object*> roots() const;

  // Says how a scene is filled: by code, or from a template that assets hold.
  using SceneBuilder = std::function<void(World&)>;
  void defineScene(std::string name, SceneBuilder builder);
  // Asked for scenes that nobody defined.
  std::function<SceneBuilder(const std::string&)> sceneSource;
  // Loads at the end of the frame. Single destroys the objects of all scenes first.
  std::shared_ptr<const SceneLoad> loadScene(std::string name, LoadMode mode = LoadMode::Single);
  void unloadScene(std::string_view name);
  bool isSceneLoaded(std::string_view name) const;
  const std::string& activeScene() const { return activeScene_; }
  Signal<const std::string&> sceneLoaded;
  // A root object that scene loads leave alone.
  void keepAcrossScenes(Object& root);

  // One instance a type, made at first use with World& or nothing, and destroyed with the world, last first.
  template <class T>
  T& service() {
    if (T* known = findService<T>()) return *known;
    std::shared_ptr<T> made;
    if constexpr (std::is_constructible_v<T, World&>)
      made = std::make_shared<T>(*this);
    else
      made = std::make_shared<T>();
    keepService(typeid(T), made);
    return *made;
  }
  template <class T>
  T* findService() const {
    return static_cast<T*>(serviceOf(typeid(T)));
  }

  // The parts of a frame, called by App::step in their fixed order.
  void beginFrame(float seconds);
  void fixedStep();
  void update();
  void lateUpdate();
  void endFrame();  // destruction, then scene loads

  // Of watched objects only.
  Signal<Object&> deactivated;
  // A component that is destroyed without its object; its hooks have run.
  Signal<const Component&> componentGoes;

 private:
  friend class Object;
  friend class Component;
  friend class Template;

  struct Scene {
    std::string name;
    std::vector<Object*> roots;
    bool loaded = false;
  };
  struct PendingLoad {
    std::shared_ptr<SceneLoad> load;
    LoadMode mode;
  };

  void* serviceOf(std::type_index type) const;  // null for none
  void keepService(std::type_index type, std::shared_ptr<void> service);
  Object& copyTree(const Object& original, std::string name, CloneMap& map);
  void copyFields(const Object& original, const CloneMap& map);
  void runStarts();
  void destroyMarked();
  void destroyRoots(std::size_t firstScene);
  void destroyNow(Object& object);
  void notifyDestroyed(Object& object);
  void loadPendingScenes();
  Scene& sceneFor(std::string_view name);
  void enlist(Component& component);
  void delist(Component& component);
  static void runHooks(Enabled<Component>& components, void (Component::*hook)());

  Time time_;
  bool ending_ = false;
  Enabled<Component> fixedSteps_{Component::Listing::FixedSteps}, lateUpdates_{Component::Listing::LateUpdates};
  std::map<int, Enabled<Component>> updates_;  // by their order
  std::vector<Ref<Component>> starting_;
  std::vector<Ref<Object>> destroyedObjects_;
  std::vector<Ref<Component>> destroyedComponents_;

  std::vector<std::unique_ptr<Scene>> scenes_;  // the first holds what survives loads
  std::vector<Object*> templates_;
  Scene* filling_ = nullptr;
  std::string activeScene_;
  std::map<std::string, SceneBuilder, std::less<>> builders_;
  std::vector<PendingLoad> pendingLoads_;

  std::unordered_map<std::type_index, std::shared_ptr<void>> services_;
  std::vector<std::type_index> serviceOrder_;
};

// An object kept outside all scenes, never active, to be cloned. Assets hold these.
class Template {
 public:
  Template(World& world, std::string name);
  ~Template();
  Template(const Template&) = delete;

  // Fill it before its first clone.
  Object& root() const { return *root_; }
  Object& instantiate(Object* parent = nullptr) const;

 private:
  Ref<World> world_;
  Ref<Object> root_;
};

}  // namespace talvora
