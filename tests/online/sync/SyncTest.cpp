/*
 * Checks both ends of OnlineSync: a copy that follows received samples, and an owned unit that
 * writes them. The Copy tests hand ReadStream a sample, run frames, and compare position, model,
 * life and states. The Owner tests join clients to a game, spawn a unit and look at what
 * WriteStream gives or what another client receives. Both sides rely on the same eight values in
 * the same order, and received positions pass through a history of limited length.
 */
#include <cmath>

#include "combat/health/IDamageProcessor.h"
#include "data/stats/SettingName.h"
#include "data/stats/SettingsContainer.h"
#include "engine/physics/Body.h"
#include "tests/online/OnlineClient.h"
#include "tests/support/Blanks.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/controllers/IUnitInventory.h"
#include "units/models/ModelLoader.h"

namespace Morvik::test {
namespace {

using engine::Quaternion;
using engine::Vector3;
using testing::ElementsAre;
using testing::IsEmpty;

// Hit points of which only the stats are asked for.
class LifeOnly : public engine::Component, public virtual IDamageProcessor {
 public:
  // Looks on its own object, where GiveLife puts the container.
  ISettingsContainer* SettingsContainer() override { return object->Get<ISettingsContainer>(); }

  // None of these bodies returns a value, so Unasked() must not come back: running off the end of
  // a non-void function is undefined.
  std::string NetId() override { Unasked(); }
  int32_t ViewID() override { Unasked(); }
  void SetViewID(int32_t) override { Unasked(); }
  bool IsDead() override { Unasked(); }
  bool IsAtFullHealth() override { Unasked(); }
  bool IsDeadComplete() override { Unasked(); }
  bool HasActor() override { Unasked(); }
  bool IsMine() override { Unasked(); }
  void SetIsMine(bool) override { Unasked(); }
  bool LifeLeak() override { Unasked(); }
  void SetLifeLeak(bool) override { Unasked(); }
  bool Imprisoned() override { Unasked(); }
  void SetImprisoned(bool) override { Unasked(); }
  bool CanAutoRespawn() override { Unasked(); }
  void SetCanAutoRespawn(bool) override { Unasked(); }
  float CurrentHP() override { Unasked(); }
  bool Wooden() override { Unasked(); }
  void DeathReceive(IDamageActor*) override { Unasked(); }
  int32_t ImmuneToHit() override { Unasked(); }
  void SetImmuneToHit(int32_t) override { Unasked(); }
  engine::Transform* Transform() override { Unasked(); }
  engine::Event<>& OnDeathCallback() override { Unasked(); }
  engine::Event<IDamageProcessor*>& OnDisableEvent() override { Unasked(); }
  engine::Event<>& OnDeathCompleteCallback() override { Unasked(); }
  engine::Event<>& OnImprisonedCallback() override { Unasked(); }
  engine::Event<bool>& OnRespawnCallback() override { Unasked(); }
  engine::Event<>& OnImmuneHitCallback() override { Unasked(); }
  engine::Event<Clamper*>& OnChangeHPCallback() override { Unasked(); }
  engine::Event<Clamper*>& OnAnyChangeHPCallback() override { Unasked(); }
  engine::Event<float>& OnChangeHPPercentCallback() override { Unasked(); }
  engine::Event<Clamper*>& OnChangeLifeCallback() override { Unasked(); }
  void SendHP() override { Unasked(); }
  void ForceHP(float) override { Unasked(); }
  void ForceHPDelta(float) override { Unasked(); }
  void ProcessDamage(IDamageActor*, float, bool) override { Unasked(); }
  void ProcessDamageReceive(IDamageActor*, float) override { Unasked(); }
  void RespawnLocal(bool) override { Unasked(); }
  void SuddenDeath() override { Unasked(); }
};

// Serves as animator and inventory in one, and writes down what reaches it: the speed of each Move
// without its direction, and each granted item with its grade, as in "items.rope 2".
class WatchedModel : public AnimatorSystemBase, public virtual IUnitInventory {
 public:
  std::vector<float> speeds;
  std::vector<std::string> items;

  void Move(const Vector3&, float speed) override { speeds.push_back(speed); }
  void Use(const std::string&) override {}
  void Grant(const engine::Map<std::string, int64_t>& grant) override {
    for (auto [id, grade] : grant) items.push_back(id + " " + std::to_string(grade));
  }
};

// The order and the types are those that WriteStream produces: after the first number come
// movement, position, rotation, animation speed, its multiplier, life and state. A change there
// has to be made here too.
Params SampleAt(const Vector3& position, float life = 30, int32_t state = 0) {
  return {4.0f, Vector3{}, position, Quaternion::Euler(0, 90, 0), 0.7f, 1.0f, life, state};
}

// Sets up both halves, the stat in the container and the health that leads to it, and returns the
// stat so that a test can watch its current value.
Clamper* GiveLife(OnlineSync* sync, float life) {
  auto* stat = New<Clamper>(life, 100.0f);
  sync->object->Add<SettingsContainer>()->SetSetting(SettingName::Life, stat);
  sync->object->Get<OnlineUnit>()->health = sync->object->Add<LifeOnly>();
  return stat;
}

WatchedModel* GiveModel(OnlineSync* sync) {
  auto* model = engine::SceneObject::Create("Model")->Add<WatchedModel>();
  sync->loader->SetModel(model->object);
  return model;
}

// A unit that belongs to nobody here, fed by hand.
class Copy : public testing::Test {
 protected:
  OnlineClient client{"Anna"};
  // Must stay below client, since members are initialised in order of declaration and this one is
  // made by the client.
  OnlineSync* sync = client.Make(R"({"template": "Unit"})")->Get<OnlineSync>();

  float XAfterAFrame() {
    client.Frame(0.02);
    return sync->transform->Position().x;
  }
};

TEST_F(Copy, WalksTheReceivedPathAndStopsAtItsEnd) {
  WatchedModel* model = GiveModel(sync);
  sync->ReadStream(SampleAt({1, 0, 0}));
  sync->ReadStream(SampleAt({2, 0, 0}));
  // Each step covers a share of the way to the first sample, and the share shrinks with the path
  // ahead. With 2 metres left it is 0.2 of 1, with 1.8 left 0.18 of 0.8, which gives 0.344, and
  // with 1.656 left about 0.166 of 0.656, which gives 0.453.
  for (float x : {0.2f, 0.344f, 0.453f}) EXPECT_NEAR(XAfterAFrame(), x, 0.0005f);
  EXPECT_THAT(model->speeds, ElementsAre(0.7f, 0.7f, 0.7f));
  client.Run(2);
  EXPECT_NEAR(XAfterAFrame(), 2, 0.001f);
  EXPECT_NEAR(sync->transform->EulerAngles().y, 90, 0.1f);
  // The last sample stays in the history after the unit has reached it.
  EXPECT_EQ(sync->History().Items().size(), 1u);
  EXPECT_EQ(model->speeds.back(), 0);
}

TEST_F(Copy, GlidesFromFiveMetresAndSnapsFromFarther) {
  WatchedModel* model = GiveModel(sync);
  sync->ReadStream(SampleAt({5, 0, 0}));
  // Exactly five metres still counts as near: the unit covers 2 of them in this frame.
  EXPECT_NEAR(XAfterAFrame(), 2, 0.001f);
  // Now the sample is 5.01 metres away, so the next frame puts the unit right on it, without
  // another Move for the model.
  sync->transform->SetPosition({-0.01f, 0, 0});
  EXPECT_EQ(XAfterAFrame(), 5);
  EXPECT_EQ(model->speeds.size(), 1u);
}

TEST_F(Copy, TakesNothingBeforeItsFirstSoundSample) {
  const Ref<Clamper> life = GiveLife(sync, 50);
  // Away from zero, because most of the bad samples carry a zero position and obeying one would
  // show as a move.
  sync->transform->SetPosition({3, 0, 0});
  engine::LogRecorder log;
  Params longer = SampleAt({});
  longer.Add(1);
  // One fault each: not a number, finite but far too large, infinite life, a state above and one
  // below the range, no values, a wrong type, and one value too many.
  const Params bad[] = {SampleAt({NAN, 0, 0}),
                        SampleAt({3e38f, 0, 0}),
                        SampleAt({}, INFINITY),
                        SampleAt({}, 30, 7),
                        SampleAt({}, 30, -1),
                        {},
                        {"text"},
                        longer};
  for (const Params& sample : bad) {
    sync->ReadStream(sample);
    EXPECT_EQ(XAfterAFrame(), 3);
  }
  // Eight samples are refused, but the log says so once.
  EXPECT_EQ(log.Count("is refused"), 1);
  EXPECT_EQ(life->current, 50);
  EXPECT_THAT(sync->object->Get<OnlineUnit>()->states, IsEmpty());

  // The first sound sample brings life and state along; state 2 arrives as Knocked.
  sync->ReadStream(SampleAt({3, 0, 0}, 30, 2));
  XAfterAFrame();
  EXPECT_EQ(life->current, 30);
  EXPECT_THAT(sync->object->Get<OnlineUnit>()->states, ElementsAre(PlayerState::Knocked));
}

TEST_F(Copy, ShowsItsLastSampleOnRequestAndTakesTheMarkerAlong) {
  sync->debugRealPosition = true;
  sync->object->name = "Bob";
  sync->ReadStream(SampleAt({4, 0, 0}));
  XAfterAFrame();
  ASSERT_TRUE(client.scenes.Find("Bob_realPos"));
  // The marker stands at the received position at once, while the unit itself is still gliding
  // there.
  EXPECT_EQ(client.scenes.Find("Bob_realPos")->transform->Position().x, 4);
  engine::Scenes::Destroy(sync->object);
  client.Frame(0.02);
  EXPECT_FALSE(client.scenes.Find("Bob_realPos"));
}

TEST(HistoryTransformSystem, KeepsTheNewestTwentySamples) {
  HistoryTransformSystem history;
  // An empty history answers 6, not 0.
  EXPECT_EQ(history.Distance({}), 6);
  for (float x = 1; x <= 25; x++) history.Add({{x, 0, 0}, {}});
  // Of 25 samples the first five have been dropped, so the oldest one left is at 6, and that is
  // the one handed out.
  EXPECT_EQ(history.GetCurrent({}, {}).Position.x, 6);
  EXPECT_EQ(history.Distance({}), 20);
  // The drawn path ends at 24, one short of the newest sample.
  EXPECT_EQ(history.Draw({}).back().x, 24);
}

using Owner = OnlineTest;

TEST_F(Owner, StreamsWhatItsUnitDoesAndNothingBeforeItHasLooked) {
  OnlineSync* sync = Join("Anna").Spawn();
  Params sample;
  // No frame has run since the spawn, so there is nothing to report and the sample stays empty.
  sync->WriteStream(sample);
  EXPECT_TRUE(sample.empty());

  Run(0.1);
  sync->WriteStream(sample);
  EXPECT_EQ(sample.Get<Vector3>(0), Vector3::Zero()) << "it stands, however it is steered";
  // Get counts only values of the asked type: float 3 is the life, after the first number, the
  // animation speed and the multiplier. Without a life, 60 is sent.
  EXPECT_EQ(sample.Get<float>(3), 60) << "it has no life";

  auto* unit = sync->object->Get<OnlineUnit>();
  GiveLife(sync, 45);
  unit->SetAnimationSpeed(0.5f);
  unit->SetSpeedMultiplierAnimation(2);
  unit->Player()->SetState(PlayerState::Injured);
  // A metre along z is expected as {1, 0, 0} in the sample, so the movement value is not the plain
  // shift in world axes.
  sync->transform->SetPosition({0, 0, 1});
  Run(frame);
  // sample still holds the values of the call before. The comparison below covers its full length,
  // so WriteStream has to replace them, not add to them.
  sync->WriteStream(sample);
  const Params expected{4.0f, Vector3{1, 0, 0}, Vector3{0, 0, 1}, Quaternion::Identity(), 0.5f, 2.0f, 45.0f,
                        1};
  EXPECT_TRUE(std::ranges::equal(sample, expected));
}

TEST_F(Owner, HandsItsStartAndItsItemsToEveryCopy) {
  OnlineClient& anna = Join("Anna");
  const Ref<Dictionary> player = anna.me->Serialize(), items = New<Dictionary>();
  items->Set("items.rope", int64_t{2});
  const int32_t viewId = anna.Spawn(false, {player, Vector3{1, 2, 3}, items})->ViewID();
  EXPECT_EQ(anna.UnitOf(viewId)->Position(), (Vector3{1, 2, 3}));
  // Bob joins after the spawn and his copy gets its model later still, yet the items have to reach
  // that model.
  EXPECT_THAT(GiveModel(Join("Bob").UnitOf(viewId))->items, ElementsAre("items.rope 2"));
}

}  // namespace
}  // namespace Morvik::test
