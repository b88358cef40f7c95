#pragma once

#include <optional>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"
#include "projects/skelvane/hints/IHintDispatcher.h"
#include "units/controllers/PlayerState.h"

namespace Morvik {

class HintProcessor;
class IBuffInfo;
class IUnitController;
class ReferenceAbility;
class ReferenceHint;

// Shows the hints that map objects ask for, and those that tell the hunter of the survivors' progress. It
// only sends HintBegin and HintEnd; the HUD draws them.
class HintsDispatcher : public StaticBehaviour, public virtual IHintDispatcher {
 public:
  float ShowTimeByChar = 0.3f;  // seconds for each character of the text
  float minShowTime = 5;
  // The hunter's hints: a survivor has found something, repaired the power, screamed, or reached the exit.
  ReferenceGetter refGetterPickUp{ReferenceType::Hints, "hints.empty"};
  ReferenceGetter refGetterElectricity{ReferenceType::Hints, "hints.empty"};
  ReferenceGetter refGetterScream{ReferenceType::Hints, "hints.empty"};
  ReferenceGetter refGetterEscape{ReferenceType::Hints, "hints.empty"};
  // And what he needs to know himself: when his match begins, when he has wounded somebody, when he has caged
  // somebody, and when that one has got out.
  ReferenceGetter refGetterStart{ReferenceType::Hints, "hints.empty"};
  ReferenceGetter refGetterBlow{ReferenceType::Hints, "hints.empty"};
  ReferenceGetter refGetterCaged{ReferenceType::Hints, "hints.empty"};
  ReferenceGetter refGetterFreed{ReferenceType::Hints, "hints.empty"};
  // While he waits by a cage.
  ReferenceGetter refGetterGuard{ReferenceType::Hints, "hints.empty"};
  // For the survivor in the cage.
  ReferenceGetter refGetterPrisoner{ReferenceType::Hints, "hints.empty"};
  // How he uses his abilities: when he begins with the first ones that have a button, or once one is ready.
  ReferenceGetter refGetterReady{ReferenceType::Hints, "hints.empty"};
  // What his abilities do, while none is ready.
  ReferenceGetter refGetterSkills{ReferenceType::Hints, "hints.empty"};
  // The same for the survivor, when a match begins.
  ReferenceGetter refGetterAbilities{ReferenceType::Hints, "hints.empty"};
  // For the survivor whom a nearby hunter frightens.
  ReferenceGetter refGetterFear{ReferenceType::Hints, "hints.empty"};
  // For the survivor who has been struck, and when he is on his feet again, but hardly healed.
  ReferenceGetter refGetterWounded{ReferenceType::Hints, "hints.empty"};
  ReferenceGetter refGetterRisen{ReferenceType::Hints, "hints.empty"};
  // In place of both while he can heal himself.
  ReferenceGetter refGetterHealing{ReferenceType::Hints, "hints.empty"};
  // For the survivor who is at work and could concentrate on it.
  ReferenceGetter refGetterConcentration{ReferenceType::Hints, "hints.empty"};
  // What speeds up a repair. A generator asks for it.
  ReferenceGetter refGetterRepair{ReferenceType::Hints, "hints.empty"};
  // That he can choose another way out, as long as the arrow leads him.
  bool debugEnabled = false;
  ReferenceGetter dataHints{ReferenceType::Bools, "bools.settings.hints"};  // hints also for veterans

  Morvik::StaticType StaticType() override { return StaticType::HintDispatcher; }
  bool DebugEnabled() override { return debugEnabled; }
  void Reaction(Message message, const Params& parameters) override;

  // The player is new enough, or wants hints, and hasn't seen this one too often.
  bool ReferenceCheck(ReferenceHint* reference);
  // The same for the hint that the processor chooses now.
  bool CanShow(HintProcessor* processor);
  // It has showings left, and the last one is long enough ago.
  static bool CanShowByCooldown(ReferenceHint* reference);
  // In seconds.
  float GetShowTime(ReferenceHint* hint) const;
  // Ends a showing, and starts the cooldown.
  void Hide(ReferenceHint* reference);
  // Shows the hint of the processor among the parameters once, without offering it again.
  void OnEnter(const Params& parameters);
  void OnExit(const Params&) {}
  void Renew() {}
  // For editors: removes the hints whose id is empty or taken from the catalogue.
  void RemoveDuplicates();
  // Hides all hints.
  void Clear();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  static bool KillerCheck();
  void ExplainStart(IUnitController* unit);
  void OnInformer(const std::string& text);
  void SendHunterHint(ReferenceGetter& getter);
  void SendEventHint(ReferenceGetter& getter);
  void ExplainNewItems();
  void ExplainBuff(IBuffInfo* buff);
  void EndHintWith(IBuffInfo* buff);
  void ExplainNewBuffs(bool lasting);
  void WatchOwnUnit();
  bool CanFollow(ReferenceHint* hint);
  void OnSendHint(const Params& parameters);
  void OnHideHint(ReferenceHint* hint, HintProcessor* processor);
  void ForgetMatch();
  Routine CheckPeriodically();
  void Show(ReferenceHint* hint, engine::Transform* target, HintProcessor* processor);
  Routine Showing(Ref<ReferenceHint> hint, Link<engine::Transform> target, Link<HintProcessor> processor);
  void OnTimeOut(ReferenceHint* hint, HintProcessor* processor);
  bool TellsWhereToRun();
  bool TellsOfLasting();
  // One hint is on the screen at a time. What has to wait is offered again, unless an event has asked for it.
  bool HasTurn(ReferenceHint* hint, HintProcessor* processor);
  void EndOthers(ReferenceHint* next, bool onlyForFlight = false);

  engine::Map<Ref<ReferenceHint>, Routine> activeHints;
  engine::Map<Ref<ReferenceHint>, Link<HintProcessor>> askedBy;  // those of things
  std::vector<Link<HintProcessor>> waitForActivationHints;       // whose hints are offered again
  std::vector<Link<HintProcessor>> showingHints;
  std::vector<Link<HintProcessor>> activated;          // shown through OnEnter
  std::vector<Ref<IBuffInfo>> newBuffs_;               // until there was time to explain them
  std::vector<Ref<ReferenceAbility>> newItems_;        // the same
  PlayerState ownState_ = PlayerState::Normal;         // of the player, when it was last looked at
  float fleesUntil_ = 0;                               // as far as the last request for the way tells
  engine::Map<Ref<ReferenceHint>, float> askedUntil_;  // the same for each hint that isn't of a thing
  std::optional<float> screamedAt_;                    // for fear
  Routine checkRoutine;
};

}  // namespace Morvik
