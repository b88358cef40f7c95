#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "economy/bonuses/IBonusActor.h"
#include "units/controllers/IColliderInfo.h"

namespace engine {
class Renderer;
}

namespace Morvik {

namespace BOTS {
class AIBrask;
}

class AnimationCloner;
class Attacker;
class BonusCrowd;
class CustomizerCrowd;
class GradeModel;
class ICrashable;
class PlayerCrowd;
class SettingsContainer;
class TopDownPController;
class UnitGift;

// Stands on all that a crowd can touch: people, gifts, bonuses and obstacles. It knows their parts, owns the
// model of a person, and lets the bonuses of a crowd act on it.
class ColliderInfo : public BehaviourBase, public virtual IBonusActor, public virtual IColliderInfo {
 public:
  bool isGift = false;
  bool isBonus = false;
  bool isCrash = false;
  bool isCar = false;
  std::vector<Ref<engine::Collider>> colliders;

  // Finds its parts and registers. Again whenever something about them has changed.
  void Init();

  bool IsGift() const { return isGift; }
  bool IsBonus() const { return isBonus; }
  bool IsCrash() const { return isCrash; }
  bool IsCar() const { return isCar; }
  UnitGift* Gift() const;
  BonusCrowd* Bonus() const;
  ICrashable* Crashable() const;
  const std::vector<Ref<engine::Collider>>& Colliders() const { return colliders; }

  // The one under which it is registered; of a person his attack sphere.
  engine::Collider* Collider() override { return collider_; }
  void SetCollider(engine::Collider* collider);
  Morvik::Attacker* Attacker() const;
  void SetAttacker(Morvik::Attacker* attacker);
  TopDownPController* PController() const;
  void SetPController(TopDownPController* controller);
  // None for the local player's leader.
  BOTS::AIBrask* AI() const;
  void SetAI(BOTS::AIBrask* ai);
  // The crowd of a leader.
  PlayerCrowd* Player() const;
  void SetPlayer(PlayerCrowd* player);
  void SetSettingsContainer(Morvik::SettingsContainer* stats);
  // The stats; as a bonus actor it has none.
  Morvik::SettingsContainer* Stats() const;
  // Made beyond the pool. He brings nobody along when he is recruited.
  bool Spawned() const { return spawned_; }
  void SetSpawned(bool spawned) { spawned_ = spawned; }

  // The visible person, an object of its own, and its parts. Made when first asked for.
  engine::SceneObject* Model();
  Morvik::GradeModel* GradeModel();
  engine::Renderer* Renderer();
  CustomizerCrowd* Customizer();
  AnimationCloner* Cloner();
  void SetCloner(AnimationCloner* cloner);

  // As the target of bonuses.
  void BeginBonus(const std::string& type, const Params& parameters) override;
  void EndBonus(const std::string& type, const Params& parameters) override;
  Routine StartRoutine(Routine routine, Routine* handle) override;
  void StopRoutine(const Routine& routine) override { routine.Stop(); }
  int32_t ViewID() override { return 0; }
  bool IsCrippled() override { return false; }
  bool HasAbilityEffect(const std::string&) override { return false; }
  void ResetPursuit() override {}
  void SetMoveBlockerAction(bool) {}

  // Crowds have no abilities. These raise NotImplemented.
  bool IsMine() override;
  engine::Transform* Transform() override;
  IDamageProcessor* DamageProcessor() override;
  IActor* Actor() override;
  ISettingsContainer* SettingsContainer() override;
  bool PlayerHasState(PlayerState state) override;
  void PlaySound(const std::string& id) override;
  void ChangeAbilitySettings(SettingName name, Settings* settingsDelta, bool addition) override;
  IBuffInfo* ActivateBuff(const std::string& id, bool activate, bool negative) override;
  void StopSpeedUpCoroutine() override;
  void SpeedUp(float newPercent, float duration, const std::string& buff, bool fastFade) override;
  void UpdateUseMultiplier(float baseMultiplier) override;
  void SendAbilityCounter(const std::string& id, int32_t counter) override;
  void SetAutoTarget(const engine::Vector3& point) override;
  void SetAbilityEffectLocal(const std::string& id, const Params& parameters) override;
  void AddCondition(UnitCondition condition) override;
  void RemoveCondition(UnitCondition condition) override;
  Settings* GetAbilityClonedSettings(const std::string& id);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { Init(); }
  void WhenDestroyed() override;

 private:
  Ref<engine::Collider> collider_;
  Ref<UnitGift> gift_;
  Ref<BonusCrowd> bonus_;
  Ref<ICrashable> crashable_;
  Ref<Morvik::Attacker> attacker_;
  Ref<TopDownPController> pController_;
  Link<BOTS::AIBrask> ai_;
  Ref<PlayerCrowd> player_;
  Ref<Morvik::SettingsContainer> stats_;
  Ref<engine::SceneObject> model_;
  Ref<Morvik::GradeModel> gradeModel_;
  Ref<engine::Renderer> renderer_;
  Ref<CustomizerCrowd> customizer_;
  Ref<AnimationCloner> cloner_;
  bool spawned_ = false;
};

}  // namespace Morvik
