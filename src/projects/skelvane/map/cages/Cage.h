#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/map/cages/ICage.h"

namespace Morvik {

class IActor;
class InteractiveSimpleBehaviour;
class InteractiveSimpleProcessor;
class SimpleHPSystem;
class SoundEventsContainerMono;

// Holds a caught survivor while his life drains, and ties together the three things done at it: an ally's
// rescue, the prisoner's escape tool and the hunter's upgrade. Each of them is on an object directly below.
class Cage : public BehaviourBase, public virtual ICage {
 public:
  // The most successes that carrying a survivor, and upgrading a cage, can score.
  static constexpr int32_t maxLevel = 4;
  static constexpr int32_t maxUpgrade = 15;

  std::string id;                                                 // unique in its map
  Ref<InteractiveSimpleProcessor> interactiveProcessor;           // the rescue
  Ref<InteractiveSimpleProcessor> upgradeProcessor;               // optional
  Ref<InteractiveProcessorMGCageEscapeTool> escapeToolProcessor;  // optional
  Ref<InteractiveSimpleBehaviour> interactiveBehaviour;
  Ref<InteractiveSimpleBehaviour> upgradeBehaviour;
  Ref<InteractiveSimpleBehaviour> escapeToolBehaviour;
  Ref<SoundEventsContainerMono> soundsContainer;  // "cage_close" and "cage_open"
  Ref<engine::SceneObject> opened;
  Ref<engine::SceneObject> closed;

  engine::SceneObject* ClosedGO() const { return closed; }
  // The damage that survivors have done to it.
  int32_t Counter() const { return counter; }
  // This client has taken over the bot inside, whose escape must now go on here.
  void TakeOverBotPrisoner();

  std::string ID() override { return id; }
  int32_t CageLevel() override { return cageLevel; }
  engine::Transform* Transform() override { return transform; }
  IDamageProcessor* Unit() override;
  bool IsTaken() override { return isTomb_ || Unit(); }
  IInteractiveProcessor* InteractiveProcessor() override;
  IInteractive* Interactive() override;
  InteractiveProcessorMGCageEscapeTool* EscapeToolProcessor() override;
  void IncrementCounter(int32_t damage) override;
  void IncrementCounterLocal(int32_t damage) override;
  void EscapeTool(const Params& parameters) override;
  void Upgrade(const Params& parameters) override;
  void ForceFreeUnit() override;
  void SetUnit(IDamageProcessor* prisoner, int32_t level, float cageDamage) override;
  void EnableProcessors(bool enable) override;
  void CageAbilitySuccessNet() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  bool HasLivingPrisoner() const;
  bool Accepts(SimpleHPSystem* prisoner, int32_t level, float cageDamage);
  void OfferUpgrade();
  void OfferRescue();
  void OfferEscapeTool();
  void SimulateBotPrisoner();
  void OnRescueStart(IActor* rescuer);
  void OnRescueStop();
  void OnRescueProgress(float fraction);
  void OnEscapeToolComplete(const std::vector<Ref<IActor>>& actors);
  void OnPrisonerDeath();
  void OnPrisonerGone(IDamageProcessor* prisoner);
  void OnPrisonerRisen(bool automatic);
  void FreeUnit();
  void Release();
  void DisableProcessors();
  void DismissRescuers();
  void ReportEscape(bool escaped);
  void Show(bool open);
  void Check(engine::Faults& faults);

  Link<SimpleHPSystem> unit;
  int32_t counter = 0;
  bool sendStat = false;  // the prisoner has worked himself free, which is yet to be reported
  int32_t cageLevel = 0;
  bool isTomb_ = false;  // a prisoner has died in it
};

}  // namespace Morvik
