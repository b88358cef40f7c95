/*
 * Checks that matrices place, scale and turn points through parent and child, that inverses lead
 * back, and that projections can be undone. Scales of zero get special care, since what they
 * flatten can't be recovered and must not turn into infinities.
 */
#include "engine/maths/Matrix.h"

#include <gtest/gtest.h>

#include "engine/maths/Projection.h"
#include "tests/support/ExpectNear.h"

namespace engine {
namespace {

TEST(MatrixTest, PlacesAChildInItsParent) {
  const Matrix parent = Matrix::From({10, 0, 0}, Quaternion::Euler(0, 90, 0), {2, 2, 2});
  const Matrix child = Matrix::From({0, 0, 1}, Quaternion::Identity(), {1, 3, 1});
  // The child makes (0, 1, 1) into (0, 3, 2). The parent doubles it to (0, 6, 4), turns it to (4,
  // 6, 0) and moves it to (14, 6, 0).
  ExpectNear((parent * child).TransformPoint({0, 1, 1}), {14, 6, 0});
  // A vector leaves out both positions: (0, 3, 1), then (0, 6, 2), then (2, 6, 0).
  ExpectNear((parent * child).TransformVector({0, 1, 1}), {2, 6, 0});
}

TEST(MatrixTest, LeadsBackAndFlattensWhatHasNoScale) {
  const struct {
    Vector3 scale;
    Vector3 back;  // of the point (1, 2, 3)
  } cases[] = {
      {{1, 1, 1}, {1, 2, 3}}, {{-2, 0.5f, 3}, {1, 2, 3}}, {{1e-12f, 1e-12f, 1e-12f}, {1, 2, 3}},
      {{2, 0, 3}, {1, 0, 3}}, {{0, 0, 3}, {0, 0, 3}},     {{0, 2, 0}, {0, 2, 0}},
      {{0, 0, 0}, {0, 0, 0}},
  };
  // An axis with scale 0 comes back as 0, while the others are restored. A scale of 1e-12 is tiny
  // but not zero, and must lead back in full.
  for (const auto& c : cases) {
    const Matrix matrix = Matrix::From({0, 0, 0}, Quaternion::Euler(20, 30, 40), c.scale);
    ExpectNear(matrix.Inverse().TransformPoint(matrix.TransformPoint({1, 2, 3})), c.back);
  }
  // A turned child in a stretched parent is skewed.
  const Matrix skewed = Matrix::From({5, 6, 7}, Quaternion::Identity(), {1, 4, 1}) *
                        Matrix::From({1, 1, 1}, Quaternion::Euler(0, 0, 45), {1, 1, 1});
  ExpectNear(skewed.Inverse().TransformPoint(skewed.TransformPoint({1, 2, 3})), {1, 2, 3});
  // In a flat parent its axes fall together: nothing can be told, but nothing is infinite either.
  const Matrix flat = Matrix::From({5, 6, 7}, Quaternion::Identity(), {1, 0, 1}) *
                      Matrix::From({1, 1, 1}, Quaternion::Euler(0, 0, 45), {1, 1, 1});
  ExpectNear(flat.Inverse().TransformPoint({1, 2, 3}), {0, 0, 0});
}

TEST(ProjectionTest, ShowsAPointAndFindsItAgain) {
  Projection sheared = Projection::Perspective(60, 1.5f, 0.3f, 1000);
  // These entries make x and y depend on each other, so going back has to solve for both together.
  sheared[1][0] += 0.2f;
  sheared[0][1] += 0.1f;
  for (const Projection& projection : {Projection::Perspective(60, 1.5f, 0.3f, 1000), sheared,
                                       Projection::Orthographic(5, 1.5f, 0.3f, 1000)}) {
    const Vector3 point = {1, -2, 8};
    // Project keeps only x and y, so the depth of the point, 8, has to be handed back.
    ExpectNear(projection.Unproject(projection.Project(point), 8), point);
  }
  // The upper right corner of what is seen.
  const Vector2 corner = Projection::Perspective(90, 2, 1, 100).Project({20, 10, 10});
  EXPECT_NEAR(corner.x, 1, 1e-5f);
  EXPECT_NEAR(corner.y, 1, 1e-5f);
  // Without perspective the depth of 50 changes nothing: half the height is 5, half the width 10.
  EXPECT_EQ(Projection::Orthographic(5, 2, 1, 100).Project({10, 5, 50}), (Vector2{1, 1}));
}

}  // namespace
}  // namespace engine
