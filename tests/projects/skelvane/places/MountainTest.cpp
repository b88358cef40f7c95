/*
 * Plays through the mountain map: the lever that shares out the power, the funicular with its
 * cashier, the mine with its wagon, the pass and the glider. MountainMatch supplies shortcuts that
 * bring a match to the point a test is about, either by real use of objects or by forcing quests.
 * The lever links the two big escapes, since power drives the funicular while the mine's gates
 * open only without it. Most steps therefore depend on how often it has been pulled before.
 */
#include <algorithm>
#include <string>

#include "combat/health/CollidersProcessor.h"
#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/messages/Message.h"
#include "core/values/Clamper.h"
#include "data/statistics/IStatistics.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/animation/Animator.h"
#include "engine/content/Resources.h"
#include "engine/device/Input.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/bots/AISkelvane.h"
#include "projects/skelvane/hints/HintProcessor.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/escapes/EscapeExplosionManager.h"
#include "projects/skelvane/map/escapes/EscapeFunicularManager.h"
#include "projects/skelvane/map/escapes/EscapeMineManager.h"
#include "projects/skelvane/map/escapes/SwitcherManager.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorInventoryItem.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"
#include "projects/skelvane/screens/hud/ItemQuestView.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/markers/ItemMapInteractive.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "ui/displays/InformerLine.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/UnitCondition.h"
#include "world/maps/IMapObject.h"

namespace Morvik {
namespace {

using engine::Vector3;
using testing::Contains;
using testing::HasSubstr;

class MountainMatch : public PlaceMatch {
 public:
  // By default there is one client, player 0, and the players after him are bots. Tests about what
  // others see pass two characters and a delay.
  explicit MountainMatch(std::vector<std::string> characters = {"units.mona"}, double delay = 0,
                         int64_t battles = 12)
      : PlaceMatch({.characters = std::move(characters),
                    .map = mountain,
                    .delay = delay,
                    .battles = battles,
                    .files = WithoutScenery()}) {}

  static EscapeFunicularManager* Funicular() { return The<EscapeFunicularManager>(); }
  static EscapeMineManager* Mine() { return The<EscapeMineManager>(); }
  // Adds the "quests." prefix itself, while Complete takes the full id.
  static IQuest* Goal(const std::string& id) {
    return BehaviourBase::QuestDispatcher()->GetQuestByID("quests." + id);
  }

  // Forces the quests on each client directly, so nobody has to use their objects and nothing has
  // to travel between clients.
  void Skip(const std::vector<std::string>& quests) {
    OnAll([&](int32_t) {
      for (const std::string& id : quests) Goal(id)->ForceComplete();
    });
  }
  void PullLever(int32_t player) {
    // The lever is unavailable for a while after a pull, so a second pull in a row has to wait
    // here until all clients offer it again.
    RunUntil("the lever is ready", [&] { return OnEach([] { return Thing("lever")->GetAvailable(); }); });
    Finish(player, "lever");
    Run(0.3);
  }
  // Three piles are at least three coins.
  void CollectCoins(int32_t player) {
    int32_t piles = 0;
    for (auto* find : engine::Client::Current().scenes.All<InteractiveSimpleProcessorInventoryItem>()) {
      // The counter goes up only for money, because the comparison before it fails for other
      // items.
      if (find->InventoryItem().referenceId == "items.money" && piles++ < 3)
        Finish(player, find->object->Get<IInteractive>()->Id());
    }
  }
  // Without the two minutes that the master waits.
  void OpenCashier() {
    const auto on = On(0);
    // The routines are stopped first on all clients, so the waiting one can't change the cashier
    // again after it has been opened by hand.
    OnAll([](int32_t) { Funicular()->StopAllRoutines(); });
    Funicular()->PauseCashier(false, true);
    Run(0.3);
  }
};

TEST(Lever, SwitchesBetweenMineAndFunicularOnAllClients) {
  MountainMatch match({"units.garik", "units.mona"}, 0.1);
  // Checks one state from all sides: with power the funicular runs, the gates are shut and the
  // mine's goal has ceased; without it each of these is the other way round.
  const auto expectPower = [&](bool on) {
    match.OnAll([&](int32_t) {
      EXPECT_EQ(PlaceMatch::The<SwitcherManager>()->PowerOn(), on);
      EXPECT_EQ(MountainMatch::Funicular()->aMain->GetFloat("speed"), on ? 1 : 0);
      EXPECT_EQ(MountainMatch::Mine()->animatorGates->GetBool("isOpen"), !on);
      EXPECT_EQ(MountainMatch::Goal("mine.ui")->Ceased(), on);
      EXPECT_EQ(MountainMatch::Goal("funicular.ui")->Ceased(), !on);
      EXPECT_EQ(PlaceMatch::Thing("lever")->textKey, on ? "action.lever.off.label" : "action.lever.on.label");
      for (auto* button : engine::Client::Current().scenes.All<ItemContextSkelvane>(true)) {
        // Markers are matched by name, and those of other objects are passed over.
        if (button->object->name != PlaceMatch::Thing("lever")->Name()) continue;
        EXPECT_EQ(button->icon->Sprite(),
                  engine::Resources::Load<engine::Sprite>(PlaceMatch::Thing("lever")->Icon()));
      }
      EXPECT_EQ(PlaceMatch::Thing("jump.west")->GetAvailable(match.Unit(2)->Actor()), on) << "from afar";
      for (const char* sound : {"Hum", "Drive", "Compressor"})
        EXPECT_EQ(PlaceMatch::Hears(sound), on) << sound;
    });
  };
  match.Run(1);
  expectPower(false);
  match.PullLever(1);
  EXPECT_FALSE(PlaceMatch::Thing("lever")->GetAvailable());
  expectPower(true);
  // Takes player 1 away from the lever before player 0 is put there.
  match.Move(1, {-30, 0, -30});
  match.PullLever(0);
  match.Run(3);
  expectPower(false);

  // Only a pull switches the power, and only the master opens the cashier.
  for (const Params& forged : {Params{true}, Params{1}, Params{1'000'000}})
    match.Send(1, NetEvent::MapObjectsSync, forged);
  // Longer than the match's delay of 0.1, so the messages have arrived before the state is
  // checked.
  match.Run(0.3);
  expectPower(false);
  match.OnAll([](int32_t) { EXPECT_FALSE(MountainMatch::Funicular()->CashierAvailable()); });
}

TEST(Funicular, TheSellerAndTheNailPullerDependOnTheHunter) {
  for (const bool garikHunts : {true, false}) {
    MountainMatch match({garikHunts ? "units.garik" : "units.bjorn"});
    EscapeFunicularManager* funicular = MountainMatch::Funicular();
    EXPECT_EQ(funicular->sellerCulturist->object->IsActive(), garikHunts);
    EXPECT_EQ(funicular->sellerGarik->object->IsActive(), !garikHunts);
    const float toCashier =
        funicular->nailPuller->transform->Position().DistanceTo(funicular->processor->transform->Position());
    // Goes with the seller: if Garik hunts, the nail puller lies more than 3 units from the
    // cashier, otherwise within 3.
    EXPECT_EQ(toCashier > 3, garikHunts);

    match.CollectCoins(1);
    match.OpenCashier();
    match.Begin(1, "mine.nailPuller");
    EXPECT_EQ((garikHunts ? funicular->sellerCulturist : funicular->sellerGarik)->GetInt("UseType"), 1);
    match.RunUntil(
        "he has it", [] { return MountainMatch::Goal("mine.brake")->Active(); }, 6);
    // Closes the cashier and opens it again, because a new opening must not bring the nail puller
    // back.
    funicular->PauseCashier(true, true);
    funicular->PauseCashier(false, true);
    EXPECT_FALSE(funicular->nailPuller->Available()) << "it is sold once";
  }
}

TEST(Funicular, TheCashierOpensAfterTwoMinutesAndThenTakesBreaks) {
  MountainMatch match;
  constexpr float haste = 10;
  match.Client(0).clock.SetScale(haste);
  const auto isOpen = [] { return MountainMatch::Funicular()->CashierAvailable(); };
  // The clock runs ten times as fast, so measured time is multiplied back: 14 seconds count as
  // 140. The tolerance allows 124 to 156.
  EXPECT_NEAR(match.TimeUntil(isOpen) * haste, 140, 16);
  EXPECT_NEAR(match.TimeUntil([&] { return !isOpen(); }) * haste, 29.5, 10);
  // The shutter is caught on its way down, at about 0.67. The next 0.4 seconds are 4 on the fast
  // clock, enough for it to reach 0 exactly.
  EXPECT_NEAR(MountainMatch::Funicular()->jalousie->LocalPosition().y, 0.67, 0.1);
  match.Run(0.4);
  EXPECT_EQ(MountainMatch::Funicular()->jalousie->LocalPosition().y, 0);
}

TEST(Funicular, SellsOneTicketAfterAnotherOnAllClients) {
  MountainMatch match({"units.irons", "units.mona"}, 0.05);
  match.OpenCashier();
  for (const int32_t buyer : {1, 0}) {
    match.Give(buyer, "items.money");
    // The counter is set on all clients, so that they agree on what the buyer can pay.
    match.OnAll(
        [&](int32_t) { match.Unit(buyer)->BonusApplier()->GetLogic("items.money", true)->SetCounter(9); });
    match.Finish(buyer, "funicular.cashier");
    match.Run(0.3);
    match.OnAll([&](int32_t client) {
      EXPECT_TRUE(MapUnits::Holds(match.Unit(buyer), "items.ticket")) << buyer << " on client " << client;
    });
  }
}

TEST(Funicular, CarriesATicketHolderIntoTheValleyAndAdmitsNobodyElse) {
  constexpr int32_t me = 1, bot = 2;
  MountainMatch match({"units.irons", "units.mona"}, 0.05);
  TaskRecorder* tasks = MapMatch::RecordTasks();
  engine::Animator* cabin = MountainMatch::Funicular()->aCabin[0];
  // Starts 3 units outside the door and walks towards the cabin for a second, which is up to 5
  // units. Whoever is admitted becomes a child of the cabin; the bot without a ticket stays
  // without a parent.
  const auto board = [&](int32_t player) {
    match.Move(player, cabin->transform->PointToWorld({-3, 0, 0}));
    match.Walk(player, {1, 0, 0}, 1);
    match.Run(0.3);
    return match.Unit(player)->transform->Parent() == cabin->transform;
  };
  EXPECT_FALSE(board(bot));
  EXPECT_FALSE(cabin->GetBool("isOpen"));
  // Leaves the doorway free for the ticket holder.
  match.Move(bot, {-30, 0, -30});

  match.CollectCoins(me);
  // He has the coins already, so only the closed cashier can be the reason.
  EXPECT_FALSE(PlaceMatch::Thing("funicular.cashier")->GetAvailable());
  match.OpenCashier();
  match.Finish(me, "funicular.cashier");
  EXPECT_THAT(MountainMatch::Goal("funicular.ui")->CustomString(), testing::AnyOf("4", "5"));
  EXPECT_TRUE(board(me) && cabin->GetBool("isOpen"));
  match.Walk(me, {-1, 0, 0}, 1);
  // Stepping out before departure undoes both: he loses the cabin as parent and the door shuts.
  EXPECT_FALSE(match.Unit(me)->transform->Parent() || cabin->GetBool("isOpen"));

  // The wound comes before the ride because the escape has to count once for tasks.bloodyEscape.
  match.Wound(me, 30);
  match.PullLever(0);
  ASSERT_TRUE(board(me));
  match.RunUntil("it is over the edge", [&] { return cabin->transform->Position().z > 53; });
  match.Walk(me, {-1, 0, 0}, 1);  // he can't step out
  // A second of walking would take him up to 5 units away, so less than 1.5 shows that the cabin
  // held him.
  EXPECT_LT(match.Unit(me)->transform->Position().DistanceTo(cabin->transform->Position()), 1.5f);
  match.RunUntil(
      "he has escaped", [&] { return match.HasEscaped(me); }, 6);
  EXPECT_THAT(tasks->Take(), Contains("tasks.bloodyEscape 1").Times(1));
  match.OnAll([](int32_t) {
    const auto figures =
        MountainMatch::Funicular()->aCabin[0]->object->GetAllBelow<engine::SkinnedRenderer>();
    EXPECT_FALSE(figures.empty()) << "he is still seen in the cabin";
  });
}

TEST(Mountain, NoFitOfCoughingTakesAPilotOutOfTheAir) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.Skip({"glider.find", "glider.rig"});
  match.Begin(0, "glider.takeOff");
  Settings* cough = New<Settings>();
  // All three times are short against the 8 seconds that follow, so that coughing falls into the
  // flight.
  for (SettingName stat : {SettingName::TimeIn, SettingName::TimeOut, SettingName::Duration})
    cough->Set(stat, New<Clamper>(0.5f));
  match.Unit(0)->SetAbilityEffectLocal(AbilityId::infection, {cough, 3});
  match.Run(8);
  EXPECT_TRUE(match.HasEscaped(0));
}

TEST(Mine, NobodyIsToldToFindTheRailsThatHeCanLay) {
  MountainMatch match;
  auto* sign = match.Client(0).driver.Get<HintProcessor>("TrackHints");
  for (const bool areFound : {false, true}) {
    if (areFound) match.Complete(0, "quests.mine.rail.find");
    // The same hint object is asked twice, so the second round also shows that it drops the
    // reference it gave in the first.
    sign->GetHint(match.Unit(0)->Player(), match.Unit(0)->Actor());
    EXPECT_EQ(sign->Reference() == nullptr, areFound);
  }
}

TEST(Mine, ThePreparedWagonBreaksThroughWhileThePowerIsOff) {
  MountainMatch match;
  EscapeMineManager* mine = MountainMatch::Mine();
  InteractiveSimpleBehaviour* wagon = PlaceMatch::Thing("mine.wagon");
  match.Complete(0, "quests.mine.rail.find");
  match.Finish(0, "mine.rail.1");
  // One rail shows only itself; RailsDone needs both.
  EXPECT_TRUE(mine->rail1->object->IsActive() && !mine->rail2->object->IsActive() && !mine->RailsDone());
  match.Finish(0, "mine.rail.2");
  match.Complete(0, "quests.mine.oilCan");
  match.Skip({"mine.nailPuller"});
  match.Finish(0, "mine.brake");
  // Rails and brake are done by now, but the wagon stays locked until the wheels are oiled.
  EXPECT_FALSE(wagon->GetAvailable());
  match.Complete(0, "quests.mine.oil");
  EXPECT_TRUE(mine->RailsDone() && mine->WheelsDone());

  // It rolls from 85 per cent on, and stands again when he lets go.
  const auto speed = [&] { return mine->animatorWagon->GetFloat("speed"); };
  match.Begin(0, "mine.wagon");
  wagon->ForceTime(0.8f);
  match.Run(0.1);
  EXPECT_EQ(speed(), 0);
  wagon->ForceTime(0.86f);
  // Dividing by the frame length turns seconds into frames: the wagon needs about 21 of them to
  // reach speed 2.
  EXPECT_NEAR(match.TimeUntil([&] { return speed() == 2; }) / match.network.frame, 21, 1.5);
  match.Stop(0);
  match.Run(0.5);
  EXPECT_EQ(speed(), 0);

  // The power stops it before the gates, but not behind them.
  match.Finish(0, "mine.wagon");
  match.PullLever(1);
  match.Run(0.7);
  // The first pull turns the power on, which halts the wagon and locks it. The next pull turns it
  // off, and the wagon can be pushed again.
  EXPECT_TRUE(speed() == 0 && !wagon->GetAvailable());
  match.PullLever(1);
  match.Finish(0, "mine.wagon");
  match.RunUntil("it is past the gates", [&] { return mine->wagonObj->LocalPosition().x < -41; });
  EXPECT_TRUE(mine->wagonPile->IsActive());
  // Power comes on once more, now with the wagon beyond the gates, and must leave it rolling into
  // the pile.
  match.PullLever(1);
  match.RunUntil(
      "it has broken through", [&] { return !mine->wagonPile->IsActive(); }, 3);

  match.Move(0, {44, 0, 24});
  // After three pulls the power is on and the gates are shut. Free walking would bring him from x
  // = 44 to about 51.5, so staying below 46 means they hold him. The fourth pull opens them.
  match.Walk(0, {1, 0, 0}, 1.5);
  EXPECT_LT(match.Unit(0)->transform->Position().x, 46) << "the gates are shut";
  match.PullLever(1);
  EXPECT_FALSE(wagon->GetAvailable()) << "there is nothing left to push it for";
  match.Walk(0, {1, 0, 0}, 5);
  EXPECT_TRUE(match.HasEscaped(0));
}

// The first round has player 0 swing twice, the second has a bot swing before him. Only the same
// player twice in a row sends the brake to its target; after a change of hands it lands 1 to 3
// units from where it was.
TEST(Mine, ASecondSwingInARowSendsTheBrakeThroughTheScreen) {
  for (const int32_t first : {0, 1}) {
    MountainMatch match;
    match.Skip({"mine.nailPuller"});
    EscapeMineManager* mine = MountainMatch::Mine();
    const Vector3 from = mine->brakeGO->Position();
    MessageRecorder messages(StaticType::UI);
    match.Begin(first, "mine.brake");
    match.Stop(first);
    match.Move(1, {-30, 0, -30});
    match.Run(0.3);
    match.Begin(0, "mine.brake");
    match.RunUntil(
        "the brake is gone", [&] { return !mine->brakeGO->object->IsActive(); }, 3);
    // The recorder has heard both swings, so a count of 1 also means that the first swing left the
    // camera alone.
    EXPECT_EQ(std::ranges::count(messages.Texts(), "CameraAnimation DoorRam"), first == 0 ? 1 : 0);
    if (first == 0) {
      EXPECT_LT(mine->brakeGO->Position().DistanceTo(mine->brakeGOTarget->Position()), 0.01f);
    } else {
      EXPECT_NEAR(mine->brakeGO->Position().DistanceTo(from), 2, 1);
    }
  }
}

TEST(Pass, TheBlastStunsTheHunterAndGoesThroughArmourOnce) {
  MountainMatch match({"units.garik", "units.mona"}, 0.1);
  constexpr int32_t blaster = 3;
  match.Skip({"fixMain"});
  match.WaitForCalm();
  // Without dynamite the detonator is of no use to him.
  EXPECT_FALSE(PlaceMatch::Thing("pass.detonator")->GetAvailable(match.Unit(blaster)->Actor()));
  match.Finish(blaster, "dynamite");
  match.Move(0, {45, 0, -28});
  match.Move(1, {45, 0, -36});
  match.Move(2, {44, 0, -35});
  match.OnAll([&](int32_t) {
    // One immune hit each, which would stop an ordinary blow. The checks below want no hit points
    // left and the immunity still at 1: the blast passes it by and doesn't use it up.
    for (const int32_t victim : {1, 2}) match.HitPoints(victim)->SetImmuneToHit(1);
  });
  match.Finish(blaster, "pass.detonator");
  match.Run(0.4);
  const auto isStunned = [&] { return match.Unit(0)->HasCondition({UnitCondition::Stun}); };
  match.OnAll([&](int32_t) {
    EXPECT_TRUE(isStunned() && PlaceMatch::Hears("Blast"));
    for (const int32_t victim : {1, 2}) {
      EXPECT_EQ(match.HitPoints(victim)->CurrentHP(), 0);
      EXPECT_EQ(match.HitPoints(victim)->ImmuneToHit(), 1);
    }
    EXPECT_EQ(match.HitPoints(blaster)->CurrentHP(), 100);
    EXPECT_FALSE(MapUnits::Holds(match.Unit(blaster), "items.dynamite"));
  });
  match.Move(blaster, {45, 0, -32});
  match.Walk(blaster, {1, 0, 0}, 3);
  EXPECT_TRUE(match.HasEscaped(blaster));
  EXPECT_TRUE(PlaceMatch::Thing("dynamite")->GetAvailable()) << "the crate never runs out";
  // Measured from here, after 0.4 seconds of waiting and 3 of walking, so the stun lasts about 10
  // seconds in all.
  EXPECT_NEAR(match.TimeUntil([&] { return !isStunned(); }), 6.6, 0.5);
}

// A bot tries the glider first and player 0 after him, because the recorder listens to player 0's
// interface: the bot's start must send it no camera message.
TEST(Mountain, TheGliderTakesOneAndOnlyHisCameraFollowsIt) {
  MountainMatch match;
  match.Complete(1, "quests.glider.find");
  match.Finish(1, "glider.rig");
  MessageRecorder messages(StaticType::UI);
  const auto* ramp = match.Thing("glider.takeOff")->transform->Parent()->Find("Ramp");
  match.Begin(1, "glider.takeOff");
  EXPECT_FALSE(ramp->object->IsActive()) << "it falls into the valley";
  match.Stop(1);
  // Letting go puts the ramp back, so a start that is broken off leaves the glider usable.
  EXPECT_TRUE(ramp->object->IsActive());
  match.Move(1, {-30, 0, -30});
  EXPECT_EQ(messages.Count(Message::CameraAnimation), 0);
  match.Begin(0, "glider.takeOff");
  match.Stop(0);
  EXPECT_TRUE(messages.Last(Message::CameraAnimation).Get<bool>()) << "the camera is let go";
  match.Run(2);
  // Forgets the messages of the broken start, so that the count below covers the real one alone.
  messages.Clear();
  match.Finish(0, "glider.takeOff");
  EXPECT_THAT(messages.Texts(), Contains(HasSubstr("DeltaplanEscape")).Times(1)) << "it is not stopped again";
  EXPECT_TRUE(match.HasEscaped(0));
  EXPECT_FALSE(PlaceMatch::Thing("glider.takeOff")->GetAvailable());
}

TEST(Mountain, ABotBesideARampWalksRoundToItsFoot) {
  PlaceMatch match({.map = PlaceMatch::mountain, .botsThink = true, .files = PlaceMatch::WithoutScenery()});
  constexpr int32_t hunter = 4;
  auto* brain = As<AISkelvane>(match.Unit(hunter)->AI());
  for (const Vector3& side : {Vector3{-7, 0, -11.3f}, {17.2f, 0, 9}}) {
    match.Move(hunter, side);
    brain->ExecuteInterest(PlaceMatch::Thing("lever"));
    match.RunUntil(
        "it is on the knoll", [&] { return match.Unit(hunter)->transform->Position().y > 2.3f; }, 15);
  }
}

TEST(Mountain, TheKnollIsLeftByARampOrAJump) {
  MountainMatch match;
  const auto height = [&] { return match.Unit(0)->transform->Position().y; };
  match.Move(0, {-4, 0, -13});
  // At speed 5 this is up to 16 units, enough to climb the ramp. The 12.5 units to the side that
  // follow would carry him over the edge without a railing.
  match.Walk(0, {0, 0, 1}, 3.2);
  match.Walk(0, {-1, 0, 0}, 2.5);
  EXPECT_NEAR(height(), 2.4, 0.1) << "the railing holds him";
  for (const char* spot : {"jump.west", "jump.south", "jump.north"}) {
    // Begin puts him at each spot itself, so he needn't climb again after a jump.
    match.Begin(0, spot);
    match.Run(3.5);
    EXPECT_NEAR(height(), 0, 0.1) << spot;
  }
}

}  // namespace
}  // namespace Morvik
