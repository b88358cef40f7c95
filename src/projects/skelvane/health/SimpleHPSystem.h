#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/ActorEvents.h"
#include "combat/interaction/IActor.h"
#include "combat/quests/IQuestProcessor.h"
#include "core/adapters/EventTypes.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Event.h"

namespace Morvik {

enum class SettingName : int32_t;
class Clamper;
class IAbilitiesController;
class IDamageActor;
class IInteractive;
class ISettingsContainer;
class IUnitController;
class StatValueChanger;

// The hit points of a unit or a breakable object in a hunt: armour, wounds, the knock-down, rising again, and
// the life that drains in a cage. Every client applies every hit to its own copy; only the one that runs the
// unit lets it rise or drain.
//
// Its stat set is the first below its parent, its unit the first below its grandparent.
class SimpleHPSystem : public BehaviourBase,
                       public virtual IDamageProcessor,
                       public virtual IQuestProcessor,
                       public virtual IActor {
 public:
  OnVoidEvent onDeathCallback;
  OnVoidEvent onDeathCompleteCallback;
  OnVoidEvent onImprisonedCallback;  // raised by the cage
  OnBoolEvent onRespawnCallback;
  OnClamperEvent onChangeHPCallback;
  OnVoidEvent onImmuneHitCallback;
  OnClamperEvent onAnyChangeHPCallback;
  OnFloatEvent onChangeHPPercentCallback;
  OnClamperEvent onChangeArmorCallback;  // with its life, in each frame in which that drains
  OnDamageProcessorEvent onDisableEvent;
  OnInteractiveActorsEvent onComplete;  // dead for good
  OnInteractiveActorsEvent onFail;
  OnInteractiveActorEvent onStart;
  OnInteractiveActorEvent onStop;
  bool isResp = true;                   // it may rise again; objects don't
  Ref<StatValueChanger> statHit;        // credited to whoever hits it
  Ref<StatValueChanger> statKnockDown;  // credited as well to whoever knocks it down
  float lifeDecrement = 0.25f;          // the share of its life that the cage takes, from the second time on
  int32_t immuneToHit = 0;
  std::string name;
  // Kept for its unit.
  std::string TutorialObjectId;
  bool CustomProgressManagement = false;
  bool IsPaused = false;
  OnParamEvent OnResult;
  // Just before onDeathCallback, with who did it; he may be none.
  engine::Event<IDamageActor*> OnStruckDown;

  // Its hit points have run out: the registry decides when it falls.
  void Death(IDamageActor* performer);
  // Rises, and tells the other clients.
  void RespawnHost(bool automatic);
  // Both by shares of the range of its life, and without clamping.
  void ChangeLifeOnImprisoned(float cageDamageExtra);
  void ChangeLife(float delta);
  void DeathComplete(IDamageActor* performer);
  void ProcessDamageReceive(IDamageActor*) {}
  virtual void SetProgressLabel(float /*percent*/) {}

  // As hit points.
  std::string NetId() override { return netId_; }
  void SetNetId(const std::string& id) { netId_ = id; }
  int32_t ViewID() override { return viewId_; }
  void SetViewID(int32_t id) override { viewId_ = id; }
  bool IsDead() override { return isDead_; }
  bool IsAtFullHealth() override;
  bool IsDeadComplete() override { return isDeadComplete_; }
  bool HasActor() override;
  bool IsMine() override { return isMine_; }
  void SetIsMine(bool mine) override { isMine_ = mine; }
  bool LifeLeak() override { return lifeLeak_; }
  void SetLifeLeak(bool leak) override { lifeLeak_ = leak; }
  bool Imprisoned() override { return imprisoned_; }
  void SetImprisoned(bool imprisoned) override { imprisoned_ = imprisoned; }
  bool CanAutoRespawn() override { return canAutoRespawn_; }
  void SetCanAutoRespawn(bool can) override { canAutoRespawn_ = can; }
  float CurrentHP() override;
  bool Wooden() override;
  void DeathReceive(IDamageActor* performer) override;
  int32_t ImmuneToHit() override { return immuneToHit; }
  void SetImmuneToHit(int32_t count) override { immuneToHit = count; }
  ISettingsContainer* SettingsContainer() override;
  engine::Transform* Transform() override { return transform; }
  OnVoidEvent& OnDeathCallback() override { return onDeathCallback; }
  OnDamageProcessorEvent& OnDisableEvent() override { return onDisableEvent; }
  OnVoidEvent& OnDeathCompleteCallback() override { return onDeathCompleteCallback; }
  OnVoidEvent& OnImprisonedCallback() override { return onImprisonedCallback; }
  OnBoolEvent& OnRespawnCallback() override { return onRespawnCallback; }
  OnVoidEvent& OnImmuneHitCallback() override { return onImmuneHitCallback; }
  OnClamperEvent& OnChangeHPCallback() override { return onChangeHPCallback; }
  OnClamperEvent& OnAnyChangeHPCallback() override { return onAnyChangeHPCallback; }
  OnFloatEvent& OnChangeHPPercentCallback() override { return onChangeHPPercentCallback; }
  OnClamperEvent& OnChangeLifeCallback() override { return onChangeArmorCallback; }
  void SendHP() override;
  void ForceHP(float percent) override;
  void ForceHPDelta(float delta) override;
  void ProcessDamage(IDamageActor* performer, float delta, bool ignoreArmor) override;
  void ProcessDamageReceive(IDamageActor*, float) override {}
  void RespawnLocal(bool automatic) override;
  void SuddenDeath() override;

  // As what a quest waits for: it is complete at the final death.
  bool Available() override { return available_; }
  void SetAvailable(bool available) override { available_ = available; }
  bool Completed() override { return completed_; }
  void SetCompleted(bool completed) override { completed_ = completed; }
  OnFloatEvent& OnUpdate() override { return onUpdate_; }
  OnInteractiveActorsEvent& OnComplete() override { return onComplete; }
  OnInteractiveActorsEvent& OnFail() override { return onFail; }
  OnInteractiveActorEvent& OnStart() override { return onStart; }
  OnInteractiveActorEvent& OnStop() override { return onStop; }
  std::string ID() override { return "processors.HPSystem"; }
  void ForceTimer(float) override {}
  void ForceStopInteraction(IActor*) override {}

  // As the actor who has completed that. It can use nothing: those members raise NotImplemented.
  bool Male() override { return male_; }
  void SetMale(bool male) override { male_ = male; }
  bool IsLocal() override;
  int32_t Team() override { return team_; }
  void SetTeam(int32_t team) override { team_ = team; }
  std::string Name() override { return name; }
  std::string PlayerId() override { return playerId_; }
  void SetPlayerId(const std::string& id) override { playerId_ = id; }
  IUnitController* Owner() override { return owner_; }
  void SetOwner(IUnitController* owner) override;
  IAbilitiesController* Abilities() override { return abilities_; }
  void SetAbilities(IAbilitiesController* abilities) override;
  OnVoidEvent& OnSuddenDeath() override { return onSuddenDeath_; }
  engine::Event<IUnitController*>& OnMoveToCageStart() override { return onMoveToCageStart_; }
  engine::Event<IInteractive*>& OnCompleteInteractCallback() override { return onCompleteInteract_; }
  IInteractive* CurrentInteractive() override { return nullptr; }
  IInteractive* LastInteractive() override { return nullptr; }
  bool InstaPickUp() override { Unsupported("InstaPickUp"); }
  void SetInstaPickUp(bool) override { Unsupported("SetInstaPickUp"); }
  engine::Event<IUnitController*>& OnMoveToCageComplete() override { Unsupported("OnMoveToCageComplete"); }
  engine::Event<IInteractive*>& OnNearObjectChanged() override { Unsupported("OnNearObjectChanged"); }
  std::vector<Ref<IInteractive>>& EnemyInteractives() override { Unsupported("EnemyInteractives"); }
  void SetEnabled(bool) override { Unsupported("SetEnabled"); }
  void StopUseCurrentObject() override { Unsupported("StopUseCurrentObject"); }
  bool StartUse(IInteractive*, Clamper*) override { Unsupported("StartUse"); }
  void StartUseReceive(IInteractive*, Clamper*) override { Unsupported("StartUseReceive"); }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;

 private:
  [[noreturn]] static void Unsupported(const char* member);
  engine::SceneObject* Grandparent() const;
  Clamper* Stat(SettingName stat);
  float UnitValue(SettingName stat);
  static void Credit(IDamageActor* performer, StatValueChanger* stat);
  void CountWound(IDamageActor* performer);
  void CountOwnKnockDown(float hpBefore);
  Routine Revive(Link<IDamageActor> performer);
  float DrainPerSecond();

  std::string netId_;
  int32_t viewId_ = 0;
  int32_t team_ = 0;
  std::string playerId_;
  bool isMine_ = false;
  bool male_ = false;
  bool isDead_ = false;
  bool isDeadComplete_ = false;
  bool lifeLeak_ = false;
  bool imprisoned_ = false;
  bool canAutoRespawn_ = true;  // until a hunter stands beside him: a trap may strike him down far from any
  bool available_ = false;
  bool completed_ = false;
  Link<IUnitController> owner_;
  Link<IAbilitiesController> abilities_;
  OnFloatEvent onUpdate_;
  OnVoidEvent onSuddenDeath_;
  engine::Event<IUnitController*> onMoveToCageStart_;
  engine::Event<IInteractive*> onCompleteInteract_;
  Link<ISettingsContainer> settingsContainer_;
  Link<IUnitController> unit_;
  Link<IActor> unitActor_;
  Routine revive_;  // stays set after the final death, so that no second one starts
};

}  // namespace Morvik
