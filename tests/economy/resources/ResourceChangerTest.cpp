/*
 * Checks which actors a resource changer counts under ten of its rules. One unit is registered as
 * the player's own, a Visitor plays the actor with a chosen team and ownership, and Increment
 * either adds one to the soft currency or leaves it at 0. The amounts after six such calls form a
 * string of digits, which is compared with the one expected for the rule.
 */
#include "combat/interaction/IActor.h"
#include "economy/resources/ResourceChanger.h"
#include "tests/economy/EconomyClient.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/flow/GameManager.h"

namespace Morvik {

namespace {

// Answers for its ownership, team and transform and throws on every other question, so a changer
// that starts to depend on more fails here instead of working with a made-up answer.
class Visitor : public engine::Component, public virtual IActor {
 public:
  bool isMine = false;
  int32_t team = 0;

  bool IsMine() override { return isMine; }
  int32_t Team() override { return team; }
  engine::Transform* Transform() override { return transform; }

  int32_t ViewID() override { Unasked(); }
  bool Male() override { Unasked(); }
  void SetMale(bool) override { Unasked(); }
  bool IsLocal() override { Unasked(); }
  void SetTeam(int32_t) override { Unasked(); }
  std::string Name() override { Unasked(); }
  bool InstaPickUp() override { Unasked(); }
  void SetInstaPickUp(bool) override { Unasked(); }
  std::string PlayerId() override { Unasked(); }
  void SetPlayerId(const std::string&) override { Unasked(); }
  IUnitController* Owner() override { Unasked(); }
  void SetOwner(IUnitController*) override { Unasked(); }
  IAbilitiesController* Abilities() override { Unasked(); }
  void SetAbilities(IAbilitiesController*) override { Unasked(); }
  engine::Event<>& OnSuddenDeath() override { Unasked(); }
  engine::Event<IUnitController*>& OnMoveToCageStart() override { Unasked(); }
  engine::Event<IUnitController*>& OnMoveToCageComplete() override { Unasked(); }
  engine::Event<IInteractive*>& OnNearObjectChanged() override { Unasked(); }
  engine::Event<IInteractive*>& OnCompleteInteractCallback() override { Unasked(); }
  IInteractive* CurrentInteractive() override { Unasked(); }
  std::vector<Ref<IInteractive>>& EnemyInteractives() override { Unasked(); }
  IInteractive* LastInteractive() override { Unasked(); }
  void SetEnabled(bool) override { Unasked(); }
  void StopUseCurrentObject() override { Unasked(); }
  bool StartUse(IInteractive*, Clamper*) override { Unasked(); }
  void StartUseReceive(IInteractive*, Clamper*) override { Unasked(); }
  void SuddenDeath() override { Unasked(); }

 private:
  // Being noreturn lets the overrides above promise values and references without a return
  // statement.
  [[noreturn]] static void Unasked() { throw std::logic_error("A changer has no use for this"); }
};

// The using declaration makes SetMine callable from the test.
class SurvivorsMatch : public GameManager {
 public:
  using GameManager::SetMine;
};

TEST(ResourceChanger, CountsTheActorsThatItsRuleNames) {
  EconomyClient client;
  auto* own = engine::SceneObject::Create("Own unit")->Add<UnitControllerBase>();
  engine::SceneObject::Create("Match")->Add<SurvivorsMatch>()->SetMine(own);
  auto* changer = client.Make(R"({"ResourceChanger": {"items": [[["Resources", "resources.soft"]]]}})")
                      ->Get<ResourceChanger>();
  auto* visitor = engine::SceneObject::Create("Actor", own->transform)->Add<Visitor>();
  DataResource* count = client.Resource("resources.soft");

  // For a player who is a survivor, then the hunter: his own actor, another survivor, another hunter.
  using enum ResourceChangerType;
  // The first three digits are for a player of team 0, the last three for one of team 1. Under
  // Ally the first player counts the second actor, who shares team 0, and the other counts the
  // third, who shares team 1: 010 and 001.
  for (const auto& [rule, expected] : {std::pair{None, "111111"},
                                       {Mine, "100100"},
                                       {Ally, "010001"},
                                       {Team, "110101"},
                                       {MineSurv, "100000"},
                                       {MineMan, "000100"},
                                       {AllySurv, "010000"},
                                       {AllyMan, "000001"},
                                       {Mine3Minutes, "100100"},
                                       {MineSurvFullHP, "000000"}}) {
    changer->items.at(0).type = rule;
    std::string counted;
    for (int32_t ownTeam : {0, 1}) {
      // The player's team is set before the actors are listed, since the first of them is his own
      // and takes the same team.
      own->SetTeam(ownTeam);
      for (const auto& [isMine, team] : {std::pair{true, ownTeam}, {false, 0}, {false, 1}}) {
        visitor->isMine = isMine;
        visitor->team = team;
        // Starting from 0 keeps one digit for each call; an actor counted twice would show as 2.
        count->Set(0);
        changer->Increment({nullptr, visitor, nullptr});
        counted += count->AmountString();
      }
    }
    EXPECT_EQ(counted, expected) << engine::ToText(rule);
  }
}

}  // namespace

}  // namespace Morvik
