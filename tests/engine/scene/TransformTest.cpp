/*
 * Puts a tree of transforms through thousands of random acts and compares the position each
 * reports with one worked out from scratch, so that a place remembered too long would show.
 * PlaceOf is the yardstick: it applies the local values upwards to the root.
 */
#include "engine/scene/Transform.h"

#include <gtest/gtest.h>

#include <random>
#include <vector>

#include "engine/scene/Client.h"

namespace engine {
namespace {

// Where it is, worked out anew from all above it.
Vector3 PlaceOf(const Transform* transform, Vector3 point = Vector3::Zero()) {
  for (; transform; transform = transform->Parent()) {
    point = Matrix::From(transform->LocalPosition(), transform->LocalRotation(), transform->LocalScale())
                .TransformPoint(point);
  }
  return point;
}

// Whoever asks gets the present place, whatever has moved, changed its parent or gone since the last time.
TEST(TransformTest, IsWhereItsParentsTakeIt) {
  Client client;
  // The fixed seed repeats the same acts in every run, so the act number in a failure can be found
  // again.
  std::mt19937 random(1);
  const auto below = [&](size_t count) { return static_cast<size_t>(random() % count); };
  std::vector<Transform*> places;
  for (int act = 0; act < 20'000; act++) {
    Transform* one = places.empty() ? nullptr : places[below(places.size())];
    switch (below(8)) {
      case 0:
        if (places.size() < 30) places.push_back(SceneObject::Create("place", one)->transform);
        break;
      case 1:
        // Hanging one below something beneath itself would close a loop, so it becomes a root
        // instead.
        if (Transform* other = one ? places[below(places.size())] : nullptr)
          one->SetParent(other->IsBelow(one) ? nullptr : other, false);
        break;
      case 2:
        if (!one || below(20)) break;
        Scenes::Destroy(one->object);
        // Drops the pointers to everything destroyed along with one, before a frame can free them.
        // one itself may still be asked its place until then.
        std::erase_if(places, [](const Transform* place) { return place->IsDestroyed(); });
        EXPECT_NEAR(one->Position().DistanceTo(PlaceOf(one)), 0, 0.01f);
        if (below(2)) client.Frame(0.02);
        break;
      case 3:
        if (one) one->SetLocalEulerAngles({0, static_cast<float>(below(360)), 0});
        break;
      case 4:
        if (one) one->SetLocalPosition({static_cast<float>(below(10)), 0, 1});
        break;
      default:
        if (one) {
          ASSERT_NEAR(one->Position().DistanceTo(PlaceOf(one)), 0, 0.01f) << act;
        }
    }
  }
}

}  // namespace
}  // namespace engine
