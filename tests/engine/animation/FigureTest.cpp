/*
 * Plays the figure's own controller and small written ones, and checks what reaches the rest of a
 * game: handlers that hear of states, steps reported through moved, hands that reach for goals,
 * and ClipPlayer with its layers and queue. Each test builds objects from JSON in a TestClient,
 * changes something and runs on for an exact time, since several expectations depend on the frame
 * in which a clip ends.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Resources.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/Probe.h"
#include "tests/support/TestClient.h"

namespace engine {
namespace {

using test::Trace;

class NotingHandler : public StateHandler {
 public:
  std::string key;
  bool destroys = false;

  void WhenEntered(Animator* animator) override {
    Trace::Note("enter " + key);
    // Destroys the object while its handlers are still being told, so that the Burst case can
    // check who hears of it afterwards.
    if (destroys) Scenes::Destroy(animator->object);
  }
  void WhenLeft(Animator*) override { Trace::Note("leave " + key); }
  static void Describe(engine::Type& type) {
    type.Field("key", &NotingHandler::key).Field("destroys", &NotingHandler::destroys);
  }
};
ENGINE_TYPE(NotingHandler)

TEST(StateHandlers, HearOfEnteringAndLeavingOnceEach) {
  Morvik::TestClient client({.files = {{"Fighter.json", R"({"class": "AnimatorController",
    "parameters": [{"name": "Hit"}, {"name": "Stop"}, {"name": "Burst"}],
    "states": [{"name": "Idle"},
      {"name": "Hit", "clip": "Figure/Clips/Swing", "transitions": [{"to": "Idle"}],
       "handlers": [{"class": "NotingHandler", "key": "hit"}]},
      {"name": "Burst", "handlers": [{"class": "NotingHandler", "key": "a", "destroys": true},
                                     {"class": "NotingHandler", "key": "b"}]}],
    "transitions": [{"to": "Hit", "when": ["Hit"]}, {"to": "Idle", "when": ["Stop"]},
                    {"to": "Burst", "when": ["Burst"]}]})"}}});
  // Each entry is one way to end the state Hit and what must be heard of it. Burst has two
  // handlers: a destroys the figure on entering, so b is told neither of entering nor of leaving,
  // while a still hears that it is left.
  const std::pair<std::function<void(Animator*)>, const char*> ends[] = {
      {[&](Animator*) { client.Run(0.02); }, "leave hit"},
      {[](Animator* it) { it->SetTrigger("Hit"); }, "leave hit, enter hit"},
      {[](Animator* it) { it->SetTrigger("Stop"); }, "leave hit"},
      {[](Animator* it) { it->SetController(it->Controller()); }, "leave hit"},
      {[](Animator* it) { it->object->SetActive(false); }, "leave hit"},
      {[](Animator* it) { Scenes::Destroy(it); }, "leave hit"},
      {[](Animator* it) { it->SetTrigger("Burst"); }, "leave hit, enter a, leave a"},
      {[](Animator*) {}, ""}};
  for (const auto& [end, heard] : ends) {
    SceneObject* figure =
        client.Make(R"({"template": "Figure/Figure", "Animator": {"controller": "Fighter"}})");
    figure->Get<Animator>()->SetTrigger("Hit");
    // Chosen to stop just short of the end of Swing. The last entry runs one more frame of 0.02 s
    // and must hear nothing; the first runs two and must hear the state being left.
    client.Run(0.78);
    EXPECT_EQ(Trace::Take(), "enter hit");
    end(figure->Get<Animator>());
    // The Burst entry destroys the figure during the next run, so the clean-up afterwards goes
    // through a Ref and not through the bare pointer.
    const Ref<SceneObject> kept = figure;
    client.Run(0.02);
    EXPECT_EQ(Trace::Take(), heard);
    Scenes::Destroy(kept);
    client.Run(0.02);
    // Drops what the clean-up caused, so that the next entry starts with no notes.
    Trace::Take();
  }
}

TEST(Figure, TellsHowFarItsStepsWouldCarryIt) {
  Morvik::TestClient client;
  auto* animator =
      client.Make(R"({"template": "Figure/Figure", "Transform": {"rotation": [0, 90, 0]}})")->Get<Animator>();
  animator->SetFloat("Speed", 1);
  client.Run(0.1);
  Vector3 way;
  animator->moved.Add(animator, [&](Vector3 step, Quaternion) { way += step; });
  client.Run(2);
  // The figure is turned by 90 degrees, so its forward is x: 3 units in 2 s, or 1.5 a second. The
  // steps are only reported, and the object stays at the origin.
  ExpectNear(way, {3, 0, 0}, 1e-3f);
  ExpectNear(animator->transform->Position(), {});
}

TEST(Figure, ReachesForAGoalAndLetsGo) {
  Morvik::TestClient client;
  auto* animator = client.Make(R"({"template": "Figure/Figure"})")->Get<Animator>();
  // Stops the clip, so that the hand moves only because of the goal and can be compared with its
  // rest position at the end.
  animator->speed = 0;
  client.Run(0.1);
  const Transform* hand = animator->transform->FindBelow("HandLeft");
  const Vector3 rest = hand->Position(), grip = {-0.1f, 1.1f, 0.25f};
  animator->limbs[Limb::LeftHand] = {grip, Quaternion::Euler(0, 40, 0), 1, 1};
  client.Run(0.1);
  ExpectNear(hand->Position(), grip, 1e-3f);
  EXPECT_LT(hand->Rotation().AngleTo(Quaternion::Euler(0, 40, 0)), 0.1f);
  // This goal is 9 units ahead, out of reach. The arm stretches towards it and the hand ends 0.42
  // in front of the joint two levels above it.
  animator->limbs[Limb::LeftHand].position = {-0.235f, 1.2f, 9};
  client.Run(0.1);
  ExpectNear(hand->Position(), hand->Parent()->Parent()->Position() + Vector3{0, 0, 0.42f}, 3e-3f);
  animator->limbs[Limb::LeftHand] = {};
  client.Run(0.02);
  ExpectNear(hand->Position(), rest, 1e-4f);
}

TEST(ClipPlayer, PlaysOnLayersAndFromAQueue) {
  const auto clip = [](std::string keys) {
    return R"({"class": "AnimationClip", "tracks": [{"field": "position", "x": )" + keys + "}]}";
  };
  Morvik::TestClient client({.files = {{"Up.json", clip("[[0, 0], [1, 10]]")},
                                       {"Down.json", clip("[[0, 10], [1, 0]]")},
                                       {"Jolt.json", clip("[[0, -1], [0.2, -1]]")}}});
  auto* player = client.Make(R"({"ClipPlayer": {"clips": ["Up", "Down", "Jolt"]}})")->Get<ClipPlayer>();
  const auto after = [&](double seconds) {
    client.Run(seconds);
    return player->transform->Position().x;
  };
  EXPECT_FALSE(player->Play("Sideways"));
  player->Queue("Up");
  player->Queue("Down");
  player->SetLayer("Jolt", 1);
  player->Play("Jolt");
  // Jolt on layer 1 hides Up for its 0.2 s, but Up runs on beneath: at 0.5 s x is 5. At 1.2 s the
  // queue has moved on to Down, 0.2 s in, which gives 8.
  EXPECT_NEAR(after(0.1), -1, 1e-3);
  EXPECT_NEAR(after(0.4), 5, 1e-3);
  EXPECT_NEAR(after(0.7), 8, 1e-3);
  player->Seek("Down", 0.9f);
  EXPECT_NEAR(after(0), 1, 1e-3);
  // From 0.9 s another 0.2 s leads past the end of Down, so x stays at its last key and nothing is
  // left to play.
  EXPECT_NEAR(after(0.2), 0, 1e-3);
  EXPECT_FALSE(player->IsPlaying());
}

}  // namespace
}  // namespace engine
