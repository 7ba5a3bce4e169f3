/*
 * Checks how instances of templates are created, reused and destroyed by the pool, and how single
 * copies are made without it. The fixture stores two small templates and then starts the game.
 * Most tests pop an instance, change or return it, and compare the next popped pointer or the
 * pool's counts with what they expect. Destroyed objects are checked after another frame, because
 * references to them are cleared by then.
 */
#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/assets/LoadingFeedback.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "engine/flow/DelayedCalls.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/ui/RectTransform.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

class InstancePoolTest : public TestGame {
 protected:
  void SetUp() override {
    // Indented names are child objects and lines with a plus sign are components. Resources have
    // to be added before app(), which saves them when it starts the game.
    addResource(AssetKind::Template, "Effect/Puff.template", "Puff\n  Smoke");
    addResource(AssetKind::Template, "UI/Tag.template", "Tag\n  + RectTransform sizeDelta 30 40");
    app();
  }
  static InstancePoolManager& pools() { return InstancePoolManager::Instance(); }
  static Object* pop(const char* path = "Effect/Puff") { return pools().PopOrInstantiateFromResources(path, true); }
};

TEST_F(InstancePoolTest, ReusedInstancesAreReset) {
  Object* puff = pop();
  ASSERT_TRUE(puff);
  Object& parent = world().create("cart");
  parent.setPosition(Vec3(9));
  puff->setParent(&parent);
  puff->setLocalScale(Vec3(3));
  EXPECT_EQ(pools().GetUsedPooledObjectCount("Effect/Puff"), 1);
  pools().Return(*puff);
  EXPECT_FALSE(puff->isActive());
  EXPECT_EQ(puff->parent(), &pools().object());
  EXPECT_TRUE(pools().IsReturned(*puff));
  EXPECT_EQ(pop(), puff);
  EXPECT_TRUE(puff->isActive());
  // The scale comes from the template again, not from the previous use.
  EXPECT_EQ(puff->localScale(), Vec3(1));

  Object* tag = pop("UI/Tag");
  rectOf(*tag)->setSizeDelta({5, 5});
  pools().Return(*tag);
  // The reset is already done by Return, before the instance is popped again.
  EXPECT_EQ(rectOf(*tag)->sizeDelta(), Vec2(30, 40));
  EXPECT_EQ(pop("Nothing"), nullptr);
}

TEST_F(InstancePoolTest, ReturningAnInstanceCancelsItsTweensAndCalls) {
  Object* tag = pop("UI/Tag");
  // The tween belongs to a child that isn't part of the template and the call to a component, so
  // Return has to cancel work on the whole hierarchy.
  Object& icon = world().create("icon", tag);
  bool hasMoved = false, isCalled = false;
  world().service<Tweens>().play(icon, Tween::value(0.0f, 1.0f, 0.1f, [&](float) { hasMoved = true; }));
  world().service<DelayedCalls>().call(*rectOf(*tag), {NoOwner, [&] { isCalled = true; }}, 0.1f);
  pools().Return(*tag);
  // The tag is in use again while 3 s pass, so the tween and the call, both due after 0.1 s, can't
  // be missing just because their object is inactive.
  EXPECT_EQ(pop("UI/Tag"), tag);
  frames(30);
  EXPECT_FALSE(hasMoved || isCalled);
}

TEST_F(InstancePoolTest, AnInstanceIsNeverInUseTwice) {
  Object* puff = pop();
  pools().Return(*puff);
  // If the second Return stored the instance again, the next two pops would hand out the same
  // object.
  pools().Return(*puff);
  EXPECT_EQ(pop(), puff);
  EXPECT_NE(pop(), puff);

  // Instances can be destroyed through the pool or directly, whether they are in use or not.
  pools().Return(*puff);
  pools().Destroy(*puff);
  // The instance left is the one popped after puff, which is still in use, so the next pop has to
  // create another.
  EXPECT_EQ(pools().GetPooledObjectCount("Effect/Puff"), 1);
  Object* other = pop();
  EXPECT_NE(other, puff);
  other->destroy();
  frames(1);
  EXPECT_EQ(pools().GetUsedPooledObjectCount("Effect/Puff"), 1);

  Object& stranger = world().create("stranger");
  const Ref<Object> watched = stranger;
  // An object that doesn't come from the pool is destroyed instead of stored.
  pools().Return(stranger);
  frames(1);
  EXPECT_FALSE(watched);
}

TEST_F(InstancePoolTest, CreatesInstancesInAdvance) {
  std::function<float()> progress;
  LoadingFeedback::Instance().OnAddProgress.Add([&](std::function<float()> source) { progress = std::move(source); });
  const std::map<std::string, int> wanted{{"Effect/Puff", 3}, {"Nothing", 2}, {"UI/Tag", 1}};
  start(pools(), pools().InstantiateAndPushFromResourcesAsync(wanted, true));
  frames(2);
  // The path without a template counts as finished too, otherwise the progress would never reach
  // 1.
  EXPECT_EQ(progress(), 1);
  EXPECT_EQ(pools().GetUnusedPooledObjectCount("Effect/Puff"), 3);
  EXPECT_EQ(pools().GetPooledObjectCount("Nothing"), 0);
  EXPECT_TRUE(pools().HasUnusedInstance("UI/Tag"));

  const Ref<Object> puff = pop();
  pools().DestroyAll();
  // Instances in use are forgotten at once, but the object itself lives until the next frame.
  EXPECT_FALSE(pools().IsManagedInstance(*puff));
  EXPECT_EQ(pools().GetPooledObjectCount("Effect/Puff"), 0);
  frames(1);
  EXPECT_FALSE(puff);
}

TEST_F(InstancePoolTest, SingleCopiesHaveTheNameOfTheirTemplate) {
  Object& parent = world().create("parent");
  parent.layer = 5;
  parent.setPosition(Vec3(2));
  EXPECT_EQ(InstanceUtils::InstantiateWithoutClone("Effect/Puff", &parent)->name, "Puff");
  // The position is in world space: the parent at 2 doesn't shift it to 9.
  EXPECT_EQ(InstanceUtils::SpawnParticle("Effect/Puff", &parent, Vec3(7), false)->position(), Vec3(7));
  Object& sample = world().create("sample");
  world().create("child", &sample).setActive(false);
  const Object* copy = InstanceUtils::SpawnObjectInside(sample, parent);
  EXPECT_EQ(copy->position(), Vec3(2));
  // The layer of the parent is also passed on to inactive descendants.
  EXPECT_EQ(copy->child("child")->layer, 5);
}

}  // namespace
}  // namespace talvora
