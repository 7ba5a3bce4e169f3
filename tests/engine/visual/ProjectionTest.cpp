/*
 * Converts points between the world and a screen of 800 by 600 pixels and back. Each test runs
 * with a perspective and an orthographic lens, which have to follow the same conventions.
 */
#include <gtest/gtest.h>

#include <glm/geometric.hpp>
#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/visual/Projection.hpp"

namespace talvora {
namespace {

Projection camera(const Mat4& toClip) {
  const Mat4 placement = glm::translate(Mat4(1), Vec3(3, 10, -20)) * glm::mat4_cast(fromEuler({30, 15, 0}));
  return {glm::inverse(placement), toClip, {800, 600}};
}

class ProjectionTest : public testing::TestWithParam<Mat4> {};

TEST_P(ProjectionTest, ConvertsFromTheWorldToTheScreenAndBack) {
  const Projection projection = camera(GetParam());
  for (const Vec3 world : {Vec3(0, 0, 0), Vec3(5, 1, 9), Vec3(-8, 3, 30)}) {
    const Vec3 screen = projection.toScreen(world);
    EXPECT_GT(screen.z, 0);
    EXPECT_LT(glm::distance(projection.fromScreen(screen), world), 0.01f);
    // The ray gets no depth, so the point is projected onto it. If the ray passes through the
    // point, the nearest spot on the ray is the point itself.
    const Ray ray = projection.ray(Vec2(screen));
    const float along = glm::dot(world - ray.origin, ray.direction);
    EXPECT_LT(glm::distance(ray.at(along), world), 0.02f);
  }
}

TEST_P(ProjectionTest, CountsFromTheLowerLeftAndHasNegativeDepthsBehind) {
  const Projection projection{Mat4(1), GetParam(), {800, 600}};
  const Vec3 middle = projection.toScreen({0, 0, 10});
  // The depth is the distance in front of the camera in world units, here 10, whatever the lens.
  // Points behind the camera get a negative one.
  EXPECT_EQ(middle, Vec3(400, 300, 10));
  EXPECT_GT(projection.toScreen({1, 0, 10}).x, 400);
  EXPECT_GT(projection.toScreen({0, 1, 10}).y, 300);
  EXPECT_EQ(projection.toViewport({0, 0, -4}).z, -4);
}

INSTANTIATE_TEST_SUITE_P(Lenses, ProjectionTest,
                         testing::Values(Projection::perspective(50, 800 / 600.0f, 0.3f, 500),
                                         Projection::orthographic(12, 800 / 600.0f, 0.3f, 500)));

}  // namespace
}  // namespace talvora
