#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"
#include "engine/objects/Params.h"
#include "engine/scene/Routine.h"

namespace engine {
class Transform;
struct Vector3;
}  // namespace engine

namespace Morvik {

class IActor;
class IBuffInfo;
class IDamageProcessor;
class ISettingsContainer;
class Settings;
enum class PlayerState : int32_t;
enum class SettingName : int32_t;
enum class UnitCondition : int32_t;

// A unit as the target of bonuses and abilities.
class IBonusActor : public virtual engine::Interface {
 public:
  // The player of this device controls it.
  virtual bool IsMine() = 0;
  // Its number in the network.
  virtual int32_t ViewID() = 0;
  virtual engine::Transform* Transform() = 0;
  virtual IDamageProcessor* DamageProcessor() = 0;
  virtual IActor* Actor() = 0;
  virtual ISettingsContainer* SettingsContainer() = 0;
  virtual bool IsCrippled() = 0;
  virtual bool PlayerHasState(PlayerState state) = 0;
  virtual void PlaySound(const std::string& id) = 0;
  // The effect of a bonus starts and ends; what it does is the unit's matter.
  virtual void EndBonus(const std::string& type, const Params& parameters) = 0;
  virtual void BeginBonus(const std::string& type, const Params& parameters) = 0;
  // Adds to a stat, or takes away what was added.
  virtual void ChangeAbilitySettings(SettingName name, Settings* settingsDelta, bool addition) = 0;
  // The icon of a buff for the player of the unit; none for other units.
  virtual IBuffInfo* ActivateBuff(const std::string& id, bool activate, bool negative) = 0;
  virtual void StopSpeedUpCoroutine() = 0;
  virtual void SpeedUp(float newPercent, float duration, const std::string& buff, bool fastFade) = 0;
  virtual void UpdateUseMultiplier(float baseMultiplier) = 0;
  virtual void ResetPursuit() = 0;
  // Shows how much of an ability is left or gathered.
  virtual void SendAbilityCounter(const std::string& id, int32_t counter) = 0;
  // Where the unit walks by itself.
  virtual void SetAutoTarget(const engine::Vector3& point) = 0;
  // Runs a routine for as long as the unit lives. The handle is also stored before the first part runs.
  virtual Routine StartRoutine(Routine routine, Routine* handle = nullptr) = 0;
  virtual void StopRoutine(const Routine& routine) = 0;
  virtual bool HasAbilityEffect(const std::string& abilityLogic) = 0;
  virtual void SetAbilityEffectLocal(const std::string& id, const Params& parameters) = 0;
  virtual void AddCondition(UnitCondition condition) = 0;
  virtual void RemoveCondition(UnitCondition condition) = 0;
};

}  // namespace Morvik
