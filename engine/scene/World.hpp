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

// Game time in seconds. The unscaled values ignore `scale`.
struct Time {
  double now = 0, unscaledNow = 0;
  float delta = 0, unscaledDelta = 0;
  float scale = 1;
  std::uint64_t frame = 0;
  // Unscaled seconds, counting at most 0.25 s per frame. Use it for time-outs, or all of them would expire when the
  // machine wakes from sleep.
  double patience = 0;
  static constexpr float FixedStep = 0.02f;
};

// The names of the layers. Cameras and rays select layers by a bit mask of their numbers.
class Layers {
 public:
  static constexpr int Default = 0, IgnoreRaycast = 2, UI = 5;
  static void define(int number, std::string name);
  static int number(std::string_view name);  // -1 if there is none
  static const std::string& name(int number);
  static std::uint32_t mask(std::initializer_list<std::string_view> names);
};

enum class LoadMode { Single, Additive };

// The state of a scene that is being loaded. Routines can wait for it. Fails if the scene isn't defined.
struct SceneLoad {
  std::string scene;
  float progress = 0;
  bool finished = false;
  bool failed = false;

  bool running() const { return !finished; }
};

// Holds all objects and runs their hooks. Also holds the engine's services and the game's managers, one instance of
// each.
class World final : public Tracked {
 public:
  World();
  ~World() override;
  World(const World&) = delete;

  // The newest world, unless another one was made current. Instance() returns the managers of the current world.
  static World& current();
  void makeCurrent();

  // True during the world's destruction, when callbacks should no longer run.
  bool isBeingDestroyed() const { return ending_; }

  const Time& time() const { return time_; }
  void setTimeScale(float scale) { time_.scale = scale; }

  Object& create(std::string name, Object* parent = nullptr);
  // Returns a copy named "NAME(Clone)", with all components, children and described fields. References between the
  // copied objects point to the copies. The copy has the original's local position.
  Object& clone(const Object& original, Object* parent = nullptr);

  // Finds an active object by path ("Map/Warps") or name, root objects first.
  Object* find(std::string_view path) const;
  // Returns the components of a type on all active objects in the loaded scenes.
  template <class T>
  std::vector<T*> findAll() const {
    std::vector<T*> found;
    forEachRoot([&](const Object& root) { root.collect(found, false); });
    return found;
  }
  template <class T>
  T* findFirst() const {
    T* found = nullptr;
    forEachRoot([&](const Object& root) {
      if (!found) found = root.getInChildren<T>();
    });
    return found;
  }
  void forEachRoot(const std::function<void(const Object&)>& visit) const;
  std::vector<Object*> roots() const;

  // Creates the objects of a scene, in code or from a template.
  using SceneBuilder = std::function<void(World&)>;
  void defineScene(std::string name, SceneBuilder builder);
  // Returns the builder of a scene that wasn't defined by defineScene.
  std::function<SceneBuilder(const std::string&)> sceneSource;
  // Loads the scene at the end of the frame. LoadMode::Single first unloads all loaded scenes.
  std::shared_ptr<const SceneLoad> loadScene(std::string name, LoadMode mode = LoadMode::Single);
  void unloadScene(std::string_view name);
  bool isSceneLoaded(std::string_view name) const;
  const std::string& activeScene() const { return activeScene_; }
  Signal<const std::string&> sceneLoaded;
  void keepAcrossScenes(Object& root);

  // Returns the world's instance of T, which is created on the first call. T's constructor must take a World& or
  // nothing. Services are destroyed with the world, the newest first.
  template <class T>
  T& service() {
    if (T* known = findService<T>()) return *known;
    std::shared_ptr<T> made;
    if constexpr (std::is_constructible_v<T, World&>)
      made = std::make_shared<T>(*this);
    else
      made = std::make_shared<T>();
    addService(typeid(T), made);
    return *made;
  }
  template <class T>
  T* findService() const {
    return static_cast<T*>(findServiceByType(typeid(T)));
  }

  // The steps of a frame, in the order in which App::step calls them.
  void beginFrame(float seconds);
  void fixedStep();
  void update();
  void lateUpdate();
  void endFrame();  // destroys objects, then loads scenes

  // Emitted when an object is deactivated, if watchDeactivation() was called on it.
  Signal<Object&> deactivated;
  // Emitted when a component is destroyed but its object isn't. The component's hooks have already run.
  Signal<const Component&> componentDestroyed;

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

  void* findServiceByType(std::type_index type) const;  // null if not made yet
  void addService(std::type_index type, std::shared_ptr<void> service);
  Object& copyTree(const Object& original, std::string name, CloneMap& map);
  void copyFields(const Object& original, const CloneMap& map);
  void runStartHooks();
  void destroyMarked();
  void destroyRoots(std::size_t firstScene);
  void destroyNow(Object& object);
  void notifyDestroyed(Object& object);
  void loadPendingScenes();
  Scene& getOrCreateScene(std::string_view name);
  void registerHooks(Component& component);
  void unregisterHooks(Component& component);
  static void runHooks(Enabled<Component>& components, void (Component::*hook)());

  Time time_;
  bool ending_ = false;
  Enabled<Component> fixedSteps_{Component::Listing::FixedSteps}, lateUpdates_{Component::Listing::LateUpdates};
  std::map<int, Enabled<Component>> updates_;  // by Component::UpdateOrder
  std::vector<Ref<Component>> starting_;
  std::vector<Ref<Object>> destroyedObjects_;
  std::vector<Ref<Component>> destroyedComponents_;

  std::vector<std::unique_ptr<Scene>> scenes_;  // the first holds the objects that are kept when scenes are loaded
  std::vector<Object*> templates_;
  Scene* filling_ = nullptr;
  std::string activeScene_;
  std::map<std::string, SceneBuilder, std::less<>> builders_;
  std::vector<PendingLoad> pendingLoads_;

  std::unordered_map<std::type_index, std::shared_ptr<void>> services_;
  std::vector<std::type_index> serviceOrder_;
};

// An inactive object that can be cloned. Belongs to no scene.
class Template {
 public:
  Template(World& world, std::string name);
  ~Template();
  Template(const Template&) = delete;

  // Add components and children before the first clone is made.
  Object& root() const { return *root_; }
  Object& instantiate(Object* parent = nullptr) const;

 private:
  Ref<World> world_;
  Ref<Object> root_;
};

}  // namespace talvora
