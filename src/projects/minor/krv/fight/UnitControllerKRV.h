#pragma once

#include <vector>

#include "data/references/ReferenceGetter.h"
#include "projects/minor/krv/fight/SimpleHPKRV.h"
#include "projects/minor/krv/fight/SimpleTutor.h"
#include "projects/minor/krv/run/KRVResult.h"

namespace Morvik {
class DataWeapon;
class DataWeapons;
class GeneratedBlock;
class SimpleStageGenerator;
}  // namespace Morvik

namespace Morvik::KRV {

class CameraSystemKRV;
class EnemyKRV;
class GameControllerKRV;
class WeaponKRV;

// The player's unit. It walks from block to block by itself and stands for each fight; the player pulls the
// trigger.
class UnitControllerKRV : public SimpleHPKRV {
 public:
  Ref<engine::Transform> weaponContainerRight;  // its hands
  Ref<engine::Transform> weaponContainerLeft;
  ReferenceGetter stage{ReferenceType::Longs, "longs.game.battles"};  // 0 in the first run, which has hints
  std::vector<Ref<SimpleTutor>> tutorials;                            // one for each block behind the first

  // None before it has a weapon.
  WeaponKRV* CurrentWeapons() const {
    return currentWeapons_.empty() ? nullptr : currentWeapons_.front().Get();
  }
  EnemyKRV* Enemy() const { return enemy_; }
  // The run is over, and its result about to come.
  bool HasEnded() const { return result_ != KRVResult::None; }

  // In the hangar: takes the player's current weapon, now and whenever that changes.
  void Init();
  void StartLevel(GameControllerKRV* controller, SimpleStageGenerator* generator, CameraSystemKRV* camera);
  // Forgets the corridor, and the end of the run if that has begun.
  void LeaveRun();
  // The run goes on where it ended.
  void RestoreAmmo();
  void RestoreHP();

  bool Damage(float damage) override;
  void Death() override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  void WhenQuitting() override;

 private:
  void OnChangeWeapons();
  void SetWeapon(engine::Transform* container);

  void NextStage(bool addEndpoint);
  void SetTarget(engine::Transform* point);
  void SetEnemy(EnemyKRV* enemy);
  void SetLookTarget();
  void FindEnemy();
  // The one who waits in the block, or none.
  EnemyKRV* EnemyOfStage() const;
  void Move();
  void Look();
  void Shoot();
  void CheckShoot(bool use);
  bool ProcessShootResult(KRVResult result);
  void Reload();
  Routine AfterKill();

  bool IsFirstRun();
  int32_t Progress() const;  // percent
  void EndGame(KRVResult result, int32_t progress);
  Routine EndRoutine();
  void ReturnEnemy();

  std::vector<Ref<engine::Transform>> targets_;  // to walk to, one after another
  std::vector<Ref<WeaponKRV>> currentWeapons_;   // one, or one in each hand
  Ref<EnemyKRV> enemy_;                          // in a fight
  Ref<SimpleStageGenerator> generator_;
  Ref<GeneratedBlock> currentStage_;
  int32_t currentStageIndex_ = 0;
  Ref<CameraSystemKRV> cameraSystem_;
  Ref<GameControllerKRV> gameController_;
  Link<DataWeapons> weapons_;
  Link<DataWeapon> currentWeapon_;  // which it holds
  Routine endGameRoutine_;
  KRVResult result_ = KRVResult::None;  // of a run that has ended, until the game controller knows it
  int32_t endProgress_ = 0;             // and how far it came
};

}  // namespace Morvik::KRV
