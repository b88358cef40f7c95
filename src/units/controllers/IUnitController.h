#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/ISender.h"
#include "core/messages/ISubscriber.h"
#include "core/routines/IUpdatable.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Event.h"
#include "engine/objects/Map.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IPerformer.h"

namespace engine {
class Dictionary;
class Transform;
}  // namespace engine

namespace Morvik {

class AnimatorSystemBase;
class Clamper;
class Data;
class DataSelectableObject;
class IActor;
class IAI;
class IBonusApplier;
class IDamageActor;
class IDamageProcessor;
class IInteractive;
class IPlayer;
class ISettingsContainer;
class IUnitInventory;
class IWeaponSwitcher;
class ReferenceAbility;
class Settings;
class SoundEventsContainerMono;
enum class ObjectControllerType : int32_t;
enum class PlayerState : int32_t;
enum class SettingName : int32_t;
enum class TrapLogicType : int32_t;
enum class UnitCondition : int32_t;

// A body that a player or a bot controls: a character, a car, a member of a crowd. All projects meet here;
// each answers what its units need.
class IUnitController : public virtual ISender,
                        public virtual ISubscriber,
                        public virtual IInterestPointAI,
                        public virtual IUpdatable,
                        public virtual IPerformer {
 public:
  // Several bases share them.
  std::string Description() override = 0;
  void SetDescription(const std::string& description) override = 0;

  // On the way to an interactive object, or busy with it.
  virtual bool InInteractionProcess() = 0;
  // Its number in the network.
  virtual int32_t ViewID() = 0;
  virtual void SetViewID(int32_t id) = 0;
  virtual float SpeedMultiplierAnimation() = 0;
  virtual void SetSpeedMultiplierAnimation(float multiplier) = 0;
  virtual float Speed() = 0;
  virtual void SetSpeed(float speed) = 0;
  // Factors on the length of the scent trail.
  virtual float TrailAbilityCoeff() = 0;
  virtual void SetTrailAbilityCoeff(float factor) = 0;
  virtual float TrailTrapCoeff() = 0;
  virtual void SetTrailTrapCoeff(float factor) = 0;
  // Playback speed of the movement animation.
  virtual float AnimationSpeed() = 0;
  virtual Clamper* SpeedClamper() = 0;
  // How fast it uses objects.
  virtual Clamper* UseMultiplier() = 0;
  virtual IUnitInventory* Inventory() = 0;
  // The brain of a bot; none for a player's unit.
  virtual IAI* AI() = 0;
  virtual void SetAI(IAI* ai) = 0;
  virtual IDamageActor* DamageActor() = 0;
  virtual IActor* Actor() = 0;
  virtual IDamageProcessor* DamageProcessor() = 0;
  virtual SoundEventsContainerMono* SoundEventsContainer() = 0;
  // Whether the controller runs, and with it the bot's brain.
  virtual bool Enabled() = 0;
  virtual void SetEnabled(bool enabled) = 0;
  // Feels no pain.
  virtual bool IsInsensitive() = 0;
  // The local player's own.
  virtual bool IsMine() = 0;
  // Run on this device: the player's own, or a bot of this client.
  virtual bool IsLocal() = 0;
  // Takes part in play.
  virtual bool IsActive() = 0;
  virtual bool IsSilenced() = 0;
  virtual void SetIsSilenced(bool silenced) = 0;
  virtual bool IsPanicking() = 0;
  // A melee hit deals it a fixed damage.
  virtual bool IsFrail() = 0;
  // Makes no noise of fear, by an ability; and can't make any at all.
  virtual bool IsSilentNatural() = 0;
  virtual bool IsSilentForced() = 0;
  virtual bool IsSedated() = 0;
  // The part of its stats that penalties take, 0 to 1.
  virtual float GradeSettingsPenaltyPercent() = 0;
  virtual engine::Transform* ModelTransform() = 0;
  // Can answer an alert.
  virtual bool CanAllertInteract() = 0;
  virtual AnimatorSystemBase* AnimatorSystem() = 0;
  virtual IBonusApplier* BonusApplier() = 0;
  // The ids of the effects that act on it.
  virtual std::vector<std::string>& AbilitiesEffects() = 0;
  virtual engine::Transform* Transform() = 0;
  virtual IWeaponSwitcher* WeaponSwitcher() = 0;
  int32_t Team() override = 0;
  // By the ability's id.
  virtual engine::Map<std::string, Ref<Settings>>& AbilitiesSettings() = 0;
  virtual ISettingsContainer* SettingsContainer() = 0;
  virtual IPlayer* Player() = 0;
  virtual void SetPlayer(IPlayer* player) = 0;
  virtual float ModelScale() = 0;
  virtual void SetModelScale(float scale) = 0;
  virtual std::vector<UnitCondition>& Conditions() = 0;
  // Once, with the unit and what caused it.
  virtual engine::Event<IUnitController*, IPerformer*>& OnDeath() = 0;
  // The speed that a hunter gains by pursuit.
  virtual float ManiacsBonusMultiplier() = 0;
  virtual void ForceStopBlood(bool stop) = 0;
  virtual float GetSettingValue(SettingName name) = 0;
  // Shows its place to the other team, or stops that.
  virtual void RevealPosition(bool reveal) = 0;
  virtual bool PlayerHasState(PlayerState state) = 0;
  virtual bool HasAura(const std::string& id) = 0;
  // Whether it has the ability, and the ability's record.
  virtual bool AbilityIsAvailable(const std::string& id, ReferenceAbility*& ability) = 0;
  // Local: on this client only; Host: and all others are told; Received: because another client said so.
  virtual void SetAbilityEffectLocal(const std::string& id, const Params& parameters) = 0;
  virtual void RemoveAbilityEffectHost(const std::string& id, const Params& parameters) = 0;
  virtual void RemoveAbilityEffectLocal(const std::string& id, const Params& parameters) = 0;
  virtual void RemoveAbilityEffectReceived(const std::string& id, const Params& parameters) = 0;
  virtual void AbilityVisualEffect(const std::string& ability) = 0;
  // Shows an effect until it is stopped under the same key.
  virtual void PlayEffect(int32_t id, const std::string& logic) = 0;
  virtual void StopEffect(const std::string& logic) = 0;
  virtual void CheckAuras() = 0;
  virtual void ChangeAbilityPenaltyPercent(float delta) = 0;
  virtual void ChangeFatiguePenaltyPercent(float delta) = 0;
  virtual void ForceUseAbilityLocal(const std::string& id) = 0;
  virtual void UseAbilityReceived(const std::string& id, const Params& parameters) = 0;
  // Its identity in the network is known.
  virtual void UpdateNet() = 0;
  // A trap starts or stops to act on it; and what its owner has of that.
  virtual void TrapEffect(TrapLogicType type, bool on, ISettingsContainer* settings) = 0;
  virtual void TrapEffectOwner(TrapLogicType type, bool on) = 0;
  // The direction in which it moves.
  virtual engine::Vector3 GetAxis() = 0;
  virtual void SetState(PlayerState state) = 0;
  virtual void UpdateTrailLength() = 0;
  virtual void SetAura(const std::string& abilityID, const std::string& instanceID, bool active) = 0;
  // It touched what an ability has left behind.
  virtual void EffectCollision(ObjectControllerType type) = 0;
  virtual void StopChannelingAbility(const std::string& id) = 0;
  // Adds to a stat, or takes away what was added.
  virtual void ChangeAbilitySettings(SettingName name, Settings* settingsDelta, bool addition) = 0;
  virtual void JumpDown(const engine::Vector3& target) = 0;
  virtual void SendUsages(const std::string& id, int32_t usages) = 0;
  // Blocks its movement for at least so many seconds.
  virtual void SetCustomBlocker(float time) = 0;
  // How it uses something, as another client says; negative: not at all.
  virtual void AnimationTypeNet(int32_t type) = 0;
  virtual void Init(bool isMine, int32_t team, DataSelectableObject* dataUnit) = 0;
  // Any of them.
  virtual bool HasCondition(const std::vector<UnitCondition>& conditions) = 0;
  virtual bool HasAbilityEffect(const std::string& abilityLogic) = 0;
  virtual Settings* GetAbilitySettings(const std::string& id) = 0;
  virtual bool HasAbilityInBattle(const std::string& id) = 0;
  virtual engine::Event<float>& OnPenaltyChanged() = 0;
  // Each with the ability's id.
  virtual engine::Event<std::string, bool>& OnAbilityAvailabilityChanged() = 0;
  virtual engine::Event<std::string, int32_t>& OnAbilityCounterChangedCallback() = 0;
  virtual engine::Event<std::string, int32_t>& OnAbilityUsagesChangedCallback() = 0;
  virtual engine::Event<std::string, ReferenceAbility*>& OnAbilityUsedCallback() = 0;
  // Whatever a project counts for the unit.
  virtual engine::Dictionary* Stats() = 0;
  virtual void SetStats(engine::Dictionary* stats) = 0;
  virtual Morvik::Data* Data() = 0;
  // The controls: sideways and forward, or under the keys 0 and 1.
  virtual void SetAxis(float x, float z) = 0;
  virtual void SetAxis(const engine::Map<int32_t, float>& axis) = 0;
  virtual void AddSubscriberToWeapons(ISubscriber* subscriber) = 0;
  virtual void SetActive(bool active) = 0;
  // It has escaped: for this client, and with word to the others. False if somebody holds it back.
  virtual void EscapedLocal() = 0;
  virtual bool EscapedHost() = 0;
  // It receives a finishing blow.
  virtual void Fatality() = 0;
  virtual void OnAlertInteract(engine::Transform* source) = 0;
  virtual void Stun(float time) = 0;
  // Starts to use an object at a speed; false when refused.
  virtual bool StartUse(IInteractive* contextObject, float k) = 0;
};

}  // namespace Morvik
