/*
 * Checks how long shared objects live and how a list reuses its items. Scene singletons are
 * components that are created on demand or adopted from the scene, and they outlast a change of
 * scene. Plain singletons last as long as the game. The list keeps the rows it has created and
 * switches them on and off.
 */
#include "client/foundation/SceneSingleton.hpp"
#include "client/foundation/Singleton.hpp"
#include "client/foundation/pools/CachedList.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

class Harbour : public SceneSingleton<Harbour> {};

struct Ledger : Singleton<Ledger> {
  int entries = 0;
};

class Row : public Component {};

using SingletonTest = TestGame;

TEST_F(SingletonTest, SceneSingletonsAreCreatedOnceAndSurviveSceneChanges) {
  world().defineScene("Next", [](World& scene) { scene.create("harbour of the scene").add<Harbour>(); });
  Harbour& first = Harbour::Instance();
  EXPECT_EQ(first.object().name, "Harbour");
  world().loadScene("Next");
  frames(2);
  EXPECT_EQ(&Harbour::Instance(), &first);
  EXPECT_EQ(world().findAll<Harbour>().size(), 1u);  // the scene's own instance was destroyed
}

TEST_F(SingletonTest, ADestroyedSceneSingletonIsRecreatedOnlyAfterInitialize) {
  Object& parent = world().create("scene");
  Harbour& placed = world().create("harbour", &parent).add<Harbour>();
  EXPECT_EQ(&Harbour::Instance(), &placed);
  parent.destroy();
  frames(1);
  EXPECT_EQ(Harbour::InstanceOrNull(), nullptr);
  // Once destroyed, the singleton isn't silently created again; Initialize has to allow it first.
  EXPECT_THROW(Harbour::Instance(), std::logic_error);
  Harbour::Initialize();
  EXPECT_EQ(Harbour::Instance().object().name, "Harbour");
}

TEST_F(SingletonTest, SingletonsAreDestroyedWithTheGame) {
  app();
  Ledger::Instance().entries = 3;
  EXPECT_EQ(Ledger::Instance().entries, 3);
  // Restarting the game destroys its singletons, so references obtained earlier are invalid from
  // here on.
  begin();
  EXPECT_EQ(Ledger::Instance().entries, 0);
}

TEST_F(SingletonTest, CachedListsDeactivateUnusedItems) {
  Object& parent = world().create("rows");
  parent.layer = 5;
  CachedList<Row> rows;
  rows.Initialize(parent, world().create("Row").add<Row>());

  rows.Resize(3);
  EXPECT_EQ(rows[0].object().name, "Row_1");
  EXPECT_EQ(rows[2].object().name, "Row_3");
  EXPECT_EQ(rows[2].object().layer, 5);
  rows.Resize(1);
  // Shrinking deactivates rows but keeps them, so Size is the number of rows ever created.
  EXPECT_EQ(rows.Size(), 3);
  EXPECT_FALSE(rows[1].object().isActive());
  rows.Resize(2);
  // Growing over existing rows leaves them inactive unless the second argument is true.
  EXPECT_FALSE(rows[1].object().isActive());
  rows.Resize(2, true);
  EXPECT_TRUE(rows[1].object().isActive());

  rows.ResetIndex();
  EXPECT_EQ(&rows.Next(), &rows[0]);
  EXPECT_EQ(&rows.Next(), &rows[1]);
  EXPECT_EQ(&rows.Next(), &rows[2]);
  // Count is the number of rows handed out by Next since ResetIndex.
  EXPECT_EQ(rows.Count(), 3);
  // Access past the end creates the missing rows, here up to index 5.
  rows[5];
  EXPECT_EQ(rows.Size(), 6);
}

}  // namespace
}  // namespace talvora
