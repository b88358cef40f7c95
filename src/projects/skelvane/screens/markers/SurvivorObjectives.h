#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "projects/skelvane/screens/markers/EscapePlan.h"
#include "projects/skelvane/screens/markers/FlightFromHunter.h"
#include "projects/skelvane/screens/markers/ObjectiveFinder.h"

namespace Morvik {

class ICage;

// Leads a survivor from one objective to the next: by the way out that he has chosen, or else by whatever is
// open, or by the one to which his `EscapePlan` keeps. An ally in a cage comes first, and first aid for a
// wounded one, unless he can get out. Only when the hunter is close, and the player can tell, it leads away
// from him, and in a dead end it disappears. Whenever it turns to something else, the player reads why,
// unless the list of objectives says it.
class SurvivorObjectives : public ObjectiveFinder {
 public:
  std::string dangerSign;  // in place of what there is to do
  // The objectives of each, the exit last. He gets the first one that has something to do.
  std::vector<std::vector<std::string>> waysOut;
  float danger = 12;  // metres that the hunter has to run to him
  // Seconds, until he is called back to a cage from which he has been led away, to any after he has chosen a
  // way out, and to one to which an ally is nearer.
  float patience = 20;

  std::optional<Objective> Next(IUnitController* unit) override;
  // The player chooses the way out to which an objective belongs, and perhaps one of the things that it
  // needs. False if nothing can be done for it now.
  bool Follow(const std::string& objective, IInterestPointAI* thing);
  // The player chooses to free the prisoner of that cage first.
  void FollowTo(IInterestPointAI* cage);
  // For which of them it leads him on, or will when he is safe again and nobody needs help. Empty before
  // that.
  const std::string& Followed() const { return followed_; }
  const EscapePlan& Plan() const { return plan_; }
  // The same for an ally in a cage or for first aid, which come before any objective.
  bool IsToRescue() const { return isOnErrand_ && HoldsPrisoner(rescue_); }
  bool IsToHeal() const { return isOnErrand_ && aid_; }
  // The arrow leads to nothing that is listed, but away from the hunter, or has disappeared in a dead end.
  bool IsFleeing() const { return isFleeing_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  // What the arrow leads to, as far as the player can tell.
  struct Lead {
    std::string quest;     // the last one that he has followed
    bool isHelp = false;   // but now it leads to an ally or to first aid
    bool isAllys = false;  // who does what is to be done there
    engine::Vector3 place;
    Link<IInterestPointAI> thing;
    std::string reason;  // of the objective
    bool IsLike(const Lead& other) const;
  };

  std::optional<Objective> Choose(IUnitController* unit);
  void LeadOn(IUnitController* unit, const Objective& next);
  void WarnOfHunter(IInterestPointAI* chosen);
  void ExplainTurn(IUnitController* unit, const Lead& next, const std::string& sign);
  std::string WhyNot(const Lead& before, const Lead& next, IUnitController* unit);
  void NoteHelp(IUnitController* unit, IInterestPointAI* chosen);
  void AskForRescue(bool asks);
  static bool HoldsPrisoner(IInterestPointAI* thing);
  std::optional<Objective> Work(IUnitController* unit);
  bool HasJustChosen();
  IInterestPointAI* ChosenCage();
  float EffortAt(IInterestPointAI* thing);
  float WorkAt(IInterestPointAI* thing);
  bool IsBehindHunter(IInterestPointAI* thing);
  bool LeadsPastHunter(const engine::Vector3& place);
  bool IsLedBack(IUnitController* unit);
  IInterestPointAI* FirstAidFor(IUnitController* unit);
  bool IsAllyOnHisWay(IInterestPointAI* cage, int32_t team);
  bool IsLeftToAlly(ICage* cage, int32_t team);
  bool IsFreeSooner(ICage* cage);
  bool IsAnyNearer(IInterestPointAI* thing, int32_t team, float share,
                   const std::function<bool(IUnitController*)>& counts);
  IInterestPointAI* PrisonerFor(IUnitController* unit);
  static float SparedByBlow(IUnitController* unit);
  std::optional<Objective> Departure(IUnitController* unit);
  std::optional<Objective> Flight(IUnitController* unit);

  EscapePlan plan_{way_, waysOut};
  FlightFromHunter flight_{way_};
  engine::Vector3 threat_;  // where the hunter is
  float wayToThreat_ = 0;   // in metres; `way_` remembers only one search
  std::string followed_;
  bool declinesAid_ = false;                           // he has chosen a way out in spite of his wounds
  std::vector<Link<IInterestPointAI>> declinedCages_;  // and of the allies in there
  float declinesUntil_ = 0;                            // until then also of later ones, and of other exits
  Link<IInterestPointAI> chosenThing_;                 // which comes before others of its kind
  Link<IInterestPointAI> chosenCage_;                  // until its prisoner is free
  Link<IInterestPointAI> aid_;                         // to which the arrow leads, or has led until he fled
  Link<IInterestPointAI> rescue_;                      // the same for the cage of an ally
  bool isOnErrand_ = false;                            // it leads to one of the two
  bool isFleeing_ = false;                             // and not through an exit
  bool asksForRescue_ = false;                         // a hint does, while the arrow is seen
  float asksUntil_ = 0;                                // then he has had time to read it
  Link<IInterestPointAI> leftRescue_;                  // from which it has turned away
  float rescueLeftUntil_ = 0;                          // until then it doesn't turn back there
  std::optional<Lead> told_;                           // what it leads to, unless he flees
  Lead known_;                                         // the last one about which he has had time to read
  std::string reason_;                                 // why it doesn't lead to what he knew: a text
  float toldAt_ = 0;
  bool isLeaving_ = false;       // he is on board, and gets away before the hunter comes
  bool isHunterBefore_ = false;  // on the way that the arrow leads him
};

}  // namespace Morvik
