/*
 * Sends the hunter on a charge at a survivor behind a doorway and checks how it ends: near her
 * place if the way is open, with a message if a door is closed. Start and target are points on the
 * navigation mesh, and pairs without a short path are passed over. The survivor is at the target
 * only while OnAlertInteract is called, so the charge has to go by where she was then. It counts
 * as over when the hunter loses the Autopilot condition.
 */
#include <random>

#include "core/messages/Message.h"
#include "core/services/StaticType.h"
#include "engine/navigation/Navigation.h"
#include "projects/skelvane/map/doors/BarricadeManager.h"
#include "projects/skelvane/map/doors/DoorInitializer.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {
namespace {

using engine::Vector3;

class Charges : public testing::TestWithParam<const char*> {};

// He begins them beside, before and in the doorway, also with his back or his shoulder against a wall.
TEST_P(Charges, LeadThroughAnOpenDoorwayFromWhereverTheHunterStands) {
  constexpr int32_t hunter = 0, survivor = 1;
  // They follow each other faster than the camera comes to rest.
  engine::ExpectedError unrest("is already playing", engine::ExpectedError::anyNumber);
  PlaceMatch match({.characters = {"units.garik"}, .map = GetParam(), .files = HuntMatch::WithoutFigures()});
  std::vector<engine::Transform*> doorways;
  for (auto* door : match.Client(0).scenes.All<DoorInitializer>()) {
    door->transform->FindBelow("Leaf")->object->SetActive(false);  // it is broken
    doorways.push_back(door->transform);
  }
  // Barricades count as doorways just as they stand, while doors first lose their leaf.
  for (auto* barricade : match.Client(0).scenes.All<BarricadeManager>())
    doorways.push_back(barricade->transform);
  match.Give(hunter, "ability.maniac.miniGame.alertMan");
  match.Run(0.5);

  // The seed makes a failure come again with the same build. Another standard library may turn the
  // same numbers into other floats.
  std::mt19937 random(7);
  const auto draw = [&](float least, float most) {
    return std::uniform_real_distribution<float>(least, most)(random);
  };
  // Only pairs that are really tried count down, so the map needs at least one doorway where such
  // a pair can be found.
  for (int32_t left = engine::RunLength(30, 2500); left > 0;) {
    engine::Transform* doorway = doorways[random() % doorways.size()];
    const float side = draw(0, 1) < 0.5f ? -1 : 1;
    // The sign of through decides the side of the doorway, and side swaps both ends at once. With
    // side = -1, a hunter at -2 stands 2 to the right and a survivor at 3 stands 3 to the left.
    // The result is empty if the mesh is more than 0.3 away.
    const auto near = [&](float through, float aside) {
      return engine::Navigation::NearestPoint(
          doorway->Position() + doorway->Right() * (through * side) + doorway->Forward() * aside, 0.3f);
    };
    const auto here = near(-draw(0.4f, 3), draw(-2.5f, 2.5f)), there = near(draw(0.8f, 4), draw(-3, 3));
    engine::NavigationPath path;
    // A complete path of at most four corners is asked for, which leaves out long ways round.
    if (!here || !there || !engine::Navigation::FindPath(*here, *there, path) ||
        path.status != engine::PathStatus::Complete || path.corners.size() > 4)
      continue;
    left--;
    // She waits high above the map, out of his way, both while he takes his place and while he
    // charges.
    match.Move(survivor, {0, 30, 0});
    match.Move(hunter, *here, draw(0, 360));
    // Up to half a second of walking brings him against walls and door frames. The charge
    // therefore begins somewhere near here, not exactly at the place the failure text names.
    match.Walk(hunter, engine::Quaternion::Euler(0, draw(0, 360), 0) * Vector3::Forward(), draw(0, 0.5f));
    match.Move(survivor, *there);
    match.Unit(hunter)->OnAlertInteract(match.Unit(survivor)->Transform());
    match.Move(survivor, {0, 30, 0});
    // Running out of time is no failure in itself; the distance below decides.
    match.TimeUntil([&] { return !match.Unit(hunter)->HasCondition({UnitCondition::Autopilot}); }, 3);
    const Vector3 end = match.Unit(hunter)->Transform()->Position();
    EXPECT_LT(end.DistanceTo(*there), 1.3f) << "from " << engine::ToText(*here) << " to "
                                            << engine::ToText(*there) << ": " << engine::ToText(end);
  }
}

// Also if she has cried right behind it, so that he is nearly there.
TEST_P(Charges, ThatEndAtAClosedDoorSaySo) {
  constexpr int32_t hunter = 0, survivor = 1;
  engine::ExpectedError unrest("is already playing", engine::ExpectedError::anyNumber);
  PlaceMatch match({.characters = {"units.garik"}, .map = GetParam(), .files = HuntMatch::WithoutFigures()});
  match.Give(hunter, "ability.maniac.miniGame.alertMan");
  match.Run(0.5);
  MessageRecorder messages(StaticType::UI);
  int32_t charges = 0;
  for (auto* door : match.Client(0).scenes.All<DoorInitializer>()) {
    // The shortest distances put her right behind the leaf, where he is almost at his goal when
    // the door stops him.
    for (const float behind : {0.5f, 0.8f, 1.2f, 3.0f}) {
      const auto place = [&](float through) {
        return engine::Navigation::NearestPoint(
            door->transform->Position() + door->transform->Right() * through, 0.3f);
      };
      const auto here = place(-5), there = place(behind);
      engine::NavigationPath path;
      // Stricter than for open doorways, so that the way leads as directly as possible through
      // this door.
      if (!here || !there || !engine::Navigation::FindPath(*here, *there, path) || path.corners.size() > 2)
        continue;
      charges++;
      match.Move(hunter, *here, 90);
      match.Move(survivor, *there);
      match.Unit(hunter)->OnAlertInteract(match.Unit(survivor)->Transform());
      match.Move(survivor, {0, 30, 0});
      // Cleared before time goes on, so a message from the previous charge can't pass for this
      // one.
      messages.Clear();
      match.TimeUntil([&] { return !match.Unit(hunter)->HasCondition({UnitCondition::Autopilot}); }, 3);
      match.Run(0.1);
      EXPECT_TRUE(std::ranges::any_of(messages.Entries(),
                                      [](const MessageRecorder::Entry& entry) {
                                        // The kind of message is tested first, as only then are
                                        // its parameters read as text.
                                        return entry.message == Message::InformerShow &&
                                               entry.parameters.Get<std::string>() == "charge_door";
                                      }))
          << engine::ToText(door->transform->Position()) << ", " << behind;
    }
  }
  // Pairs may be passed over, so this makes sure that enough were tried. With four distances per
  // door, more than eight charges take at least three doors.
  EXPECT_GT(charges, 8);
}

INSTANTIATE_TEST_SUITE_P(Maps, Charges,
                         testing::Values("scenes.battle.mansion", PlaceMatch::mountain,
                                         PlaceMatch::hospital));

}  // namespace
}  // namespace Morvik
