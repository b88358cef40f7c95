/*
 * Moves the hero by setting his body's velocity from routines. A tap enters through
 * PerformMovement, which spends power and starts two routines side by side: one carries the dash,
 * the other suspends gravity and then hands back the vertical speed. Contacts refill the power and
 * start a bounce, which squashes his picture and jumps at its lowest point. The routine handles
 * are shared state: one that is set keeps a second bounce or refill from starting. The last walk
 * borrows jumpForce until EndWalk returns it.
 */
#include "projects/hero/player/PlayerHero.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Client.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/player/GameSettingsHero.h"
#include "projects/hero/player/StepClock.h"
#include "projects/hero/weapons/WeaponSimpleMonoBase.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/SayTextTypeHero.h"
#include "projects/hero/world/StageController.h"
#include "projects/hero/world/Tags.h"
#include "ui/pages/Page.h"

namespace Morvik::HERO {

using engine::Vector2;
using engine::Vector3;

namespace {

double Now() { return engine::Client::Current().clock.NowExact(); }

// A dash is timed in physics steps: then it is equally long at any frame rate.
int32_t StepsIn(float seconds) {
  // Rounding matters: with a step of 0.02 seconds, 0.1 seconds makes 5 steps even if the quotient
  // comes out a hair below 5.
  return static_cast<int32_t>(std::lround(seconds / engine::Client::Current().clock.StepLength()));
}

// Whether the hero has yet to come close enough, from the left.
bool IsAhead(const engine::Transform* hero, const Vector3& place) {
  constexpr float nearEnough = 1;  // metres
  // Only the horizontal distance counts. With the place at 10 he is still on his way at 8.5, but
  // not at 9, nor once he has passed it.
  return place.x - hero->Position().x > nearEnough;
}

}  // namespace

// Forbidding only sets the flag and leaves the body moving. Allowing also ends the routine that
// would switch off the collider and the simulation, and turns both on.
void PlayerHero::SetCanMove(bool value) {
  Tell("Set can move: {0}", value);
  canMove_ = value;
  if (!value) return;
  stopRoutine_.Stop();
  if (playerBody_) playerBody_->SetSimulated(true);
  if (playerCollider) playerCollider->SetEnabled(true);
}

// Dashes

void PlayerHero::PerformMovement() {
  // The question about power can start the refill, and it comes before canMove_, so a tap can
  // start it even while he may not move.
  if (isDead_ || !HavePowerForMove() || !canMove_ || !playerBody_) return;
  // Must be read before MoveForvard, which sets the vertical speed to zero; StartFlying adds it
  // again later.
  previousVelocityY_ = playerBody_->Velocity().y;
  MoveForvard();
  StopJumping();
  flyingRoutine_.Stop();
  Start(StartFlying(), &flyingRoutine_);
}

bool PlayerHero::HavePowerForMove() {
  // Something has to be left over: at a cost of 8, a power of 8 is too little and 8.5 is enough.
  // From 100 he gets 12 dashes without a refill and is refused at 4.
  if (currentPower_ - jumpSettings.powerCostPerOneMove > 0) return true;
  // A refused tap starts the refill; the handle keeps further taps from starting a second one
  // alongside.
  if (!powerBarUpdaterRoutine_) Start(PowerBarUpdater(), &powerBarUpdaterRoutine_);
  return false;
}

void PlayerHero::MoveForvard() {
  if (isDead_) return;
  cameraCamMove_ = true;
  SpendPower();
  OnMovementActivateBonus();
  playerBody_->SetVelocity({playerBody_->Velocity().x, 0});
  // An earlier dash has to end here, or its last step would set the sideways speed to zero in the
  // middle of the new one.
  StopMovement();
  StopJumping();
  Start(StartMovement(true, false), &movementRoutine_);
}

// Serves for the dash and for being knocked back: both last equally long and both end with his
// sideways speed at zero.
Routine PlayerHero::StartMovement(bool isForvard, bool isByBombEnemy) {
  const float dash = jumpSettings.jumpSpeed;
  float change = dash;
  if (!isForvard) {
    // With a dash of 30 an ordinary blow changes his speed by -15 and a bomb by about -21.4; a
    // shield takes the whole push.
    change = currentBonus_ == WeaponHeroType::Shield ? 0 : isByBombEnemy ? dash / -1.4f : dash * -0.5f;
  }
  const Vector2 velocity = playerBody_->Velocity();
  // The full dash is tested, also for a push backwards. With 30 and a maximum of 50 he is pushed
  // at a speed of 20 but not at 25, where he keeps the speed he has.
  if (velocity.x + dash <= playerSettings.maximumSpeed)
    playerBody_->SetVelocity({velocity.x + change, velocity.y});
  movingForvard_ = true;
  SetSquash(1, 0);
  PlaySound("move");
  if (playerBody_->Velocity().x > 0) UpdateScore();

  for (int32_t left = StepsIn(jumpSettings.jumpMovementDuration); left > 0; left--) co_await PhysicsStep();
  movingForvard_ = false;
  // He stops dead sideways instead of gliding on, but keeps rising or falling.
  playerBody_->SetVelocity({0, playerBody_->Velocity().y});
  if (!hasFirstMove_) {
    ExtensionsBase::Reaction(StaticType::UI, Message::Movement);
    hasFirstMove_ = true;
  }
  UpdateProgress();
}

// During the last walk the percentage stays as it was.
void PlayerHero::UpdateProgress() {
  if (Stages() && Stages()->Current() && stageController_ && !isCutscene_)
    GameController()->SetStageProgress(stageController_->GetCompletePercent(transform->Position()));
}

// By the place where the dash begins; what is less than a point counts for the next dash.
void PlayerHero::UpdateScore() {
  IGameController* game = GameController();
  // The position measures the whole way from zero, not just this dash. At a rate of 2, a place of
  // 3.3 and nothing left over, the points are 6.6: 6 are scored and 0.6 is kept.
  const float points = transform->Position().x * game->GameSettings()->movementPointsRate + accumulator_;
  if (points <= 0) return;
  const auto whole = static_cast<int64_t>(points);
  accumulator_ = points - static_cast<float>(whole);
  game->SetScore(whole);
}

void PlayerHero::StopMovement() {
  movementRoutine_.Stop();
  movementRoutine_ = {};
}

// Gives back the vertical speed that he had before the tap.
Routine PlayerHero::StartFlying() {
  if (isCutscene_) co_return;
  playerBody_->gravityScale = 0;
  for (int32_t left = StepsIn(jumpSettings.jumpFlightDuration); left > 0; left--) co_await PhysicsStep();
  // Taken from the settings, not from a value saved at the start: a flight cut short by the next
  // tap leaves gravity at 0, and that would be saved and restored.
  playerBody_->gravityScale = playerSettings.gravityScale;
  const Vector2 velocity = playerBody_->Velocity();
  // With a limit of 15, a speed of 0 and 13 from before give 13. If he has meanwhile hopped to 13,
  // the sum of 26 is too much and he keeps 13. A fall from before the tap is given back too.
  if (velocity.y + previousVelocityY_ <= jumpSettings.maximumJumpForce)
    playerBody_->SetVelocity({velocity.x, velocity.y + previousVelocityY_});
  flyingRoutine_ = {};
}

// Power

void PlayerHero::SpendPower() {
  currentPower_ = std::max(currentPower_ - jumpSettings.powerCostPerOneMove, 0.0f);
}

void PlayerHero::SetPowerTo100(bool) { currentPower_ = 100; }

Routine PlayerHero::PowerBarUpdater() {
  constexpr float step = 0.05f;  // seconds
  co_await Seconds(0.1f);
  StepClock steps(step);
  for (int32_t due = 1; currentPower_ < 100; due = steps.Due()) {
    // The first pass counts one step, later ones as many as the clock reports. At 50 a second a
    // step gives 2.5, so an empty bar needs 40 steps. A contact that fills the bar ends the loop
    // at its next pass.
    const float gain = jumpSettings.powerBarRestoringSpeed * step * static_cast<float>(due);
    currentPower_ = std::min(currentPower_ + gain, 100.0f);
    co_await NextFrame();
  }
  // Cleared, or HavePowerForMove would take the refill for still running.
  powerBarUpdaterRoutine_ = {};
}

// Bouncing

void PlayerHero::StartJumping() {
  // A bounce under way isn't begun again, however many contacts come during it.
  if (!jumpingRoutine_) Start(StartJumpingRoutine(), &jumpingRoutine_);
}

// The handle is cleared as well, since StartJumping refuses while it is set. The picture stays as
// squashed as it was; a dash sets it straight.
void PlayerHero::StopJumping() {
  jumpingRoutine_.Stop();
  jumpingRoutine_ = {};
}

void PlayerHero::SetSquash(float scaleY, float positionY) {
  if (!playerSkin) return;
  playerSkin->transform->SetLocalScale({1, scaleY, 1});
  playerSkin->transform->SetLocalPosition({0, positionY, 0});
}

// Part 0 is his natural shape, 1 the most squashed. With 0.7 and -0.33, a part of 0.5 gives a
// height of 0.85 at -0.165.
void PlayerHero::Squash(float part) {
  SetSquash(1 + (playerSettings.endScaleY - 1) * part, playerSettings.endPositionY * part);
}

// He ducks, jumps, and stretches again in the air.
Routine PlayerHero::StartJumpingRoutine() {
  if (!canJump_) co_return;  // the handle stays set, so he bounces again only after the next tap
  constexpr float step = 0.02f;
  // Whole steps of half the delay, and one more: a delay of 0.2 gives 5 + 1 steps, so 0.12 seconds
  // for each half.
  const float half = step * (1 + std::floor(jumpSettings.jumpDelay * 0.5f / step));
  const double start = Now();
  while (Now() - start < half) {
    Squash(static_cast<float>(Now() - start) / half);
    co_await NextFrame();
  }
  // Frames seldom hit the exact end, so the loop may leave him a little short of the full squash.
  Squash(1);
  Jump(0, 0);
  // Counted from the same start as the first half, so a late frame there doesn't lengthen the
  // whole bounce.
  while (Now() - start < 2 * half) {
    Squash(2 - static_cast<float>(Now() - start) / half);
    co_await NextFrame();
  }
  Squash(0);
  jumpingRoutine_ = {};
}

void PlayerHero::Jump(float forwardForce, float upForce) {
  if (!canJump_) return;
  PlaySound("jump");
  const Vector2 velocity = playerBody_->Velocity();
  // With 13 and a limit of 15 he gets the push while he rises at 2 or less. Above that it is left
  // out, but the sound and the weapon's OnJump still come.
  if (velocity.y + jumpSettings.jumpForce <= jumpSettings.maximumJumpForce)
    playerBody_->SetVelocity(velocity + Vector2{forwardForce, jumpSettings.jumpForce + upForce});
  if (currentWeaponLogic_) currentWeaponLogic_->OnJump();
}

Routine PlayerHero::MovementDelay(float time, bool move, bool jump) {
  co_await Seconds(time);
  // Has to be set before StartJumping: a refused bounce ends at once and leaves its handle set.
  canJump_ = jump;
  SetCanMove(move);
  StartJumping();
}

// Contacts

void PlayerHero::OnContact(const engine::Collision& collision) {
  const std::string& tag = collision.collider->object->tag;
  if (tag == Tags::DEATH_ZONE_TAG) return OnDeathZone();
  if (tag == Tags::MILL_TAG) return OnMill();

  const bool isGround = tag == Tags::ISLAND_TAG || tag == Tags::TOWER_TAG || tag == Tags::FALLING_BRICKS_TAG;
  const bool isEnemy = tag == Tags::ENEMY_TAG;
  if (isGround || isEnemy || tag == Tags::CHEST_TAG) currentPower_ = 100;
  if (isEnemy) VibrationSystem()->Vibrate(100);
  // Boxes that aren't turned have normals that are exactly upright or level.
  for (const engine::ContactPoint& point : collision.points) {
    const Vector3& normal = point.normal;
    // Clearing movingForvard_ lets only one of a wall's contact points make him hop.
    if (isGround && movingForvard_ && normal.x < 0 && normal.y == 0) {  // a wall in his way: he hops
      Jump(0, 0);
      movingForvard_ = false;
    }
    if (isEnemy && normal.x == 0 && normal.y > 0) StartJumping();
  }
  if (!isEnemy) StartJumping();
}

// The walk to whom he has rescued

Routine PlayerHero::StartCatMovement(Vector3 toPosition) {
  constexpr float force = 2.5f;
  constexpr float frame = 1 / 60.0f;             // one step of his picture
  constexpr float stepsInPicture = force / 650;  // seconds of the bounce that it stands for
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Cutscene});
  // EndWalk gives the old force back; until then every Jump uses the smaller one.
  savedJumpForce_ = std::exchange(jumpSettings.jumpForce, force);
  // With a delay of 0.2 this is about 0.43 seconds for each half of a hop.
  const float half = frame * jumpSettings.jumpDelay * 0.5f / stepsInPicture;
  while (IsAhead(transform, toPosition)) {
    for (const double start = Now(); Now() - start < half && IsAhead(transform, toPosition);) {
      Squash(static_cast<float>(Now() - start) / half);
      co_await NextFrame();
    }
    Squash(1);
    // The farther the place, the longer and higher the hop: from 5 metres away it is 6, added
    // sideways and on top of the jump force.
    const float hop = toPosition.x - transform->Position().x + 1;
    Jump(hop, hop);
    for (const double start = Now(); Now() - start < half && IsAhead(transform, toPosition);) {
      Squash(1 - static_cast<float>(Now() - start) / half);
      co_await NextFrame();
    }
    Squash(0);
  }
  playerBody_->SetVelocity({0, playerBody_->Velocity().y});
  // Contacts after the walk no longer make him bounce.
  canJump_ = false;
  ExtensionsBase::Reaction(StaticType::UI, Message::Say, {SayTextTypeHero::Thanks});
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Result});
  EndWalk();
}

// The stage counts as won from the first step, so whoever closes the game on the way has earned its reward.
void PlayerHero::WhenQuitting() {
  if (!isCutscene_ || isDead_) return;
  OnReward({Stages()->SavedReward(), transform->Position(), int64_t{1}});
}

void PlayerHero::EndWalk() {
  walkRoutine_.Stop();
  isCutscene_ = false;
  // Zero means that nothing was borrowed. Without the test, a call outside a walk would leave him
  // with no jump force; the exchange makes a second call harmless to it.
  if (savedJumpForce_ > 0) jumpSettings.jumpForce = std::exchange(savedJumpForce_, 0.0f);
}

}  // namespace Morvik::HERO
