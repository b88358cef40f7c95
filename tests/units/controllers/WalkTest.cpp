/*
 * Plays a walking scene as a player would: keys, mouse and an on-screen stick go in, and the state
 * of walker, camera and skin is read back. Pace, jump height and camera limits are measured on
 * transforms while frames pass. Keys stay held across steps of a test, so the order of presses and
 * releases decides what is measured.
 */
#include "engine/device/Input.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "media/effects/PutIntoPullByTimer.h"
#include "tests/units/Yard.h"
#include "units/controllers/SimpleController.h"

namespace Morvik {

namespace {

using engine::Key;
using engine::Vector3;

struct Walk : TestClient {
  Walk() : TestClient({.project = "skelvane", .content = "skelvane-yard", .scene = "walk"}) { Run(0.3); }

  // Metres a second, once it is under way.
  Vector3 Pace() {
    Run(0.4);
    const Vector3 start = walker->Position();
    Run(0.2);
    // The 0.2 s measured are a fifth of a second, so 0.84 m covered gives 4.2. The 0.4 s run
    // before them keep the start-up out of the result.
    return (walker->Position() - start) * 5;
  }

  engine::Input& input = Of<engine::Input>();
  // Found after the base class is built but before the constructor's body runs its 0.3 s, so the
  // walker has to be in the scene from the start.
  Ref<engine::Transform> walker = driver.Find("Walker")->transform;
};

TEST(WalkThroughTheYard, WithKeysMouseAndStick) {
  Walk walk;
  walk.input.Press(Key::W);
  engine::ExpectNear(walk.Pace(), {0, 0, 4.2f}, 0.2f);
  walk.Run(0.4);
  walk.Picture("walk");
  walk.input.Press(Key::LeftShift);
  engine::ExpectNear(walk.Pace(), {0, 0, 6}, 0.2f);
  walk.input.ReleaseAll();

  walk.input.ShiftMouse({600, 0});
  walk.Run(0.3);
  EXPECT_GT(walk.walker->Forward().x, 0.3f);

  walk.driver.Press(Key::Escape);
  const Vector3 ahead = walk.driver.Find("Camera/Rig")->transform->Forward();
  walk.input.ShiftMouse({600, 0});
  walk.driver.Press("Stick/Base");
  walk.driver.MoveBy({0, -200});
  // The stick is pulled back, which gives four fifths of the pace on W, 0.8 * 4.2 = 3.36. It is
  // negative because it is measured against the way the walker faces.
  EXPECT_NEAR(walk.Pace().Dot(walk.walker->Forward()), -3.36f, 0.2f);
  engine::ExpectNear(walk.driver.Find("Camera/Rig")->transform->Forward(), ahead);
}

TEST(WalkThroughTheYard, AJumpEndsAlsoBelowARoof) {
  Walk walk;
  for (const auto& [place, height] :
       {std::pair{Vector3{0, 0.17f, -6}, 1.15f}, {Vector3{-3.5f, 0.17f, 3}, 0.57f}}) {
    walk.walker->SetPosition(place);
    walk.Run(0.1);
    walk.driver.Press(Key::Space);
    float highest = 0;
    for (int i = 0; i < 45; i++) {
      walk.driver.Frame();
      // The peak falls somewhere within the 45 frames, so the height is taken in each of them,
      // relative to the start. After the last one the walker must be down again.
      highest = std::max(highest, walk.walker->Position().y - place.y);
    }
    EXPECT_NEAR(highest, height, 0.1f);
    engine::ExpectNear(walk.walker->Position(), place, 0.05f);
  }
}

TEST(WalkThroughTheYard, TheCameraStaysAboveTheGroundAndBeforeTheWalls) {
  Walk walk;
  const engine::Transform* eye = walk.driver.Find("Camera/Rig/Pitch/Eye")->transform;
  walk.walker->SetPosition({8, 0.17f, 8.5f});
  walk.Run(0.2);
  EXPECT_GT(eye->Position().z, 6.45f);

  walk.walker->SetPosition({-7.2f, 0.17f, -1});  // along a wall
  walk.Run(0.8);
  // A wall alongside must not draw the camera in: the eye stays more than 5 m behind the walker,
  // while at the place before it kept within 2.05 m (8.5 - 6.45).
  EXPECT_LT(eye->Position().z, -6);

  walk.walker->SetPosition({0, 0.17f, -6});
  for (float shift : {150, -150}) {
    for (int32_t i = 0; i < 30; i++) {
      walk.input.ShiftMouse({0, shift});
      walk.driver.Frame();
      // Tested in every frame, as 30 shifts of 150 push the view far one way and then far back.
      // Up().y above 0 means that it has not tipped over.
      ASSERT_GT(eye->Position().y, 0.2f);
      ASSERT_GT(eye->Up().y, 0);
    }
  }
}

TEST(WalkThroughTheYard, InAnotherSkin) {
  Walk walk;
  const auto skin = [&] {
    return walk.driver.Get<engine::SkinnedRenderer>("Walker/Model/Look")->SharedMaterial()->Texture()->name;
  };
  walk.driver.Press(Key::E);
  EXPECT_EQ(skin(), "Red");
  walk.driver.Press(Key::Escape);
  walk.driver.Click("Controls/Skin");
  walk.Run(0.3);
  EXPECT_EQ(skin(), "Green");
}

}  // namespace

}  // namespace Morvik
