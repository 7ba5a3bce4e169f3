/*
 * Drives a World frame by frame and compares the hooks that ran with an expected text. Diary
 * components append their mark and the hook's name to one shared string, and taken() returns and
 * clears it, so each check covers only what happened since the last one. Creation and activation
 * take effect at once, while destruction and the loading of scenes are carried out during frame().
 * The last tests check signals, whose callbacks must cope with listeners that leave or are
 * destroyed.
 */
#include <gtest/gtest.h>

#include <functional>

#include "engine/base/Log.hpp"
#include "engine/scene/World.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

// Records the hooks that are called.
class Diary : public Component {
 public:
  // Shared by all diaries, so that it shows their order and outlives them. SetUp clears it,
  // because it also outlives each test.
  static inline std::string text;
  std::string mark = "a";
  Ref<Object> friendly;
  Ref<Diary> other;
  // With the mark a, the hook onCreated gives "a+ ".
  void note(const char* what) { text += mark + what + " "; }

  void onCreated() override { note("+"); }
  void onStart() override { note("start"); }
  void onEnabled() override { note("on"); }
  void onDisabled() override { note("off"); }
  void onUpdate() override { note("update"); }
  void onDestroyed() override { note("-"); }
  void Greet(std::string whom) { text += "hello " + whom + " "; }
  static void Describe(TypeInfo<Diary>& type) {
    type.field("mark", &Diary::mark).field("friendly", &Diary::friendly).field("other", &Diary::other);
    type.operation("Greet", &Diary::Greet);
  }
};

class Late : public Diary {
 public:
  // Diary sets no order of its own; the higher number here puts this class after it.
  static constexpr int UpdateOrder = 5;
};

class SceneTest : public testing::Test {
 protected:
  void SetUp() override { Diary::text.clear(); }
  // Keeps the order of a real frame. Objects that were destroyed in the meantime are gone when it
  // returns.
  void frame() {
    world.beginFrame(0.02f);
    world.update();
    world.lateUpdate();
    world.endFrame();
  }
  std::string taken() { return std::exchange(Diary::text, ""); }
  World world;
};

TEST_F(SceneTest, HooksRunInOrderAndOnlyOnce) {
  Object& house = world.create("house");
  house.add<Diary>();
  // Adding a component to an active object creates and enables it at once, but its start waits for
  // the next frame.
  EXPECT_EQ(taken(), "a+ aon ");
  frame();
  frame();
  EXPECT_EQ(taken(), "astart aupdate aupdate ");
  house.setActive(false);
  frame();
  house.setActive(true);
  frame();
  // Start isn't repeated after a reactivation, and the frame in between adds nothing.
  EXPECT_EQ(taken(), "aoff aon aupdate ");
  const Ref<Object> kept = house;
  house.destroy();
  // destroy() only marks the object. It gets one more update in the next frame, then off and
  // destroyed, and only then is the reference empty.
  EXPECT_TRUE(kept);
  frame();
  EXPECT_FALSE(kept);
  EXPECT_EQ(taken(), "aupdate aoff a- ");
  EXPECT_THROW(kept->isActive(), std::logic_error);
}

class ActsOnce : public Component {
 public:
  std::function<void()> act;
  void onUpdate() override {
    // The function is taken out before it is called, so it can't run a second time.
    if (act) std::exchange(act, nullptr)();
  }
};

TEST_F(SceneTest, AnUpdateMayAddAndRemoveComponents) {
  // Created first, so that its update comes before those of the other objects and can change what
  // follows in the same frame.
  auto& first = world.create("first").add<ActsOnce>();
  const auto make = [&](const char* mark) -> Object& {
    Object& object = world.create(mark);
    object.add<Diary>().mark = mark;
    return object;
  };
  Object &goes = make("goes "), &returns = make("returns "), &stays = make("stays ");
  frame();
  taken();
  first.act = [&] {
    goes.setActive(false);
    returns.setActive(false);
    returns.setActive(true);
    make("comes ");
    // Drops the entries that these changes made, so that only updates are left to compare.
    taken();
  };
  frame();
  // An object that was switched off and on again during the update waits for the next frame, just
  // like a new one.
  EXPECT_EQ(taken(), "stays update ");
  frame();
  // The start of the new object comes before all updates. The object that returned has lost its
  // old place and now follows the one that stayed.
  EXPECT_EQ(taken(), "comes start stays update returns update comes update ");
  stays.setActive(false);
  taken();
  frame();
  EXPECT_EQ(taken(), "returns update comes update ");
}

TEST_F(SceneTest, ComponentsAreUpdatedInOrder) {
  // Created first but updated second, so the order can't come from the creation.
  world.create("late").add<Late>().mark = "late ";
  world.create("early").add<Diary>().mark = "early ";
  frame();
  taken();
  frame();
  EXPECT_EQ(taken(), "early update late update ");
}

TEST_F(SceneTest, AnInactiveCloneIsCreatedAtItsFirstActivation) {
  Template bird(world, "bird");
  bird.root().add<Diary>();
  Object& wing = world.create("wing", &bird.root());
  auto& wingDiary = wing.add<Diary>();
  wingDiary.mark = "wing";
  // Both references point into the template. In a copy they must lead to the copied objects
  // instead, which is checked below.
  wingDiary.friendly = bird.root();
  wingDiary.other = bird.root().get<Diary>();
  // A copy takes over this state, so its hooks are held back until it is activated.
  bird.root().setActive(false);

  Object& copy = bird.instantiate();
  EXPECT_EQ(copy.name, "bird(Clone)");
  EXPECT_EQ(taken(), "");
  copy.setActive(true);
  // The parent is created and enabled before its child.
  EXPECT_EQ(taken(), "a+ aon wing+ wingon ");
  const auto* copied = copy.child("wing")->get<Diary>();
  EXPECT_EQ(copied->friendly.get(), &copy);
  EXPECT_EQ(copied->other.get(), copy.get<Diary>());
  // Only the two diaries of the copy are found, not those in the template.
  EXPECT_EQ(world.findAll<Diary>().size(), 2u);
}

class LeavesInItsOwnHook : public Component {
 public:
  // Runs before the object is enabled. Switching it off here must cancel onEnabled and also keep
  // the hooks of its children from running.
  void onCreated() override { object().setActive(false); }
  void onEnabled() override { ADD_FAILURE() << "was never enabled"; }
};

TEST_F(SceneTest, AHookMayDeactivateItsOwnObject) {
  Template shy(world, "shy");
  shy.root().add<LeavesInItsOwnHook>();
  world.create("child", &shy.root()).add<Diary>();
  Object& copy = shy.instantiate();
  EXPECT_FALSE(copy.isActive());
  EXPECT_EQ(taken(), "");
}

class LetsGo : public Component {
 public:
  static inline std::unique_ptr<Template> last;
  // The copy's hook deletes the template while instantiate() is still at work on it. As long as
  // last is empty, this does nothing.
  void onAttached() override { last.reset(); }
};

TEST_F(SceneTest, ATemplateMayBeReleasedWhileItIsCloned) {
  auto bird = std::make_unique<Template>(world, "bird");
  bird->root().add<LetsGo>();
  world.create("wing", &bird->root()).add<Diary>();
  const Ref<Object> original = bird->root();
  LetsGo::last = std::move(bird);
  // The child is copied although the template was released before. Its original objects must
  // therefore last at least until the copy is complete.
  EXPECT_TRUE(LetsGo::last->instantiate().child("wing")->get<Diary>());
  frame();
  EXPECT_FALSE(original);
}

TEST_F(SceneTest, ChildrenOfAnObjectWithScaleZeroKeepTheirPosition) {
  Object& popup = world.create("popup");
  Object& title = world.create("title", &popup);
  Object& gift = world.create("gift");
  gift.setPosition({1, 2, 3});
  // With scale 0 in y and z, no local value could give the wanted world position there. Dividing
  // by the scale would break the coordinates for good.
  popup.setLocalScale({1, 0, 0});
  title.setPosition({4, 5, 6});
  gift.setParent(&popup);
  popup.setLocalScale(Vec3(1));
  // x is solved as 4 / 1. In y and z the former local value stays: 0 for the title, and 2 and 3
  // for the gift.
  EXPECT_EQ(title.position(), Vec3(4, 0, 0));
  EXPECT_EQ(gift.position(), Vec3(1, 2, 3));

  popup.setLocalScale(Vec3(0));
  gift.setParent(nullptr);
  // The world scale under this parent is 0. Taking it over would leave the gift invisible, so it
  // keeps its own scale.
  EXPECT_EQ(gift.localScale(), Vec3(1));
}

TEST_F(SceneTest, ANewParentKeepsTheWorldPositionByDefault) {
  Object& cart = world.create("cart");
  cart.setPosition({10, 0, 5});
  cart.setRotation(fromEuler({0, 90, 0}));
  cart.setLocalScale(Vec3(2));
  Object& piggy = world.create("piggy");
  piggy.setPosition({12, 0, 5});
  piggy.setParent(&cart);
  EXPECT_NEAR(piggy.position().x, 12, 1e-4);
  // The piggy is 2 to the right of the cart. The turn by 90 degrees makes that the cart's z axis,
  // and the scale of 2 halves it to 1.
  EXPECT_NEAR(piggy.localPosition().z, 1, 1e-4);
  cart.setPosition({0, 0, 0});
  EXPECT_NEAR(piggy.position().x, 2, 1e-4);
  // With false the local position stays as it is, so z = 1 becomes the world position.
  piggy.setParent(nullptr, false);
  EXPECT_NEAR(piggy.position().z, 1, 1e-4);
  EXPECT_THROW(cart.setParent(&cart), std::logic_error);
}

TEST_F(SceneTest, MessagesReachOperationsByName) {
  Object& house = world.create("house");
  // Late doesn't describe any operations itself; Greet is found through its base class.
  house.add<Late>();
  Object& door = world.create("door", &house);
  taken();
  EXPECT_TRUE(house.send("Greet", "Mia"));
  // The door has no receiver, so the message goes up to the house. The number 7 is turned into the
  // text that Greet takes.
  EXPECT_TRUE(door.sendUpwards("Greet", 7));
  EXPECT_FALSE(door.send("Greet", "nobody"));
  EXPECT_EQ(taken(), "hello Mia hello 7 ");

  Object& street = world.create("street");
  house.setParent(&street);
  std::string logged;
  const int listener = Log::addListener([&](LogLevel, std::string_view line) { logged += line; });
  EXPECT_TRUE(street.broadcast("Greet", "all"));
  EXPECT_FALSE(street.broadcast("Wave"));
  // The listener refers to a local string, so it must be removed before that string is gone.
  Log::removeListener(listener);
  EXPECT_EQ(taken(), "hello all ");
  EXPECT_EQ(logged, "no receiver below \"street\" for Wave");
}

TEST_F(SceneTest, ScenesLoadAloneOrInAddition) {
  ExpectLoggedError("there is no scene");
  for (const char* name : {"Village", "Map", "UI"}) {
    // The mark is set after add() has already run the first hooks, which is why they are logged
    // with a and only later ones with the name.
    world.defineScene(name, [name](World& w) { w.create(name).add<Diary>().mark = name; });
  }
  Object& kept = world.create("kept");
  world.keepAcrossScenes(kept);
  world.create("left behind");
  world.loadScene("Village");
  world.loadScene("Map");
  const auto ui = world.loadScene("UI", LoadMode::Additive);
  const auto missing = world.loadScene("Nowhere");
  frame();
  // The loads ran in the order of their requests. No start or update appears, so they happened
  // after the updates of this frame.
  EXPECT_EQ(taken(), "a+ aon Villageoff Village- a+ aon a+ aon ");
  EXPECT_TRUE(ui->finished);
  EXPECT_TRUE(missing->failed);
  // An additive load leaves the active scene as it is, and the failed load removes nothing.
  EXPECT_EQ(world.activeScene(), "Map");
  EXPECT_TRUE(world.find("kept") && world.find("Map") && world.find("UI"));
  EXPECT_FALSE(world.find("Village") || world.find("left behind"));
}

TEST_F(SceneTest, ACallRunsASnapshotOfCallbacksWithoutDestroyedOwners) {
  struct Listener : Tracked {
    Signal<int>* signal;
    int sum = 0;
    void Hear(int value) {
      sum += value;
      // An action is identified by its method and its object, so an equal one that is built here
      // finds the entry. The list changes while the signal is calling it.
      signal->Remove(Action<int>::of<&Listener::Hear>(this));
    }
  };
  Signal<int> signal;
  Listener first;
  first.signal = &signal;
  {
    Listener second;
    second.signal = &signal;
    signal.Add(Action<int>::of<&Listener::Hear>(&first));
    // Added twice, but it hears the 5 only once.
    signal.Add(Action<int>::of<&Listener::Hear>(&first));
    signal.Add(Action<int>::of<&Listener::Hear>(&second));
    signal(5);
    // The removal by the first listener must not make the running call skip the second.
    EXPECT_EQ(second.sum, 5);
    // Still in the signal when the block ends and the listener is destroyed. The next call must
    // leave it out.
    signal.Add(Action<int>::of<&Listener::Hear>(&second));
  }
  signal(1);
  EXPECT_EQ(first.sum, 5);
  int heard = 0;
  {
    const Connection connection = signal.connect([&](int value) { heard += value; });
    signal(2);
  }
  signal(4);
  // The connection ended with its block, so the 4 wasn't heard.
  EXPECT_EQ(heard, 2);
}

TEST_F(SceneTest, AReconnectedCallbackStillRuns) {
  struct Listener : Tracked {
    int sum = 0;
    void Hear(int value) { sum += value; }
  } listener;
  Signal<int> signal;
  Connection connection = signal.connect(Action<int>::of<&Listener::Hear>(&listener));
  // The new connection is made before the old one is released. Releasing the old one must not
  // remove the new entry, although both have the same action.
  connection = signal.connect(Action<int>::of<&Listener::Hear>(&listener));
  signal(3);
  EXPECT_EQ(listener.sum, 3);
  connection.disconnect();
  EXPECT_TRUE(signal.empty());
}

TEST_F(SceneTest, ANewListenerAtTheAddressOfAnOldOneIsCalled) {
  struct Listener : Tracked {
    int sum = 0;
    void Hear(int value) { sum += value; }
  };
  struct Special : Listener {
    void Leave(Signal<int>& signal) { signal.Remove(Action<int>::of<&Listener::Hear>(this)); }
  };
  Signal<int> signal;
  std::optional<Special> listener(std::in_place);
  signal.Add(Action<int>::of<&Listener::Hear>(static_cast<Listener*>(&*listener)));
  // Destroys the old listener and builds a new one in the same place, so both have equal actions.
  // The new one must not be mistaken for an entry that is already there.
  listener.emplace();
  signal.Add(Action<int>::of<&Listener::Hear>(static_cast<Listener*>(&*listener)));
  signal(3);
  EXPECT_EQ(listener->sum, 3);
  // Here the action is made from a Special pointer and must still equal the one that was added
  // through a Listener pointer.
  listener->Leave(signal);
  signal(3);
  EXPECT_EQ(listener->sum, 3);
}

class Clings : public Component {
 public:
  static inline int updates = 0;
  void onDisabled() override {
    // Tries to undo the destruction from within the hook that it triggers.
    setEnabled(true);
    object().setActive(true);
  }
  void onUpdate() override { ++updates; }
};

TEST_F(SceneTest, DestroyedObjectsCannotBeEnabledAgain) {
  world.create("ghost").add<Clings>().object().destroy();
  Object& house = world.create("house");
  house.add<Clings>().destroy();
  frame();
  // Both components get the update of the current frame. The counter is reset, so the next check
  // sees only later updates.
  EXPECT_EQ(std::exchange(Clings::updates, 0), 2);
  frame();
  EXPECT_EQ(Clings::updates, 0);
  EXPECT_TRUE(house.components().empty());
}

class LeavesAStone : public Component {
 public:
  void onDestroyed() override { world().create("stone"); }
};

TEST_F(SceneTest, ASingleLoadDestroysObjectsThatHooksCreate) {
  world.defineScene("Empty", [](World&) {});
  world.defineScene("Map", [](World& w) { w.create("tree").add<LeavesAStone>(); });
  world.loadScene("Empty");
  world.loadScene("Map", LoadMode::Additive);
  frame();
  const Ref<Object> tree = world.find("tree");
  EXPECT_TRUE(world.isSceneLoaded("Map"));
  // The scene counts as unloaded at once, but its objects last until the next frame.
  world.unloadScene("Map");
  EXPECT_FALSE(world.isSceneLoaded("Map"));
  frame();
  EXPECT_FALSE(tree);
  world.loadScene("Map", LoadMode::Additive);
  world.loadScene("Empty");
  frame();
  // In this frame the tree is created and then destroyed by the single load, and its hook leaves a
  // stone. That stone and any earlier one must be gone too.
  EXPECT_TRUE(world.roots().empty());
}

}  // namespace
}  // namespace talvora
