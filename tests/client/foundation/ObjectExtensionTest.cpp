/*
 * Checks the helper functions for objects, rectangles, characters, time scale and random choice,
 * together with the small components that rotate, face the camera or follow a drag. Each test
 * builds its own little hierarchy in the world of a test game and runs frames where a result needs
 * time. Destruction in particular takes effect after a frame, which is why frames(1) stands
 * between destroying something and checking that it is gone.
 */
#include "client/foundation/components/CameraFacing.hpp"
#include "client/foundation/components/DragModel.hpp"
#include "client/foundation/components/Rotate.hpp"
#include "client/foundation/helpers/NullableExtension.hpp"
#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/helpers/TVDirection.hpp"
#include "client/foundation/helpers/Utils.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/visual/Camera.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

using ObjectExtensionTest = TestGame;

TEST_F(ObjectExtensionTest, FindsObjectsInAHierarchy) {
  Object& root = world().create("root");
  root.setPosition({2, 0, 0});
  Object* children[4];
  for (int i = 0; i < 4; ++i) children[i] = &world().create(std::to_string(i), &root);
  children[1]->setActive(false);
  // Indices count active children only: without child 1 the list is 0, 2, 3, so index 2 is child 3
  // and index 3 is past the end.
  EXPECT_EQ(GetChildActive(root, 2), children[3]);
  EXPECT_EQ(GetChildActive(root, 3), nullptr);
  // The search includes the object it starts from.
  EXPECT_EQ(GetChild(root, "root", false), &root);
  Object& hidden = world().create("LinkTop", children[1]);
  // LinkTop is below the inactive child 1 and isn't found with false as the last argument.
  EXPECT_EQ(FindDeep(root, "LinkTop", false), nullptr);
  hidden.setLocalPosition({0, 5, 0});
  // The result is relative to the given object, as the root's own x of 2 doesn't appear in it. An
  // object without a LinkTop gets a fixed height of 26 instead.
  EXPECT_EQ(GetLinkTopPosition(root, true), Vec3(0, 5, 0));
  EXPECT_EQ(GetLinkTopPosition(*children[0], true), Vec3(0, 26, 0));

  DestroyChildren(root);
  frames(1);
  EXPECT_TRUE(root.children().empty());
  AddPositionX(world().create("child", &root), 2);
  // The root counts as well: it is at x = 2 and its child at 2 + 2 = 4, so the centre is 3.
  EXPECT_EQ(GetCenterPositionInChild(root), Vec3(3, 0, 0));
}

TEST_F(ObjectExtensionTest, CallsOnDestroyedReceiversDoNothing) {
  Ref<Object> gone = world().create("gone");
  gone->tag = "tag";
  EXPECT_TRUE(CompareTagIfNotNull(gone, "tag"));
  EXPECT_EQ(SetName(gone, "going")->name, "going");
  DestroyInstance(gone);
  frames(1);
  // The reference is empty by now, and a second call has to be harmless.
  DestroyInstance(gone);
  EXPECT_EQ(SetName(gone, "gone"), nullptr);
  EXPECT_FALSE(CompareTagIfNotNull(gone, "tag"));
  EXPECT_EQ(GetComponentIfNotNull<Camera>(gone), nullptr);
  EXPECT_EQ(AddComponentIfNotNull<Rotate>(gone), nullptr);
  // These two have no result to compare. They pass if they return normally.
  SetActiveIfNotNull(gone, true);
  SendMessageIfNotNull(gone, "Anything");
}

TEST_F(ObjectExtensionTest, FindsComponentsOnTheObjectAndItsAncestors) {
  Object& parent = world().create("parent");
  Ref<Object> child = world().create("child", &parent);
  Rotate& above = parent.add<Rotate>();
  Rotate& first = child->add<Rotate>();
  Rotate& second = child->add<Rotate>();
  EXPECT_EQ(GetComponentsIfNotNull<Rotate>(child), (std::vector{&first, &second}));
  // The object's own components come first, in the order they were added, then those of its
  // ancestors.
  EXPECT_EQ(GetComponentsInParentIfNotNull<Rotate>(child), (std::vector{&first, &second, &above}));
  // An empty reference is treated like one to a destroyed object, although the child still exists
  // here.
  child = nullptr;
  EXPECT_TRUE(GetComponentsInParentIfNotNull<Rotate>(child).empty());
}

TEST_F(ObjectExtensionTest, TouchingRectanglesOverlap) {
  const Rect rect{{0, 0}, {2, 2}};
  // Contains is true for any overlap, not just for a rectangle that lies fully inside. This one
  // begins at x = 2, where the first one ends, and the shared edge is enough.
  EXPECT_TRUE(Contains(rect, {{2, 0}, {1, 1}}));
  EXPECT_TRUE(Contains(rect, {{0.5f, 0.5f}, {1, 1}}));
  EXPECT_FALSE(Contains(rect, {{2.1f, 0}, {1, 1}}));
}

TEST_F(ObjectExtensionTest, SmallComponentsRotateAndMoveTheirObjects) {
  Object& spinning = world().create("spinning");
  spinning.setRotation(fromEuler({0, 90, 0}));
  spinning.add<Rotate>();
  Object& facing = world().create("facing");
  facing.add<CameraFacing>();
  frames(10);
  // Ten frames are one second. A turn by 100 degrees leads from 90 to 190, which is the same
  // direction as -170.
  EXPECT_NEAR(yawOf(spinning.forward()), -170, 0.1f);
  // Without a camera the object keeps its rotation.
  EXPECT_EQ(facing.rotation(), Quat(1, 0, 0, 0));
  world().create("camera").add<Camera>().object().setPosition({5, 0, 0});
  frames(1);
  EXPECT_NEAR(facing.forward().x, 1, 0.001f);
}

TEST_F(ObjectExtensionTest, DraggingTurnsAModel) {
  world().create("camera").add<Camera>();
  Object& model = world().create("model");
  model.setPosition({0, 0, 5});
  model.add<Collider>();
  model.add<DragModel>();
  Input& input = Input::current();
  const auto touch = [&](WindowEvent::Kind kind, float x) {
    input.push({.kind = kind, .position = {x, 360}});
    frames(2);
  };
  touch(WindowEvent::Kind::PointerDown, 640);
  touch(WindowEvent::Kind::PointerMove, 660);
  // A move by 20 pixels to the right turns the model by -10 degrees, half a degree per pixel.
  EXPECT_NEAR(yawOf(model.forward()), -10, 0.1f);
  touch(WindowEvent::Kind::PointerUp, 660);
  touch(WindowEvent::Kind::PointerMove, 700);
  // Moves after the release are ignored; 40 more pixels would have added -20 degrees.
  EXPECT_NEAR(yawOf(model.forward()), -10, 0.1f);

  // Also works after the model was hidden during a drag.
  touch(WindowEvent::Kind::PointerDown, 640);
  model.setActive(false);
  model.setActive(true);
  frames(2);
  touch(WindowEvent::Kind::PointerMove, 660);
  // Another 20 pixels add -10 degrees. The jump from 700 back to 640 before the press isn't
  // counted, and hiding the model doesn't lose the drag.
  EXPECT_NEAR(yawOf(model.forward()), -20, 0.1f);
}

TEST_F(ObjectExtensionTest, ShowingACharacterReplacesThePreviousOne) {
  addResource(AssetKind::Template, "Character/NPC/Brook.template", "Brook\n  Hat");
  Object& frame = world().create("frame");
  frame.layer = Layers::UI;
  Ref<Object> model;
  // The second call finds the first model in the reference and has to replace it, so that the
  // frame has one child afterwards.
  for (int i = 0; i < 2; ++i) Utils::ShowNpcUIModelForUI("Brook", model, frame, {1, 2, 3}, false);
  frames(1);
  ASSERT_TRUE(model);
  EXPECT_EQ(frame.children(), std::vector{model.get()});
  EXPECT_EQ(model->localScale(), Vec3(17));
  EXPECT_NEAR(model->forward().z, -1, 0.001f);
  EXPECT_EQ(model->child("Hat")->layer, Layers::UI);
  // An unknown name still removes the previous character and leaves the reference empty.
  Utils::ShowNpcUIModelForUI("Nobody", model, frame, Vec3(0), false);
  EXPECT_FALSE(model);
}

TEST_F(ObjectExtensionTest, SlowTimeEndsEvenIfItsRoutineIsCancelled) {
  Object& owner = world().create("owner");
  auto& component = owner.add<CameraFacing>();
  bool done = false;
  start(component, Utils::MakeSlowTime(0.5f, 1, [&done] { done = true; }));
  // The routine runs up to its first wait inside start, so time is slow before any frame.
  EXPECT_EQ(world().time().scale, 0.5f);
  // The duration is measured in slowed time: 18 frames of 0.1 s at half speed are 0.9 s, and 22
  // frames are 1.1 s.
  frames(18);
  EXPECT_FALSE(done);
  frames(4);
  EXPECT_TRUE(done);
  EXPECT_EQ(world().time().scale, 1);
  start(component, Utils::MakeSlowTime(0.5f, 1));
  // Destroying the owner cancels the routine halfway. The scale has to be restored without the
  // routine reaching its end, or the whole game would stay slow.
  owner.destroy();
  frames(1);
  EXPECT_EQ(world().time().scale, 1);
}

TEST_F(ObjectExtensionTest, RandomIndicesFollowTheirWeights) {
  app();
  std::map<int, int> drawn;
  // The result runs against the order of the list: 70 stands first but is drawn as index 2. Of 100
  // numbers, 0 to 70 are 71, 71 to 90 are 20 and 91 to 99 are 9. The tolerance of 300 is more than
  // six standard deviations, about 45 for the largest group.
  for (int i = 0; i < 10'000; ++i) ++drawn[Utils::RandPer({70, 20, 10})];
  EXPECT_NEAR(drawn[2], 7100, 300);  // random numbers from 0 to 70 out of 100
  EXPECT_NEAR(drawn[1], 2000, 300);
  EXPECT_NEAR(drawn[0], 900, 300);
}

// Evaluated at compile time, so both functions have to stay constexpr. None turns to Up in either
// direction.
static_assert(RotateRight(TVDirection::Left) == TVDirection::Up && RotateLeft(TVDirection::Right) == TVDirection::Up);
static_assert(RotateRight(TVDirection::None) == TVDirection::Up && RotateLeft(TVDirection::None) == TVDirection::Up);

}  // namespace
}  // namespace talvora
