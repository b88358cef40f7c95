/*
 * Leads the player's unit through a run: it walks to the points in targets_, fights whoever waits
 * in the block, and goes on to the next. Move calls FindEnemy when the points run out, a kill in
 * Shoot calls NextStage, and NextStage queues new points or ends the run behind the last block.
 * EndGame keeps the result while a routine slows time, then hands it to the game controller.
 * StartLevel has to come before any of this, since the generator, the camera and the controller
 * are used without checks.
 */
#include "projects/minor/krv/fight/UnitControllerKRV.h"

#include <algorithm>
#include <utility>

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/animation/Animator.h"
#include "engine/device/Input.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Pointers.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/minor/krv/fight/EnemyKRV.h"
#include "projects/minor/krv/fight/WeaponKRV.h"
#include "projects/minor/krv/run/CameraSystemKRV.h"
#include "projects/minor/krv/run/GameControllerKRV.h"
#include "projects/minor/krv/run/SimpleStageGenerator.h"
#include "ui/pages/IUI.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::KRV {

using engine::Quaternion;
using engine::Vector3;

namespace {

constexpr float slowTime = 0.25f;  // during a hint, and at the end of a run

engine::Clock& Time() { return engine::Client::Current().clock; }

}  // namespace

// Weapons

void UnitControllerKRV::Init() {
  weapons_ = ExtensionsBase::GetDatas<DataWeapons>(ReferenceType::Weapons);
  weapons_->OnChangedCollection.Remove(this, &UnitControllerKRV::OnChangeWeapons);  // from the last visit
  weapons_->OnChangedCollection.Add(this, &UnitControllerKRV::OnChangeWeapons);
  // The event tells only of later changes, so the weapon that is current now is taken by hand.
  OnChangeWeapons();
}

void UnitControllerKRV::OnChangeWeapons() {
  DataWeapon* current = weapons_->Current();
  // Changes of the collection that leave the current weapon as it is must not build it anew.
  if (!current || current == currentWeapon_) return;
  currentWeapon_ = current;
  for (WeaponKRV* weapon : std::exchange(currentWeapons_, {})) engine::Scenes::Destroy(weapon->object);
  // The right hand comes first, because CurrentWeapons returns the front of the list, and the next
  // lines ask it for the animator controller and for the second hand.
  SetWeapon(weaponContainerRight);
  if (animator) animator->SetController(CurrentWeapons()->AnimatorController());
  if (CurrentWeapons()->TwoHands()) SetWeapon(weaponContainerLeft);
}

void UnitControllerKRV::SetWeapon(engine::Transform* container) {
  auto* original = ResourcesLoader()->Load<WeaponKRV>(currentWeapon_->Reference()->Prefab());
  WeaponKRV* weapon = engine::Instantiate(original, container);
  weapon->transform->SetLocalPosition(Vector3::Zero());
  weapon->transform->SetLocalRotation(Quaternion::Identity());
  // A weapon changed in the middle of a fight has to know the enemy too.
  if (enemy_) weapon->SetEnemy(enemy_);
  currentWeapons_.push_back(weapon);
}

void UnitControllerKRV::Reload() {
  for (WeaponKRV* weapon : currentWeapons_) weapon->Reload();
  if (animator) animator->SetTrigger("Reload");
}

// From block to block

void UnitControllerKRV::StartLevel(GameControllerKRV* controller, SimpleStageGenerator* generator,
                                   CameraSystemKRV* camera) {
  gameController_ = controller;
  generator_ = generator;
  cameraSystem_ = camera;
  // NextStage raises this to 1, so the first walk leads from the end point of block 0 to the
  // player point of block 1.
  currentStageIndex_ = 0;
  currentStage_ = generator->GetStage(0);
  camera->SetTarget(transform);
  for (WeaponKRV* weapon : currentWeapons_) weapon->ammo->Refresh();
  hp->Refresh();
  speed->Refresh();  // the last run may have been left in the frame of a hit
  NextStage(true);
}

void UnitControllerKRV::LeaveRun() {
  endGameRoutine_.Stop();
  // Without a result HasEnded is false, and WhenQuitting reports nothing for a run that was left.
  result_ = KRVResult::None;
  targets_.clear();
  enemy_ = nullptr;
}

void UnitControllerKRV::NextStage(bool addEndpoint) {
  // With addEndpoint the unit first walks to the end of the old block, then to the player point of
  // the new one. ReturnEnemy passes false, as the unit is in its block already. No block at the
  // new index means that the run is won.
  currentStageIndex_++;
  if (GeneratedBlock* next = generator_->GetStage(currentStageIndex_)) {
    if (addEndpoint && currentStage_) {
      currentStage_->SetCurrent(false);
      targets_.push_back(currentStage_->Transform()->Find("Logic/EndPoint"));
      cameraSystem_->SetStopPoint(targets_.front());
    }
    currentStage_ = next;
    next->SetCurrent(true);
    SetTarget(next->Transform()->Find("Logic/PlayerPoint"));
  } else {
    EndGame(KRVResult::MissionComplete, 100);
  }
  // This and the reload also happen at the start of a run and after a restore, not just after a
  // kill.
  Start(AfterKill());
  Reload();
  if (!IsFirstRun()) return;
  Time().SetScale(1);
  UI()->Reaction(Message::TutorialCompleted, {});
}

Routine UnitControllerKRV::AfterKill() {
  co_await Seconds(0.75f);
  constexpr float silence = 0.85f;  // the share of kills without a word
  if (engine::Client::Current().random.Float(0, 1) > silence) PlaySound("happy");
}

void UnitControllerKRV::SetTarget(engine::Transform* point) {
  // Without an enemy Shoot does nothing, so the trigger is dead while the unit walks.
  enemy_ = nullptr;
  targets_.push_back(point);
  for (WeaponKRV* weapon : currentWeapons_) weapon->SetEnemy(nullptr);
  cameraSystem_->SetLookTarget(nullptr);
  UI()->Reaction(Message::PlayerReady, {});
}

void UnitControllerKRV::EachFrame() {
  Move();
  Look();
  Shoot();
}

void UnitControllerKRV::Move() {
  if (targets_.empty()) {
    if (animator) animator->SetInt("stateID", 0);
    return;
  }
  const Vector3 way = targets_.front()->Position() - transform->Position();
  // Half a metre is near enough. At the end point of the old block the camera gets the next stop
  // and turns to the enemy ahead; at the player point the list runs empty and the fight begins.
  if (way.Length() < 0.5f) {
    targets_.erase(targets_.begin());
    if (targets_.empty()) {
      if (animator) animator->SetInt("stateID", 0);
      return FindEnemy();
    }
    cameraSystem_->SetStopPoint(targets_.front());
    return SetLookTarget();
  }
  const float seconds = Time().Delta();
  if (animator) animator->SetInt("stateID", 1);
  // On a slow device he would else go past the point, and turn back for it.
  transform->Move(way.Normalized() * std::min(speed->current * seconds, way.Length()));
  transform->SetRotation(
      engine::Maths::Slerp(transform->Rotation(), Quaternion::LookRotation(way), seconds * 3));
}

// Fights

EnemyKRV* UnitControllerKRV::EnemyOfStage() const {
  engine::Transform* spawn = currentStage_->Transform()->Find("Logic/EnemySpawn");
  return spawn ? spawn->object->GetBelow<EnemyKRV>() : nullptr;
}

void UnitControllerKRV::SetLookTarget() {
  EnemyKRV* waiting = EnemyOfStage();
  cameraSystem_->SetLookTarget(waiting ? waiting->AimPoint.Get() : nullptr);
}

void UnitControllerKRV::FindEnemy() {
  if (EnemyKRV* waiting = EnemyOfStage()) {
    SetEnemy(waiting);
  } else {
    // A block without an enemy is passed through without a stop.
    NextStage(true);
  }
}

void UnitControllerKRV::SetEnemy(EnemyKRV* enemy) {
  targets_.clear();
  enemy_ = enemy;
  for (WeaponKRV* weapon : currentWeapons_) weapon->SetEnemy(enemy);
  enemy->SetTarget(this);
  cameraSystem_->SetLookTarget(enemy->AimPoint);
  UI()->Reaction(Message::PlayerReady, {enemy});
  // The first fight is in block 1 and takes tutorials[0]. Fights beyond the last hint run at
  // normal speed.
  const int32_t hint = currentStageIndex_ - 1;
  if (!IsFirstRun() || hint >= std::ssize(tutorials)) return;
  Time().SetScale(slowTime);
  UI()->Reaction(Message::TutorialStepComplete, {tutorials[hint]});
}

void UnitControllerKRV::Look() {
  // In a fight it faces the enemy at once, while on the way Move turns it gradually.
  if (enemy_)
    transform->SetRotation(Quaternion::LookRotation(enemy_->transform->Position() - transform->Position()));
}

void UnitControllerKRV::Shoot() {
  const auto& input = engine::Client::Current().Of<engine::Input>();
  // In the frame of the press both can be true; then the weapons are asked to Shoot first and to
  // Use after that.
  const bool isPulled = input.WasPressed(engine::Key::Primary), isHeld = input.IsHeld(engine::Key::Primary);
  if (!isPulled && !isHeld) return;
  if (engine::Pointers::Hit(input.PointerPosition())) return;  // a press on a button is no shot
  // The first shot may end the fight.
  if (enemy_ && isPulled) CheckShoot(false);
  if (enemy_ && isHeld) CheckShoot(true);
}

void UnitControllerKRV::CheckShoot(bool use) {
  bool hasFired = false;
  // A kill by the first weapon that leads to another block clears enemy_, so the second hand
  // doesn't fire at nobody.
  for (size_t i = 0; i < currentWeapons_.size() && enemy_; i++) {
    WeaponKRV* weapon = currentWeapons_[i];
    hasFired |= ProcessShootResult(use ? weapon->Use() : weapon->Shoot());
  }
  if (hasFired && animator) animator->SetTrigger("Attack");
}

bool UnitControllerKRV::ProcessShootResult(KRVResult result) {
  if (result == KRVResult::Kill) {
    // Has to come before NextStage, which puts the next block in currentStage_.
    currentStage_->SetCompleted(true);
    NextStage(true);
  }
  if (result == KRVResult::OutOfAmmo) EndGame(KRVResult::OutOfAmmo, Progress());
  // An empty weapon counts as fired too, so CheckShoot still plays the attack.
  return result != KRVResult::NotAvailable;
}

bool UnitControllerKRV::Damage(float damage) {
  const bool isDeadly = SimpleHPKRV::Damage(damage);
  if (VibrationSystem()) VibrationSystem()->Vibrate(isDeadly ? 300 : 70);
  return isDeadly;
}

void UnitControllerKRV::Death() {
  SimpleHPKRV::Death();
  EndGame(KRVResult::YouAreDead, Progress());
}

// The end of a run

bool UnitControllerKRV::IsFirstRun() {
  auto* won = stage.GetData<DataLong>();
  // Without a stored counter it isn't the first run, and no hints are shown.
  return won && won->Value() == 0;
}

int32_t UnitControllerKRV::Progress() const {
  // Index 1 of 10 blocks gives 100 * 2 / 10 = 20. Multiplying first keeps the whole-number
  // division from giving 0; the level must not be empty.
  return 100 * (currentStageIndex_ + 1) / static_cast<int32_t>(generator_->Level().size());
}

void UnitControllerKRV::EndGame(KRVResult result, int32_t progress) {
  if (enemy_) enemy_->SetTarget(nullptr);
  // The first end counts: a second one during the fade changes neither result nor progress. The
  // enemy has been let go by then in either case.
  if (endGameRoutine_.IsRunning()) return;
  result_ = result;
  endProgress_ = progress;
  Start(EndRoutine(), &endGameRoutine_);
}

// Whoever closes the game while the run fades out has earned its pay.
void UnitControllerKRV::WhenQuitting() {
  if (HasEnded()) gameController_->End(result_, endProgress_);
}

Routine UnitControllerKRV::EndRoutine() {
  enemy_ = nullptr;
  constexpr float step = 0.05f;  // real seconds
  // From 1 the scale falls in about eight steps to 0.2, in 0.4 real seconds. During a hint it is
  // at slowTime already, and the loop is skipped. Waits in game time would grow longer as time
  // slows.
  while (Time().Scale() > slowTime) {
    Time().SetScale(Time().Scale() - 0.1f);
    co_await RealSeconds(step);
  }
  co_await RealSeconds(1);
  // The exchange clears the result as it is handed over, so quitting later can't report the same
  // run twice.
  gameController_->End(std::exchange(result_, KRVResult::None), endProgress_);
  while (Time().Scale() < 1) {
    Time().SetScale(Time().Scale() + 0.05f);
    co_await RealSeconds(step);
  }
  // Steps of 0.05 can end slightly beside 1 through rounding.
  Time().SetScale(1);
}

void UnitControllerKRV::RestoreAmmo() {
  engine::Log::Error("RestoreAmmo!");
  for (WeaponKRV* weapon : currentWeapons_) weapon->ammo->Increment(100);
  ReturnEnemy();
}

void UnitControllerKRV::RestoreHP() {
  engine::Log::Error("RestoreHP!");
  if (animator) animator->SetTrigger("Respawn");
  // One point lifts hp off its minimum, and one strike of an enemy, which takes 1, is deadly
  // again.
  hp->Increment(1);
  ReturnEnemy();
}

void UnitControllerKRV::ReturnEnemy() {
  // Time may still be on its way back to normal, and another end must be able to begin.
  endGameRoutine_.Stop();
  Time().SetScale(1);
  // NextStage adds the 1 back: after an end in block 3 the index goes to 2 and returns to 3. Only
  // the player point is queued, so on arrival the unit finds the same enemy again, and SetTarget
  // puts that one back where it waited.
  currentStageIndex_--;
  NextStage(false);
  gameController_->ToGameMode();
}

void UnitControllerKRV::Describe(engine::Type& type) {
  type.Field("weaponContainerRight", &UnitControllerKRV::weaponContainerRight);
  type.Field("weaponContainerLeft", &UnitControllerKRV::weaponContainerLeft);
  type.Field("stage", &UnitControllerKRV::stage);
  type.Field("tutorials", &UnitControllerKRV::tutorials);
}
ENGINE_TYPE(UnitControllerKRV)

}  // namespace Morvik::KRV
