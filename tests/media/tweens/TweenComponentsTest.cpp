/*
 * Builds scene objects from JSON and drives them with hand-fed frames, checking what tween
 * components do to scale, position and colour, and which values tween nodes emit. The node tests
 * share a fixture that joins all float nodes to one list: a graph is built, its root is played for
 * three seconds, and the list is handed over and emptied for the next round.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "media/tweens/AlphaTweener.h"
#include "media/tweens/TweenBehaviour.h"
#include "media/tweens/nodes/TweenNodeFloat.h"
#include "media/tweens/nodes/TweenNodeVector3.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

TEST(TweenComponents, ABehaviourPulsesWhileItIsOn) {
  TestClient client;
  Ref<engine::SceneObject> icon = client.Make(R"({"children": {"Heart": {}}, "TweenBehaviour": {
      "tweenScale": {"use": true, "transform": "Heart", "cycles": -1, "time": 0.04}, "tweenColor": {"use": true}}})");
  int32_t cycles = 0;
  icon->Get<TweenBehaviour>()->OnEndTween.Add(icon.Get(), [&] { cycles++; });
  for (int32_t round = 1; round <= 2; round++) {
    // The icon is on for 0.38 s and off for just as long, yet the count may grow by three only.
    // Ends counted while it is off would push the first round beyond 3.
    client.Run(0.38);
    icon->SetActive(false);
    client.Run(0.38);
    EXPECT_EQ(cycles, 3 * round);
    icon->SetActive(true);
  }
  // Both expectations must stand before the object without a transform is made, since starting its
  // tween reports the errors.
  engine::ExpectedError missing("Transform is null! Id Script is "), failure("can't start tweenScale");
  client.Make(R"({"TweenBehaviour": {"tweenScale": {"use": true}}})");
}

TEST(TweenComponents, ABuoyDriftsToAndFro) {
  TestClient client;
  auto* buoy =
      client.Make(R"({"LocalPositionMover": {"minPos": [2, 0, 0], "maxPos": [-2, 0, 0], "speed": 2}})");
  std::string turns;
  for (int32_t frame = 0; frame < 500; frame++) {
    client.Frame(0.02);
    const float place = buoy->transform->LocalPosition().x;
    const char side = place < -1.7f ? '-' : place > 1.7f ? '+' : 0;
    // Places between -1.7 and 1.7 give no side, and a side is noted only when it differs from the
    // last, so many frames near one end add a single sign.
    if (side && !turns.ends_with(side)) turns += side;
  }
  EXPECT_TRUE(turns.starts_with("-+-+-")) << turns;
}

TEST(TweenComponents, AModelFadesWhileThePlayerZooms) {
  TestClient client;
  auto* gun = client.Make(R"({"MeshRenderer": {"materials": ["World/Materials/Red"]}, "AlphaTweener": {}})");
  auto* tweener = gun->Get<AlphaTweener>();
  auto* renderer = gun->Get<engine::Renderer>();
  // The empty slot checks that the tweener gets past a missing renderer.
  tweener->renderers = {renderer, nullptr};
  const engine::Color red = renderer->SharedMaterial()->Color();
  for (const bool zooms : {true, false}) {
    tweener->Reaction(Message::Zoom, {zooms});
    EXPECT_EQ(renderer->SharedMaterial()->Color(), red.WithAlpha(zooms ? 0.1f : 1));
  }
}

class TweenNodes : public testing::Test {
 protected:
  // A root over the chains "First" and "Second", which emit 0 to 1 and 10 to 11 in their nodes "Low" and
  // "High".
  TweenNodeBase* Graph(const std::string& root) {
    // The root is spliced in as the first member of the object, so it needs its name and value but
    // no braces around them.
    engine::SceneObject* graph = client.Make("{" + root + R"(, "children": {
        "First": {"TweenNodePlay": {"output": "Low"}}, "Second": {"TweenNodePlay": {"output": "High"}},
        "Low": {"TweenNodeFloat": {"time": 0.5, "curve": [[0, 0], [1, 1]]}},
        "High": {"TweenNodeFloat": {"time": 0.5, "curve": [[0, 10], [1, 11]]}}}})");
    for (TweenNodeFloat* node : graph->GetAllBelow<TweenNodeFloat>())
      node->floatEvent.Add(node, [this](float value) { values.push_back(value); });
    client.Frame(0.25);
    return graph->Get<TweenNodeBase>();
  }
  // Twelve frames of 0.25 s are three seconds. A node of 0.5 s emits at 0, 0.25 and 0.5 s, so
  // "Low" gives 0, 0.5, 1.
  std::vector<float> Play(TweenNodeBase* root) {
    root->Play({});
    for (int32_t frame = 0; frame < 12; frame++) client.Frame(0.25);
    return std::exchange(values, {});
  }

  TestClient client;
  std::vector<float> values;
};

TEST_F(TweenNodes, ASequencePlaysItsChainsInTurnEachTime) {
  TweenNodeBase* sequence = Graph(R"("TweenNodeSequence": {"output": ["First", "Second"]})");
  int32_t ends = 0;
  sequence->AddListener(sequence, [&] { ends++; });
  for (int32_t round = 1; round <= 2; round++) {
    EXPECT_EQ(Play(sequence), std::vector<float>({0, 0.5, 1, 10, 10.5, 11}));
    // One end per round, not one per chain, and the second round must start again from the first
    // chain.
    EXPECT_EQ(ends, round);
  }
}

TEST_F(TweenNodes, ACycleCountsDownOrNeverEnds) {
  EXPECT_EQ(Play(Graph(R"("TweenNodeCycle": {"output": "Low", "cycles": 2})")),
            std::vector<float>({0, 0.5, 1, 0, 0.5, 1}));
  // One pass gives three values, so more than 15 in three seconds means that zero cycles go on
  // without end.
  EXPECT_GT(Play(Graph(R"("TweenNodeCycle": {"output": "First", "cycles": 0})")).size(), 15u);
}

TEST_F(TweenNodes, AWayIsEmittedPointByPoint) {
  auto* way = client.Make(R"({"TweenNodeVector3": {"time": 0.5, "from": [1, 0, 0], "to": [3, 4, 0]}})")
                  ->Get<TweenNodeVector3>();
  std::string points;
  way->vector3Event.Add(way, [&](engine::Vector3 point) { points += Value(point).ToText(); });
  client.Frame(0.25);
  // The node feeds `points` and not `values`, so what Play returns is of no use here.
  Play(way);
  EXPECT_EQ(points, "(1.0, 0.0, 0.0)(2.0, 2.0, 0.0)(3.0, 4.0, 0.0)");
}

TEST_F(TweenNodes, AnEndlessCycleOfNoTimeGoesRoundOnceAFrame) {
  TweenNodeBase* cycle = Graph(R"("TweenNodeCycle": {"output": "Low"})");
  cycle->object->GetBelow<TweenNodeFloat>()->time = 0;
  const std::vector<float> emitted = Play(cycle);
  // One value comes from Play itself and one from each of the 12 frames. A round without duration
  // must wait for the next frame, or it would start anew within the same one for ever.
  EXPECT_EQ(emitted, std::vector<float>(13, 1));
}

}  // namespace
}  // namespace Morvik
