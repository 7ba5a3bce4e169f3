/*
 * Builds the navigation mesh from a map's ground colliders, finds what lies below a point, and
 * shifts points towards the camera that MapCameraManager holds.
 */
#include "client/world/stage/MapStage.hpp"

#include <glm/trigonometric.hpp>

#include "client/world/stage/MapCameraManager.hpp"
#include "engine/nav/NavMesh.hpp"
#include "engine/physics/Collider.hpp"

namespace talvora {
namespace {

// With a smaller radius, carts could drive between two neighbouring clouds.
constexpr NavMeshSettings MapNavigation{.cellSize = 1, .agentRadius = 2};
constexpr float AboveEverything = 1000;

}  // namespace

void BuildMapNavigation(const Object& map) {
  NavMesh& mesh = map.world().service<NavMesh>();
  mesh.clear();
  for (Collider* collider : map.getAllInChildren<Collider>()) {
    const Object& ground = collider->object();
    const bool isRoad = ground.name == "Road";
    // The name alone isn't enough: a collider of another shape is skipped even if it is called
    // "Grass" or "Road".
    if (collider->shape != ColliderShape::Mesh || (!isRoad && ground.name != "Grass")) continue;
    if (const TriangleMesh* triangles = collider->triangles())
      mesh.add(*triangles, ground.worldMatrix(), isRoad ? GameAreas::Road : GameAreas::Field);
  }
  mesh.build(MapNavigation);
}

std::optional<RayHit> RaycastDown(Vec3 point) {
  return World::current().service<Physics>().raycast({point + Up * AboveEverything, -Up});
}

Vec3 MoveTowardsCamera(Vec3 point, float units) {
  const float yaw = glm::radians(MapCameraManager::Instance().GetEulerAngles().y);
  // At a yaw of 45 degrees, 2 units take about 1.41 from both x and z, and the height stays.
  return point - Vec3(std::sin(yaw), 0, std::cos(yaw)) * units;
}

}  // namespace talvora
