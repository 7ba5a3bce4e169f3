#pragma once

#include "engine/nav/NavMesh.hpp"
#include "engine/nav/NavPath.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

// Walks over the navigation mesh. It has a position of its own; unless updatePosition is off, its object follows it,
// and it follows an object that something else moves. Switched off, it keeps destination and path; switched on, it goes
// on from where its object stands.
class NavAgent final : public Component {
 public:
  float speed = 3.5f;        // units a second
  float acceleration = 8;    // units a second, per second
  float angularSpeed = 120;  // degrees a second
  float stoppingDistance = 0;
  float radius = 0.5f;  // unscaled, like the height
  float height = 2;
  int areaMask = NavAreas::All;
  int avoidancePriority = 50;  // agents give way to those with lower numbers
  bool avoidsOthers = true;
  bool updatePosition = true;
  bool updateRotation = true;

  // Asks for a path, which is found in one of the next frames; until then the agent follows its old one. Sends a
  // stopped agent on. False when the agent isn't on the mesh.
  bool setDestination(Vec3 destination);
  Vec3 destination() const { return destination_; }
  bool setPath(const NavPath& path);  // false for an invalid one
  void resetPath();
  const NavPath& path() const { return path_; }

  void stop() { stopped_ = true; }
  void resume() { stopped_ = false; }

  // Puts agent and object on the mesh near the point and drops the path. False without a mesh there.
  bool warp(Vec3 position);
  Vec3 nextPosition() const { return place_.position; }
  void setNextPosition(Vec3 position);  // keeps the path

  bool isOnNavMesh() const { return place_.polygon != 0; }
  bool hasPath() const { return nextCorner_ < path_.corners.size(); }
  bool isPathPending() const { return pending_; }
  // The mesh has changed under the path. The agent looks for a new one by itself.
  bool isPathStale() const { return stale_; }
  NavPathStatus pathStatus() const { return path_.status; }
  float remainingDistance() const;  // along the path
  Vec3 velocity() const { return velocity_; }
  // Seconds in which it has come no nearer to its destination, whoever is in its way.
  float heldUpFor() const { return heldUpFor_; }

  void onEnabled() override;
  void onDisabled() override;
  static void Describe(TypeInfo<NavAgent>& type);

 private:
  friend class Navigation;

  void enterMesh(Vec3 position);
  void follow(NavPath path);
  void meshChanged(const std::vector<Rect>& areas);
  void requestPath();
  void findPath();
  void step(float seconds);
  void giveWay(Vec3 away, float depth);
  void takeObjectsPosition();
  void measureProgress(float seconds);
  void moveObject();
  void turn(Vec3 direction, float seconds);

  NavMesh* mesh_ = nullptr;
  NavPoint place_;
  Vec3 synced_{0};  // where agent and object last agreed
  Vec3 destination_{0}, velocity_{0};
  NavPath path_;
  std::vector<float> lengthFromCorner_;  // to the path's end
  std::size_t nextCorner_ = 0;
  bool pending_ = false, stale_ = false, stopped_ = false;
  float shortestWay_ = 0, heldUpFor_ = 0;  // since it was sent off
  float sinceTouch_ = 0;                   // seconds since it last ran into another
  // On which side it tries to pass, and how far it has come there: since when, and from where.
  float passingSide_ = 1, passingTime_ = 0;
  Vec3 passingFrom_{0};
  std::uint32_t deactivations_ = 0;
};

}  // namespace talvora
