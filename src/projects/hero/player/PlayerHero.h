#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/physics/Collision.h"
#include "projects/hero/data/weapons/WeaponHeroType.h"
#include "projects/hero/player/DeathType.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/player/JumpBehaviourSettings.h"
#include "projects/hero/player/PlayerBehaviourSettings.h"

namespace engine {
class Body2D;
class BoxCollider2D;
class ParticleSystem;
}  // namespace engine

namespace Morvik {

class DataStagesHero;
class DataUnitHero;
class DataUnitsHero;
class ICameraController;
class IGameController;
class ILevelController;
class ReferenceName;
class ReferenceRewardUniversal;
class ReferenceWeaponHero;
class ReferenceWeaponsHero;
class SoundEventsContainerMono;
class StageCheckPoint;
class StageController;
class WeaponSimpleMonoBase;

namespace HERO {

// The hero. He bounces by himself on whatever he lands on, and each tap makes him dash forward. What hurts
// him calls one of the operations of IPlayerHero; messages of the pages start, continue and end his runs.
class PlayerHero : public StaticBehaviour, public engine::HandlesCollisionStay, public virtual IPlayerHero {
 public:
  bool debug = false;                 // tells the log what he does
  Ref<engine::SceneObject> trailLog;  // is shown while he is in play
  int64_t respawnUndieTime = 5;       // seconds for which he can't be hurt after a continue
  Ref<engine::BoxCollider2D> playerCollider;
  Ref<engine::SpriteRenderer> playerSkin;
  std::vector<Ref<engine::SceneObject>> trails;  // by the gallery number of the skin
  Ref<engine::ParticleSystem> deathEffect;
  Ref<engine::ParticleSystem> undieEffect;  // while he can't be hurt, and at the end of that
  Ref<engine::ParticleSystem> undieEndEffect;
  int32_t showSkinEffectId = 0;  // where he appears and vanishes
  Ref<engine::SpriteRenderer> bonusSpriteRenderer;
  ReferenceGetter playerMain;            // his ReferencePlayerHero
  ReferenceGetter lastWeaponNumberLong;  // the last kind of weapon that ApplyBonus was told to remember
  std::string goldRefId = "resources.gold";
  JumpBehaviourSettings jumpSettings;
  PlayerBehaviourSettings playerSettings;
  Ref<SoundEventsContainerMono> soundsContainer;
  ReferenceGetter towerRef{ReferenceType::Towers, "towers.main"};  // its blocks give him weapons
  engine::Vector2 dropForce = {4, 4};                              // with which a lost weapon flies off

  Morvik::StaticType StaticType() override { return StaticType::PlayerData; }
  std::string Description() override;
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;

  engine::Transform* TransformPlayer() override { return transform; }
  engine::SpriteRenderer* PlayerSkin() override { return playerSkin; }

  // Whoever builds a stage sets it, before the run begins.
  Morvik::StageController* StageController() const { return stageController_; }
  void SetStageController(Morvik::StageController* controller);
  // Where he comes into play.
  const engine::Vector3& LastRespawnPosition() const { return lastRespawnPosition_; }

  // A new life, which begins hidden.
  void Initialize();
  void Respawn() { Initialize(); }
  void OnStart() { Initialize(); }
  void InitializeBattleData() { isDead_ = false; }
  void Victory();
  // Makes him visible and playable.
  void ShowHero();
  void EnableVisual(bool value);
  void EnableInput(bool value);
  void HideTrails();
  void PlayHideEffect();
  void StopHideEffect();
  void SetCheckPoint(StageCheckPoint* checkPoint);
  void SetCheckPointPosition();
  void SetStartPointPosition();

  // Movement.
  bool CanMove() const { return canMove_; }
  void SetCanMove(bool value);
  bool CanJump() const { return canJump_; }
  bool CameraCanMove() override { return cameraCamMove_; }
  void SetCameraCanMove(bool value) override { cameraCamMove_ = value; }
  bool CameraCamMove() const { return cameraCamMove_; }
  float CurrentPower() const { return currentPower_; }  // 0 to 100
  void PerformMovement() override;
  // Starts to refill the power when there is too little.
  bool HavePowerForMove();
  void MoveForvard();
  void StopMovement();
  void StartJumping();
  void StopJumping();
  void Jump(float forwardForce, float upForce);
  void SpendPower();
  void SetPowerTo100(bool fromStart);
  void GetPowerData() { SetPowerTo100(false); }
  Routine MovementDelay(float time, bool move, bool jump);

  // Hits and death.
  bool IsDead() override { return isDead_; }
  engine::Sprite* HeroDeathSprite() override { return heroDeathSprite_; }
  engine::Event<>& OnPlayerDeath() override { return onPlayerDeath_; }
  // Seconds for which only death zones can hurt him.
  int64_t TimeToUndie() const { return timeToUndie_; }
  void OnHitEnemyInFront(bool isBomber) override;
  void OnHitChestInFront() override;
  void OnEnemyDidLandedOnHead() override;
  void OnEnemyDidHitWithAxe() override;
  void OnHitByBombExplosion() override;
  void OnHitByMill();
  void OnTriggeredDeathZone();
  void DropShield() override;
  void DropCurrentWeapon() override;
  void Die(bool withShaker, DeathType type);

  // Weapons and skin.
  WeaponHeroType CurrentBonus() override { return currentBonus_; }
  ReferenceWeaponHero* CurrentWeapon() const { return currentWeapon_; }
  DataWeaponsHero* DataWeapons() override;
  DataUnitHero* CurrentUnit() const { return currentUnit_; }
  void ApplyBonus(WeaponHeroType bonusType, bool fromStart) override;
  void ActivateBonus(WeaponHeroType bonusType);
  void DeactivateCurrentBonus();
  // Back to the weapons that the tower gives.
  void ResetWeapons();
  void OnBonusCollidedEnemy(engine::SceneObject* enemy) override;
  void OnMovementActivateBonus();
  // Tells the player which weapon he has got.
  void ShowInformer();
  void GetReward(ReferenceRewardUniversal* reward, const engine::Vector3& position, int64_t times,
                 bool withAnimation, bool withLevelCoins);
  void AddResource(ReferenceName* resource, const engine::Vector3& position, int32_t amount,
                   bool withAnimation);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;
  void WhenQuitting() override;
  void WhenCollisionBegan(const engine::Collision& collision) override { OnContact(collision); }
  void WhenCollisionStays(const engine::Collision& collision) override { OnContact(collision); }
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  // A line of the log, while `debug` is set.
  void Tell(std::string_view format, const Value& value = {}, const Value& second = {});
  void PlaySound(const char* name);  // at his place
  void SetPhysicsData();
  void Hide();
  bool IsFirstStage();

  void StartBattle();
  Routine StartBattleRoutine();
  void StartFastBattle();
  Routine SwitchHero(bool show, float delay);
  void StartSwitchHero(bool show);
  Routine VictoryRoutine();
  void OnBossDie(const engine::Vector3& place);

  Routine StartMovement(bool isForvard, bool isByBombEnemy);
  Routine StartFlying();
  Routine StartJumpingRoutine();
  Routine PowerBarUpdater();
  Routine StartCatMovement(engine::Vector3 toPosition);
  void UpdateScore();
  void UpdateProgress();
  void OnContact(const engine::Collision& collision);
  void EndWalk();
  void SetSquash(float scaleY, float positionY);
  void Squash(float part);  // from 0 to 1, where he ducks most

  // Dead, or on the way to whom he has rescued: the end of that leads to the result and nowhere else.
  bool IsBeyondHarm() const { return isDead_ || isStageWon_; }
  void StartKnockBack(bool isByBombEnemy);
  void DieTumbling(const engine::Vector2& velocity, float minSpin, float maxSpin, DeathType type);
  void SetCollider(const engine::Vector2& offset, const engine::Vector2& size);
  void PutBack();
  void OnDeathZone();
  void OnMill();
  void DropWeapon(DeathType type);
  void ShowDeath(DeathType type);
  void ReportDeath(DeathType type);
  Routine Stop();
  Routine UndieTimer(int64_t time);
  void EndUndie();

  void SetBonusVisual(WeaponHeroType type);
  void RemoveWeaponObject();
  void OnChangeWeapons();
  void OnChangeSkin();
  void UpdateLight();
  void SetTrail(int64_t number);
  void OnSetWeapon(const std::vector<int64_t>& tiers);
  void OnReward(const Params& parameters);

  DataUnitsHero* DataUnits();
  ReferenceWeaponsHero* Weapons();
  DataStagesHero* Stages();
  static IGameController* GameController();
  static ICameraController* CameraController();
  static ILevelController* LevelController();

  Ref<engine::Body2D> playerBody_;
  Ref<Morvik::StageController> stageController_;
  engine::Vector3 lastRespawnPosition_;

  bool isDead_ = false;
  bool canMove_ = false;  // taps move him
  bool canJump_ = false;
  bool isCutscene_ = false;     // he walks to whom he has rescued
  bool isStageWon_ = false;     // the end of the stage counts once a life
  bool movingForvard_ = false;  // in a dash
  bool hasFirstMove_ = false;   // since the last start
  bool cameraCamMove_ = false;
  float currentPower_ = 0;
  float previousVelocityY_ = 0;  // before the last tap
  float accumulator_ = 0;        // of the score
  float savedJumpForce_ = 0;     // during the walk
  int64_t timeToUndie_ = 0;

  Ref<engine::SceneObject> currentTrail_;
  Ref<engine::SceneObject> light_;
  Ref<engine::Sprite> heroDeathSprite_;
  WeaponHeroType currentBonus_ = WeaponHeroType::None;
  Ref<ReferenceWeaponHero> currentWeapon_;
  Ref<WeaponSimpleMonoBase> currentWeaponLogic_;
  Ref<DataUnitHero> currentUnit_;
  engine::Event<> onPlayerDeath_;

  // The last routine of each kind. A handle that is still set keeps the next one from starting: see where
  // each is cleared.
  Routine jumpingRoutine_;
  Routine flyingRoutine_;
  Routine movementRoutine_;
  Routine undieTimer_;
  Routine powerBarUpdaterRoutine_;
  Routine startBattleRoutine_;
  Routine hideRoutine_;
  Routine victoryRoutine_;
  Routine walkRoutine_;
  Routine stopRoutine_;

  Link<DataUnitsHero> dataUnits_;
  Link<DataWeaponsHero> dataWeapons_;
  Link<ReferenceWeaponsHero> weapons_;
  Link<DataStagesHero> stages_;
};

}  // namespace HERO
}  // namespace Morvik
