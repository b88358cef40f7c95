#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "economy/bonuses/IBonusActor.h"
#include "engine/objects/Map.h"
#include "units/controllers/IAbilitiesController.h"

namespace Morvik {

class AnimatorSystemBase;
class BonusApplierSV;
class DataUnitSkelvane;
class IAbilityInBattle;
class IAlertPoint;
class ICage;
class IDamageActor;
class IPlayer;
class IUnitController;
class MoveToCage;
class ObjectController;
class SkinSimpleManager;
class SoundEventsContainerMono;
class SoundGetter;
class TimeBonusLogic;
class UnitControllerSkelvane;
class UnitInventory;
enum class AbilityAnimationType : int32_t;
enum class Corner : int32_t;
enum class NetEvent : uint8_t;
enum class ObjectControllerType : int32_t;

// The abilities and items of one unit in a hunt, and the effects and auras that others put on it.
//
// A use begins on the client that hosts the unit and is then repeated on every other one, so each step says
// for itself where it applies: on the own unit (IsMine), where the unit is hosted (IsLocal), or on every
// copy. A use starts the ability's logic in the bonus applier, which calls BeginBonus and EndBonus here and
// puts effects on its target. Abilities and auras go by the id of the ability; effects, channeling and
// coroutines by that of its logic. Each section below has a source file of its own.
class AbilitiesController : public BehaviourBase,
                            public virtual IAbilitiesController,
                            public virtual IBonusActor {
 public:
  // The unit hands these over. The first two accompany the own unit's active abilities.
  Ref<SoundGetter> soundAbilitySurvivors, soundAbilityManiacs;
  Ref<SoundGetter> soundAbilityMemoriesIn, soundAbilityMemoriesOut, soundAbilityMemoriesStrike;
  Ref<MoveToCage> moveToCageMine;  // left out, the one among its children
  Ref<SoundGetter> soundNotificationMoney;

  AbilitiesController();
  static void Describe(engine::Type& type);

  // ---- What the unit holds ----

  // Adds the character's abilities at the player's level and the items of the inventory.
  void Init(UnitControllerSkelvane* unitController, DataUnitSkelvane* dataUnit, IPlayer* player);
  // One that it holds already has its usages refilled.
  void AddAbility(const std::string& id, ReferenceAbility* reference, int32_t grade) override;
  void RemoveAbility(const std::string& id) override;
  bool HasAbilityInBattle(const std::string& id) override;
  // Both are none for an ability that it doesn't hold.
  IAbilityInBattle* GetAbilityInBattle(const std::string& id);
  Settings* GetAbilitySettings(const std::string& id) override;
  engine::Map<std::string, Ref<IAbilityInBattle>>& AbilitiesInBattle() { return abilitiesInBattle_; }
  void SetAbilitiesInBattle(const engine::Map<std::string, Ref<IAbilityInBattle>>& abilities);
  void ActivateItem(const std::string& id, bool activate) override;
  IBonusApplier* BonusApplier() override;
  // Ends the logic early if it is active.
  void StopBonus(const std::string& id, const Params& parameters = {});
  // Refused while another coroutine is recorded under the id.
  void AddAbilityCoroutine(const std::string& id, Routine routine) override;
  engine::Map<std::string, Routine>& AbilitiesCoroutines() { return abilitiesCoroutines_; }

  // ---- The unit, as the logics see it: all of this is passed on ----

  bool IsMine() override;
  bool IsLocal();
  bool IsBusy() override;
  bool IsPanicking();
  // Injured, and not on painkillers.
  bool IsCrippled() override;
  int32_t ViewID() override;
  int32_t Team();
  IPlayer* Player();
  bool PlayerHasState(PlayerState state) override;
  engine::Transform* Transform() override;
  IDamageProcessor* DamageProcessor() override;
  IDamageActor* DamageActor();
  IActor* Actor() override;
  ISettingsContainer* SettingsContainer() override;
  AnimatorSystemBase* AnimatorSystem();
  SoundEventsContainerMono* SoundEventsContainer();
  IAlertPoint* AlertFear();
  IUnitController* LastInteractedUnit();
  void SetLastInteractedUnit(IUnitController* unit);
  void AddCondition(UnitCondition condition) override;
  void RemoveCondition(UnitCondition condition) override;
  void SetCustomBlocker(float time);
  void SetAutoTarget(const engine::Vector3& point) override;
  void ChangeAbilitySettings(SettingName name, Settings* settingsDelta, bool addition) override;
  void ChangeAbilityPenaltyPercent(float delta);
  void SpeedUp(float newPercent, float duration, const std::string& buff, bool fastFade) override;
  void StopSpeedUpCoroutine() override;
  void UpdateUseMultiplier(float baseMultiplier) override;
  void ResetPursuit() override;
  IBuffInfo* ActivateBuff(const std::string& id, bool activate, bool negative) override;
  void SendAbilityCounter(const std::string& id, int32_t counter) override;
  void PlaySound(const std::string& id) override;
  void PlayAbilityEffect(ReferenceAbility* ability);
  void StopMyEffect(const std::string& logic);
  void SetStunEffect(bool active, int32_t variation);
  void Fatality();
  // Whether the unit's footprints are drawn.
  void DrawSteps(bool draw);
  Routine StartRoutine(Routine routine, Routine* handle = nullptr) override;
  void StopRoutine(const Routine& routine) override;

  // ---- Availability and use ----

  // Whether it can be used now; a change is reported to the unit. `ability` is set whenever the unit holds
  // it.
  bool AbilityIsAvailable(const std::string& id, ReferenceAbility*& ability) override;
  // The same answer, with nothing reported.
  bool CheckAbilityAvailability(const std::string& id);
  // Checks all abilities at once; and from now on every tenth of a second.
  void CheckAbilitiesAvailabilityForce();
  void RestartAbilitiesAvailablityCoroutine();
  // Whether a use of it has a target, whose view id the event AbilityTriggered carries after the user's. The
  // target is the unit's LastInteractedUnit, except that frighten finds its own.
  static bool IsAimed(const std::string& id);
  void UseAbilityHost(ReferenceAbility* ability, AbilityMode mode) override;
  // With the payload of AbilityTriggered, followed by the target's unit if the ability is aimed.
  void UseAbilityReceived(const std::string& id, const Params& parameters);
  // What every client does for a use.
  void UseAbilityLocal(ReferenceAbility* ability, const Params& parameters);
  // Uses it, for all clients, if it is available.
  void ForceUseAbilityLocal(const std::string& id);
  // Spends one use of an item without running its logic.
  void ForceUseItem(const std::string& id);
  // All of them, with word to the other clients; and one logic, on this client.
  void StopChannelingAbilities();
  void StopChannelingAbility(const std::string& id);
  // The sprint and the other abilities that make a survivor run.
  void StopSurvivorSpeedBonuses();

  // ---- What a logic does to its own user ----

  void BeginBonus(const std::string& type, const Params& parameters) override;
  void EndBonus(const std::string& type, const Params& parameters) override;
  // Gives a trap, puddle or cloud of this unit the damage or the poison of its abilities.
  void ArmEffectObject(ObjectController* effect);

  // ---- Effects on this unit ----

  void SetAbilityEffectLocal(const std::string& id, const Params& parameters) override;
  // Takes its steps even if the effect is not on the unit.
  void RemoveAbilityEffectLocal(const std::string& id, const Params& parameters);
  bool HasAbilityEffect(const std::string& abilityLogic) override;
  std::vector<std::string>& AbilitiesEffects() { return abilitiesEffects_; }
  // For each effect, a copy of the stats with which it came.
  engine::Map<std::string, Ref<Settings>>& AbilitiesSettings() { return abilitiesSettings_; }
  // Shows what an ability does to this unit: so far, a fit of the infection.
  void AbilityVisualEffect(const std::string& ability);

  // ---- Auras ----

  // The aura of another unit begins or ceases to reach this one. `instanceID` tells its uses apart.
  void SetAura(const std::string& abilityID, const std::string& instanceID, bool active);
  bool HasAura(const std::string& id);
  // Spreads its own auras, and shows the buffs of those that reach it.
  void CheckAuras();
  void ApplyAuraOnTeam(const std::string& id, int32_t team);
  // That use of an aura will not stun this unit again.
  void SetImmuneToBonus(const std::string& bonusID);

  // ---- Results of mini-games ----

  void MiniGameCageResult(bool success);
  void MiniGameLockpicksSuccess(bool success);
  void MiniGameInspirationResult(bool success);
  void MiniGameCloudSuccess(int32_t successes);
  // `step` is the footprint at which it was played, or none.
  void MiniGamePursuitSuccess(bool success, engine::Transform* step);
  // After a second the unit stands at a free point in that corner of the map.
  Routine TeleportCoroutine(Corner corner);

  // ---- Bots. The unit starts these where it hosts one. ----

  // Uses whatever fits the moment, twice a second.
  Routine CheckBotAbilities();
  Routine SimulateBotMiniGameCage(Ref<ReferenceAbility> ability);
  Routine SimulateBotMiniGameInspiration(Ref<ReferenceAbility> ability);
  Routine SimulateBotTeleport();

  // ---- Coroutines of the user of an ability ----

  // For AddAbilityCoroutine under "items.painkiller". An ally's pills need no animation.
  Routine AbilityCoroutinePainkiller(Ref<Settings> settings, bool skipAnimation);
  // These three last for the match, and the unit starts them where it is hosted: the hunter's breath (under
  // "settings.MGAmbre"), his clouds, and the survivor's watch (under "settings.fromTheCorner_main").
  Routine AbilityCoroutineAmbre();
  Routine AbilityCoroutineCloud();
  Routine AbilityCoroutineFromTheCorner();

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  // The pause between two checks of availability, of auras and of timed effects, in seconds.
  static constexpr float tick = 0.1f;

  // What the unit holds.
  void AddCharacterAbilities(DataUnitSkelvane* dataUnit, int64_t level);
  void ApplyItemExtras(const std::string& id, TimeBonusLogic* logic);
  void RevealOnMap(Settings* pda);
  void CollectMoney(TimeBonusLogic* logic);
  void PutOnArmor(ReferenceAbility* armor);
  void TakeOffArmor();
  void OnAbilityCooldown(const std::string& id);
  // Made on demand.
  TimeBonusLogic* Logic(const std::string& id);
  // Stops the coroutine under the id, if there is one, and forgets it.
  void StopAbilityCoroutine(const std::string& id);
  void Pose(AbilityAnimationType pose);
  IUnitController* ClosestUnit(int32_t team);

  Link<UnitControllerSkelvane> unitController_;
  Link<UnitInventory> unitInventory_;
  Link<SkinSimpleManager> skinManager_;
  Ref<BonusApplierSV> bonusApplier_;
  engine::Map<std::string, Ref<IAbilityInBattle>> abilitiesInBattle_;
  std::vector<std::string> abilitiesID_;  // in the order of their addition
  engine::Map<std::string, Routine> abilitiesCoroutines_;
  std::vector<Ref<Settings>> armorBonuses_;  // what each body armour has added to its Agility

  // Availability and use.
  // The ability if it can be used now, else none.
  ReferenceAbility* Available(const std::string& id);
  bool UpdateAvailability(const std::string& id);
  bool MeetsOwnRule(const std::string& id, ReferenceAbility* ability);
  bool HasHandsFree();
  bool IsWalking();
  float SurvivorDistance();
  bool IsAloneWithCage();
  ICage* MyCage();
  Routine CheckAbilitiesAvailabilityCoroutine(std::vector<std::string> ids);
  void UseFrighten(ReferenceAbility* ability, uint8_t mode);
  void UseAimed(ReferenceAbility* ability, uint8_t mode);
  void SendToOthers(NetEvent event, const Params& payload);
  void StopSprint();

  std::vector<std::string> channelingAbilities_;  // by logic id
  Routine abilitiesAvailabilityCoroutine_;

  // What a logic does to its own user.
  // The coroutine that is all that such a logic does to its user; none for the other logics.
  Routine UserCoroutine(const std::string& type, Settings* settings);
  void TakeUserStep(const std::string& type, Settings* settings);
  void BeginVomit();
  void BeginFrighten();
  void BeginMonkery(Settings* settings);
  void EndMonkery();
  // Leaves the object at the point of the model that is meant for such things.
  void SpawnInFront(ObjectControllerType type);

  // Effects on this unit.
  void ApplyEffect(const std::string& id, Settings* settings, const Params& parameters);
  void ApplyFavorite(Settings* settings);
  void ApplySedative(Settings* settings);
  void ApplyInfection(Settings* settings, int32_t count);
  void ApplyNomadYellow(Settings* settings);
  void ApplyClub(Settings* settings);
  void ApplyFrighten(Settings* settings);
  void SetBoost(Settings* settings, bool on);
  void SetPainless(bool on);
  void SetMuzzled(bool on, float patience);
  void BeginStun(const std::string& id, float seconds);
  void EndStun();
  // The Stage of the sedative that acts on it; 0 without one.
  float SedativeStage();
  void SetEffectDuration(const std::string& id, float seconds);
  Routine CheckEffectsTimer();
  void CountDownEffects();

  std::vector<std::string> abilitiesEffects_;
  engine::Map<std::string, Ref<Settings>> abilitiesSettings_;
  engine::Map<std::string, float> effectDuration_;  // seconds left of the timed effects
  Routine effectsTimer_;                            // runs while there are any
  int32_t infectionlevel_ = 0;                      // fits still to come
  Routine nomadCoroutine_;

  // Auras.
  Routine CheckAurasCoroutine();
  bool AuraReaches(ReferenceAbility* aura, IUnitController* unit);
  std::string AuraInstance(ReferenceAbility* aura);
  void WithdrawAura(const std::string& id);
  float DistanceTo(IUnitController* unit);
  // No wall stands between this unit and the other.
  bool HasClearLineTo(IUnitController* unit);

  std::vector<std::string> aurasFromMe_;
  std::vector<std::string> aurasOnMe_;  // once for each unit whose aura it is
  engine::Map<std::string, std::vector<Link<IUnitController>>> affectedByAurasFromMe_;
  std::vector<std::string> immuneToBonusID_;

  // Mini-games and bots.
  void ReportCageAttempt(ICage* cage, bool success);
  void DamageProperty(ICage* cage);
  int32_t CountEscape(const std::string& logic);
  bool BotWants(const std::string& id);
  bool BotWantsToGetUp();
  static float DrawRespawnNumber();
  float HunterDistance();
  void UseAsBot(ReferenceAbility* ability);

  float abilityRespawnNumber_;  // a carried bot breaks free when so many seconds of the way are left

  // Coroutines of the user of an ability.
  Routine AbilityCoroutineAdrenaline(Ref<Settings> settings);
  Routine AbilityCoroutineBeer(Ref<Settings> settings);
  Routine AbilityCoroutineClub(Ref<Settings> settings);
  Routine AbilityCoroutineEavesdrop(Ref<Settings> settings);
  Routine AbilityCoroutineMonkery(float delta);
  Routine AbilityCoroutineSedative(Ref<Settings> settings);
  Routine AbilityCoroutineTrap(Ref<Settings> settings);
  Routine AbilityCoroutineOwnBlood();
  Routine SwallowPills();
  // Keeps the item's effect and its buff on the unit for the time that its stats say.
  Routine RunDrug(std::string item, std::string buffId, Ref<Settings> settings, Params effect);
  void StopEavesdropping();
  void SendHitThroughArmor(float damage);
  static float FrameTime();

  Link<IUnitController> eavesdropped_;

  // Coroutines that last for the match.
  bool IsSteering();
  void Exhale(Settings* ambre);
  // Those that the unit has on the map, whichever client made them.
  std::vector<Link<ObjectController>> FindClouds();
  void DisperseClouds(float spread, float delay);
  engine::Vector3 DrawCloudPoint(float spread);
  bool HasCloudNear(const engine::Vector3& point, float spacing);
  std::vector<Link<IUnitController>> AllUnits();
  void WatchForSurprise(ReferenceAbility* ability, IUnitController* unit, float& hiddenTime);

  float dyspneaTime_ = 0;  // seconds of walking until the hunter has to breathe out
  std::vector<Link<ObjectController>> clouds_;

  // Coroutines of the unit on which an effect acts.
  Routine AbilityCoroutineFromTheCornerEffect(Ref<Settings> settings, float delay);
  Routine AbilityCoroutineHeadStrike(Ref<Settings> settings);
  Routine AbilityCoroutineInfection(Ref<Settings> settings, int32_t count);
  Routine AbilityCoroutineMemories(Ref<Settings> settings, bool memoriesStrike);
  Routine AbilityCoroutineNomadYellow(Ref<Settings> settings);
  Routine EffectCoroutineNomad();
  bool IsGettingOut();
  void Cough(float seconds);
  void EndMemories(bool strike);
};

}  // namespace Morvik
