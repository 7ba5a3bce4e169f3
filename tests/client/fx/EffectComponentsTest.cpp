/*
 * Checks components that control effects: when they end, how they face the camera, which sheet
 * tile they show and where shadows fall. Most tests build a small object from outline text, run
 * some frames and then read its active state, transform, mesh or materials. Random ranges are
 * given equal ends, so that their results are fixed.
 */
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/fx/behaviours/ParticleControls.hpp"
#include "client/fx/behaviours/UpdateShadowMaterial.hpp"
#include "client/fx/effects/Effect.hpp"
#include "engine/input/Input.hpp"
#include "engine/visual/Light.hpp"
#include "tests/client/fx/FxGame.hpp"

namespace talvora {
namespace {

bool isNear(Vec3 a, Vec3 b) { return glm::distance(a, b) < 0.001f; }

class EffectComponentsTest : public FxGame {
 protected:
  void SetUp() override {
    addResource(AssetKind::Template, "Spark.template",
                "Spark\n + Effect\n + Particles loops false duration 0.1 burst 1 lifetime 0.3 0.3\n");
    addResource(AssetKind::Material, "Profiling/ShadowPlane/PlaneShadow.material", "shader FlatShadow\n");
  }
};

TEST_F(EffectComponentsTest, AnEffectWaitsForItsAnimationAndItsParticles) {
  texts["Beat"] = "state Other\nstate EffectAni 0.5 loop";
  // Two repeats of a 0.5 second animation make this effect last one second. The animator sits on a
  // child, so the effect must look below its own object.
  Object& twice = make("A\n + Effect AnimationRepeatTime 2\n B\n  + Animator controller @Beat");
  // The animation ends first here, but the particles live for 2 seconds and keep the object
  // active.
  Object& slow =
      make("A\n + Effect\n + Animator controller @Beat\n + Particles loops false burst 1 rate 0 lifetime 2 2");
  Object& loop = make("A\n + Effect IsLoop true");
  frames(9);
  EXPECT_TRUE(twice.isActive());
  frames(5);
  EXPECT_FALSE(twice.isActive());
  EXPECT_TRUE(slow.isActive());
  frames(10);
  EXPECT_FALSE(slow.isActive());
  EXPECT_TRUE(loop.isActive());
  // A finished effect can be played again and lasts its full time once more.
  twice.get<Effect>()->Play();
  frames(9);
  EXPECT_TRUE(twice.isActive());
}

TEST_F(EffectComponentsTest, AFinishedEffectReturnsToItsPool) {
  app();
  InstancePoolManager& pools = InstancePoolManager::Instance();
  const Ref<Object> pooled = pools.PopOrInstantiateFromResources("Spark", true);
  // For a pooled object, finishing must mean a return to the pool, so the reference stays valid.
  // The other two are really destroyed and their references become empty.
  pooled->get<Effect>()->AutoDestroy = true;
  const Ref<Object> single = InstanceUtils::SpawnParticle("Spark", nullptr, Vec3(0), true);
  const Ref<Object> bare = make("A\n + ParticleSystemAutoDestroy\n + Particles loops false duration 0.2 rate 0");
  frames(10);
  EXPECT_TRUE(pooled && pools.IsReturned(*pooled));
  EXPECT_FALSE(single);
  EXPECT_FALSE(bare);
}

TEST_F(EffectComponentsTest, TheKeysOfATestSceneShowEffects) {
  make("Keys at 1 2 3\n + EffectTest effects \"Spark 0.25\"");
  // Only one effect is configured, so the key 4 must do nothing. It is pressed first, while the
  // count is still 0.
  for (const Key key : {Key::Digit4, Key::Digit1}) {
    Input::current().push({.kind = WindowEvent::Kind::KeyDown, .key = key});
    frames(1);
    EXPECT_EQ(world().findAll<Effect>().size(), key == Key::Digit1 ? 1u : 0u);
  }
  const Ref<Object> spark = world().find("Spark");
  EXPECT_EQ(spark->position(), Vec3(1, 2, 3));
  frames(3);
  EXPECT_FALSE(spark);
}

TEST_F(EffectComponentsTest, EachKindOfBillboardFacesTheCamera) {
  make("Camera at 11 22 33 turn 0 90 0\n + Camera");
  // The camera is at (1, 2, 3) as seen from the board, and each axis setting leaves out a part of
  // that: Y gives (1, 0, 3). A further turn of 90 degrees around Y makes it (3, 0, -1), and 180
  // degrees makes it (-1, 0, -3).
  const struct {
    const char* component;
    Vec3 forward;
    float scale = 1;
  } cases[] = {
      {"EF_Billboard Axis none Mirror true", {0, 0, 1}, -1},
      {"EF_Billboard Axis ALL", {1, 2, 3}},
      {"EF_Billboard Axis X", {0, 2, 3}},
      {"EF_Billboard Axis Y", {1, 0, 3}},
      {"EF_Billboard Axis Y RandomRotY 90 90", {3, 0, -1}},
      {"EF_Billboard Axis Z", {1, 2, 0}},
      {"EF_Billboard Axis LocalY RandomRotY 180 180", {-1, 0, -3}},
      {"EF_Billboard Axis Bar", {1, 0, 0}, -1},
      {"BillBoard BillBoardType All", {1, 2, 3}},
      {"BillBoard BillBoardType X", {0, 2, 3}},
      {"BillBoard BillBoardType Y", {1, 0, 3}},
      {"EF_RondomROt RotY 90 90", {1, 0, 0}},
  };
  for (const auto& test : cases) {
    const Object& board = make(std::string("Board at 10 20 30\n + ") + test.component);
    frames(4);
    EXPECT_TRUE(isNear(board.forward(), glm::normalize(test.forward))) << test.component;
    EXPECT_EQ(board.localScale(), Vec3(test.scale)) << test.component;
  }
}

TEST_F(EffectComponentsTest, ARandomScaleUsesTheInitialScaleAndKeepsTheDepth) {
  Object& jelly = make("A scale 1 2 3\n + EF_RandomScale minScaleValue 2 maxScaleValue 2");
  jelly.send("ScaleRandom");
  // The second call must start from the initial scale again: a factor of 2 gives (2, 4, 3) both
  // times, not (4, 8, 3).
  jelly.send("ScaleRandom");
  EXPECT_EQ(jelly.localScale(), Vec3(2, 4, 3));
}

TEST_F(EffectComponentsTest, SheetsShowTheirTilesInTime) {
  // A late start differs between two settings. With m_LoopStartFrame 3 the wait is part of the 6
  // frames, so only the tiles 0 to 2 appear before the end. With m_FirstStartFrame 3 the loop
  // begins after the wait and shows all its tiles.
  const struct {
    const char *component, *tiles;  // the tile shown in each frame; "-" if nothing is visible
  } cases[] = {
      {"EF_SpriteAni m_LoopAllFrame 6 m_AniType Once", "12345-----"},
      {"EF_SpriteAni m_LoopAllFrame 6 m_AniType ClampForaver", "1234555555"},
      {"EF_SpriteAni m_LoopAllFrame 5 m_AniType Loop m_JumpStartFrame 2", "345-2345-2"},
      {"EF_SpriteAni m_LoopAllFrame 6 m_AniType Once m_LoopStartFrame 3", "--012-----"},
      {"EF_SpriteAni m_LoopAllFrame 6 m_AniType Loop m_FirstStartFrame 3", "--12345012"},
      {"EF_SpriteAni m_LoopAllFrame 0", "----------"},
      {"SpriteAnimation m_AniType Once", "02345-----"},
      {"SpriteAnimation m_AniType ClampForaver useUVAnimation true", "0234555555"},
      {"SpriteAnimation m_AniType Loop m_FirstStartFrame 8", "-023450123"},
  };
  for (const auto& test : cases) {
    const auto& quad =
        *make(std::string("A\n + MeshRenderer mesh Quad\n + ") + test.component + " m_uvTileX 3 m_uvTileY 2")
             .get<MeshRenderer>();
    std::string tiles;
    for (int i = 0; i < 10; ++i) {
      // Slightly more than a thirtieth of a second, so that rounding cannot leave a frame just
      // short of the next step. Ten frames add up to a tenth of a step too much, which is not
      // enough to skip a tile.
      frames(1, 1.01f / 30);
      // Without a material, the tile is found in the texture coordinates of the mesh itself.
      const Vec2 corner = quad.materials.empty() ? quad.mesh->vertices()[0].uv : quad.materials[0]->textureOffset;
      // Turns the corner back into a tile number, counted from the top left in 3 columns and 2
      // rows. The corner (0, 0.5) gives 0 + 3 - 3 = 0, and (1/3, 0) gives 1 + 3 - 0 = 4.
      tiles += quad.isEnabled() ? char('0' + std::lround(corner.x * 3 + 3 - corner.y * 6)) : '-';
    }
    EXPECT_EQ(tiles, test.tiles) << test.component;
  }
  // Without tile counts the whole object is switched off, whereas zero columns disable the
  // renderer.
  const Object& single = make("A\n + MeshRenderer mesh Quad\n + SpriteAnimation");
  const Object& none = make("A\n + MeshRenderer mesh Quad\n + SpriteAnimation m_uvTileX 0");
  frames(1);
  EXPECT_FALSE(single.isActive());
  EXPECT_FALSE(none.get<MeshRenderer>()->isEnabled());
}

TEST_F(EffectComponentsTest, ParticlesCanBeSwitchedSortedAndStopped) {
  Object& fire = make(
      "A\n + ParticleSystemController\n + ParticleSystemRendererController\n + Particles duration 2\n"
      " B\n  + Particles duration 5\n C off\n  + Particles duration 9");
  // Includes the inactive C, in the order A, B, C.
  const auto all = fire.getAllInChildren<Particles>(true);
  ExpandMethods::DisableEmission(fire);
  // Emission is changed on active objects only, so C still emits.
  EXPECT_TRUE(!all[0]->emits && !all[1]->emits && all[2]->emits);
  // Sorting follows another rule: it skips a disabled component but reaches the inactive C.
  all[0]->setEnabled(false);
  fire.get<ParticleSystemRendererController>()->SetSortingLayerOrder("UIPopup", 1);
  EXPECT_TRUE(all[0]->sortingOrder == 0 && all[1]->sortingOrder == 1 && all[2]->sortingLayer == "UIPopup");

  fire.add<ParticleSystemAutoDeactive>();
  frames(48);
  // B no longer plays, but the object waits until the duration of 5 seconds has passed. The 9
  // seconds of the inactive C do not count, and the component removes itself at the end.
  EXPECT_TRUE(fire.isActive() && !all[1]->isPlaying());
  frames(5);
  EXPECT_FALSE(fire.isActive() || fire.get<ParticleSystemAutoDeactive>());
}

TEST_F(EffectComponentsTest, AShadowFallsAlongItsLight) {
  Light& light = *make("Lamp at 0 10 0 turn 45 90 0\n + Light").get<Light>();
  const auto shadowOf = [&](Vec3 point, float floor) {
    return *UpdateShadowMaterial::ShadowMatrix(light, {0, floor, 0}, Up) * Vec4(point, 1);
  };
  // The light shines down at 45 degrees towards +x, so a point 1 above the floor falls 1 to the
  // side. The result is homogeneous: divided by its w of 0.7071 it is (1, 0, 0).
  EXPECT_LT(glm::distance(shadowOf({0, 1, 0}, 0), Vec4(0.7071f, 0, 0, 0.7071f)), 0.001f);
  EXPECT_LT(glm::distance(shadowOf({0, 3, 0}, 2), Vec4(1, 2, 0, 1) * 0.7071f), 0.001f);
  light.kind = LightKind::Point;
  // The ray from (0, 10, 0) through (1, 5, 0) meets the floor at x = 2, which is 10 divided by the
  // w of 5.
  EXPECT_EQ(shadowOf({1, 5, 0}, 0), Vec4(10, 0, 0, 5));
  light.kind = LightKind::Area;
  EXPECT_FALSE(UpdateShadowMaterial::ShadowMatrix(light, Vec3(0), Up));
}

TEST_F(EffectComponentsTest, AShadowGetsItsOwnMeshPartAndKeepsItsFloor) {
  const char* source =
      "A\n + MeshRenderer mesh Quad\n + UpdateShadowMaterial LayerMaskFloor 1 IncludeAllSubMeshes true TargetRenderers "
      ". B\n"
      " B\n  + MeshRenderer mesh Quad";
  // There is no light yet, so the component removes itself and adds no material.
  const Object& unlit = make(source);
  frames(1);
  EXPECT_FALSE(unlit.get<UpdateShadowMaterial>());
  EXPECT_TRUE(unlit.get<MeshRenderer>()->materials.empty());

  Object& sun = make("Sun turn 90 0 0\n + Light");
  sun.name = "Directional light";
  const Object& model = make(source);
  auto& renderer = *model.get<MeshRenderer>();
  const auto mesh = std::make_shared<Mesh>(Mesh::quad());
  // Three different parts show the order in the joined shadow part, which holds all triangles in
  // reverse and is put before the originals.
  mesh->setParts({{0, 0, 0}, {1, 1, 1}, {2, 2, 2}});
  renderer.mesh = mesh;
  frames(2);
  EXPECT_EQ(renderer.mesh->parts(),
            (std::vector<Mesh::Part>{{2, 2, 2, 1, 1, 1, 0, 0, 0}, {0, 0, 0}, {1, 1, 1}, {2, 2, 2}}));
  ASSERT_EQ(renderer.materials.size(), 2u);
  // No floor has been found, and a zero matrix collapses the shadow to nothing.
  EXPECT_EQ(renderer.materials[0]->matrices["worldToShadow"], Mat4(0));
  EXPECT_FALSE(sun.get<Light>()->shadows);

  make("Floor at 0 -2 0\n + Collider shape Plane size 9 0 9");
  frames(1);
  // The light points straight down, so w is 1 and only the height changes, from 5 to the floor's
  // -2. The matrix stays in the material after the component is gone.
  EXPECT_TRUE(isNear(Vec3(renderer.materials[0]->matrices["worldToShadow"] * Vec4(1, 5, 1, 1)), {1, -2, 1}));
  EXPECT_FALSE(model.get<UpdateShadowMaterial>());
}

}  // namespace
}  // namespace talvora
