#pragma once

#include "engine/nav/NavMesh.hpp"
#include "engine/nav/NavPath.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

// Moves its object over the navigation mesh. The agent has its own position, and the object follows it unless
// updatePosition is false. If other code moves the object, the agent follows. A disabled agent keeps its destination,
// and continues from the object's position when enabled again.
class NavAgent final : public Component {
 public:
  float speed = 3.5f;        // units per second
  float acceleration = 8;    // units per second squared
  float angularSpeed = 120;  // degrees per second
  float stoppingDistance = 0;
  float radius = 0.5f;  // ignores the object's scale, as does the height
  float height = 2;
  int areaMask = NavAreas::All;
  int avoidancePriority = 50;  // agents make way for those with lower numbers
  bool avoidsOthers = true;
  bool updatePosition = true;
  bool updateRotation = true;

  // Requests a path, which is found within the next few frames. Until then, the agent follows its old path. Also
  // resumes a stopped agent. Returns false if the agent isn't on the mesh.
  bool setDestination(Vec3 destination);
  Vec3 destination() const { return destination_; }
  bool setPath(const NavPath& path);  // false if the path is invalid
  void resetPath();
  const NavPath& path() const { return path_; }

  void stop() { stopped_ = true; }
  void resume() { stopped_ = false; }

  // Moves the agent and its object to the nearest point on the mesh and resets the path. Returns false if there is no
  // mesh nearby.
  bool warp(Vec3 position);
  Vec3 nextPosition() const { return point_.position; }
  void setNextPosition(Vec3 position);  // moves the agent and keeps its path

  bool isOnNavMesh() const { return point_.polygon != 0; }
  bool hasPath() const { return nextCorner_ < path_.corners.size(); }
  bool isPathPending() const { return pending_; }
  // True if the mesh has changed along the path, or if the agent is stuck. The agent then requests a new path by
  // itself.
  bool isPathStale() const { return stale_; }
  NavPathStatus pathStatus() const { return path_.status; }
  float remainingDistance() const;  // along the path
  Vec3 velocity() const { return velocity_; }
  // Returns the seconds since the agent last came closer to its destination. Grows while others block its way.
  float stuckTime() const { return heldUpFor_; }

  void onEnabled() override;
  void onDisabled() override;
  static void Describe(TypeInfo<NavAgent>& type);

 private:
  friend class Navigation;

  void snapToMesh(Vec3 position);
  void usePath(NavPath path);
  void onMeshChanged(const std::vector<Rect>& areas);
  void requestPath();
  void findPath();
  void step(float seconds);
  void pushAside(Vec3 away, float depth);
  void followObject();
  void measureProgress(float seconds);
  void moveObject();
  void turnTowards(Vec3 direction, float seconds);

  NavMesh* mesh_ = nullptr;
  NavPoint point_;
  Vec3 synced_{0};  // the object's position after the agent last moved it
  Vec3 destination_{0}, velocity_{0};
  NavPath path_;
  std::vector<float> lengthFromCorner_;  // from each corner to the path's end
  std::size_t nextCorner_ = 0;
  bool pending_ = false, stale_ = false, stopped_ = false;
  float shortestWay_ = 0, heldUpFor_ = 0;  // smallest remaining distance so far, and seconds since then
  float sinceTouch_ = 0;                   // seconds since it last touched another agent
  // The side on which the agent passes others (1 or -1), the seconds since it chose that side, and its position then.
  float passingSide_ = 1, passingTime_ = 0;
  Vec3 passingFrom_{0};
  std::uint32_t deactivations_ = 0;
};

}  // namespace talvora
