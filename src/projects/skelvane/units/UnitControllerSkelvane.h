#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "projects/skelvane/units/FireCircle.h"
#include "projects/skelvane/units/UnitAnimatorController.h"
#include "projects/skelvane/units/UnitBuffs.h"
#include "projects/skelvane/units/UnitSpeed.h"
#include "projects/skelvane/units/UnitTraps.h"

namespace engine {
class ParticleSystem;
class TrailRenderer;
}  // namespace engine

namespace Morvik {

class AbilitiesController;
class AnimatorEventsReceiver;
class DataUnitSkelvane;
class EffectsHelper;
class IAlertPoint;
class IHintActor;
class IHintProcessor;
class InteractiveAlly;
class IQuestObject;
class MoveToCage;
class ObjectFloorReceiver;
class QuestObject;
class SoundGetter;
class StepControllerBase;
class UnitInventory;

// A character in a hunt: the hunter (team 1) or a survivor (team 0). Every client has a copy of every unit,
// in one of three roles:
//
//   the own unit        IsMine, IsLocal   input, messages to the UI, buffs, daily tasks, analytics
//   a bot hosted here   IsLocal           its brain runs here, and it plays its mini-games by chance
//   a remote copy       neither           its place and state come from the network
//
// The unit listens to the parts of its model (hit points, blows, the actor, alerts, the animator) and turns
// what they report into states, conditions, speed, sounds and messages. Each section below has a source file
// of its own.
class UnitControllerSkelvane : public UnitAnimatorController {
 public:
  // ---- Authored in the template ----

  Ref<Morvik::AbilitiesController> abilitiesController;  // added if left out
  Ref<UnitInventory> inventory;                          // left out, that of its object
  Ref<Morvik::MoveToCage> moveToCageMine;                // by which the hunter carries it away
  Ref<InteractiveAlly> interactiveAlly;                  // by which an ally helps it
  Ref<QuestObject> questObjectMassacre;                  // completes when a free survivor leaves the match
  Ref<engine::SceneObject> maniacCollider;               // active on the hunter only
  Ref<engine::SceneObject> postEffects;                  // round the hunter, as the others see him
  Ref<engine::SceneObject> mapMarker;                    // shown to its own team
  Ref<engine::ParticleSystem> effectBlood, effectBloodAdjust;
  Ref<engine::ParticleSystem> effectSmell, effectSmellAdjust;
  Ref<engine::TrailRenderer> effectSmellTrail;
  Ref<StepControllerBase> stepController;  // that of the model takes its place
  Ref<SoundEventsContainerMono> soundEventsContainerUI;
  Ref<SoundGetter> soundNotification, soundAbilitySurvivors, soundAbilityManiacs;
  Ref<SoundGetter> soundAbilityMemoriesIn, soundAbilityMemoriesOut, soundAbilityMemoriesStrike;
  ReferenceGetter battles{ReferenceType::Longs, "longs.battles"};

  Ref<Settings> gradeSettings;      // a copy of those of the character's grade
  Ref<Settings> abilitiesSettings;  // what abilities and items add
  // For debugging: both sets combined, rebuilt in the frame after the flag is set.
  Ref<Settings> resultSettings;
  bool updateResultSettings = false;
  float gradeSettingsPenaltyAbilityPercent = 0;
  float gradeSettingsPenaltyFatiguePercent = 0;
  Ref<Clamper> useMultiplier;

  // ---- States of their own ----

  UnitSpeed speed{this};
  UnitBuffs buffs{this};
  UnitTraps traps{this};

  UnitControllerSkelvane();
  static void Describe(engine::Type& type);

  // ---- Set-up, parts and messages ----

  void Init(bool isMine, int32_t team, DataSelectableObject* dataUnit) override;
  // Hands its sounds and `moveToCageMine` to the abilities controller, which it adds if there is none.
  void InitSerialized();
  void UpdateNet() override;
  void Reaction(Message message, const Params& parameters) override;

  // Its player's name.
  std::string Name() override;
  int32_t ViewID() override;
  bool IsLocal() override;
  bool IsHunter() { return Team() == 1; }
  Morvik::Data* Data() override;
  // This device's record of its character. The first call sets up the inventory and the abilities.
  DataUnitSkelvane* DataUnit();
  // The local player's unit; none until that has spawned.
  IUnitController* Current();
  // Bots go easy on the unit of a beginner.
  float WeightFactor() override;

  IUnitInventory* Inventory() override;
  IDamageActor* DamageActor() override;
  IDamageProcessor* DamageProcessor() override;
  IActor* Actor() override;
  // The voices of its model.
  SoundEventsContainerMono* SoundEventsContainer() override;
  Morvik::AbilitiesController* AbilitiesController() const;
  Morvik::MoveToCage* MoveToCage() const;
  StepControllerBase* StepController() const;
  Morvik::EffectsHelper* EffectsHelper();
  engine::Transform* ModelTransform() override;
  float ModelScale() override;
  void SetModelScale(float scale) override;
  // Plays an event of its model's sounds at its place.
  void PlaySound(const std::string& id);
  // Faces the target at once; the time has no effect.
  void RotateTo(engine::Transform* target, float time);

  // ---- States and conditions ----

  void SetState(PlayerState state) override;
  bool PlayerHasState(PlayerState state) override;
  void AddCondition(UnitCondition condition) override;
  void RemoveCondition(UnitCondition condition) override;
  bool HasCondition(const std::vector<UnitCondition>& conditions) override;
  bool HasCondition(std::initializer_list<UnitCondition> conditions);
  void SetCustomBlocker(float time) override;
  // It has a condition or is blocked; most abilities are refused then.
  bool IsBusy();
  bool IsPanicking() override;
  // Zeroes the controls.
  void ResetMovement();

  // ---- Abilities: most of this is passed on to the abilities controller ----

  IBonusApplier* BonusApplier() override;
  std::vector<std::string>& AbilitiesEffects() override;
  engine::Map<std::string, Ref<Settings>>& AbilitiesSettings() override;
  bool AbilityIsAvailable(const std::string& id, ReferenceAbility*& ability) override;
  // The ability, if the unit has it and could use it now.
  ReferenceAbility* Available(const std::string& id);
  bool HasAbilityInBattle(const std::string& id) override;
  Settings* GetAbilitySettings(const std::string& id) override;
  bool HasAbilityEffect(const std::string& logic) override;
  void SetAbilityEffectLocal(const std::string& id, const Params& parameters) override;
  void RemoveAbilityEffectLocal(const std::string& id, const Params& parameters) override;
  void RemoveAbilityEffectReceived(const std::string& id, const Params& parameters) override;
  void AbilityVisualEffect(const std::string& ability) override;
  bool HasAura(const std::string& id) override;
  void SetAura(const std::string& abilityID, const std::string& instanceID, bool active) override;
  void CheckAuras() override;
  void ForceUseAbilityLocal(const std::string& id) override;
  void UseAbilityReceived(const std::string& id, const Params& parameters) override;
  void StopChannelingAbility(const std::string& id) override;
  bool IsInsensitive() override;
  bool IsSedated() override;
  bool IsSilentNatural() override;
  bool IsSilentForced() override;
  // The abilities controller reports through these to whoever listens to the unit.
  void SendAbilityUsed(ReferenceAbility* ability);
  void SendAbilityCounter(const std::string& id, int32_t counter);
  void SendAbilityChanged(const std::string& id, bool available);
  void SendUsages(const std::string& id, int32_t usages) override;

  // ---- Stats and speed ----

  // The stat of its grade, less the penalty, plus what abilities add.
  float GetSettingValue(SettingName name) override;
  float GradeSettingsPenaltyPercent() override;
  void ChangeAbilityPenaltyPercent(float delta) override;
  void ChangeFatiguePenaltyPercent(float delta) override;
  // A delta below its maximum is that share of the grade's stat; any other counts as it is.
  void ChangeAbilitySettings(SettingName name, Settings* settingsDelta, bool addition) override;
  Clamper* UseMultiplier() override;
  // How much each point of Mastery speeds up its work.
  void UpdateUseMultiplier(float baseMultiplier);
  float SpeedCoeffParameters() override;
  float AnimationSpeed() override;
  float ManiacsBonusMultiplier() override { return speed.maniacsBonusMultiplier; }

  // ---- Sprint, jump, floors and traces ----

  void StartSprint();
  // Metres from where the sprint began.
  float SprintDist() const { return sprintDist_; }
  void SetSprintDist(float distance) { sprintDist_ = distance; }
  // It touches something solid that is not the ground.
  bool HasNoTerrainCollision();
  void JumpDown(const engine::Vector3& target) override;
  void SetTrailAbilityCoeff(float factor) override;
  void SetTrailTrapCoeff(float factor) override;
  void UpdateTrailLength() override;
  void ForceStopBlood(bool stop) override;
  // It bleeds while it is injured, but not during a speed-up.
  void CheckBlood();

  // ---- Hits, the cage, escape and death ----

  // The unit that its last blow or aimed ability went for.
  IUnitController* LastInteractedUnit() const;
  void SetLastInteractedUnit(IUnitController* unit);
  // It has got up: by itself, or freed by an ally.
  void RespawnReceived(bool automatic);
  void Fatality() override;
  void SetActive(bool active) override;
  void EscapedLocal() override;
  bool EscapedHost() override;

  // ---- Stun, effects and traps ----

  void Stun(float time) override;
  // The stars above its head, and one of the animator's ways to reel.
  void SetStunEffect(bool active, int32_t variation);
  void PlayEffect(int32_t id, const std::string& logic) override;
  void StopEffect(const std::string& logic) override;
  // The same, with word to the other clients.
  void PlayMyEffect(int32_t id, const std::string& logic);
  void StopMyEffect(const std::string& logic);
  void PlayAbilityEffect(ReferenceAbility* ability);
  void TrapEffect(TrapLogicType type, bool on, ISettingsContainer* settings) override;
  void TrapEffectOwner(TrapLogicType type, bool on) override;
  void RevealPosition(bool reveal) override;

  // ---- Objects, alerts and the tutorial ----

  // The object in use, or none.
  IInteractive* CurrentInteractive() const;
  void SetCurrentInteractive(IInteractive* interactive);
  // None on the hunter.
  IAlertPoint* AlertFear() const;
  void SetAlertFear(IAlertPoint* alert);
  bool CanAllertInteract() override;
  void OnAlertInteract(engine::Transform* source) override;
  // A bot hears an alert, and may answer it a second later.
  void OnBotMiniGameAlert(engine::Transform* source);
  // Lets the tutorial point at the object, and keeps bots away from it.
  void SetQuestObjectId(IQuestObject* questObject, const std::string& id);
  // The swing at the brake of the mine's wagon begins, and strikes.
  void GoldBeginStrike();
  void GoldHit();

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;
  void EachFrame() override;
  void WhenCollisionBegan(const engine::Collision& collision) override;
  void WhenCollisionEnded(engine::Collider* other) override;
  void OnModelLoaded() override;
  void OnTriggerEnterReceive(engine::Collider* collider) override;
  void OnTriggerExitReceive(engine::Collider* collider) override;
  void OnStartUse(IInteractive* interactive) override;
  void OnStopUse() override;
  void OnMove() override;
  bool IsMovementBlocked() override;

 private:
  // Set-up, parts and messages.
  void InitData();
  void InitHints();
  void WireHitPoints();
  void WireBlows();
  void WireAlerts();
  void WireAnimator();
  void NameInteractives();
  void DressModel();
  bool TakeGrade();
  void StartAbilityRoutines();
  Routine InitCoroutine();
  void ReactAsOwnUnit(Message message, const Params& parameters);
  bool IsHostedBot() { return !isMine && IsLocal(); }
  bool IsPlayedBySurvivor();
  engine::Transform* ScaledModel();
  void PlayUISound(const std::string& id);
  void CountTask(const std::string& id);

  Link<IDamageProcessor> damageProcessor_;
  Link<IActor> actor_;
  Link<IHintActor> hintActor_;
  Link<IHintProcessor> hintProcessor_;
  Link<IUnitController> current_;
  Link<SoundEventsContainerMono> soundEventsContainer_;
  Link<Morvik::EffectsHelper> effectsHelper_;
  Link<engine::Transform> modelTransform_;
  Link<AnimatorEventsReceiver> animEventReceiver_;
  Ref<DataUnitSkelvane> dataUnit_;
  bool dataInited_ = false;

  // States and conditions.
  void OnConditionsChanged();
  void SetBodyLayer(const std::string& layer);
  void UpdateBodyLayer();
  void UpdateActorState();
  void CountDownBlocker();

  float blockerCustom_ = 0;               // seconds for which input stays blocked
  std::optional<int32_t> standingLayer_;  // while it lies or is caged: that of its body when it stands

  // Abilities.
  void OnMoveToCageComplete(IUnitController* victim);
  void EndAbilitiesOfMatch();

  // Stats.
  void RebuildResultSettings();
  void RecomputeUseMultiplier();

  Ref<Clamper> useBaseMultiplier_;

  // Sprint, jump, floors and traces.
  void CheckSprintDistance();
  void StartAutopilot(const engine::Vector3& target);
  Routine JumpCoroutine();
  void EndFlight();
  void EndJump();
  void CheckFloor(engine::Collider* trigger, bool entered);
  Routine FloorCoroutine(bool upstairs);
  IUnitController* ClosestHunter();
  void ShowSmell();

  engine::Vector3 sprintStartPoint_;
  float sprintDist_ = 0;
  bool doSprintTask_ = true;
  bool forceStopBlood_ = false;
  std::vector<Link<engine::Transform>> collisions_;  // what it touches now
  Link<ObjectFloorReceiver> floorReceiver_;
  Routine jumpCoroutine_;
  Routine floorChecker_;

  // Hits, the cage, escape and death.
  void OnKnockedDown();
  void OnChangeHP(Clamper* hp);
  void OnHealed(PlayerState previous);
  void OnWounded(PlayerState previous, bool dropped);
  void OnAnyChangeHP(Clamper* hp);
  void OnChangeLife(Clamper* life);
  void OnImmuneHit();
  void OnImprisoned();
  void OnDeathComplete();
  void OnSuddenDeath();
  void OnAttackBegin(IDamageProcessor* target, bool sound);
  void OnAttackProcess(IDamageProcessor* target);
  void OnAttackPreDamage(IDamageProcessor* target, bool ignoreArmor);
  void UseHitAbilities(IUnitController* victim, bool ignoreArmor);
  void OnAttackEnd(IDamageProcessor* target);
  void OnMiss(IDamageProcessor* target);
  void PlayEscapeVoice();
  void CheckLastMan(IUnitController* gone);

  float prevHP_ = 0;
  bool firsthit_ = true;
  Link<IUnitController> lastInteractedUnit_;

  // Stun, effects and traps.
  Routine StunCoroutine(float time);
  void TellEffect(const Params& payload);
  Routine StockholmCoroutine();
  Routine StockholmManiacCoroutine();
  Routine CheckEnemiesCoroutine();

  engine::Map<std::string, Link<engine::Transform>> bonusEffects_;  // by logic id
  Routine stunCoroutine_;
  Routine stockholmCoroutine_;

  // Objects, alerts and the tutorial.
  void ShowClub(bool shown);
  void OnCompleteInteraction(IInteractive* interactive);
  void OfferInspiration(IInteractive* interactive);
  void DamageCage(IInteractive* interactive);
  void ListenToAlert(IAlertPoint* alert);
  void ForgetAlerts();
  Routine BotAlertCoroutine(Link<engine::Transform> source);
  void OnTeleportBegan();
  void CheckDistanceError();
  void OnFireTrigger(const std::string& name);
  void OnCameraPoint(engine::Collider* point);
  Routine InitTutorialCoroutine();
  void OnAnimationEnd(const std::string& key, int32_t type);
  void CheckIllusionsKey();
  void SendMiniGameAnalytics();

  Link<IInteractive> currentInteractive_;
  Link<IAlertPoint> alertFear_, alertPain_, alertPosition_;
  std::vector<Link<IAlertPoint>> botMiniGameAlerts_;
  FireCircle fireCircle_;
  Routine initTutorialCoroutine_;
  bool activeDistanceError_ = false;  // since the hunter's teleport, until he comes near
  bool illusions_ = false;
  bool areNumbersNext_ = false;  // the two games of inspiration take turns
  int32_t statInteractionCount_ = 0, statInteractionSuccesses_ = 0;
  int32_t statAlertCount_ = 0, statAlertSuccesses_ = 0;
};

}  // namespace Morvik
