#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/physics/Collision.h"
#include "projects/hero/player/DeathType.h"
#include "projects/hero/player/HeroBounce.h"
#include "projects/hero/player/HeroDash.h"
#include "projects/hero/player/HeroInvulnerability.h"
#include "projects/hero/player/HeroPower.h"
#include "projects/hero/player/HeroSkin.h"
#include "projects/hero/player/HeroWalk.h"
#include "projects/hero/player/HeroWeapons.h"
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
class DataUnitsHero;
class ICameraController;
class IGameController;
class ILevelController;
class ReferenceName;
class ReferenceRewardUniversal;
class SoundEventsContainerMono;
class StageCheckPoint;
class StageController;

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
  int32_t bumpEffectId = 0;      // where he runs into something
  Ref<engine::SpriteRenderer> bonusSpriteRenderer;
  ReferenceGetter playerMain;            // his ReferencePlayerHero
  ReferenceGetter lastWeaponNumberLong;  // the last kind of weapon that ApplyBonus was told to remember
  std::string goldRefId = "resources.gold";
  JumpBehaviourSettings jumpSettings;
  PlayerBehaviourSettings playerSettings;
  Ref<SoundEventsContainerMono> soundsContainer;
  ReferenceGetter towerRef{ReferenceType::Towers, "towers.main"};  // its blocks give him weapons
  engine::Vector2 dropForce = {4, 4};                              // with which a lost weapon flies off

  // States of their own.
  HeroPower power{this};
  HeroBounce bounce{this};
  HeroDash dash{this};
  HeroWalk walk{this};
  HeroInvulnerability invulnerability{this};
  HeroWeapons weapons{this};
  HeroSkin skin{this};

  Morvik::StaticType StaticType() override { return StaticType::PlayerData; }
  std::string Description() override;
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;

  engine::Transform* TransformPlayer() override { return transform; }
  engine::SpriteRenderer* PlayerSkin() override { return playerSkin; }
  engine::Body2D* PlayerBody() const { return playerBody_; }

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
  // How far he has come on his stage.
  void UpdateProgress();

  // Movement.
  bool CanMove() const { return canMove_; }
  void SetCanMove(bool value);
  bool CameraCanMove() override { return cameraCamMove_; }
  void SetCameraCanMove(bool value) override { cameraCamMove_ = value; }
  bool CameraCamMove() const { return cameraCamMove_; }
  float CurrentPower() const { return power.CurrentPower(); }
  void PerformMovement() override;
  void StopMovement() { dash.StopMovement(); }
  Routine MovementDelay(float time, bool move, bool jump);

  // Hits and death.
  bool IsDead() override { return isDead_; }
  engine::Sprite* HeroDeathSprite() override { return skin.HeroDeathSprite(); }
  engine::Event<>& OnPlayerDeath() override { return onPlayerDeath_; }
  void OnHitEnemyInFront(bool isBomber) override;
  void OnHitChestInFront() override;
  void OnEnemyDidLandedOnHead() override;
  void OnEnemyDidHitWithAxe() override;
  void OnHitByBombExplosion() override;
  void OnHitByMill();
  void OnTriggeredDeathZone();
  void Die(bool withShaker, DeathType type);

  // Weapons and rewards.
  WeaponHeroType CurrentBonus() override { return weapons.CurrentBonus(); }
  ReferenceWeaponHero* CurrentWeapon() const { return weapons.CurrentWeapon(); }
  DataWeaponsHero* DataWeapons() override { return weapons.DataWeapons(); }
  void ApplyBonus(WeaponHeroType bonusType, bool fromStart) override {
    weapons.ApplyBonus(bonusType, fromStart);
  }
  void OnBonusCollidedEnemy(engine::SceneObject* enemy) override { weapons.OnBonusCollidedEnemy(enemy); }
  void DropShield() override { weapons.DropShield(); }
  void DropCurrentWeapon() override { weapons.DropWeapon(DeathType::Splash); }
  void GetReward(ReferenceRewardUniversal* reward, const engine::Vector3& position, int64_t times,
                 bool withAnimation, bool withLevelCoins);
  void AddResource(ReferenceName* resource, const engine::Vector3& position, int32_t amount,
                   bool withAnimation);

  // A line of the log, while `debug` is set.
  void Tell(std::string_view format, const Value& value = {}, const Value& second = {});
  void PlaySound(const char* name);  // at his place
  DataUnitsHero* DataUnits();
  static IGameController* GameController();
  static ICameraController* CameraController();
  static ILevelController* LevelController();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;
  void WhenCollisionBegan(const engine::Collision& collision) override { OnContact(collision); }
  void WhenCollisionStays(const engine::Collision& collision) override { OnContact(collision); }
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  void SetPhysicsData();
  void Hide();
  bool IsFirstStage();
  void OnChangeSkin();
  DataStagesHero* Stages();

  void StartBattle();
  Routine StartBattleRoutine();
  void StartFastBattle();
  Routine SwitchHero(bool show, float delay);
  void StartSwitchHero(bool show);
  Routine VictoryRoutine();
  void OnBossDie(const engine::Vector3& place);

  // Dead, or on the way to whom he has rescued: the end of that leads to the result and nowhere else.
  bool IsBeyondHarm() const { return isDead_ || isStageWon_; }
  void OnContact(const engine::Collision& collision);
  void OnDeathZone();
  void OnMill();
  void PutBack();
  void ShowBump();
  void DieTumbling(const engine::Vector2& velocity, float minSpin, float maxSpin, DeathType type);
  void ReportDeath(DeathType type);
  Routine Stop();

  void OnReward(const Params& parameters);
  // The stage counts as won from the first step to the captive, but pays when he says thanks. If the game
  // ends in between, its next start pays. -1 takes back what 1 has kept for that.
  void OweStageReward(int32_t times);

  Ref<engine::Body2D> playerBody_;
  Ref<Morvik::StageController> stageController_;
  engine::Vector3 lastRespawnPosition_;
  bool isDead_ = false;
  bool isStageWon_ = false;  // the end of the stage counts once a life
  bool canMove_ = false;     // taps move him
  bool cameraCamMove_ = false;
  engine::Event<> onPlayerDeath_;

  Routine startBattleRoutine_;
  Routine hideRoutine_;
  Routine victoryRoutine_;
  Routine stopRoutine_;

  Link<DataUnitsHero> dataUnits_;
  Link<DataStagesHero> stages_;
};

}  // namespace HERO
}  // namespace Morvik
