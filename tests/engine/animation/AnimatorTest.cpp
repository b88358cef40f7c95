/*
 * Plays small clips and controllers, written as JSON into a content folder, and checks frame by
 * frame what an Animator makes of them. The fixture writes the window files, builds the client on
 * that folder and puts an Animator beside an AnimatedWindow. A test then loads a controller, sets
 * parameters and lets time pass with Frame or Run. Calls made by a clip reach AnimatedWindow,
 * which notes them in Trace, while complaints gather in the log. Trace::Take hands out the notes
 * and empties them, so a check sees what was noted since the previous one.
 */
#include "engine/animation/Animator.h"

#include "engine/content/Resources.h"
#include "engine/device/Input.h"
#include "engine/objects/Text.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/Probe.h"

namespace engine {

using test::Trace;

// A window that hides itself when its closing animation has ended.
class AnimatedWindow : public Component {
 public:
  Color color;
  int32_t page = 0;

  void AnimationOpen() { Trace::Note("opened"); }
  void AnimationClose() {
    Trace::Note("closed");
    object->SetActive(false);
  }
  void Step(int32_t foot) { Trace::Note(Text::Format("step {0}", foot)); }
  void Say(const std::string& text) { Trace::Note("say " + text); }

  // Clips use the names given here: "AnimatedWindow.color" in a track, "Step" in a call.
  static void Describe(engine::Type& type) {
    type.Field("color", &AnimatedWindow::color);
    type.Field("page", &AnimatedWindow::page);
    type.Method("AnimationOpen", &AnimatedWindow::AnimationOpen);
    type.Method("AnimationClose", &AnimatedWindow::AnimationClose);
    type.Method("Step", &AnimatedWindow::Step);
    type.Method("Say", &AnimatedWindow::Say);
  }
};
ENGINE_TYPE(AnimatedWindow)

namespace {

class AnimatorTest : public testing::Test {
 protected:
  // Content() writes the window files before it returns the folder, so they are in place when the
  // client gets its settings. The objects are made in the body, once the client exists.
  AnimatorTest() : client(Content().Settings()) {
    animator = SceneObject::Create("Window")->Add<Animator>();
    animator->object->Add<AnimatedWindow>();
  }
  ContentFolder& Content() {
    content.Write("common/open.json", R"({"class": "AnimationClip",
      "tracks": [{"field": "scale", "value": [[0, 0], [0.1, 1]]}],
      "calls": [{"time": 0.1, "method": "AnimationOpen"}]})");
    content.Write("common/close.json", R"({"class": "AnimationClip",
      "tracks": [{"field": "scale", "value": [[0, 1], [0.2, 0]]}],
      "calls": [{"time": 0.2, "method": "AnimationClose"}]})");
    // Idle is listed first, and the controller begins there. The transitions stand beside the
    // states, not inside one, so they apply whatever the current state is: Open leads to Opening
    // even out of Closing.
    content.Write("common/window.json", R"({"class": "AnimatorController",
      "parameters": [{"name": "Open"}, {"name": "Close"}, {"name": "speed", "kind": "Float", "value": 0.5}],
      "states": [{"name": "Idle"}, {"name": "Opening", "clip": "open"}, {"name": "Closing", "clip": "close"}],
      "transitions": [{"to": "Opening", "when": ["Open"]}, {"to": "Closing", "when": ["Close"]}]})");
    return content;
  }
  void Play(const char* controller) {
    animator->SetController(Resources::Load<AnimatorController>(controller));
  }
  // Takes the entries of both lists without their square brackets. It overwrites test.json each
  // time; FollowsConditions, which calls it repeatedly, releases the old controller in between.
  void PlayStates(const std::string& states, const std::string& parameters = "") {
    content.Write("common/test.json", R"({"class": "AnimatorController", "parameters": [)" + parameters +
                                          R"(], "states": [)" + states + "]}");
    Play("test");
  }

  // content has to stay above client: members are initialized in the order of their declaration,
  // and the initializer of client already writes into content.
  ContentFolder content;
  Client client;
  LogRecorder log;
  Animator* animator;
};

TEST_F(AnimatorTest, OpensAndClosesAWindow) {
  Play("window");
  client.Run(0.1);
  EXPECT_EQ(animator->State(), "Idle");

  animator->SetTrigger("Open");
  client.Frame(0.02);  // the frame of the trigger shows the beginning
  EXPECT_EQ(animator->State(), "Opening");
  EXPECT_EQ(animator->transform->LocalScale(), Vector3::Zero());
  // The scale grows from 0 to 1 in 0.1 s, so 0.08 s after the beginning it is 0.8, and the call at
  // 0.1 s is still to come.
  client.Run(0.08);
  EXPECT_NEAR(animator->transform->LocalScale().y, 0.8f, 1e-4f);
  EXPECT_EQ(Trace::Take(), "");
  client.Run(0.04);
  EXPECT_EQ(animator->transform->LocalScale(), Vector3::One());
  EXPECT_EQ(Trace::Take(), "opened");

  // Opened anew while it closes.
  constexpr int32_t close = Animator::Hash("Close");
  animator->SetTrigger(close);
  // Closing is cut off before 0.2 s, where its call stands, so only the reopening is heard. The
  // next closing gets 0.3 s and reaches its call.
  client.Run(0.1);
  animator->SetTrigger("Open");
  client.Run(0.3);
  EXPECT_EQ(Trace::Take(), "opened");

  animator->SetTrigger(close);
  client.Run(0.3);
  EXPECT_EQ(Trace::Take(), "closed");
  // AnimationClose has switched the object off, which leaves the Animator without a state.
  // Switched on again, it starts from Idle instead of going on with Closing.
  EXPECT_EQ(animator->State(), "");
  animator->object->SetActive(true);
  EXPECT_EQ(animator->State(), "Idle");
  EXPECT_EQ(log.Texts(), std::vector<std::string>());
}

// Read back, a pitch of 120 is one of 60 with half a turn about both other axes.
TEST_F(AnimatorTest, PitchesBeyondARightAngle) {
  content.Write(
      "common/raise.json",
      R"({"class": "AnimationClip", "tracks": [{"field": "rotation", "x": [[0, 0], [0.2, -200]]}]})");
  content.Write("common/lower.json",
                R"({"class": "AnimationClip", "tracks": [{"field": "rotation", "x": [[0, -100]]}]})");
  PlayStates(R"({"name": "Raise", "clip": "raise", "transitions": [{"to": "Lower", "blend": 0.2}]},
                {"name": "Lower", "clip": "lower"})");
  for (const Vector3& rest : {Vector3{0, 0, 0}, Vector3{0, 180, 0}, Vector3{0, 30, -7}}) {
    // The rest pose is set while the object is off, so that switching it on starts Raise afresh
    // from that pose. The clips have keys for x alone; yaw and roll must stay as they are in the
    // rest pose.
    animator->object->SetActive(false);
    animator->transform->SetLocalEulerAngles(rest);
    animator->object->SetActive(true);
    for (int frame = 0; frame <= 20; frame++) {
      client.Frame(0.02);
      // Raise turns by 20 degrees a frame and shows -180 in frame 9. In frame 10 it is over, and
      // the blend sets out from the pose last shown, not from the final key of -200. From -180 to
      // -100 in ten frames makes 8 degrees each, so frame 15 expects -140.
      const float pitch = static_cast<float>(frame < 10 ? -20 * frame : -180 + 8 * (frame - 10));
      const Quaternion wanted = Quaternion::Euler(pitch, rest.y, rest.z);
      // A quaternion and its negative are the same rotation, hence the absolute value.
      ASSERT_GT(std::abs(animator->transform->LocalRotation().Dot(wanted)), 0.9999f)
          << "at a yaw of " << rest.y << " in frame " << frame;
    }
  }
}

TEST_F(AnimatorTest, BeginsAnewWithItsObjectEvenIfItWasDisabledMeanwhile) {
  Play("window");
  animator->SetTrigger("Open");
  client.Run(0.04);
  animator->SetEnabled(false);
  animator->SetEnabled(true);
  EXPECT_EQ(animator->State(), "Opening") << "a pause";

  // Here the object goes off and on while the component is disabled. That still counts as a new
  // beginning, unlike the mere pause above.
  animator->SetEnabled(false);
  animator->object->SetActive(false);
  animator->object->SetActive(true);
  animator->SetEnabled(true);
  EXPECT_EQ(animator->State(), "Idle");
}

TEST_F(AnimatorTest, ParametersHaveTheirKinds) {
  // Without a controller there are no parameters: setting one has no effect and reading one gives
  // 0. The trigger isn't kept for later either, as the state is still Idle at the end.
  animator->SetTrigger("Open");  // without a controller
  EXPECT_EQ(animator->GetFloat("speed"), 0);
  Play("window");
  EXPECT_EQ(animator->GetFloat("speed"), 0.5f);
  animator->SetFloat("speed", 2);
  // A setter of the wrong kind changes nothing: "speed" is a float and stays 2, and SetBool
  // doesn't fire the trigger "Open". Neither this nor an unknown name is logged.
  animator->SetInt("speed", 7);
  animator->SetBool("Open", true);
  animator->SetFloat("no such parameter", 1);
  client.Frame(0.02);
  EXPECT_EQ(animator->GetFloat(Animator::Hash("speed")), 2);
  EXPECT_EQ(animator->GetInt("speed"), 0);
  EXPECT_EQ(animator->State(), "Idle");
  EXPECT_EQ(log.Texts(), std::vector<std::string>());
}

TEST_F(AnimatorTest, FollowsConditions) {
  struct Case {
    const char* when;
    void (*set)(Animator*);
    bool holds;
  };
  // Conditions in one "when" must all hold: "n = 2" with "on" stays in a, because "on" is still
  // false. The two cases with 0.5 tell ">" from ">=" at the very limit.
  const Case cases[] = {
      {R"("when": ["on"])", [](Animator* animator) { animator->SetBool("on", true); }, true},
      {R"("when": ["!on"])", [](Animator* animator) { animator->SetBool("on", true); }, false},
      {R"("when": ["!on"])", [](Animator*) {}, true},
      {R"("when": ["n = 2"])", [](Animator* animator) { animator->SetInt("n", 2); }, true},
      {R"("when": ["n != 2"])", [](Animator* animator) { animator->SetInt("n", 2); }, false},
      {R"("when": ["f > 0.5"])", [](Animator* animator) { animator->SetFloat("f", 0.5f); }, false},
      {R"("when": ["f >= 0.5", "f <= 0.5"])", [](Animator* animator) { animator->SetFloat("f", 0.5f); },
       true},
      {R"("when": ["n = 2", "on"])", [](Animator* animator) { animator->SetInt("n", 2); }, false},
      {R"("when": ["hit"])",
       [](Animator* animator) { animator->SetTrigger("hit"), animator->ResetTrigger("hit"); }, false},
      {R"("when": ["!on"], "atEnd": true)", [](Animator*) {}, false},  // the clip isn't over
      {R"("atEnd": false)", [](Animator*) {}, false},                  // without a condition neither
  };
  for (const Case& test : cases) {
    PlayStates(
        std::string(R"({"name": "a", "clip": "open", "transitions": [{"to": "b", )") + test.when +
            R"(}]}, {"name": "b"})",
        R"({"name": "on", "kind": "Bool"}, {"name": "n", "kind": "Int"}, {"name": "f", "kind": "Float"},
            {"name": "hit"})");
    test.set(animator);
    // Shorter than the 0.1 s of the clip, so a transition that waits for the end can't be taken
    // yet.
    client.Run(0.06);
    EXPECT_EQ(animator->State(), test.holds ? "b" : "a") << test.when;
    // The next case writes other text to the same test.json, so this controller is released and
    // taken off the animator before that one is loaded.
    Resources::Release(animator->Controller());
    animator->SetController(nullptr);
    client.Frame(0);
  }
  EXPECT_EQ(log.Texts(), std::vector<std::string>());
}

TEST_F(AnimatorTest, CallsWhatStandsInTheClip) {
  content.Write("common/walk.json", R"({"class": "AnimationClip", "loop": true, "length": 0.1, "calls": [
    {"time": 0, "method": "Step", "number": 1}, {"time": 0.05, "method": "Step", "number": 2},
    {"time": 0.1, "method": "Say", "text": "hm"}]})");
  PlayStates(R"({"name": "walk", "clip": "walk", "speedParameter": "rate"})",
             R"({"name": "rate", "kind": "Float", "value": 1})");
  client.Run(0.12);  // the first frame shows the beginning
  EXPECT_EQ(Trace::Take(), "step 1, step 2, say hm, step 1");
  // One long frame must make up for all it skips, in order. The clip goes from 0.1 s to 0.35 s,
  // passing 0.15, 0.2, 0.25, 0.3 and 0.35; at 0.2 and 0.3 the end of one round and the start of
  // the next coincide, and the end is heard first.
  client.Frame(0.25);
  EXPECT_EQ(Trace::Take(), "step 2, say hm, step 1, step 2, say hm, step 1, step 2");
  // At half the rate 0.1 s moves the clip by 0.05 s, from 0.35 to 0.4, which is just the next turn
  // of the round.
  animator->SetFloat("rate", 0.5f);
  client.Run(0.1);
  EXPECT_EQ(Trace::Take(), "say hm, step 1");
  animator->speed = 0;
  client.Run(1);
  EXPECT_EQ(Trace::Take(), "");
}

TEST_F(AnimatorTest, PausesBetweenTwoRoundsWhileNobodyTouchesTheGame) {
  content.Write("common/step.json", R"({"class": "AnimationClip", "loop": true, "length": 1, "pause": 1,
    "calls": [{"time": 0.5, "method": "Step", "number": 1}]})");
  PlayStates(R"({"name": "Step", "clip": "step"})");
  // Drops notes from before the span. Each step is noted as "step 1", so counting the digit counts
  // the steps.
  const auto stepsIn = [&](double seconds) {
    Trace::Take();
    client.Run(seconds);
    return std::ranges::count(Trace::Take(), '1');
  };
  EXPECT_EQ(stepsIn(8), 8);
  // At first the rounds follow each other without a pause, one step a second. After these further
  // seconds without input each round takes one second and pauses for another, which leaves four
  // steps in eight seconds. Turning the wheel ends the pauses.
  client.Run(5);
  EXPECT_EQ(stepsIn(8), 4);
  client.Of<Input>().TurnWheel({0, 1});
  EXPECT_EQ(stepsIn(8), 8);
}

TEST_F(AnimatorTest, KeepsItsPaceInASlowGameIfItIsAskedTo) {
  Play("window");
  client.clock.SetScale(0.01f);
  for (bool inRealTime : {false, true}) {
    animator->inRealTime = inRealTime;
    animator->SetTrigger("Open");
    // At a hundredth of the speed 0.2 s are only 0.002 s of game time, far from the call at 0.1 s.
    // In real time the whole 0.2 s count.
    client.Run(0.2);
    EXPECT_EQ(Trace::Take(), inRealTime ? "opened" : "");
  }
}

// But what it calls finds its limbs where they belong.
TEST_F(AnimatorTest, WritesOnlySomePosesWhereNoWindowShowsThem) {
  content.Write("common/grow.json", R"({"class": "AnimationClip",
      "tracks": [{"field": "scale", "value": [[0, 0], [1, 1]]}], "calls": [{"time": 0.53, "method": "Step"}]})");
  animator->animatesUnseen = false;
  PlayStates(R"({"name": "Growing", "clip": "grow"})");
  float shown = -1;
  int32_t poses = 0;
  for (int32_t frame = 0; frame <= 50; frame++) {
    client.Frame(0.02);
    const float size = animator->transform->LocalScale().x;
    // Counts the frames in which the scale changed. Since it starts at -1, the first frame counts
    // too.
    poses += std::exchange(shown, size) != size;
    if (Trace::Take() == "step 0") {
      // Frames fall on 0.52 and 0.54, so the call at 0.53 is made in the latter. The scale equals
      // the time, and 0.54 shows that the pose was written before the call even if this frame
      // would otherwise have been left out.
      EXPECT_NEAR(size, 0.54f, 1e-4f);
    }
  }
  EXPECT_NEAR(poses, 11, 1);
}

TEST_F(AnimatorTest, MovesFieldsOfAllKinds) {
  SceneObject* wheel =
      SceneObject::Create("Wheel", SceneObject::Create("Axle", animator->transform)->transform);
  wheel->transform->SetLocalPosition({5, 5, 5});
  wheel->transform->SetLocalEulerAngles({0, 0, 30});
  // Paths start below the animator's object, and a track without "object" means that object
  // itself. "value" fills all components and a single letter replaces one: the color becomes 0.5
  // throughout, except for w, which is 1.
  content.Write("common/all.json", R"({"class": "AnimationClip", "tracks": [
    {"object": "Axle/Wheel", "field": "position", "y": [[0, 1], [0.1, 2]]},
    {"object": "Axle/Wheel", "field": "rotation", "y": [[0, 0], [0.1, 90]]},
    {"field": "AnimatedWindow.color", "value": [[0, 0.5]], "w": [[0, 1]]},
    {"field": "AnimatedWindow.page", "value": [[0, 0], [0.1, 2]]},
    {"object": "Axle", "field": "Transform.enabled", "value": [[0, 1]]}]})");
  PlayStates(
      R"({"name": "still", "transitions": [{"to": "moving", "blend": 0.1}]}, {"name": "moving", "clip": "all"})");
  client.Frame(0.02);
  client.Run(0.04);
  // After 0.04 s the clip stands at 1.4 and the blend of 0.1 s at 0.4, so y is 5 - 3.6 * 0.4 =
  // 3.56.
  EXPECT_NEAR(wheel->transform->LocalPosition().y, 5 + (1.4f - 5) * 0.4f,
              1e-4f);  // on its way from where it was
  client.Run(0.1);
  EXPECT_EQ(wheel->transform->LocalPosition(), (Vector3{5, 2, 5}));
  EXPECT_NEAR(wheel->transform->Forward().x, 1, 1e-4f);
  EXPECT_NEAR(wheel->transform->LocalEulerAngles().z, 30, 1e-3f);
  auto* window = animator->object->Get<AnimatedWindow>();
  EXPECT_EQ(window->color, (Color{0.5f, 0.5f, 0.5f, 1}));
  EXPECT_EQ(window->page, 2);
  EXPECT_EQ(log.Texts(), std::vector<std::string>());
}

TEST_F(AnimatorTest, SaysOnceWhatIsWrong) {
  content.Write("common/wrong.json", R"({"class": "AnimationClip", "loop": true, "length": 0.02,
    "tracks": [{"object": "Arm", "field": "position"}, {"field": "AnimatedWindow.colour"}],
    "calls": [{"method": "Jump"}]})");
  PlayStates(R"({"name": "a", "clip": "wrong", "speedParameter": "rate",
    "transitions": [{"to": "c"}, {"to": "a", "when": ["fast > 1"]}]})");
  // The clip lasts 0.02 s and goes round many times in this span, yet each complaint may appear
  // just once.
  client.Run(0.2);
  EXPECT_EQ(content.Lines(log),
            "Error: test: It has no state \"c\"\n"
            "Error: test: \"fast > 1\" is no condition on its parameters\n"
            "Error: test: It has no float \"rate\"\n"
            "Error: wrong: Window has nothing to animate at \"Arm\", \"position\"\n"
            "Error: wrong: Window has nothing to animate at \"\", \"AnimatedWindow.colour\"\n"
            "Error: Window: an animation can't call \"Jump\" on it\n");
}

}  // namespace
}  // namespace engine
