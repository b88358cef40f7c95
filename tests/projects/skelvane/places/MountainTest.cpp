#include <algorithm>
#include <map>
#include <set>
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
#include "projects/skelvane/screens/hud/ObjectiveText.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/markers/ItemMapInteractive.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/SignRoom.h"
#include "projects/skelvane/screens/markers/SurvivorObjectives.h"
#include "tests/projects/skelvane/match/ArrowOnGround.h"
#include "tests/projects/skelvane/match/MediocreSurvivor.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "ui/displays/InformerLine.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/UnitCondition.h"
#include "world/maps/IMapObject.h"

namespace Morvik {
namespace {

using engine::Vector3;
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::StartsWith;

class MountainMatch : public PlaceMatch {
 public:
  explicit MountainMatch(std::vector<std::string> characters = {"units.mona"}, double delay = 0,
                         int64_t battles = 12)
      : PlaceMatch({.characters = std::move(characters),
                    .map = mountain,
                    .delay = delay,
                    .battles = battles,
                    .files = WithoutScenery()}) {}

  static EscapeFunicularManager* Funicular() { return The<EscapeFunicularManager>(); }
  static EscapeMineManager* Mine() { return The<EscapeMineManager>(); }
  static IQuest* Goal(const std::string& id) {
    return BehaviourBase::QuestDispatcher()->GetQuestByID("quests." + id);
  }

  void Skip(const std::vector<std::string>& quests) {
    OnAll([&](int32_t) {
      for (const std::string& id : quests) Goal(id)->ForceComplete();
    });
  }
  void PullLever(int32_t player) {
    RunUntil("the lever is ready", [&] { return OnEach([] { return Thing("lever")->GetAvailable(); }); });
    Finish(player, "lever");
    Run(0.3);
  }
  // The arrow of the first player, who is new.
  bool LeadsTo(const std::string& id) {
    Run(0.6);
    const auto& goal = Client(0).scenes.First<ObjectivePointer>()->Goal();
    return goal && goal->DistanceTo(Thing(id)->PointInterest()) < 0.1f;
  }
  // The one that is marked in the list.
  std::string Chosen() {
    for (const auto* row : Client(0).scenes.All<ItemQuestView>()) {
      if (row->followedMark->IsActive()) return row->Objective()->ID();
    }
    return "";
  }
  // On the row of that objective.
  void Choose(const std::string& quest) {
    for (auto* row : Client(0).scenes.All<ItemQuestView>()) {
      if (row->Objective()->ID() == quest) row->object->name = quest;
    }
    Client(0).driver.Click(quest);
    Run(0.6);
    EXPECT_EQ(Chosen(), quest);
  }
  // Three piles are at least three coins.
  void CollectCoins(int32_t player) {
    int32_t piles = 0;
    for (auto* find : engine::Client::Current().scenes.All<InteractiveSimpleProcessorInventoryItem>()) {
      if (find->InventoryItem().referenceId == "items.money" && piles++ < 3)
        Finish(player, find->object->Get<IInteractive>()->Id());
    }
  }
  // Without the two minutes that the master waits.
  void OpenCashier() {
    const auto on = On(0);
    OnAll([](int32_t) { Funicular()->StopAllRoutines(); });
    Funicular()->PauseCashier(false, true);
    Run(0.3);
  }
};

TEST(Lever, SwitchesBetweenMineAndFunicularOnAllClients) {
  MountainMatch match({"units.garik", "units.mona"}, 0.1);
  const auto expectPower = [&](bool on) {
    match.OnAll([&](int32_t) {
      EXPECT_EQ(PlaceMatch::The<SwitcherManager>()->PowerOn(), on);
      EXPECT_EQ(MountainMatch::Funicular()->aMain->GetFloat("speed"), on ? 1 : 0);
      EXPECT_EQ(MountainMatch::Mine()->animatorGates->GetBool("isOpen"), !on);
      EXPECT_EQ(MountainMatch::Goal("mine.ui")->Ceased(), on);
      EXPECT_EQ(MountainMatch::Goal("funicular.ui")->Ceased(), !on);
      EXPECT_EQ(PlaceMatch::Thing("lever")->textKey, on ? "action.lever.off.label" : "action.lever.on.label");
      for (auto* button : engine::Client::Current().scenes.All<ItemContextSkelvane>(true)) {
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
  match.Move(1, {-30, 0, -30});
  match.PullLever(0);
  match.Run(3);
  expectPower(false);

  // Only a pull switches the power, and only the master opens the cashier.
  for (const Params& forged : {Params{true}, Params{1}, Params{1'000'000}})
    match.Send(1, NetEvent::MapObjectsSync, forged);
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
    EXPECT_EQ(toCashier > 3, garikHunts);

    match.CollectCoins(1);
    match.OpenCashier();
    match.Begin(1, "mine.nailPuller");
    EXPECT_EQ((garikHunts ? funicular->sellerCulturist : funicular->sellerGarik)->GetInt("UseType"), 1);
    match.RunUntil(
        "he has it", [] { return MountainMatch::Goal("mine.brake")->Active(); }, 6);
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
  EXPECT_NEAR(match.TimeUntil(isOpen) * haste, 140, 16);
  EXPECT_NEAR(match.TimeUntil([&] { return !isOpen(); }) * haste, 29.5, 10);
  EXPECT_NEAR(MountainMatch::Funicular()->jalousie->LocalPosition().y, 0.67, 0.1);
  match.Run(0.4);
  EXPECT_EQ(MountainMatch::Funicular()->jalousie->LocalPosition().y, 0);
}

TEST(Funicular, SellsOneTicketAfterAnotherOnAllClients) {
  MountainMatch match({"units.irons", "units.mona"}, 0.05);
  match.OpenCashier();
  for (const int32_t buyer : {1, 0}) {
    match.Give(buyer, "items.money");
    match.OnAll(
        [&](int32_t) { match.Unit(buyer)->BonusApplier()->GetLogic("items.money", true)->SetCounter(9); });
    match.Finish(buyer, "funicular.cashier");
    match.Run(0.3);
    match.OnAll([&](int32_t client) {
      EXPECT_TRUE(MapUnits::Holds(match.Unit(buyer), "items.ticket")) << buyer << " on client " << client;
    });
  }
}

TEST(Funicular, TheSignsOfItsKioskLieBesideEachOtherAndTheListsOfTheScreen) {
  MountainMatch match({"units.bjorn", "units.mona"}, 0.05);  // another hunter takes the nail puller away
  const auto on = match.On(1);
  match.Move(1, {-14.7f, 0, 38.4f});
  match.Run(2);
  const auto* room = match.Client(1).scenes.First<SignRoom>();
  std::vector<ItemContextSkelvane*> signs = match.Client(1).scenes.All<ItemContextSkelvane>();
  std::erase_if(signs, [](auto* sign) { return !sign->ShowsTerms(); });
  ASSERT_EQ(signs.size(), 2) << "of the ticket and the nail puller";
  const engine::Rect ticket = room->AreaOf(signs[0]);
  EXPECT_LT(ticket.Overlap(room->AreaOf(signs[1])).Size().x, 1.1f);

  auto* list = As<engine::Rectangle>(match.Client(1).scenes.First<ItemQuestView>()->transform->Parent());
  list->SetPosition(list->Position() + signs[0]->transform->Position() - list->Child(0)->Position());
  match.Run(2);
  for (engine::Transform* row : list->Children()) {
    if (!row->object->IsActive()) continue;
    const engine::Vector2 common = room->AreaOf(signs[0]).Overlap(room->AreaOf(row)).Size();
    EXPECT_LT(std::min(common.x, common.y), 1.1f) << row->object->name;
  }

  match.CollectCoins(1);
  match.OpenCashier();
  match.Begin(1, "funicular.cashier");
  match.Run(0.5);
  std::erase_if(signs, [](auto* sign) { return !sign->IsShown(); });
  ASSERT_EQ(signs.size(), 1) << "the other one would lie over what he is doing";
  EXPECT_THAT(signs[0]->caption->Text(), StartsWith("Buy a ticket"));
}

TEST(Funicular, CarriesATicketHolderIntoTheValleyAndAdmitsNobodyElse) {
  constexpr int32_t me = 1, bot = 2;
  MountainMatch match({"units.irons", "units.mona"}, 0.05);
  TaskRecorder* tasks = MapMatch::RecordTasks();
  engine::Animator* cabin = MountainMatch::Funicular()->aCabin[0];
  const auto board = [&](int32_t player) {
    match.Move(player, cabin->transform->PointToWorld({-3, 0, 0}));
    match.Walk(player, {1, 0, 0}, 1);
    match.Run(0.3);
    return match.Unit(player)->transform->Parent() == cabin->transform;
  };
  EXPECT_FALSE(board(bot));
  EXPECT_FALSE(cabin->GetBool("isOpen"));
  match.Move(bot, {-30, 0, -30});

  match.CollectCoins(me);
  EXPECT_FALSE(PlaceMatch::Thing("funicular.cashier")->GetAvailable());
  match.OpenCashier();
  match.Finish(me, "funicular.cashier");
  EXPECT_THAT(MountainMatch::Goal("funicular.ui")->CustomString(), testing::AnyOf("4", "5"));
  EXPECT_TRUE(board(me) && cabin->GetBool("isOpen"));
  match.Walk(me, {-1, 0, 0}, 1);
  EXPECT_FALSE(match.Unit(me)->transform->Parent() || cabin->GetBool("isOpen"));

  match.Wound(me, 30);
  match.PullLever(0);
  ASSERT_TRUE(board(me));
  match.RunUntil("it is over the edge", [&] { return cabin->transform->Position().z > 53; });
  match.Walk(me, {-1, 0, 0}, 1);  // he can't step out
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

TEST(Funicular, TheListSaysWhatToDoForATicketAndWhenTheKioskOpens) {
  MountainMatch match({"units.bjorn", "units.mona"}, 0.05);
  constexpr int32_t me = 1;
  const auto on = match.On(me);
  const auto reads = [](const std::string& id) {
    IQuest* quest = MountainMatch::Goal(id);
    return ObjectiveText::Name(quest) + "; " + ObjectiveText::Remark(quest);
  };
  float last = MountainMatch::Funicular()->UntilCashierTurns();
  for (int32_t second = 0; second < 10; second++) {
    match.Run(1);
    const float now = MountainMatch::Funicular()->UntilCashierTurns();
    EXPECT_LT(now, last) << "in second " << second;
    last = now;
  }
  const float wait = last;
  EXPECT_TRUE(wait > 110 && wait < 150);
  match.OnAll([&](int32_t client) {
    EXPECT_NEAR(MountainMatch::Funicular()->UntilCashierTurns(), wait, 2) << "client " << client;
  });
  EXPECT_THAT(reads("funicular.ui"), AllOf(StartsWith("Find coins"), HasSubstr("0 of 3, kiosk opens in 0")));
  match.CollectCoins(me);
  EXPECT_THAT(reads("funicular.ui"), HasSubstr("is closed"));
  const auto isListed = [&](const std::string& sign) {
    const auto markers = match.Client(me).scenes.All<ItemMapInteractive>(true);
    return std::ranges::any_of(markers, [&](ItemMapInteractive* marker) {
      return marker->MapObject() && marker->MapObject()->MapIcon().ends_with(sign);
    });
  };
  EXPECT_TRUE(isListed("KioskClosed") && !isListed("Ticket")) << "on the map";
  match.OpenCashier();
  EXPECT_TRUE(isListed("Ticket") && !isListed("KioskClosed"));
  EXPECT_THAT(reads("funicular.ui"), AllOf(StartsWith("Buy a"), HasSubstr("kiosk closes in 00:")));
  match.Finish(me, "funicular.cashier");
  match.Run(0.3);
  EXPECT_THAT(reads("funicular.ui"), StartsWith("Buy a")) << "that is done";
  EXPECT_THAT(reads("funicular.ride"), HasSubstr("with the lever"));
  match.PullLever(me);
  EXPECT_THAT(reads("funicular.ride"), HasSubstr("leaves by itself"));
}

TEST(Funicular, ThePointerLeadsABuyerToTheLeverAndThenToTheCabins) {
  MountainMatch match({"units.mona"}, 0, 3);
  auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  match.CollectCoins(0);
  match.Move(0, PlaceMatch::Thing("funicular.cashier")->PointInterest() + engine::Vector3{4, 0, 0});
  EXPECT_TRUE(way->Goal() && !match.LeadsTo("funicular.cashier")) << "it is closed";
  match.OpenCashier();
  EXPECT_TRUE(match.LeadsTo("funicular.cashier"));
  match.Begin(0, "funicular.cashier");
  match.RunUntil("he has a ticket", [&] { return MapUnits::Holds(match.Unit(0), "items.ticket"); });
  EXPECT_TRUE(match.LeadsTo("lever"));
  match.Skip({"fixMain"});
  match.Finish(1, "dynamite");
  match.Finish(1, "pass.detonator");
  match.Move(0, {0, 0, 20});
  EXPECT_TRUE(match.LeadsTo("lever")) << "he has paid, though the pass is open now";
  match.PullLever(0);
  EXPECT_TRUE(match.LeadsTo("funicular.boarding"));
  const engine::Transform* cabin = MountainMatch::Funicular()->aCabin[0]->transform;
  const auto* finder = way->object->Get<SurvivorObjectives>();
  match.Wound(3, 1000);
  match.Run(0.5);
  auto* cage = PlaceMatch::The<ICage>();
  cage->SetUnit(match.Unit(3)->DamageProcessor(), 0, 0);
  match.Unit(3)->DamageProcessor()->OnImprisonedCallback()();
  way->FollowTo(As<IInterestPointAI>(cage->Interactive()));
  match.Run(0.3);
  ASSERT_TRUE(finder->IsToRescue());
  match.Move(0, cabin->PointToWorld({0, 0.1f, 0}));
  match.Run(0.6);
  EXPECT_FALSE(way->Goal() || finder->IsToRescue()) << "it would lead him out of the cabin";
  cage->ForceFreeUnit();
  match.Move(0, {0, 0, 20});
  match.PullLever(1);
  match.Move(0, {0, 0, 20});
  EXPECT_TRUE(match.LeadsTo("lever")) << "somebody has switched it off";
}

TEST(Funicular, ThePointerLeadsATicketHolderThroughTheDoorOfTheCabinThatWaits) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.Move(4, {-40, 0, -40});  // the hunter
  match.CollectCoins(0);
  match.OpenCashier();
  match.Finish(0, "funicular.cashier");
  match.PullLever(1);
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  const engine::Transform* line = MountainMatch::Funicular()->aMain->transform;
  for (const engine::Animator* cabin : MountainMatch::Funicular()->aCabin) {
    match.RunUntil(
        "it waits", [&] { return cabin->transform->LocalPosition().z < -3.5f; }, 40);
    match.Move(0, line->PointToWorld({0, 0, -8}));
    match.Run(0.6);
    for (int32_t step = 0; step < 40 && way->Goal(); step++) {
      if (step == 8) match.Client(0).Picture("way-to-cabin");
      match.Walk(0, DotsOnGround(*way, match.Unit(0)->Transform()->Position()), 0.1);
    }
    EXPECT_EQ(match.Unit(0)->transform->Parent(), cabin->transform);
    match.Move(0, line->PointToWorld({0, 0, -8}));
  }
}

TEST(Funicular, WhoeverHasATicketIsSentToNoOtherWayOutWhileTheHunterStandsBeforeTheLever) {
  MountainMatch match({"units.mona"}, 0, 3);
  const auto* finder = match.Client(0).scenes.First<ObjectivePointer>()->object->Get<SurvivorObjectives>();
  match.CollectCoins(0);
  match.Move(0, PlaceMatch::Thing("funicular.cashier")->PointInterest());
  match.OpenCashier();
  match.Begin(0, "funicular.cashier");
  match.RunUntil("he has a ticket", [&] { return MapUnits::Holds(match.Unit(0), "items.ticket"); });
  const Vector3 lever = PlaceMatch::Thing("lever")->PointInterest();
  const Vector3 here = *engine::Navigation::NearestPoint(lever + Vector3{0, 0, -22}, 5);
  for (int32_t second = 1; second <= 40; second++) {
    match.Move(0, here);
    match.Move(4, lever);  // the hunter
    match.Run(1);
    ASSERT_EQ(finder->Plan().WayOf(finder->Followed()).back(), "quests.funicular.ride") << second;
  }
}

TEST(Funicular, ThePointerLeadsToNoCabinWithoutPowerWhileTheHunterBarsTheLever) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.CollectCoins(0);
  match.Move(0, PlaceMatch::Thing("funicular.cashier")->PointInterest());
  match.OpenCashier();
  match.Begin(0, "funicular.cashier");
  match.RunUntil("he has a ticket", [&] { return MapUnits::Holds(match.Unit(0), "items.ticket"); });
  match.Move(4, PlaceMatch::Thing("lever")->PointInterest());  // the hunter
  EXPECT_FALSE(match.LeadsTo("funicular.boarding"));
  match.CollectCoins(1);
  match.Move(0, PlaceMatch::Thing("funicular.cashier")->PointInterest() + Vector3{4, 0, 0});
  EXPECT_FALSE(match.LeadsTo("funicular.cashier")) << "where an ally can buy his own ticket";
}

TEST(Funicular, ThePointerWaitsForTheKioskOnlyIfItOpensSoon) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.CollectCoins(0);
  match.Move(0, PlaceMatch::Thing("funicular.cashier")->PointInterest() + engine::Vector3{4, 0, 0});
  EXPECT_FALSE(match.LeadsTo("funicular.cashier"));
  match.Client(0).clock.SetScale(10);
  match.RunUntil("it opens soon", [] { return MountainMatch::Funicular()->UntilCashierTurns() < 15; });
  match.Client(0).clock.SetScale(1);
  EXPECT_TRUE(match.LeadsTo("funicular.cashier"));
}

TEST(Funicular, WhoeverHasTheCoinsWorksElsewhereAndBuysHisTicketAsSoonAsTheKioskOpens) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.Move(4, {-40, 0, -40});  // the hunter
  match.Move(0, {0, 0, 20});
  match.Choose("quests.funicular.ui");
  MessageRecorder messages(StaticType::UI);
  match.CollectCoins(0);
  match.Move(0, {0, 0, 20});
  match.Run(1);
  EXPECT_EQ(match.Chosen(), "quests.fixMain");
  EXPECT_THAT(messages.Texts(), Contains(HasSubstr("match_way_closed")).Times(1));
  MediocrePlayer::Install<MediocreSurvivor>(match.Unit(0));
  float worked = 0;
  int32_t turns = 0;
  bool hasOpened = false;
  for (std::string last = match.Chosen(); !MapUnits::Holds(match.Unit(0), "items.ticket");) {
    match.Run(0.5);
    const bool isOpen = MountainMatch::Funicular()->CashierAvailable();
    ASSERT_TRUE(isOpen || !hasOpened) << "he has come too late";
    hasOpened = isOpen;
    if (!isOpen && MapUnits::IsAtWork(match.Unit(0))) worked += 0.5f;
    turns += std::exchange(last, match.Chosen()) == "quests.fixMain" && last != "quests.fixMain";
  }
  EXPECT_GT(worked, 30);
  EXPECT_EQ(turns, 1) << "the arrow goes to and fro";
}

TEST(Funicular, WhoeverRepairsAGeneratorIsCalledToTheKioskBeforeItOpens) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.Move(4, {-40, 0, -40});
  match.CollectCoins(0);
  match.Choose("quests.funicular.ui");  // he wants to wait there, but then he finds something to do
  match.Client(0).clock.SetScale(10);
  match.RunUntil("it opens soon", [] { return MountainMatch::Funicular()->UntilCashierTurns() < 60; });
  match.Client(0).clock.SetScale(1);
  MessageRecorder messages(StaticType::UI);
  match.Begin(0, As<IInteractive>(MountainMatch::Goal("fixMain")->Objects().front()->InterestPoint())->Id());
  match.RunUntil(
      "he is called", [&] { return messages.Count(Message::InformerShow) > 0; }, 60);
  EXPECT_THAT(messages.Texts(), Contains(HasSubstr("match_way_soon")));
  EXPECT_TRUE(MapUnits::IsAtWork(match.Unit(0)));
  EXPECT_GT(MountainMatch::Funicular()->UntilCashierTurns(), 5);
  EXPECT_TRUE(match.LeadsTo("funicular.cashier"));
  match.RunUntil(
      "it is open", [] { return MountainMatch::Funicular()->CashierAvailable(); }, 40);
  EXPECT_TRUE(match.LeadsTo("funicular.cashier")) << "he may still come";
}

// In the list, each way out keeps its place below the finger. On the map, which closes, the second tap would
// hit the list.
TEST(Funicular, ADoubleTapChoosesOnlyOneWayOut) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.Move(0, {0, 0, 20});
  match.Run(0.6);
  const auto rows = match.Client(0).scenes.All<ItemQuestView>();
  rows.back()->object->name = "Last";
  const std::string last = rows.back()->Objective()->ID();
  engine::Driver& driver = match.Client(0).driver;
  const engine::Vector2 place = driver.Position("Last");
  const auto tap = [&] {
    match.Client(0).Of<engine::Input>().BeginTouch(0, place);
    driver.Frame();
    driver.Release();
    match.Run(0.3);
  };
  for (const double pause : {0.0, 1.0, 0.0}) {
    match.Run(pause);
    tap();
    EXPECT_EQ(match.Chosen(), last);
  }
  match.Run(1);
  match.Client(0).scenes.First<ObjectivePointer>()->Follow("quests.fixMain");  // as on the map
  tap();
  EXPECT_EQ(match.Chosen(), "quests.fixMain");
}

TEST(Funicular, WhoeverChoosesItInTheListIsLedToCoinsToTheKioskAndToTheLever) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.Move(0, {0, 0, 20});
  match.Wound(0, 20);
  match.Choose("quests.funicular.ui");
  match.Client(0).Picture("mountain-chosen");
  const auto piles = match.Client(0).scenes.All<InteractiveSimpleProcessorInventoryItem>();
  EXPECT_TRUE(std::ranges::any_of(piles, [&](auto* pile) {
    return pile->InventoryItem().referenceId == "items.money" &&
           match.LeadsTo(pile->object->template Get<IInteractive>()->Id());
  })) << "he has no coins";
  match.CollectCoins(0);
  match.Move(0, {0, 0, 20});
  EXPECT_FALSE(match.LeadsTo("funicular.cashier")) << "it is closed for two minutes";
  match.Choose("quests.funicular.ui");
  EXPECT_TRUE(match.LeadsTo("funicular.cashier")) << "he has chosen to wait there";
  match.OpenCashier();
  match.Begin(0, "funicular.cashier");
  match.RunUntil("he has a ticket", [&] { return MapUnits::Holds(match.Unit(0), "items.ticket"); });
  EXPECT_TRUE(match.LeadsTo("lever"));
  match.Choose("quests.fixMain");
  EXPECT_FALSE(match.LeadsTo("lever")) << "in spite of the ticket";
}

TEST(Funicular, WhoeverHasChosenItIsLedThereAgainHoweverLongTheHunterStandsBeforeIt) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.CollectCoins(0);
  match.Move(0, {0, 0, 20});
  match.Choose("quests.funicular.ui");
  match.OpenCashier();
  ASSERT_TRUE(match.LeadsTo("funicular.cashier"));
  const Vector3 kiosk = PlaceMatch::Thing("funicular.cashier")->PointInterest();
  for (int32_t second = 0; second < 40; second++) {
    const bool flees = second >= 5 && second < 15;
    match.Move(0, flees ? kiosk + Vector3{8, 0, 0} : Vector3{0, 0, 20});
    match.Move(4, kiosk);
    match.Run(1);
  }
  match.Move(4, {-40, 0, -40});
  match.Run(3);
  EXPECT_TRUE(match.LeadsTo("funicular.cashier"));
  EXPECT_EQ(match.Chosen(), "quests.funicular.ui");
}

TEST(Funicular, ThePointerKeepsToOnePileOfCoinsUntilItIsTaken) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.Move(0, {0, 0, 20});
  match.Choose("quests.funicular.ui");
  std::vector<std::string> piles;
  for (auto* find : match.Client(0).scenes.All<InteractiveSimpleProcessorInventoryItem>()) {
    if (find->InventoryItem().referenceId == "items.money")
      piles.push_back(find->object->Get<IInteractive>()->Id());
  }
  const auto first =
      std::ranges::find_if(piles, [&](const std::string& pile) { return match.LeadsTo(pile); });
  ASSERT_NE(first, piles.end());
  for (const std::string& other : piles) {
    const Vector3 place = PlaceMatch::Thing(other)->PointInterest();
    if (other == *first || place.DistanceTo(match.Unit(4)->Transform()->Position()) < 30) continue;
    match.Move(0, place + Vector3{0, 0, 0.8f});
    EXPECT_TRUE(match.LeadsTo(*first)) << "beside " << other;
  }
  match.Finish(1, *first);
  match.Run(0.6);
  EXPECT_FALSE(match.LeadsTo(*first));
}

TEST(Mountain, NoFitOfCoughingTakesAPilotOutOfTheAir) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.Skip({"glider.find", "glider.rig"});
  match.Begin(0, "glider.takeOff");
  Settings* cough = New<Settings>();
  for (SettingName stat : {SettingName::TimeIn, SettingName::TimeOut, SettingName::Duration})
    cough->Set(stat, New<Clamper>(0.5f));
  match.Unit(0)->SetAbilityEffectLocal(AbilityId::infection, {cough, 3});
  match.Run(8);
  EXPECT_TRUE(match.HasEscaped(0));
}

TEST(Mountain, WhoeverHasChosenAWayOutThatIsTakenReadsThatHeIsLedToAnother) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.Skip({"glider.find", "glider.rig"});
  match.Move(0, {0, 0, 20});
  match.Run(1);
  match.Choose("quests.glider.exit");
  MessageRecorder messages(StaticType::UI);
  EXPECT_TRUE(match.LeadsTo("glider.takeOff"));
  EXPECT_THAT(messages.Texts(), testing::Not(Contains(HasSubstr("match_way_over"))));
  match.Finish(1, "glider.takeOff");
  match.Run(1);
  EXPECT_THAT(messages.Texts(), Contains(HasSubstr("match_way_over")).Times(1));
}

// It is for the wagon, which needs much more.
TEST(Mountain, WhoeverTakesAnOilCanAlongGoesOnWithWhatHeDoes) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.Move(4, {-40, 0, -40});
  match.Move(0, {0, 0, 20});
  match.Run(1);
  const std::string chosen = match.Chosen();
  ASSERT_NE(chosen, "quests.mine.exit");
  auto* can =
      As<InteractiveSimpleBehaviour>(MountainMatch::Goal("mine.oilCan")->Objects().front()->InterestPoint());
  can->object->Get<InteractiveSimpleProcessorTimer>()->fullTime = 2;
  match.Begin(0, can->Id());
  match.Run(3);
  EXPECT_EQ(match.Chosen(), chosen);
}

TEST(Mountain, WhoeverHasChosenAWayOutThatIsTakenMayBuyATicketInstead) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.CollectCoins(0);
  match.Skip({"glider.find", "glider.rig"});
  match.Move(0, {0, 0, 20});
  match.Run(1);
  match.Choose("quests.glider.exit");
  match.Finish(1, "glider.takeOff");
  match.Move(4, {-40, 0, -40});
  match.Move(0, PlaceMatch::Thing("funicular.cashier")->PointInterest() + Vector3{4, 0, 0});
  match.OpenCashier();
  EXPECT_TRUE(match.LeadsTo("funicular.cashier"));
}

TEST(Mountain, EachSignOnTheMapBelongsToTheWayOutThatAPlayerMeansByIt) {
  PlaceMatch match({.map = PlaceMatch::mountain, .battles = 3, .files = PlaceMatch::WithoutFigures()});
  const EscapePlan& plan = match.Client(0).scenes.First<SurvivorObjectives>()->Plan();
  const std::map<std::string, std::string> exits{
      {"Coins", "quests.funicular.ride"},     {"KioskClosed", "quests.funicular.ride"},
      {"Funicular", "quests.funicular.ride"}, {"Rail", "quests.mine.exit"},
      {"OilCan", "quests.mine.exit"},         {"Mine", "quests.mine.exit"},
      {"Sailcloth", "quests.glider.exit"},    {"Glider", "quests.glider.exit"},
      {"Dynamite", "quests.pass.exit"},       {"Pass", "quests.pass.exit"}};
  std::set<std::string> seen;
  for (auto* marker : match.Client(0).scenes.All<ItemMapInteractive>(true)) {
    const std::string icon = marker->MapObject()->MapIcon(), sign = icon.substr(icon.rfind('/') + 1);
    if (!exits.contains(sign)) continue;
    seen.insert(sign);
    const auto way = plan.WayOf(plan.ObjectiveAt(marker->MapObject()));
    EXPECT_EQ(way.empty() ? "" : way.back(), exits.at(sign)) << sign;
  }
  EXPECT_EQ(seen.size(), exits.size());
}

TEST(Mine, ThePointerLeadsToTheLeverWhileTheGatesBeforeTheExitAreShut) {
  MountainMatch match({"units.mona"}, 0, 3);
  match.Move(4, {-30, 0, -30});  // the hunter
  match.Move(1, {0, 0, 20});     // out of his reach
  match.Skip({"mine.rail.find", "mine.rail.install_0", "mine.rail.install_1", "mine.nailPuller", "mine.brake",
              "mine.oilCan", "mine.oil"});
  match.Begin(0, "mine.wagon");
  match.Run(0.6);  // so that he keeps to the mine
  match.Stop(0);
  match.Finish(0, "mine.wagon");
  match.RunUntil("it has broken through", [] { return !MountainMatch::Mine()->wagonPile->IsActive(); });
  match.Move(0, {0, 0, 20});
  EXPECT_TRUE(match.LeadsTo("mine.exit"));
  match.PullLever(1);
  match.Move(0, {0, 0, 20});
  EXPECT_TRUE(match.LeadsTo("lever"));
}

TEST(Mine, TheListCountsWhatTheWagonNeeds) {
  MountainMatch match;
  const auto expectNext = [&](const std::string& text) {
    match.Run(0.1);
    EXPECT_THAT(ObjectiveText::Remark(MountainMatch::Goal("mine.ui")), StartsWith(text));
  };
  MessageRecorder messages(StaticType::UI);
  expectNext("Long way. First, rails: 0 of 2");
  match.Complete(0, "quests.mine.rail.find");
  expectNext("Lay the rails at the mine: 0 of 2");
  match.Finish(0, "mine.rail.2");
  expectNext("Lay the rails at the mine: 1 of 2");
  match.Finish(0, "mine.rail.1");
  match.Complete(0, "quests.mine.oilCan");
  expectNext("Nail puller at the kiosk: 0 of 2 coins");
  match.Skip({"mine.nailPuller"});
  expectNext("Knock off");
  match.Finish(0, "mine.brake");
  match.Finish(0, "mine.wheel.1");
  expectNext("Oil the wheels: 1 of 4");
  for (const char* wheel : {"mine.wheel.2", "mine.wheel.3", "mine.wheel.4"}) match.Finish(0, wheel);
  EXPECT_GT(BehaviourBase::Statistics()->GetStat(match.Id(0), "stats.survivor.gates", 0), 0) << "it is paid";
  expectNext("Push the wagon");
  match.PullLever(1);
  expectNext("Open the gates");
}

TEST(Mine, NobodyIsToldToFindTheRailsThatHeCanLay) {
  MountainMatch match;
  auto* sign = match.Client(0).driver.Get<HintProcessor>("TrackHints");
  for (const bool areFound : {false, true}) {
    if (areFound) match.Complete(0, "quests.mine.rail.find");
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
  EXPECT_TRUE(mine->rail1->object->IsActive() && !mine->rail2->object->IsActive());
  match.Finish(0, "mine.rail.2");
  match.Complete(0, "quests.mine.oilCan");
  match.Skip({"mine.nailPuller"});
  match.Finish(0, "mine.brake");
  EXPECT_FALSE(wagon->GetAvailable());
  match.Complete(0, "quests.mine.oil");
  EXPECT_TRUE(mine->rail2->object->IsActive() && mine->WheelsDone());

  // It rolls from 85 per cent on, and stands again when he lets go.
  const auto speed = [&] { return mine->animatorWagon->GetFloat("speed"); };
  match.Begin(0, "mine.wagon");
  wagon->ForceTime(0.8f);
  match.Run(0.1);
  EXPECT_EQ(speed(), 0);
  wagon->ForceTime(0.86f);
  EXPECT_NEAR(match.TimeUntil([&] { return speed() == 2; }) / match.network.frame, 21, 1.5);
  match.Stop(0);
  match.Run(0.5);
  EXPECT_EQ(speed(), 0);

  // The power stops it before the gates, but not behind them.
  match.Finish(0, "mine.wagon");
  match.PullLever(1);
  match.Run(0.7);
  EXPECT_TRUE(speed() == 0 && !wagon->GetAvailable());
  match.PullLever(1);
  match.Finish(0, "mine.wagon");
  match.RunUntil("it is past the gates", [&] { return mine->wagonObj->LocalPosition().x < -41; });
  EXPECT_TRUE(mine->wagonPile->IsActive());
  match.PullLever(1);
  match.RunUntil(
      "it has broken through", [&] { return !mine->wagonPile->IsActive(); }, 3);

  match.Move(0, {44, 0, 24});
  match.Walk(0, {1, 0, 0}, 1.5);
  EXPECT_LT(match.Unit(0)->transform->Position().x, 46) << "the gates are shut";
  match.PullLever(1);
  EXPECT_FALSE(wagon->GetAvailable()) << "there is nothing left to push it for";
  match.Walk(0, {1, 0, 0}, 5);
  EXPECT_TRUE(match.HasEscaped(0));
}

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
  EXPECT_FALSE(PlaceMatch::Thing("pass.detonator")->GetAvailable(match.Unit(blaster)->Actor()));
  match.Finish(blaster, "dynamite");
  match.Move(0, {45, 0, -28});
  match.Move(1, {45, 0, -36});
  match.Move(2, {44, 0, -35});
  match.OnAll([&](int32_t) {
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
  EXPECT_NEAR(match.TimeUntil([&] { return !isStunned(); }), 6.6, 0.5);
}

TEST(Mountain, WhoeverHasChosenAWayOutIsLedToAnotherThatIsOpenOnlyWhereHePassesIt) {
  MountainMatch match({"units.mona"}, 0, 4);
  auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  auto* finder = way->object->Get<SurvivorObjectives>();
  finder->patience = 2;
  match.Skip({"fixMain"});
  match.Finish(1, "dynamite");
  match.Finish(1, "pass.detonator");
  match.Move(1, {0, 0, 20});
  match.Run(0.3);
  const Vector3 exit = PlaceMatch::Thing("pass.exit")->PointInterest();
  match.Move(0, exit - Vector3{10, 0, 0});
  ASSERT_TRUE(match.LeadsTo("pass.exit"));
  ASSERT_TRUE(way->Follow("quests.mine.ui"));
  EXPECT_FALSE(match.LeadsTo("pass.exit")) << "he has only just chosen it";
  match.Run(2);
  EXPECT_TRUE(match.LeadsTo("pass.exit"));
  match.Move(0, {0, 0, -20});
  EXPECT_FALSE(match.LeadsTo("pass.exit"));
  EXPECT_EQ(finder->Plan().WayOf(finder->Followed()), finder->Plan().WayOf("quests.mine.ui"));
}

TEST(Mountain, WhoeverHasFoundAPartIsLedOnWhenAnAllyFindsTheLastOne) {
  MountainMatch match({"units.mona"}, 0, 3);
  const auto rolls = MountainMatch::Goal("glider.find")->Objects();
  const auto idOf = [](IQuestObject* roll) { return roll->Transform()->object->Get<IInteractive>()->Id(); };
  match.Begin(0, idOf(rolls.front()));
  match.RunUntil("he has found a roll",
                 [] { return MountainMatch::Goal("glider.find")->CompletedCount() > 0; });
  EXPECT_FALSE(match.LeadsTo("glider.rig"));
  match.Finish(1, idOf(rolls.back()));
  EXPECT_TRUE(match.LeadsTo("glider.rig"));
}

TEST(Mountain, TheGliderTakesOneAndOnlyHisCameraFollowsIt) {
  MountainMatch match;
  match.Complete(1, "quests.glider.find");
  match.Finish(1, "glider.rig");
  MessageRecorder messages(StaticType::UI);
  const auto* ramp = match.Thing("glider.takeOff")->transform->Parent()->Find("Ramp");
  match.Begin(1, "glider.takeOff");
  EXPECT_FALSE(ramp->object->IsActive()) << "it falls into the valley";
  match.Stop(1);
  EXPECT_TRUE(ramp->object->IsActive());
  match.Move(1, {-30, 0, -30});
  EXPECT_EQ(messages.Count(Message::CameraAnimation), 0);
  match.Begin(0, "glider.takeOff");
  match.Stop(0);
  EXPECT_TRUE(messages.Last(Message::CameraAnimation).Get<bool>()) << "the camera is let go";
  match.Run(2);
  messages.Clear();
  match.Finish(0, "glider.takeOff");
  EXPECT_THAT(messages.Texts(), Contains(HasSubstr("DeltaplanEscape")).Times(1)) << "it is not stopped again";
  EXPECT_TRUE(match.HasEscaped(0));
  EXPECT_FALSE(PlaceMatch::Thing("glider.takeOff")->GetAvailable());
}

TEST(Mountain, APointerLeadsABeginnerToTheGliderAsSoonAsItCanFly) {
  MountainMatch match({"units.mona"}, 0, 2);
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  match.Move(0, As<IInterestPointAI>(match.Thing("glider.rig"))->PointInterest());
  match.Run(0.6);
  EXPECT_TRUE(way->pointer->object->IsActive()) << "to a generator";
  match.Client(0).Picture("mountain-objectives");
  match.Skip({"glider.find"});
  match.Run(0.6);
  EXPECT_THAT(way->icon->object->Get<engine::Image>()->Sprite()->name, HasSubstr("Repair"));
  match.Skip({"glider.rig"});
  match.Move(0, {0, 0, 20});
  match.Run(0.6);
  EXPECT_TRUE(way->pointer->object->IsActive());
  EXPECT_THAT(way->icon->object->Get<engine::Image>()->Sprite()->name, HasSubstr("Glider"));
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
  match.Walk(0, {0, 0, 1}, 3.2);
  match.Walk(0, {-1, 0, 0}, 2.5);
  EXPECT_NEAR(height(), 2.4, 0.1) << "the railing holds him";
  for (const char* spot : {"jump.west", "jump.south", "jump.north"}) {
    match.Begin(0, spot);
    match.Run(3.5);
    EXPECT_NEAR(height(), 0, 0.1) << spot;
  }
}

}  // namespace
}  // namespace Morvik
