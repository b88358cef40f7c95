#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"
#include "projects/skelvane/hints/IHintDispatcher.h"

namespace Morvik {

class HintProcessor;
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
  bool debugEnabled = false;
  ReferenceGetter dataBattles{ReferenceType::Longs, "longs.battles"};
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
  void OnInformer(const std::string& text);
  void SendEventHint(ReferenceGetter& getter);
  void OnSendHint(const Params& parameters);
  void OnHideHint(ReferenceHint* hint, HintProcessor* processor);
  void ForgetMatch();
  Routine CheckPeriodically();
  void Show(ReferenceHint* hint, engine::Transform* target, HintProcessor* processor);
  Routine Showing(Ref<ReferenceHint> hint, Link<engine::Transform> target, Link<HintProcessor> processor);
  void OnTimeOut(ReferenceHint* hint, HintProcessor* processor);

  engine::Map<Ref<ReferenceHint>, Routine> activeHints;
  std::vector<Link<HintProcessor>> waitForActivationHints;  // whose hints are offered again
  std::vector<Link<HintProcessor>> showingHints;
  std::vector<Link<HintProcessor>> activated;  // shown through OnEnter
  Routine checkRoutine;
};

}  // namespace Morvik
