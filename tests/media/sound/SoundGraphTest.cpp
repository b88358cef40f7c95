/*
 * Builds small sound graphs from JSON and listens to what they play. A call enters at the root
 * node and passes through outputs that may choose, delay, repeat or refuse it, down to the source
 * nodes, which return the sources they started. The clips of those sources are written as short
 * strings, so a whole series of plays is compared at once. Players, getters and the content rules
 * for graphs follow in the later tests.
 */
#include <gtest/gtest.h>
#include <set>

#include "core/messages/Message.h"
#include "engine/content/Resources.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"
#include "media/effects/EffectTarget.h"
#include "media/sound/ISounds.h"
#include "media/sound/RecentPicks.h"
#include "media/sound/SoundGetter.h"
#include "media/sound/nodes/SoundNodeBase.h"
#include "media/sound/players/SoundEventPlayer.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/sound/players/SoundSettingsSimple.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

class SoundGraph : public testing::Test {
 protected:
  // A root with these components, over the three steps A, B and C and the chime D.
  SoundNodeBase* Graph(const std::string& root, const std::string& children = "") {
    // The extra children are pasted in front of the fixed ones, so their text must end with a
    // comma. The node returned is the one on the root itself.
    return client
        .Make("{" + root + R"(, "children": {)" + children + R"(
        "A": {"SoundNodeSource": {"soundId": 901}}, "B": {"SoundNodeSource": {"soundId": 902}},
        "C": {"SoundNodeSource": {"soundId": 903}}, "D": {"SoundNodeSource": {"soundId": 904}}}})")
        ->Get<SoundNodeBase>();
  }
  // The last letter of each clip's name: "1" to "3" for steps, "e" for the chime.
  static std::string Clips(const HeldSources& sources) {
    std::string letters;
    for (engine::SoundSource* source : sources) letters += source->Clip()->name.back();
    return letters;
  }
  // Finds sources by whether they play, whoever started them, so leftovers of other nodes are
  // noticed as well.
  HeldSources Playing() {
    HeldSources playing;
    for (engine::SoundSource* source : client.scenes.All<engine::SoundSource>()) {
      if (source->IsPlaying()) playing.emplace_back(source);
    }
    return playing;
  }

  TestClient client;
};

TEST_F(SoundGraph, APathLeadsToAnInnerEventAndEndsWithTheOuterOne) {
  Ref<SoundEventsContainerMono> unit =
      client
          .Make(R"({"SoundEventsContainerMono": {"container": "Sounds/Containers/sounds.containers.main"}})")
          ->Get<SoundEventsContainerMono>();
  // The comma separates the steps of the path: first an event of the container, then one inside
  // it.
  unit->Play("voice,coming");
  ASSERT_EQ(Playing().size(), 1u);
  EXPECT_EQ(Playing()[0]->Clip()->name, "Coming");
  // Stopping the outer event by its name alone also ends the inner one.
  unit->Stop("voice");
  EXPECT_EQ(Clips(Playing()), "");

  engine::ExpectedError error("ID 'going'");
  unit->Play("voice,going");
}

TEST_F(SoundGraph, EachOwnerHasOnlyTheEventsThatItPlays) {
  Ref<SoundNodeBase> events =
      Graph(R"("SoundNodesContainer": {"settingsList": [["hum", "Hum"], ["ring", "Ring"]]})",
            R"("Hum": {"SoundNodePlay": {"output": "Loop"}, "children": {
              "Loop": {"SoundNodeLoop": {"output": "Clip"}}, "Clip": {"SoundNodeSource": {"soundId": 901}}}},
            "Ring": {"SoundNodePlay": {"output": "Clip"}, "children": {
              "Clip": {"SoundNodeSource": {"soundId": 904}}}},)");
  std::vector<Ref<SoundNodeBase>> own;
  for (int32_t i = 0; i < 2; i++) {
    engine::Transform* owner = engine::SceneObject::Create("Owner")->transform;
    own.push_back(events->MakeOwn(owner));
    EXPECT_EQ(Clips(own.back()->Play("hum", {owner})), "1");
    // The four nodes are the container and the three of "Hum". "Ring" and the fixed children are
    // not copied until they are needed.
    EXPECT_EQ(owner->object->GetAllBelow<SoundNodeBase>().size(), 4u);
  }
  // Both owners hum, so one remaining sound shows that the stop did not reach the other owner's
  // copy.
  own[0]->Stop(Params());
  EXPECT_EQ(Clips(Playing()), "1");
  EXPECT_EQ(Clips(own[0]->Play("ring", {})), "e");
}

TEST_F(SoundGraph, APickAvoidsTheLastOnes) {
  auto picks = [&](int32_t unique) {
    SoundNodeBase* pick =
        Graph(R"("SoundNodeRandomContainer": {"events": ["A", "B", "C"], "uniqueRandomElementsCount": )" +
              std::to_string(unique) + "}");
    std::string heard;
    for (int32_t i = 0; i < 30; i++) heard += Clips(pick->Play({}));
    return heard;
  };
  // A count of 1 allows the same step twice in a row, 2 forbids that, and 3 leaves only one choice
  // each time, so the first three picks repeat in the same order to the end.
  std::string any = picks(1), two = picks(2), three = picks(3);
  EXPECT_NE(std::ranges::adjacent_find(any), any.end());
  EXPECT_EQ(std::ranges::adjacent_find(two), two.end()) << two;
  EXPECT_EQ(std::set(three.begin(), three.begin() + 3).size(), 3u);
  EXPECT_EQ(three.substr(3), three.substr(0, 27));
  // A count above the number of events, or of zero, must still give a sound for every play.
  EXPECT_EQ(picks(5).size(), 30u);
  EXPECT_EQ(picks(0).size(), 30u);
}

TEST_F(SoundGraph, ASequenceBeginsAnewAfterARest) {
  Ref<SoundNodeBase> sequence =
      Graph(R"("SoundNodeSequenceContainer": {"events": ["A", "B", "C"], "timeToResetSequence": 2})");
  std::string heard;
  // Each rest comes before its play. Four rests of 1 second give 1, 2, 3 and 1 again; the rest of
  // 3 exceeds the limit of 2, so the sequence starts at 1 instead of going on to 2.
  for (double rest : {1, 1, 1, 1, 3, 1}) {
    client.Frame(rest);
    heard += Clips(sequence->Play({}));
  }
  EXPECT_EQ(heard, "123112");
}

TEST_F(SoundGraph, TimeAccessDropsWhatComesTooSoonThroughAnyNode) {
  Ref<SoundNodeBase> first = Graph(R"("SoundNodeTimeAccess": {"output": "A"})");
  Ref<SoundNodeBase> second = Graph(R"("SoundNodeTimeAccess": {"output": "A"})");
  client.clock.SetUtc(2e9);
  // The nodes belong to different graphs but share the time of the last play. After 0.1 seconds
  // the second is dropped, after 0.2 it is heard. The full second at the start of each round keeps
  // the rounds apart.
  for (auto [gap, heard] : {std::pair{0.1, "1"}, {0.2, "11"}}) {
    client.Frame(1);
    std::string clips = Clips(first->Play({}));
    client.Frame(gap);
    EXPECT_EQ(clips + Clips(second->Play({})), heard);
  }
}

TEST_F(SoundGraph, GatesChooseByChanceDistanceAndMaterial) {
  client.Make(R"({"SoundListener": {}})");
  SoundNodeBase* near = Graph(R"("SoundNodeListenerDistance": {"output": "A", "distance": 10})");
  // The limit itself still counts as near: 10 is heard, 11 is not.
  EXPECT_EQ(Clips(near->Play({engine::Vector3(0, 0, 10)})), "1");
  EXPECT_EQ(Clips(near->Play({engine::Vector3(0, 0, 11)})), "");

  SoundNodeBase* chance = Graph(R"("SoundNodeProbability": {"output": "B", "probability": 0.5})");
  // A draw equal to the probability passes, a greater one does not.
  client.random.Script({0.5, 0.6});
  EXPECT_EQ(Clips(chance->Play({})), "2");
  EXPECT_EQ(Clips(chance->Play({})), "");

  SoundNodeBase* surface =
      Graph(R"("SoundNodePhysMaterial": {"output": "Events", "defaultMaterial": "FX/Surfaces/Default",
      "settingsList": [["chime", "FX/Surfaces/Default"], ["steps", "World/Materials/Rubber"]]})",
            R"("Events": {"template": "Sounds/Containers/sounds.containers.main"},)");
  // No material and an unlisted one both lead to the default, which is listed under "chime".
  EXPECT_EQ(Clips(surface->Play({})), "e");
  EXPECT_EQ(Clips(surface->Play({New<engine::PhysicsMaterial>()})), "e");
  EXPECT_TRUE(surface->Play({engine::Resources::Load<engine::PhysicsMaterial>("World/Materials/Rubber")})
                  .at(0)
                  ->Clip()
                  ->name.starts_with("foot"));
}

TEST_F(SoundGraph, ASoundMayBelongToAnotherGroupOfTheMixer) {
  // The same step is sent to two groups in turn, so neither name can come from the sound's own
  // setting.
  for (const char* group : {"Interface", "Music"}) {
    SoundNodeBase* node = Graph(R"("SoundNodeMixer": {"output": "A", "audioMixerGroup": "Sounds/Mixers/)" +
                                std::string(group) + R"("})");
    EXPECT_EQ(node->Play({}).at(0)->group->name, group);
  }
}

TEST_F(SoundGraph, ALoopIsStartedOnceFollowsItsOwnerAndEndsWithItsNode) {
  Ref<SoundNodeBase> event =
      Graph(R"("SoundNodePlay": {"output": "Loop"})", R"("Loop": {"SoundNodeLoop": {"output": "Follow"}},
      "Follow": {"SoundNodeTranform": {"output": "Both"}}, "Both": {"SoundNodeBlendContainer": {"events": ["A", "C"]}},)");
  Ref<engine::Transform> car = engine::SceneObject::Create("Car")->transform;
  event->Play({car});
  // By now a step would have ended without the loop. The second play returns the sources already
  // running, and the list of playing ones shows that no second pair was started.
  client.Run(1.5);
  car->SetPosition({5, 0, 0});
  EXPECT_EQ(Clips(event->Play({car})), "13");
  ASSERT_EQ(Clips(Playing()), "13");
  // The move has reached the source although no frame has run since.
  EXPECT_EQ(Playing()[0]->transform->Position().x, 5);
  engine::Scenes::Destroy(event->object);
  // Destroying the node is enough to end its loop, but the sources fall silent only with the next
  // frame.
  client.Frame(0.02);
  EXPECT_EQ(Clips(Playing()), "");
}

TEST_F(SoundGraph, ARepeaterWaitsForItsDelayedSound) {
  Ref<SoundNodeBase> repeater =
      Graph(R"("SoundNodeRepeater": {"output": "Delay"})",
            R"("Delay": {"SoundNodeDelay": {"output": "D", "delay": [0.15, 0.15]}},)");
  // The source is handed out at once, although its sound is still to come.
  EXPECT_TRUE(repeater->Play({}).at(0)->IsWaiting());
  int32_t waiting = 0;
  for (int32_t frame = 0; frame < 21; frame++) {  // three rounds of 0.7 s
    client.Frame(0.1);
    // A waiting source counts as playing, so exactly one is found in each frame, also where one
    // round passes into the next.
    ASSERT_EQ(Clips(Playing()), "e");
    waiting += Playing()[0]->IsWaiting();
  }
  // A round takes 0.15 + 0.5 = 0.65 seconds and ends on the next frame of 0.1, at 0.7. The source
  // is seen waiting at the start of a round and 0.1 later, but no longer at 0.2: twice in each of
  // three rounds.
  EXPECT_EQ(waiting, 6);
  engine::Scenes::Destroy(repeater->object);
  client.Run(0.1);
  EXPECT_EQ(Clips(Playing()), "");
}

TEST_F(SoundGraph, AParameterRisesAtOnceAndFallsSlowly) {
  Ref<SoundNodeBase> motor = Graph(
      R"("SoundNodePitchParameter": {"output": "Loop", "id": "speed", "curve": [[0, 0], [1, 1]], "additional": 1})",
      R"("Loop": {"SoundNodeLoop": {"output": "D"}},)");
  HeldSource source = motor->Play({}).at(0);
  // A parameter with another id is ignored. The pitch is the curve's value plus "additional": 0 +
  // 1 = 1, and 1 + 1 = 2 once the speed is 1.
  motor->UpdateParameter({"height", 1.f});
  client.Frame(0.02);
  EXPECT_FLOAT_EQ(source->Pitch(), 1);
  motor->UpdateParameter({"speed", 1.f});
  client.Frame(0.02);
  EXPECT_FLOAT_EQ(source->Pitch(), 2);
  motor->UpdateParameter({"speed", 0.f});
  client.Frame(0.02);
  // The way down from 2 to 1 is smoothed: a frame of 0.02 seconds covers a tenth of it, while the
  // rise took a single frame.
  EXPECT_NEAR(source->Pitch(), 1.9, 0.001);
  client.Run(1);
  EXPECT_NEAR(source->Pitch(), 1, 0.01);
}

TEST_F(SoundGraph, AGetterWithoutAContainerPlaysACopyOfItsOwnGraph) {
  Ref<SoundGetter> getter = New<SoundGetter>(Graph(R"("SoundNodePlay": {"output": "D"})"));
  // "None" stands for no container, so the getter falls back on the graph it was given and is not
  // empty.
  getter->containerPath = "None";
  ASSERT_FALSE(getter->IsEmpty());
  // The second round shows that a stopped getter can be played again.
  for (int32_t round = 0; round < 2; round++) {
    EXPECT_EQ(Clips(getter->Play()), "e");
    getter->Stop();
    EXPECT_EQ(Clips(Playing()), "");
  }
}

// An effect may be switched on and off again before its sound begins.
TEST_F(SoundGraph, APlayerStopsItsOwnGraphOnlyOnce) {
  engine::SceneObject* player = client.Make(R"({
    "SoundEventPlayer": {"soundGetter": {"containerPath": "None", "soundEvent": "Clip.SoundNodeSource"}},
    "children": {"Clip": {"SoundNodeSource": {"soundId": 904}}}})");
  // The player starts its sound in a frame, not at the moment it is switched on.
  client.Frame(0.02);
  EXPECT_EQ(Clips(Playing()), "e");
  player->SetActive(false);
  EXPECT_EQ(Clips(Playing()), "");
  // No frame runs in between, so the second switch-off finds nothing to stop and must accept that.
  player->SetActive(true);
  player->SetActive(false);  // an error in the log would fail the test
}

TEST_F(SoundGraph, ADestroyedPlayerFadesOnlyWhatIsStillItsOwn) {
  auto make = [&] {
    Ref<engine::SceneObject> player =
        client.Make(R"({"SoundEventPlayer": {"soundGetter": {"soundId": "chime"}}})");
    client.Frame(0.02);
    // The Ref follows the source itself, so it stays useful after the player has given the source
    // up.
    return std::pair(player, Ref<engine::SoundSource>(Playing().at(0).Get()));
  };
  auto [player, source] = make();
  engine::Scenes::Destroy(player);
  // The fade lasts about half a second: near half volume after 0.24 seconds, and after 0.56 the
  // source itself is gone.
  client.Run(0.24);
  EXPECT_NEAR(source->Volume(), 0.5, 0.05);
  client.Run(0.32);
  EXPECT_FALSE(source);

  std::tie(player, source) = make();
  // The chime has ended and its source is free, so the next sound gets that same source. The
  // player must not fade what now belongs to someone else.
  client.Run(1.1);
  ASSERT_EQ(BehaviourBase::Sounds()->Play(951, {}), source);
  engine::Scenes::Destroy(player);
  client.Run(0.6);
  ASSERT_TRUE(source);
  EXPECT_TRUE(source->IsPlaying());
  EXPECT_EQ(source->Volume(), 1);
}

TEST_F(SoundGraph, AnOccasionIsHeardNoMoreOftenThanItsOffsetAllows) {
  Ref<SoundSettingsSimple> gun = client
                                     .Make(R"({"SoundSettingsSimple": {"selectors": [
      {"target": "Shot", "randomSounds": [901, 902], "uniqueRandomElementsCount": 2},
      {"target": "Shot", "uniqueRandomElementsCount": 3},
      {"target": "Dry", "randomSounds": [904], "delay": 0.2}]}})")
                                     ->Get<SoundSettingsSimple>();
  // The second "Shot" selector has no sounds and must add nothing.
  client.Frame(1);
  std::string heard;
  for (int32_t frame = 0; frame < 8; frame++) {
    gun->Reaction(Message::SoundRequest, {EffectTarget::Shot});
    heard += Clips(Playing());
    client.Frame(0.125);  // longer than a step
  }
  // Requests come every 0.125 seconds and only every other one is heard, four of eight. With two
  // sounds and a count of 2 they strictly alternate, whichever comes first.
  EXPECT_TRUE(heard == "1212" || heard == "2121") << heard;

  gun->Play(EffectTarget::Dry);
  client.Frame(0.1);
  // Unlike the delay node, a delayed selector has no playing source while it waits.
  EXPECT_EQ(Clips(Playing()), "");
  client.Frame(0.1);
  EXPECT_EQ(Clips(Playing()), "e");
}

TEST_F(SoundGraph, ContentRulesRefuseGraphsThatCantWork) {
  auto faults = [&](const std::string& root) {
    SoundNodeBase* node = Graph(root, R"("Loop": {"SoundNodeLoop": {"output": "A"}},)");
    engine::Faults found;
    // The rules are run by hand on the root node only, and each adds its findings to the same
    // list.
    for (auto rule : node->ObjectType().Rules()) rule(static_cast<engine::Object*>(node), found);
    return found.size();
  };
  EXPECT_EQ(faults(R"("SoundNodeRepeater": {"output": "A"})"), 0u);
  // A loop never ends by itself, so a repeater would wait for it forever.
  EXPECT_EQ(faults(R"("SoundNodeRepeater": {"output": "Loop"})"), 1u);
  EXPECT_EQ(
      faults(R"("SoundNodeRandomContainer": {"events": ["A", "B", "A"], "uniqueRandomElementsCount": 2})"),
      0u);
  // A is listed twice, so there are only two different sounds: a count of 2 can be met, a count of
  // 3 can't.
  EXPECT_EQ(
      faults(R"("SoundNodeRandomContainer": {"events": ["A", "B", "A"], "uniqueRandomElementsCount": 3})"),
      1u);
}

}  // namespace
}  // namespace Morvik
