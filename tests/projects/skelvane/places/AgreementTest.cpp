#include "core/messages/Message.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/map/escapes/EscapeFunicularManager.h"
#include "projects/skelvane/map/escapes/SwitcherManager.h"
#include "projects/skelvane/map/traps/TrapController.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/RunLength.h"
#include "ui/pages/IUI.h"

namespace Morvik {
namespace {

// What the current client knows of the map: its things, which of them are done, the cages, traps and the
// power.
std::set<std::string> MapState() {
  const engine::Scenes& scenes = engine::Client::Current().scenes;
  std::set<std::string> facts;
  for (InteractiveSimpleBehaviour* thing : scenes.All<InteractiveSimpleBehaviour>()) {
    if (thing->object->GetAbove<IUnitController>()) continue;
    facts.insert(thing->id + (thing->Completed() ? " is done" : " is there"));
  }
  for (Cage* cage : scenes.All<Cage>()) {
    if (cage->IsTaken()) facts.insert(cage->id + " is taken");
  }
  for (TrapController* trap : scenes.All<TrapController>()) facts.insert(trap->ID() + " is laid");
  if (PlaceMatch::The<SwitcherManager>()->PowerOn()) facts.insert("the power is on");
  if (PlaceMatch::The<EscapeFunicularManager>()->CashierAvailable()) facts.insert("the cashier is open");
  return facts;
}

// Players who use whatever they can, wherever it is, and a hunter who cages them and lays traps.
class RestlessMatch : public PlaceMatch {
 public:
  using PlaceMatch::PlaceMatch;

  void Act(int32_t player) {
    if (!Unit(player) || Unit(player)->DamageProcessor()->IsDead()) return;
    const auto on = On(HostOf(player));
    if (IInteractive* current = Unit(player)->Actor()->CurrentInteractive()) {
      // A carry takes several seconds, so only the first is broken off.
      const bool stops = current->ManagedByWindow() ? !std::exchange(hasBrokenOff_, true)
                                                    : current->Id() != "lever" && random.Int(0, 4) == 0;
      return stops ? Stop(player) : Use(player, current->Id());  // the second is a tap
    }
    if (Unit(player)->IsHunter() && huntersTurns_++ % 6 == 1) return LayTrap(player);
    if (InteractiveSimpleBehaviour* thing = Choose(player)) {
      Move(player, thing->PointInterest());
      Use(player, thing->id);
    }
  }

  // The facts on which the clients differ.
  std::set<std::string> Disagreement() {
    std::map<std::string, int32_t> known;
    int32_t clients = 0;
    OnAll([&](int32_t) {
      clients++;
      for (const std::string& fact : MapState()) known[fact]++;
    });
    std::set<std::string> facts;
    for (const auto& [fact, count] : known) {
      seen.insert(fact);
      if (count != clients) facts.insert(fact);
    }
    return facts;
  }

  engine::Random random{11};
  std::set<std::string> seen;

 private:
  void LayTrap(int32_t player) {
    if (!Unit(player)->HasAbilityInBattle(ItemId::trap)) Give(player, ItemId::trap);
    auto* trap = ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, ItemId::trap);
    Unit(player)->AbilitiesController()->UseAbilityHost(trap, AbilityMode::None);
  }

  // For the hunter a fallen survivor. For the others the lever: for two at once at the beginning, and then in
  // one of four turns.
  InteractiveSimpleBehaviour* Choose(int32_t player) {
    std::vector<InteractiveSimpleBehaviour*> usable;
    const bool pulls = !Unit(player)->IsHunter() && (pullers_ < 2 || random.Int(0, 4) == 0);
    for (auto* thing : engine::Client::Current().scenes.All<InteractiveSimpleBehaviour>()) {
      if (!thing->GetAvailable() || !thing->GetAvailable(Unit(player)->Actor())) continue;
      if (pulls && thing->id == "lever") pullers_++;
      if (thing->typePointAI == "move_to_cage" || (pulls && thing->id == "lever")) return thing;
      if (thing->typePointAI != "exit" && thing->id != "mine.wheel.4") usable.push_back(thing);
    }
    return usable.empty() ? nullptr : usable[random.Int(0, static_cast<int32_t>(usable.size()))];
  }

  bool hasBrokenOff_ = false;
  int32_t huntersTurns_ = 0, pullers_ = 0;
};

// In full, five clients for a minute, after which a prisoner would die and leave.
TEST(Mountain, AllClientsAgreeOnItsThingsAcrossAChangeOfMaster) {
  const int32_t clients = engine::RunLength(3, 5), seconds = engine::RunLength(14, 60);
  std::vector<std::string> characters(clients, "units.mona");
  characters.front() = "units.garik";  // a bot takes his place when he quits
  RestlessMatch match({.characters = characters,
                       .map = PlaceMatch::mountain,
                       .delay = 0.05,
                       .files = PlaceMatch::WithoutScenery()});
  engine::ExpectedError replaced("SPAWN BOT!!", engine::ExpectedError::anyNumber);
  match.Wound(1, 100);
  for (int32_t second = 0; second < seconds; second++) {
    match.SetDelay(match.random.Float(0.05f, 0.2f));
    if (second == seconds * 7 / 10) match.Quit(0);
    match.Run(0.4);
    for (int32_t player = 0; player < HuntMatch::places; player++) match.Act(player);
    match.Run(0.6);
    // What has just happened is still on its way.
    const std::set<std::string> open = match.Disagreement();
    const auto isSettled = [&] {
      return std::ranges::none_of(match.Disagreement(),
                                  [&](const auto& fact) { return open.contains(fact); });
    };
    ASSERT_LT(match.TimeUntil(isSettled, 1), 0.9)
        << "second " << second << ": " << testing::PrintToString(open);
  }
  EXPECT_THAT(match.seen, testing::Contains("the power is on"));
  EXPECT_THAT(match.seen, testing::Contains(testing::EndsWith("is laid")));
  EXPECT_THAT(match.seen, testing::Contains(testing::EndsWith("is taken")));
}

TEST(Mountain, NothingOfItRunsOnInTheHangar) {
  PlaceMatch match({.map = PlaceMatch::mountain, .files = PlaceMatch::WithoutScenery()});
  match.Finish(0, "lever");
  match.Run(0.2);
  ASSERT_TRUE(PlaceMatch::Hears("Drive"));
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  match.RunUntil("he is back", [] { return HuntMatch::CurrentPage() == Page::Base; });
  match.Run(3.5);  // past the lever's reset
  for (const char* sound : {"Hum", "Drive", "Compressor"}) EXPECT_FALSE(PlaceMatch::Hears(sound)) << sound;
  EXPECT_FALSE(PlaceMatch::The<SwitcherManager>());
}

}  // namespace
}  // namespace Morvik
