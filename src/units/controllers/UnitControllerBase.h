/*
 * Lets a concrete controller implement a very wide interface by overriding only the parts it
 * needs. Stored properties go through getters and setters, while optional features answer with an
 * empty body or a fixed value, often null, that callers have to allow for. Control enters by three
 * ways: the update system calls Upd, triggers lead through OnTriggerEnterReceive and
 * OnDeadZoneEnter to Death, and bots ask GetAvailable before Execute. Much rests on WhenStarted,
 * which sets up the first two and the start time, so an override that skips it loses them.
 */
#pragma once

#include <string>
#include <vector>

#include "core/messages/Sender.h"
#include "core/services/BehaviourBase.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

class CollidersProcessor;
class EffectSettings;

// Base of the controllers of all projects. It keeps the plain properties and answers the rest neutrally; it
// dies in a dead zone, and bots of other teams may go for it.
class UnitControllerBase : public BehaviourBase, public Sender, public virtual IUnitController {
 public:
  // Death sets this after its listeners have run, and returns at once while it is true. Nothing in
  // this class sets it back.
  bool Dead = false;

  // In its first second.
  bool Immortal() const;
  // Once: tells OnDeath, then it is dead.
  virtual void Death(IPerformer* performer);

  // Messages. Until it is given one, its description is "[SimpleController] Anna".
  std::string Description() override;
  // An empty text restores the default, which is built anew at each call and so follows a renamed
  // object.
  void SetDescription(const std::string& description) override { description_ = description; }
  void Reaction(Message, const Params&) override {}

  // Frames.
  void AddToManager() override;
  void RemoveFromManager() override;
  // Already reached through the registration in WhenStarted, so a subclass that wants frames
  // overrides this and need not register again.
  void Upd(float) override {}

  // Who it is.
  void Init(bool, int32_t, DataSelectableObject*) override {}
  void UpdateNet() override {}
  std::string Name() override;
  virtual void SetName(const std::string& name);
  std::string PerformerType() override { return "unit"; }
  engine::SceneObject* GameObject() override { return object; }
  int32_t ViewID() override { return viewID_; }
  void SetViewID(int32_t id) override { viewID_ = id; }
  bool IsMine() override { return isMine; }
  // Virtual so that a subclass can react to the change. Writing the protected isMine directly
  // skips that reaction.
  virtual void SetIsMine(bool mine) { isMine = mine; }
  bool IsLocal() override { return isLocal_; }
  // Independent of isMine: setting one leaves the other as it was.
  virtual void SetIsLocal(bool local) { isLocal_ = local; }
  int32_t Team() override { return team_; }
  // Decides who may target the unit. Teams start at 0, so a bot on team 0 treats a unit that was
  // never given a team as its own and Execute refuses it.
  virtual void SetTeam(int32_t team) { team_ = team; }
  IPlayer* Player() override { return player_; }
  void SetPlayer(IPlayer* player) override;
  // The type needs its namespace here because inside the class the plain name Data means this
  // method.
  Morvik::Data* Data() override { return nullptr; }
  engine::Dictionary* Stats() override { return stats_; }
  void SetStats(engine::Dictionary* stats) override;

  // Movement and model.
  float Speed() override { return speed_; }
  // A plain value that is not limited by SpeedClamper, which is null here, nor read from the
  // settings.
  void SetSpeed(float speed) override { speed_ = speed; }
  Clamper* SpeedClamper() override { return nullptr; }
  virtual float SpeedCoeffParameters() { return 1; }
  float AnimationSpeed() override { return animationSpeed_; }
  virtual void SetAnimationSpeed(float speed) { animationSpeed_ = speed; }
  float SpeedMultiplierAnimation() override { return speedMultiplierAnimation_; }
  void SetSpeedMultiplierAnimation(float multiplier) override { speedMultiplierAnimation_ = multiplier; }
  // Returns the axis of actual movement, not the one last given to SetAxis. The two agree only if
  // a subclass carries controlAxis over into axis.
  engine::Vector3 GetAxis() override { return axis; }
  void SetAxis(float x, float z) override;
  // A missing entry counts as 0.
  void SetAxis(const engine::Map<int32_t, float>& axes) override;
  void JumpDown(const engine::Vector3&) override {}
  void SetCustomBlocker(float) override {}
  void AnimationTypeNet(int32_t) override {}
  engine::Transform* Transform() override { return transform; }
  engine::Transform* ModelTransform() override { return nullptr; }
  float ModelScale() override { return modelScale_; }
  void SetModelScale(float scale) override { modelScale_ = scale; }
  AnimatorSystemBase* AnimatorSystem() override { return nullptr; }

  // Life, state and control.
  bool Enabled() override { return IsEnabled(); }
  void SetEnabled(bool enabled) override;
  bool IsActive() override { return isActive_; }
  // This is what changes the answer of IsActive. SetActive below is a separate call that does
  // nothing here, and neither touches whether the component is enabled.
  virtual void SetIsActive(bool active) { isActive_ = active; }
  void SetActive(bool) override {}
  // Hands out the list itself, so a caller can change it. HasCondition does not look into it and
  // AddCondition does not fill it; a subclass with real conditions should override these together
  // with RemoveCondition.
  std::vector<UnitCondition>& Conditions() override { return conditions_; }
  bool HasCondition(const std::vector<UnitCondition>&) override { return false; }
  virtual void AddCondition(UnitCondition) {}
  virtual void RemoveCondition(UnitCondition) {}
  void SetState(PlayerState) override {}
  bool PlayerHasState(PlayerState) override { return false; }
  void Stun(float) override {}
  bool InInteractionProcess() override { return false; }
  // Agrees to the use without starting anything, so true does not mean that an interaction is
  // running. InInteractionProcess stays false.
  bool StartUse(IInteractive*, float) override { return true; }
  void EscapedLocal() override {}
  bool EscapedHost() override { return true; }
  void Fatality() override {}
  // Raised by Death with this controller and the performer, which may be null. The event itself is
  // private, so subclasses reach it through this getter as well.
  engine::Event<IUnitController*, IPerformer*>& OnDeath() override { return onDeath_; }
  // Null for a unit without a brain; SetEnabled checks for that before passing its value on.
  IAI* AI() override { return ai_; }
  void SetAI(IAI* ai) override;

  // Its parts.
  IUnitInventory* Inventory() override { return nullptr; }
  // Null until a subclass fills the protected link, as nothing in this class does.
  IDamageActor* DamageActor() override { return damageActor; }
  IActor* Actor() override { return nullptr; }
  IDamageProcessor* DamageProcessor() override { return nullptr; }
  SoundEventsContainerMono* SoundEventsContainer() override { return nullptr; }
  IBonusApplier* BonusApplier() override { return nullptr; }
  IWeaponSwitcher* WeaponSwitcher() override { return weaponSwitcher_; }
  virtual void SetWeaponSwitcher(IWeaponSwitcher* switcher);
  // The first one on its object or below.
  ISettingsContainer* SettingsContainer() override;
  // Does not consult SettingsContainer, so even a unit with stats gets 0 for every name until a
  // subclass overrides this.
  float GetSettingValue(SettingName) override { return 0; }
  Clamper* UseMultiplier() override { return nullptr; }
  void AddSubscriberToWeapons(ISubscriber*) override {}

  // What ails it.
  bool IsInsensitive() override { return false; }
  bool IsSilenced() override { return isSilenced_; }
  void SetIsSilenced(bool silenced) override { isSilenced_ = silenced; }
  bool IsPanicking() override { return false; }
  bool IsFrail() override { return isFrail_; }
  virtual void SetIsFrail(bool frail) { isFrail_ = frail; }
  bool IsSilentNatural() override { return false; }
  bool IsSilentForced() override { return false; }
  bool IsSedated() override { return false; }
  float GradeSettingsPenaltyPercent() override { return 0; }
  void ChangeAbilityPenaltyPercent(float) override {}
  void ChangeFatiguePenaltyPercent(float) override {}
  engine::Event<float>& OnPenaltyChanged() override { return onPenaltyChanged_; }
  float ManiacsBonusMultiplier() override { return 1; }
  void ForceStopBlood(bool) override {}
  void RevealPosition(bool) override {}
  bool CanAllertInteract() override { return false; }
  void OnAlertInteract(engine::Transform*) override {}
  float TrailAbilityCoeff() override { return trailAbilityCoeff_; }
  // Stored as given, without a limit. Like the trap factor it starts at 0, not at a neutral 1.
  void SetTrailAbilityCoeff(float factor) override { trailAbilityCoeff_ = factor; }
  float TrailTrapCoeff() override { return trailTrapCoeff_; }
  void SetTrailTrapCoeff(float factor) override { trailTrapCoeff_ = factor; }
  void UpdateTrailLength() override {}

  // Abilities and traps.
  std::vector<std::string>& AbilitiesEffects() override { return abilitiesEffects_; }
  engine::Map<std::string, Ref<Settings>>& AbilitiesSettings() override { return abilitiesSettings_; }
  // The second parameter is an output: here it always becomes null, even though the answer is
  // true.
  bool AbilityIsAvailable(const std::string& id, ReferenceAbility*& ability) override;
  bool HasAbilityInBattle(const std::string&) override { return false; }
  // Null for every id, which is a different source from the map that AbilitiesSettings returns.
  Settings* GetAbilitySettings(const std::string&) override { return nullptr; }
  bool HasAbilityEffect(const std::string&) override { return false; }
  bool HasAura(const std::string&) override { return false; }
  void SetAura(const std::string&, const std::string&, bool) override {}
  void CheckAuras() override {}
  void SetAbilityEffectLocal(const std::string&, const Params&) override {}
  void RemoveAbilityEffectHost(const std::string&, const Params&) override {}
  void RemoveAbilityEffectLocal(const std::string&, const Params&) override {}
  void RemoveAbilityEffectReceived(const std::string&, const Params&) override {}
  void AbilityVisualEffect(const std::string&) override {}
  void PlayEffect(int32_t, const std::string&) override {}
  void StopEffect(const std::string&) override {}
  void ForceUseAbilityLocal(const std::string&) override {}
  void UseAbilityReceived(const std::string&, const Params&) override {}
  void StopChannelingAbility(const std::string&) override {}
  void ChangeAbilitySettings(SettingName, Settings*, bool) override {}
  void SendUsages(const std::string&, int32_t) override {}
  // This and the next three getters hand out private events that the base never raises. A subclass
  // with abilities has to raise them through these getters.
  engine::Event<std::string, bool>& OnAbilityAvailabilityChanged() override { return onAvailability_; }
  engine::Event<std::string, int32_t>& OnAbilityCounterChangedCallback() override { return onCounter_; }
  engine::Event<std::string, int32_t>& OnAbilityUsagesChangedCallback() override { return onUsages_; }
  engine::Event<std::string, ReferenceAbility*>& OnAbilityUsedCallback() override { return onUsed_; }
  void TrapEffect(TrapLogicType, bool, ISettingsContainer*) override {}
  void TrapEffectOwner(TrapLogicType, bool) override {}
  void EffectCollision(ObjectControllerType) override {}

  // As a target of bots. One without a player is available, and never completed.
  std::string TypePoint() override { return "attack"; }
  // Null after destruction, so that a bot is not sent after a transform that is gone. Execute
  // passes this value to the follow action.
  engine::Transform* TransformInterest() override { return IsDestroyed() ? nullptr : transform; }
  Clamper* WaitAfterExecute() override { return waitAfterExecute_; }
  void SetWaitAfterExecute(Clamper* wait) override;
  engine::Vector3 PointInterest() override { return pointInterest_; }
  // The point is not tied to the transform: it stays where it was set while the unit moves.
  void SetPointInterest(const engine::Vector3& point) { pointInterest_ = point; }
  float WeightFactor() override { return weightFactor; }
  void SetWeightFactor(float factor) override { weightFactor = factor; }
  bool IsBeingUsed(IActor*) override { return false; }
  // Accepts any actor, even one of the same team; only the team overload tells friend from foe.
  bool GetAvailable(IActor*) override { return true; }
  // A unit of team 2 refuses 2 and accepts 3. A literal 0 as argument is ambiguous between this
  // and the pointer overload, so give it a typed value.
  bool GetAvailable(int64_t team) override { return team != Team(); }
  // Looks only at the player's state. The three overloads do not call each other, so a caller who
  // needs several answers has to ask for each.
  bool GetAvailable() override;
  bool GetCompleted() override;
  bool Execute(IAI* ai) override;

  // Creates the wait clamper and the stats dictionary, which is why their getters have an object
  // to return before any setter is called.
  UnitControllerBase();
  static void Describe(engine::Type& type);

 protected:
  // Controllers that have their own call these as well, unless they want neither Upd nor dead zones.
  void WhenStarted() override;
  // Withdraws the registration that WhenStarted made. A subclass that calls the base there has to
  // call it here too.
  void WhenDestroyed() override;
  // The place to handle triggers with other tags; an override that does not call this one switches
  // off dead zones.
  virtual void OnTriggerEnterReceive(engine::Collider* collider);
  // Override this to change what a dead zone does while keeping the check of the tag.
  virtual void OnDeadZoneEnter(engine::Collider* collider);

  bool isMine = false;
  // Taken from the clock in WhenStarted. Where that is skipped it stays 0, and Immortal then
  // counts from the clock's zero instead of from the unit's start.
  float createTime = 0;
  float weightFactor = 1;
  engine::Vector3 axis;                     // in which it moves; up to the subclass
  engine::Map<int32_t, float> controlAxis;  // what it is asked for: sideways under 0, forward under 1
  // This link and the next are looked up once in WhenStarted and stay null if the object has no
  // such component.
  Link<CollidersProcessor> collidersProcessor;
  Link<EffectSettings> effectSettings;
  Link<IDamageActor> damageActor;
  // Filled only at the first call of SettingsContainer, so subclasses should go through that
  // method and check its result; the field itself may still be null.
  Link<ISettingsContainer> settingsContainer;

 private:
  // Empty stands for not given.
  std::string description_;
  int32_t viewID_ = 0;
  int32_t team_ = 0;
  bool isLocal_ = false;
  bool isActive_ = true;
  bool isSilenced_ = false;
  bool isFrail_ = false;
  // These numbers start at 0, the model scale included, so whoever reads one before its setter ran
  // gets 0 and not a neutral 1.
  float speed_ = 0;
  float animationSpeed_ = 0;
  float speedMultiplierAnimation_ = 0;
  float modelScale_ = 0;
  float trailAbilityCoeff_ = 0;
  float trailTrapCoeff_ = 0;
  engine::Vector3 pointInterest_;
  // Also a registered field, so it can be filled by name through Describe as well as by its
  // setter.
  Ref<Clamper> waitAfterExecute_;
  Ref<IPlayer> player_;
  Ref<IAI> ai_;
  Ref<engine::Dictionary> stats_;
  Link<IWeaponSwitcher> weaponSwitcher_;
  std::vector<UnitCondition> conditions_;
  std::vector<std::string> abilitiesEffects_;
  engine::Map<std::string, Ref<Settings>> abilitiesSettings_;
  engine::Event<IUnitController*, IPerformer*> onDeath_;
  engine::Event<float> onPenaltyChanged_;
  engine::Event<std::string, bool> onAvailability_;
  engine::Event<std::string, int32_t> onCounter_;
  engine::Event<std::string, int32_t> onUsages_;
  engine::Event<std::string, ReferenceAbility*> onUsed_;
};

}  // namespace Morvik
