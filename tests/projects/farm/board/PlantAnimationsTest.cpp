/*
 * Checks the pictures of plants on a plot, first as bare layouts and then in motion. One table
 * holds the expected number of pictures for each density, another lists the animations, and the
 * tests walk through them. The moving tests write density and animation into the plant's shared
 * reference and then call PlantImages, which builds the pictures from it, so that order must be
 * kept. The last test puts the animations on one sheet for the eye.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Image.h"
#include "projects/farm/board/ItemSlot.h"
#include "projects/farm/board/PlantLayout.h"
#include "projects/farm/board/SlotAnimations.h"
#include "tests/projects/farm/FarmClient.h"
#include "tests/support/Census.h"

namespace Morvik {

namespace {

// Pictures and companions are counted apart, and a layout's places are the sum of both: C63 has 6
// + 3 = 9.
struct Layout {
  SeedsImageDensity density;
  size_t pictures;    // that can be harvested
  size_t companions;  // that belong to one of them
};

// The counts can't be derived from the names: C17 has 16 pictures, C66 has 12, and C16 and C661
// have none. A density without a row here isn't checked.
const std::vector<Layout> layouts{
    {SeedsImageDensity::None, 0, 0},  {SeedsImageDensity::C1, 1, 0},    {SeedsImageDensity::C2, 2, 0},
    {SeedsImageDensity::C3, 3, 0},    {SeedsImageDensity::C4, 4, 0},    {SeedsImageDensity::C6, 6, 0},
    {SeedsImageDensity::C7, 7, 0},    {SeedsImageDensity::C9, 9, 0},    {SeedsImageDensity::C16, 0, 0},
    {SeedsImageDensity::C17, 16, 0},  {SeedsImageDensity::C24, 24, 0},  {SeedsImageDensity::C31, 3, 0},
    {SeedsImageDensity::C61, 6, 0},   {SeedsImageDensity::C63, 6, 3},   {SeedsImageDensity::C66, 12, 0},
    {SeedsImageDensity::C92, 9, 0},   {SeedsImageDensity::C121, 3, 0},  {SeedsImageDensity::C131, 4, 0},
    {SeedsImageDensity::C641, 10, 0}, {SeedsImageDensity::C661, 0, 0},  {SeedsImageDensity::C1002, 2, 0},
    {SeedsImageDensity::C1003, 3, 0}, {SeedsImageDensity::C1004, 4, 0}, {SeedsImageDensity::C1005, 5, 0},
    {SeedsImageDensity::C1006, 6, 0}, {SeedsImageDensity::C1040, 4, 0}, {SeedsImageDensity::C10022, 2, 0},
};

// An animation that isn't listed here is not tested. The order also decides the place on the sheet
// and the layout that an animation is paired with there.
const std::vector<SeedsImageAnimation> animations{
    SeedsImageAnimation::Jerk,
    SeedsImageAnimation::JerkRnd,
    SeedsImageAnimation::Swinging,
    SeedsImageAnimation::SwingingRnd,
    SeedsImageAnimation::SwingingRndSynchro,
    SeedsImageAnimation::Bouncing,
    SeedsImageAnimation::BouncingLR1,
    SeedsImageAnimation::BouncingLR2,
    SeedsImageAnimation::BouncingRnd,
    SeedsImageAnimation::BouncingRndDelayed,
    SeedsImageAnimation::BouncingRndSynchro,
    SeedsImageAnimation::BouncingRndSwing,
    SeedsImageAnimation::Jumping,
    SeedsImageAnimation::JumpingRndDelayed,
    SeedsImageAnimation::JumpBounceSwing,
    SeedsImageAnimation::JumpBounceJSwing,
    SeedsImageAnimation::Dodge,
    SeedsImageAnimation::DodgeSwing,
    SeedsImageAnimation::DodgeJump,
    SeedsImageAnimation::DodgeJump1,
    SeedsImageAnimation::SwingDoubleJump,
    SeedsImageAnimation::Walk2,
    SeedsImageAnimation::Walk2Bounce,
    SeedsImageAnimation::RunRndDelayed,
    SeedsImageAnimation::CrazyChild,
};

// Where a picture is, how it is turned and how high it is.
std::array<float, 4> PoseOf(PlantPair* pair) {
  const engine::Transform* plant = pair->plant->transform;
  // Only these four values tell poses apart. A movement that changed nothing but the width would
  // look like standing still.
  return {plant->LocalPosition().x, plant->LocalPosition().y, plant->LocalEulerAngles().z,
          plant->LocalScale().y};
}

}  // namespace

TEST(FarmPlantPictures, StandAsTheirLayoutSays) {
  const TestClient client;
  for (const Layout& layout : layouts) {
    const auto places = PlantLayout::Of(layout.density);
    // The places include the companions, so these are counted first and subtracted below.
    const auto companions = static_cast<size_t>(std::ranges::count_if(places, &PlantPlace::isCompanion));
    EXPECT_EQ(places.size() - companions, layout.pictures) << engine::ToText(layout.density);
    EXPECT_EQ(companions, layout.companions) << engine::ToText(layout.density);
    // The diamond has its centre at (0, 80), reaches 200 to each side and 105 up and down. A place
    // at (100, 132.5) gives 0.5 + 0.5 and lies just on its edge.
    for (const PlantPlace& place : places) {
      // Within the plot's diamond, and neither flat nor a giant.
      EXPECT_LE(std::abs(place.position.x) / 200 + std::abs(place.position.y - 80) / 105, 1)
          << engine::ToText(layout.density) << " " << engine::ToText(place.position);
      // The height is compared with its sign and the width without, so a picture may be mirrored
      // but not stand on its head.
      EXPECT_GE(place.scale.y, 0.3f);
      EXPECT_LE(std::abs(place.scale.x), 1.2f);
    }
  }
}

// Each kind moves its first picture, within the plot and without end, and leaves nothing behind.
TEST(FarmPlantPictures, MoveAsLongAsTheyExist) {
  FarmClient client;
  client.SkipTutorial();
  client.Plant(0, "plants.carrot");
  client.driver.Wait(3);
  auto* pictures = client.driver.Get<SlotAnimations>("Slot_0");
  ReferencePlant* plant = client.Plot(0)->DataPlant()->Reference();
  plant->seedsDensity = SeedsImageDensity::C4;
  plant->seedsAnimationPower = plant->seedsAnimationSpeed = 1;
  // The list is emptied before its objects are destroyed, so it never holds pointers to dead
  // pictures. The short wait lets the destruction take effect before tweens are counted.
  const auto clear = [&] {
    for (PlantPair* pair : std::exchange(pictures->Items(), {})) engine::Scenes::Destroy(pair->object);
    client.driver.Wait(0.1);
  };
  // Removes the pictures that planting made, so that their tweens aren't part of the number to
  // compare with.
  clear();
  const size_t tweens = engine::Census::Take().tweens;
  for (SeedsImageAnimation animation : animations) {
    plant->seedsAnimation = animation;
    pictures->PlantImages(client.Plot(0)->DataPlant());
    PlantPair* first = pictures->Items().at(0);
    // Poses are gathered over two stretches of 7 seconds. More than three different ones in the
    // second show that the animation goes on and doesn't stop after its first round.
    std::set<std::array<float, 4>> early, late;
    for (int32_t i = 0; i < 70; i++) {
      client.driver.Wait(0.1);
      early.insert(PoseOf(first));
    }
    for (int32_t i = 0; i < 70; i++) {
      client.driver.Wait(0.1);
      late.insert(PoseOf(first));
      EXPECT_LE(std::abs(PoseOf(first)[0]), 400) << engine::ToText(animation);
    }
    EXPECT_GT(early.size(), 3u) << engine::ToText(animation);
    EXPECT_GT(late.size(), 3u) << engine::ToText(animation);
    clear();
    // Compared after each animation, so a tween left behind is reported with the name of the one
    // that left it.
    EXPECT_EQ(engine::Census::Take().tweens, tweens) << engine::ToText(animation);
  }
}

// A sheet of all layouts and all animations, to be looked at.
TEST(FarmPlantPictures, FillASheet) {
  FarmClient client;
  // Anchors from 0 to 1 with no extra size stretch the sheet over the whole root, and the
  // overridden sorting order lifts it above canvases with a lower one.
  engine::Transform* sheet = client
                                 .Make(R"({
    "Rectangle": {"anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]},
    "Canvas": {"overrideSorting": true, "sortingOrder": 50},
    "Image": {"color": "#8fd05a"}
  })",
                                       BehaviourBase::UI()->Root())
                                 ->transform;
  auto* plot = engine::Resources::Load<SlotAnimations>("UI/Items/ItemType/ItemSlot");
  DataPlant* plant = client.farm->Plants()->GetItem<DataPlant>("plants.mushroom");
  std::vector<Layout> filled = layouts;
  // Layouts without pictures would leave gaps. 24 remain for 25 animations, so the last animation
  // starts over with C1.
  std::erase_if(filled, [](const Layout& layout) { return layout.pictures == 0; });
  for (size_t i = 0; i < animations.size(); i++) {
    // All copies share this one reference, so each has to plant its pictures before the next pass
    // overwrites it.
    plant->Reference()->seedsDensity = filled[i % filled.size()].density;
    plant->Reference()->seedsAnimation = animations[i];
    plant->Reference()->seedsScale = 0.7;
    SlotAnimations* pictures = engine::Instantiate(plot, sheet);
    // The copies fill a grid of five columns, row by row from the top. Copy 7 is in column 2 of
    // row 1, at (0, 170); the division by 5 has to stay one of integers.
    auto* place = As<engine::Rectangle>(pictures->transform);
    place->SetAnchoredPosition(
        {-760 + 380 * static_cast<float>(i % 5), 380 - 210 * static_cast<float>(i / 5)});
    place->SetLocalScale({0.8f, 0.8f, 1});
    place->Find("Signs")->object->SetActive(false);
    pictures->PlantImages(plant);
    EXPECT_EQ(pictures->Items().size(), filled[i % filled.size()].pictures);
  }
  client.driver.Wait(4);
  client.Picture("farm-plant-pictures");
}

}  // namespace Morvik
