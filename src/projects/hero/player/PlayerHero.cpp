/*
 * Steers the hero through a run and ties his helpers for skin, weapons, dash, bounce, power, walk
 * and invulnerability together. Reaction turns the game's messages into calls. Initialize brings
 * him to a clean, hidden and motionless state; StartBattle puts him at his checkpoint, and
 * ShowHero sets him free, at once or after an effect. Victory hides him, moves him to the menu and
 * sends Reload, which comes back to Initialize. The routine handles are shared, so that a new
 * phase can cut short what an older one left running.
 */
#include "projects/hero/player/PlayerHero.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Client.h"
#include "media/effects/IEffects.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/hero/data/profile/ReferencePlayerHero.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/world/ICameraController.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/ILevelController.h"
#include "projects/hero/world/StageCheckPoint.h"
#include "projects/hero/world/StageController.h"
#include "ui/pages/Page.h"

namespace Morvik::HERO {

using engine::Vector3;

std::string PlayerHero::Description() { return "[Player] " + object->name; }

void PlayerHero::Tell(std::string_view format, const Value& value, const Value& second) {
  if (debug) DebugTools::Log(this, DebugSubject::PROG, format, value, second);
}

IGameController* PlayerHero::GameController() { return OptionalServices::GameManager<IGameController>(); }
ICameraController* PlayerHero::CameraController() {
  return OptionalServices::MainCamera<ICameraController>();
}
ILevelController* PlayerHero::LevelController() {
  return OptionalServices::ScenesManager<ILevelController>();
}

DataUnitsHero* PlayerHero::DataUnits() {
  // Kept once found; while there is nothing, each call asks again.
  if (!dataUnits_) dataUnits_ = ExtensionsBase::GetDatas<DataUnitsHero>(ReferenceType::Units);
  return dataUnits_;
}

DataStagesHero* PlayerHero::Stages() {
  if (!stages_) stages_ = ExtensionsBase::GetDatas<DataStagesHero>(ReferenceType::Stages);
  return stages_;
}

bool PlayerHero::IsFirstStage() {
  DataStagesHero* stages = Stages();
  // Without stage data he counts as being in the first stage, where most hits only put him back.
  return !stages || stages->CurrentStage() < 1;
}

void PlayerHero::SetStageController(Morvik::StageController* controller) { stageController_ = controller; }

// Lifecycle

void PlayerHero::WhenCreated() {
  SetPhysicsData();
  StaticBehaviour::WhenCreated();
}

void PlayerHero::SetPhysicsData() {
  if (auto* reference = playerMain.GetRef<ReferencePlayerHero>()) {
    // The profile's values replace those set on the object.
    jumpSettings.jumpSpeed = reference->jumpSpeed;
    jumpSettings.jumpMovementDuration = reference->jumpMovementDuration;
    // The body is looked up only when there is a profile reference, so playerBody_ can be null and
    // is tested elsewhere.
    playerBody_ = object->Get<engine::Body2D>();
    if (playerBody_) {
      // Also takes back the gravity of 10 that Die gives him, since Initialize comes through here.
      playerBody_->gravityScale = playerSettings.gravityScale;
      playerBody_->linearDrag = playerSettings.linearDrag;
    }
  }
  cameraCamMove_ = false;
}

void PlayerHero::WhenStarted() {
  // Removed first, so that he isn't subscribed twice if he is started again.
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  Initialize();
  // Initialize has already fetched the current unit; from here on changes are reported.
  if (DataUnitsHero* units = DataUnits()) units->OnChangedCollection.Add(this, &PlayerHero::OnChangeSkin);
}

void PlayerHero::WhenDestroyed() {
  StaticBehaviour::WhenDestroyed();
  // Uses the kept pointer rather than DataUnits(), which could start a new lookup while he is
  // being torn down.
  if (dataUnits_) dataUnits_->OnChangedCollection.Remove(this, &PlayerHero::OnChangeSkin);
  weapons.SetDataWeapons(nullptr);
}

// Can be called at any point of a run, alive or dead, and leaves him hidden and out of the
// simulation until ShowHero.
void PlayerHero::Initialize() {
  Tell("Initialize");
  // These would otherwise go on after the reset and show, hide or switch off the new hero.
  startBattleRoutine_.Stop();
  hideRoutine_.Stop();
  victoryRoutine_.Stop();
  stopRoutine_.Stop();
  bounce.StopJumping();  // or one that he was refused while he lay dead would keep him from the next ones
  walk.End();
  invulnerability.End();
  isStageWon_ = false;

  weapons.DeactivateCurrentBonus();
  isDead_ = false;
  power.SetPowerTo100(true);
  // The unit has to be known before the weapons are reset and applied, because they come from it.
  OnChangeSkin();
  skin.ShowAlive();
  ExtensionMethods::SafeSetGOstate(deathEffect, false);
  bounce.Squash(0);
  IGameController* game = GameController();
  // After a respawn the run goes on, so he keeps the weapons he had.
  if (game && !game->AfterRespawn()) weapons.ResetWeapons();
  // His hands were emptied above; this fills them again from the collection.
  weapons.ApplyCurrent();

  SetPhysicsData();
  dash.ForgetVelocity();
  if (playerBody_) {
    // DieTumbling let him rotate, so he is locked again, set upright and robbed of his spin and
    // speed.
    playerBody_->freezesRotation = true;
    playerBody_->SetRotation(0);
    playerBody_->SetAngularVelocity(0);
    playerBody_->SetVelocity({});
    playerBody_->SetSimulated(false);  // until he is shown
  }
  EnableVisual(false);
}

void PlayerHero::Hide() {
  ExtensionMethods::SafeSetGOstate(deathEffect, false);
  HideTrails();
  startBattleRoutine_.Stop();
  // VictoryRoutine waits for this routine, so it must not be cut off while a victory runs.
  if (!victoryRoutine_.IsRunning()) hideRoutine_.Stop();
  EnableVisual(false);
  EnableInput(false);
  weapons.DeactivateCurrentBonus();
  // EnableInput(false) leaves the simulation running, so it is switched off separately.
  if (playerBody_) playerBody_->SetSimulated(false);
}

// Messages

void PlayerHero::Reaction(Message message, const Params& parameters) {
  StaticBehaviour::Reaction(message, parameters);
  switch (message) {
    case Message::ProfileLoaded:
      skin.SetCurrentUnit(nullptr);  // its weapons may be other records now
      Initialize();
      break;
    case Message::Result:
      Victory();
      break;
    case Message::ToBattle:
      StartBattle();
      break;
    case Message::ToHangar:
      weapons.ResetWeapons();
      dash.hasFirstMove = false;
      ExtensionMethods::SafeSetGOstate(deathEffect, false);
      GameController()->SetSessionSpawnedCoins(0);
      GameController()->SetScore(0);
      break;
    case Message::SetPage:
      if (const Page page = parameters.Get<Page>(); page == Page::Main || page == Page::Base) Hide();
      break;
    case Message::SetWeapon:
      // A message without a list of tiers is ignored; an empty list still gives him a weapon.
      if (parameters.Count<std::vector<int64_t>>())
        weapons.OnSetWeapon(parameters.Get<std::vector<int64_t>>());
      break;
    case Message::RespawnRequest:
      Tell("Respawn Request!");
      Initialize();
      // Has to follow Initialize, which ends any invulnerability.
      invulnerability.Begin(respawnUndieTime);
      break;
    case Message::Reload:
      Initialize();
      break;
    case Message::ItemClick:
      weapons.OnItemClick(parameters.Get<DataWeaponHero>());
      break;
    case Message::Reward:
      OnReward(parameters);
      break;
    case Message::BossDie:
      OnBossDie(parameters.Get<Vector3>());
      break;
    default:
      break;
  }
}

// The last island sends it with each contact.
void PlayerHero::OnBossDie(const Vector3& place) {
  if (isStageWon_ || isDead_) return;
  // Stays set until Initialize, so further contacts with the last island don't complete the stage
  // again.
  isStageWon_ = true;
  // Only dashes are forbidden; unlike EnableInput, this leaves bounce.canJump as it is.
  SetCanMove(false);
  Stages()->StageComplete(GameController()->LoopStage());
  // The reward is entered as owed before the walk begins; OnReward takes the entry back when it
  // pays the box.
  OweStageReward(1);
  walk.Begin(place);
}

// Start and end of a run

void PlayerHero::StartBattle() {
  if (isDead_) Initialize();
  // A new run begins with reset weapons at the stage's first checkpoint. After a respawn both stay
  // as they were, and so does the last place he reached.
  if (!GameController()->AfterRespawn()) {
    weapons.ResetWeapons();
    if (stageController_ && stageController_->StartCheckPoint())
      SetCheckPoint(stageController_->StartCheckPoint());
  }
  ExtensionMethods::SafeSetGOstate(deathEffect, false);
  dash.hasFirstMove = false;
  startBattleRoutine_.Stop();
  hideRoutine_.Stop();
  // The first stage does without the camera's move and the appearance.
  if (IsFirstStage()) return StartFastBattle();
  Start(StartBattleRoutine(), &startBattleRoutine_);
}

Routine PlayerHero::StartBattleRoutine() {
  EnableVisual(false);
  // Before the camera starts, since it heads for the place where his transform is now.
  SetCheckPointPosition();
  Routine move = CameraController()->CameraMove(transform->Position(), 0.5f, -1, true);
  co_await move;
  StartSwitchHero(true);
  // StartSwitchHero has just put its routine into this handle. The copy keeps hold of it, even if
  // the handle is given another one meanwhile.
  Routine appearance = hideRoutine_;
  co_await appearance;
  // He is already free during the second half of the effect, so a dash made then is not remembered
  // as his first.
  dash.hasFirstMove = false;
}

void PlayerHero::StartFastBattle() {
  SetCheckPointPosition();
  dash.hasFirstMove = false;
  ShowHero();
}

void PlayerHero::ShowHero() {
  Tell("ShowHero");
  // Brings back the simulation and the collider, which Initialize or a death had switched off.
  SetCanMove(true);
  // Must precede StartJumping, because a bounce that is refused can block the next ones.
  bounce.canJump = true;
  if (playerBody_) playerBody_->freezesRotation = true;
  bounce.StartJumping();
  skin.EnableTrails(true);
  EnableVisual(true);
}

void PlayerHero::StartSwitchHero(bool show) {
  hideRoutine_.Stop();
  Start(SwitchHero(show, 0), &hideRoutine_);
  PlaySound("respawn");
}

// Hides or shows him in the middle of an effect that takes 0.7 seconds, so the change falls at
// 0.35. Input is off from the start; ShowHero gives it back, and without show it stays off.
Routine PlayerHero::SwitchHero(bool show, float delay) {
  constexpr float halfTime = 0.35f;  // of the effect
  Tell("HideHero: {0};  delay {1}", show, delay);
  HideTrails();
  PlayHideEffect();
  EnableInput(false);
  co_await Seconds(halfTime);
  EnableVisual(false);
  if (show) ShowHero();
  co_await Seconds(halfTime);
  StopHideEffect();
}

void PlayerHero::Victory() {
  // A second Result while the victory is still running is ignored.
  if (!victoryRoutine_.IsRunning()) Start(VictoryRoutine(), &victoryRoutine_);
}

Routine PlayerHero::VictoryRoutine() {
  VibrationSystem()->Vibrate(100);
  // A second's pause, then 0.7 seconds to vanish; only then are the menu and the hero moved, so he
  // isn't seen jumping there.
  co_await Seconds(1);
  StartSwitchHero(false);
  Routine disappearance = hideRoutine_;
  co_await disappearance;

  LevelController()->MoveMenuToEnd(true);
  // The camera's target is read from his transform below, so he has to be moved first.
  LevelController()->MoveHeroToMenu();
  ICameraController* camera = CameraController();
  Routine move = camera->CameraMove(transform->Position(), 0.5f, camera->CalculatedOrtographicSize(), false);
  co_await move;
  // The coins are cleared before Reload sets everything up anew.
  GameController()->SetSessionSpawnedCoins(0);
  ExtensionsBase::Reaction(StaticType::UI, Message::Reload);
  engine::Client::Current().clock.SetScale(1);
}

// Only notes the place and doesn't move him. It also clears the mark of a respawn, so the callers
// must have read that before.
void PlayerHero::SetCheckPoint(StageCheckPoint* checkPoint) {
  GameController()->SetAfterRespawn(false);
  lastRespawnPosition_ = checkPoint->Position();
}

void PlayerHero::SetCheckPointPosition() {
  // The checkpoint's depth is dropped: he is placed at z = 0.
  transform->SetPosition({lastRespawnPosition_.x, lastRespawnPosition_.y, 0});
  UpdateProgress();
}

void PlayerHero::SetStartPointPosition() {
  if (stageController_) transform->SetPosition(stageController_->StartCheckPoint()->Position());
}

void PlayerHero::UpdateProgress() {
  // The cutscene's walk doesn't change the percentage.
  if (Stages() && Stages()->Current() && stageController_ && !walk.IsCutscene())
    GameController()->SetStageProgress(stageController_->GetCompletePercent(transform->Position()));
}

// Movement

void PlayerHero::SetCanMove(bool value) {
  Tell("Set can move: {0}", value);
  canMove_ = value;
  if (!value) return;
  // Stop may still be waiting to switch off his collider or body, and it would do so in the middle
  // of the new life.
  stopRoutine_.Stop();
  if (playerBody_) playerBody_->SetSimulated(true);
  if (playerCollider) playerCollider->SetEnabled(true);
}

void PlayerHero::PerformMovement() {
  // Lack of power is asked about before canMove_, so both refusals leave the dash untouched, but
  // only the second comes after that question.
  if (isDead_ || !power.HavePowerForMove() || !canMove_ || !playerBody_) return;
  dash.MoveForvard();
}

Routine PlayerHero::MovementDelay(float time, bool move, bool jump) {
  co_await Seconds(time);
  // Both permissions are set before the bounce begins, since it may be refused without them.
  bounce.canJump = jump;
  SetCanMove(move);
  bounce.StartJumping();
}

// Looks

void PlayerHero::OnChangeSkin() {
  DataUnitHero* unit = DataUnits() ? DataUnits()->Current() : nullptr;
  // This is why ProfileLoaded clears the skin's unit first: the same unit would otherwise be
  // skipped and its old weapons kept.
  if (!unit || unit == skin.CurrentUnit()) return;
  skin.SetCurrentUnit(unit);
  weapons.SetDataWeapons(unit->Weapons());
}

void PlayerHero::EnableVisual(bool value) {
  Tell("EnableVisual: {0}", value);
  skin.EnableVisual(value);
  weapons.EnableVisual(value);
  invulnerability.EnableVisual(value);
}

// Dashes and bounces are switched together. Through SetCanMove, true also puts him back into the
// simulation.
void PlayerHero::EnableInput(bool value) {
  SetCanMove(value);
  bounce.canJump = value;
}

void PlayerHero::HideTrails() {
  Tell("HideTrails");
  skin.EnableTrails(false);
}

void PlayerHero::PlayHideEffect() {
  constexpr float feet = 0.85f;  // metres below his middle
  Tell("PlayHideEffect: {0}", true);
  // Taken from where he stands now; the effect doesn't get his transform, only this place.
  const Vector3 place = transform->Position() + Vector3::Down() * feet;
  // Play can give nothing back, and then there is nothing to enlarge.
  if (engine::Transform* effect = Effects()->Play(showSkinEffectId, place, engine::Quaternion::Identity())) {
    effect->SetLocalScale({4, 4, 4});
    effect->object->SetLayer(0, true);
  }
  ExtensionMethods::SafeSetGOstate(deathEffect, false);
}

void PlayerHero::StopHideEffect() { Tell("StopHideEffect"); }

void PlayerHero::PlaySound(const char* name) {
  if (soundsContainer) soundsContainer->Play(name, {transform->Position()});
}

// The two settings objects are registered as whole fields; their own numbers are described by
// their own classes.
void PlayerHero::Describe(engine::Type& type) {
  type.Field("debug", &PlayerHero::debug);
  type.Field("trailLog", &PlayerHero::trailLog);
  type.Field("respawnUndieTime", &PlayerHero::respawnUndieTime);
  type.Field("playerCollider", &PlayerHero::playerCollider);
  type.Field("playerSkin", &PlayerHero::playerSkin);
  type.Field("trails", &PlayerHero::trails);
  type.Field("deathEffect", &PlayerHero::deathEffect);
  type.Field("undieEffect", &PlayerHero::undieEffect);
  type.Field("undieEndEffect", &PlayerHero::undieEndEffect);
  type.Field("showSkinEffectId", &PlayerHero::showSkinEffectId);
  type.Field("bumpEffectId", &PlayerHero::bumpEffectId);
  type.Field("bonusSpriteRenderer", &PlayerHero::bonusSpriteRenderer);
  type.Field("playerMain", &PlayerHero::playerMain);
  type.Field("lastWeaponNumberLong", &PlayerHero::lastWeaponNumberLong);
  type.Field("goldRefId", &PlayerHero::goldRefId);
  type.Field("jumpSettings", &PlayerHero::jumpSettings);
  type.Field("playerSettings", &PlayerHero::playerSettings);
  type.Field("soundsContainer", &PlayerHero::soundsContainer);
  type.Field("towerRef", &PlayerHero::towerRef);
  type.Field("dropForce", &PlayerHero::dropForce);
}
ENGINE_TYPE(PlayerHero)

}  // namespace Morvik::HERO
