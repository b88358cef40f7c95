// Battle after battle, by somebody who clicks and presses whatever there is. GTEST_RANDOM_SEED=7 makes him
// another.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "combat/health/HitPointsSystem.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "economy/offers/ShopEntity.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/ranks/ReferenceRank.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/lobby/ProfileArena.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "projects/samples/arena/player/PlayerArena.h"
#include "screens/messages/ItemOperationType.h"
#include "tests/support/ArenaClient.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RandomPlayer.h"
#include "tests/support/RunLength.h"
#include "tests/support/Stock.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/flow/IGameStateHandler.h"
#include "world/rules/GameRules.h"

namespace Morvik {

namespace {

using engine::Key;
using engine::SceneObject;
using Samples::MatchArena;

// Books of its own, kept by what the player has been asked and has answered.
class Ledger : public MessageRecorder {
 public:
  int32_t credits;
  std::set<int32_t> owned;
  int32_t sales = 0, battles = 0;
  int32_t battleRank = 0, battleRanks = 0;  // in this battle, and in all
  std::set<int64_t> claimedRanks;
  double claimedGold = 0;
  bool asksToQuit = false;  // what a Yes on the page ApplyExit would do

  explicit Ledger(int32_t start) : MessageRecorder(StaticType::UI), credits(start) {}

  bool HasAllKinds() const { return sales > 0 && battleRanks > 0 && claimedGold > 0; }

  void Reaction(Message message, const Params& parameters) override {
    if (message == Message::ItemShopOperation && parameters.Get<bool>(0) && parameters.Get<bool>(1))
      Book(parameters.Get<ShopEntity>(), parameters.Get<ItemOperationType>());
    if (message == Message::ApplyExitWindow) asksToQuit = parameters.Get<Page>() == Page::None;
    if (message == Message::AnimateResources) {
      const int64_t rank = parameters.Get<ReferenceRank>()->level;
      EXPECT_TRUE(claimedRanks.insert(rank).second) << "Rank " << rank << " is handed out again";
      claimedGold += static_cast<double>(rank);
    }
    if (message == Message::LevelLoaded) {
      battles += parameters.Get<bool>();
      battleRank = 0;
    }
    if (message == Message::RankUp && parameters.Get<int32_t>() > 0) {
      EXPECT_EQ(parameters.Get<int32_t>(), ++battleRank);
      battleRanks++;
    }
    if (message == Message::BattleAchieveRequest) {
      const std::string deed = parameters.Get<std::string>();
      if (deed == "iKill" || deed == "iHeadShot") credits += 10;
    }
    if (message == Message::GamePhase) {
      // A match may end while he is on his way out.
      const bool isOver = parameters.Get<GamePhase>() == GamePhase::Result;
      if (isOver && BehaviourBase::UI()->CurrentPage() != Page::Loading &&
          MatchArena::Current()->Outcome() == BattleResult::Victory)
        credits += 50;
    }
  }

 private:
  void Book(ShopEntity* entry, ItemOperationType operation) {
    if (operation == ItemOperationType::Buy && credits >= entry->Credits() &&
        owned.insert(entry->id).second) {
      credits -= entry->Credits();
    } else if (operation == ItemOperationType::Sell && owned.erase(entry->id)) {
      credits += entry->Credits() * 4 / 5;
      sales++;
    }
  }
};

// Rank n is left with n points of experience, and pays n gold.
std::string RankTable(int32_t count) {
  std::vector<std::string> ranks;
  for (int32_t n = 0; n < count; n++) {
    ranks.push_back(engine::Text::Format(
        R"({{"id": "ranks.{0}", "level": {0}, "exp": {1}, "rewards": {{"items": [)"
        R"({{"resource": ["Resources", "resources.gold"], "amount": {0}, "category": "rank"}}]}}}})",
        n, n - 1));
  }
  return R"({"ReferenceCollectionContainer": {"collection": {"class": "ReferenceRanks", "instantReward": false, "items": [)" +
         engine::Text::Join(ranks, ", ") + "]}}}";
}

enum class Ending { Result, Menu, LostConnection };

// Only experience, hits and leaps across the map come from outside.
class Monkey : public ArenaClient, public RandomPlayer {
 public:
  static constexpr int32_t ranksPerRound = 4;  // at most

  Monkey(uint64_t seed, int32_t rounds)
      : ArenaClient({.content = "ranks",
                     .files = {{"SystemInstantiator/Ranks.json", RankTable(ranksPerRound * rounds + 4)}},
                     .release = true,  // the console keeps lines of the log
                     .seed = seed,
                     .prepare = [](engine::Client& client) { client.clock.SetUtc(2e9); }},
                    {.countdown = 1, .result = 2}),
        RandomPlayer(*this, seed),
        ledger(300 + 10 * rounds) {  // so that he runs short in the end
    keys = {Key::W,         Key::A,     Key::S,         Key::D,        Key::Space,  Key::C,
            Key::E,         Key::G,     Key::T,         Key::Q,        Key::R,      Key::V,
            Key::L,         Key::Tab,   Key::Tab,       Key::Digit1,   Key::Digit2, Key::LeftAlt,
            Key::LeftShift, Key::Enter, Key::Secondary, Key::Secondary};
    mayClick = [this](SceneObject* clicked) { return !Quits(clicked); };
    afterFrame = [this] { AfterFrame(); };
    Samples::ProfileArena::Current()->SetCredits(ledger.credits);
  }

  // From the lobby at rest into a battle, and back to that rest.
  void PlayRound(Ending ending) {
    driver.frameTime = Any({1 / 60.0, 0.03, 0.05, 0.1});
    ranksLeft_ = ranksPerRound;
    gameTime_ = ending == Ending::Result ? 4 : 600;  // or the clock would be a way out of everything
    const int32_t battles = ledger.battles;
    Trade();
    GainRanks();
    Fumble(14);
    Until(
        "into a battle", [&] { return ledger.battles > battles; },
        [&] {
          if (!Click(Shown("Main(Clone)/Start"))) return StepBack();
          Wait(dice.Float(0, 0.5f));
          if (Roll(12) == 0) CutLine();
          Fumble(Roll(4));
        });
    Fumble(Roll(30));
    Leave(ending);
    Fumble(Roll(3));
    Rest();
  }

  // An earlier reward waits for the next claim, if he has closed its window.
  void ClaimAll() {
    Experience()->Increment(1);
    OptionalServices::RankSystem()->ShowNewRank();
    Wait(1);
    ASSERT_TRUE(ClickOn("Claim"));
    Wait(0.5);
    Rest();
  }
  double Gold() { return Resource("resources.gold")->Value(); }
  double GoldEarned() { return Experience()->Value() * (Experience()->Value() + 1) / 2; }

  Ledger ledger;

 private:
  // What he sees

  static DataResource* Resource(const char* id) {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id);
  }
  static DataResource* Experience() { return Resource("resources.experience"); }
  // The UI service doesn't follow the cancel key.
  static Page CurrentPage() { return OptionalServices::GameStateHandler()->CurrentPage(); }
  static Samples::Fighter* Player() {
    return MatchArena::Current() ? MatchArena::Current()->Player() : nullptr;
  }
  bool IsInLobby() { return scenes.Name() == "lobby"; }

  // He can start a battle, or fight in it.
  bool IsAtLarge() {
    if (IsInLobby()) return CurrentPage() == Page::Base && Reach(Shown("Main(Clone)/Start"));
    return Player() && Player()->object->Get<Samples::PlayerArena>()->IsSteered() && Shown("Crosshair") &&
           input_.cursorMode == engine::CursorMode::Locked;
  }

  // So that he meets each new match and each new lobby at once.
  void AfterFrame() {
    if (MatchArena* match = MatchArena::Current())
      As<GameRulesBase>(match->rules->Processor())->gameTime = gameTime_;
    if (!counter_ && scenes.Find("Rewards(Clone)")) {
      driver.Frame();
      counter_ = driver.Get<engine::Image>("Purse(Clone)/Window/Gold/Icon");
      ExtensionsBase::Reaction(StaticType::UI, Message::RegisterResourceElements,
                               {Resource("resources.gold"), counter_.Get()});
    }
  }
  bool Quits(SceneObject* clicked) {
    SceneObject* yes = ledger.asksToQuit ? Shown("ApplyExit(Clone)/Window/Answers/Yes") : nullptr;
    return yes && clicked->transform->IsBelow(yes->transform);
  }

  // What he does without a purpose

  void Fumble(int32_t steps) {
    for (int32_t i = 0; i < steps; i++) {
      const int32_t choice = Roll(20);
      if (choice == 0) {
        FindWayOut();
      } else if (choice == 1) {
        Roll(4) ? GainRanks() : LookAway();
      } else if (choice < 5) {
        Tap(Key::Escape);
      } else if (choice < 7) {
        PressAnyKey();
      } else if (choice < 10 && Player()) {
        Fight();
      } else if (!ClickAnywhere()) {
        Roll(2) && Player() ? Fight() : PressAnyKey();
      }
      Wait(Any({0.0, 0.0, 0.1, 0.4}));
    }
  }
  void Fight() {
    MatchArena* match = MatchArena::Current();
    Samples::Fighter* figure = match->Fighters()[Roll(match->Fighters().size())];
    const int32_t choice = Roll(8);
    if (choice < 3) {
      Note("fells " + figure->object->name);
      match->Damage(Player()->ViewID(), figure->ViewID(), 1000,
                    Any({ColliderType::Body, ColliderType::Head}));
    } else if (choice < 4) {
      Note("is hit by " + figure->object->name);
      match->Damage(figure->ViewID(), Player()->ViewID(), Any({30.0f, 1000.0f}), ColliderType::Body);
    } else if (choice < 6) {
      // Often into the row of weapons and bonuses.
      const engine::Vector3 place{static_cast<float>(Roll(25) - 12), 0, Roll(2) ? -17 : dice.Float(-20, 20)};
      Note("leaps to " + engine::ToText(place));
      Player()->transform->SetPosition(place);
    } else if (input_.cursorMode == engine::CursorMode::Locked) {
      Note("fires");
      input_.ShiftMouse({dice.Float(-300, 300), dice.Float(-50, 50)});
      input_.Press(Key::Primary);
      Wait(0.2);
      if (Roll(3)) input_.Release(Key::Primary);
    }
  }
  void GainRanks() {
    const int32_t ranks = std::min(Roll(3), ranksLeft_);
    ranksLeft_ -= ranks;
    Note(engine::Text::Format("gains {0} ranks", ranks));
    Experience()->Increment(ranks);
    if (!IsInLobby() || !IsAtLarge() || Of<engine::RoomService>().IsActive()) return;
    OptionalServices::RankSystem()->ShowNewRank();
    Wait(0.5);
    if (Roll(4) && ClickOn("Claim")) Wait(dice.Float(0, 3));
  }

  // What he does with one

  void Trade() {
    const std::string card = std::string("Shop(Clone)/Frame/Cards/") +
                             Any({"Club", "Beacon", "Launcher", "Rifle", "Sniper", "Bazooka"});
    if (Shown(card + "/Buy") ? ClickOn(card + "/Buy") : ClickOn(card) && ClickOn("Sell")) {
      Wait(0.4);
      ClickOn("WindowQuestion(Clone)/Window/Answers/Yes");
    }
  }
  // By a button that leads back, else by the cancel key.
  void StepBack() {
    input_.ReleaseAll();
    Wait(0.4);
    if (IsAtLarge()) return;
    for (const char* button :
         {"Warning(Clone)/Window/Accept", "ApplyExit(Clone)/Window/Answers/No",
          "WindowQuestion(Clone)/Window/Answers/No", "Settings(Clone)/Window/Buttons/Cancel",
          "Menu(Clone)/Window/Resume", "Result/Window/Respawn", "Result/Window/Leave"}) {
      if (ClickOn(button)) return;
    }
    Tap(Key::Escape);
  }
  void FindWayOut() {
    Note("looks for the way out");
    Until(
        "out", [&] { return IsAtLarge(); }, [&] { StepBack(); }, 10);
  }
  void Leave(Ending ending) {
    Until(
        "into the lobby", [&] { return IsInLobby(); },
        [&] {
          if (ending == Ending::LostConnection && Of<engine::RoomService>().IsActive()) CutLine();
          if (ending != Ending::Menu) return Roll(2) ? Fumble(1) : Roll(2) ? StepBack() : Wait(0.5);
          if (ClickOn("ApplyExit(Clone)/Window/Answers/Yes") || ClickOn("Menu(Clone)/Window/Leave")) return;
          Tap(Key::Escape);
          Wait(0.4);
        });
  }
  void CutLine() {
    Note("loses the connection");
    cutsLine = true;
    Wait(driver.frameTime);
    cutsLine = false;
  }
  // In the lobby, with all that its windows make and subscribe when they are first shown, and no coin or
  // sound in the air.
  void Rest() {
    driver.frameTime = 0.25;
    // A press takes some ten frames, and may be that of the start button.
    Until(
        "to rest",
        [&] { return Wait(3), IsInLobby() && IsAtLarge() && !Of<engine::RoomService>().IsActive(); },
        [&] { IsInLobby() ? StepBack() : Leave(Ending::Menu); });
    input_.ReleaseAll();
    ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopOperation, {false});
    Wait(0.5);
    ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopOperationCancel);
    for (const Page page : {Page::Settings, Page::Equipment, Page::GameMode, Page::ApplyExit,
                            Page::WarningResource, Page::LevelUp, Page::Main})
      Open(page);
    // Each flight holds back the next by four seconds, also one that was paid early.
    Wait(4.0 * static_cast<double>(ledger.claimedRanks.size() - flown_));
    flown_ = ledger.claimedRanks.size();
    Open(Page::Base);
    Tap(Key::Escape);  // whose sound is made with the first press
    Wait(6);
  }
  void Open(Page page) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page});
    Wait(0.5);
  }

  engine::Input& input_ = Of<engine::Input>();
  int32_t ranksLeft_ = 0;
  int32_t gameTime_ = 0;
  size_t flown_ = 0;  // rewards
  Link<engine::Image> counter_;
};

TEST(Soak, NothingPilesUp) {
  const int32_t rounds = engine::RunLength(4, 1000), mostRounds = rounds + 30;
  // What the framework writes as errors in the ordinary course of things.
  constexpr int32_t any = engine::ExpectedError::anyNumber;
  const engine::ExpectedError disconnectConfirmed("!!!!", any), pressCutShort("transform is null!", any),
      nobodysFrag("Performer is null!", any);

  Monkey monkey(GTEST_FLAG_GET(random_seed), mostRounds);
  Stock stock;
  for (int32_t round = 0; round < rounds || !monkey.ledger.HasAllKinds(); round++) {
    ASSERT_LT(round, mostRounds) << "There is something that he never does";
    EXPECT_NO_THROW(monkey.PlayRound(static_cast<Ending>(round % 3)));
    EXPECT_EQ(Samples::ProfileArena::Current()->Credits(), monkey.ledger.credits);
    EXPECT_EQ(monkey.Gold(), monkey.ledger.claimedGold);
    stock.ExpectSame();
    ASSERT_FALSE(HasFailure()) << "In round " << round << ", after:\n" << monkey.LastSteps();
  }
  monkey.ClaimAll();
  EXPECT_EQ(monkey.Gold(), monkey.GoldEarned());
}

}  // namespace

}  // namespace Morvik
