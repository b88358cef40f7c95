/*
 * Moves the hero by giving his body a speed for a counted number of physics steps. A tap runs two
 * routines side by side: StartMovement sets the horizontal speed and clears it at the end, while
 * StartFlying switches gravity off and then adds back the vertical speed saved from before the
 * tap. KnockBack uses the first routine alone, so his height is not held. MoveForvard spends power
 * without asking whether there is enough, so that question belongs before the call.
 */
#include "projects/hero/player/HeroDash.h"

#include <cmath>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/physics/Body2D.h"
#include "engine/scene/Client.h"
#include "projects/hero/player/GameSettingsHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/world/IGameController.h"

namespace Morvik::HERO {

using engine::Vector2;

namespace {

// A dash is timed in physics steps: then it is equally long at any frame rate.
int32_t StepsIn(float seconds) {
  // Rounds to the nearest step: 0.25 seconds at a step of 0.02 is 12.5, which gives 13.
  return static_cast<int32_t>(std::lround(seconds / engine::Client::Current().clock.StepLength()));
}

}  // namespace

HeroDash::HeroDash(PlayerHero* hero) : hero_(hero) {}

void HeroDash::MoveForvard() {
  engine::Body2D* body = hero_->PlayerBody();
  // Read before the vertical speed is zeroed below, or StartFlying would have nothing to give
  // back.
  previousVelocityY_ = body->Velocity().y;
  hero_->SetCameraCanMove(true);
  hero_->power.SpendPower();
  hero_->weapons.OnMovementActivateBonus();
  body->SetVelocity({body->Velocity().x, 0});
  hero_->bounce.StopJumping();
  // An earlier dash that is still counting would otherwise reach its end in the middle of the new
  // one and zero its speed.
  StopMovement();
  hero_->Start(StartMovement(true, false), &movementRoutine_);
  flyingRoutine_.Stop();
  hero_->Start(StartFlying(), &flyingRoutine_);
}

void HeroDash::StopMovement() {
  movementRoutine_.Stop();
  movementRoutine_ = {};
}

void HeroDash::KnockBack(bool isByBombEnemy) {
  StopMovement();
  engine::Body2D* body = hero_->PlayerBody();
  body->SetVelocity({0, body->Velocity().y});
  hero_->Start(StartMovement(false, isByBombEnemy), &movementRoutine_);
}

void HeroDash::HopAtWall() {
  if (!movingForvard_) return;
  hero_->bounce.Jump(0, 0);
  // Cleared so that touching the wall again during the same dash gives no second hop.
  movingForvard_ = false;
}

Routine HeroDash::StartMovement(bool isForvard, bool isByBombEnemy) {
  const float dash = hero_->jumpSettings.jumpSpeed;
  float change = dash;
  if (!isForvard) {
    // With a dash speed of 7 a bomb enemy changes his speed by -5 and anything else by -3.5; a
    // shield makes it 0, so he keeps the speed he has.
    const bool hasShield = hero_->CurrentBonus() == WeaponHeroType::Shield;
    change = hasShield ? 0 : isByBombEnemy ? dash / -1.4f : dash * -0.5f;
  }
  const Ref<engine::Body2D> body = hero_->PlayerBody();
  const Vector2 velocity = body->Velocity();
  if (velocity.x + dash <= hero_->playerSettings.maximumSpeed)
    body->SetVelocity({velocity.x + change, velocity.y});
  movingForvard_ = true;
  hero_->bounce.Squash(0);
  hero_->PlaySound("move");
  // A dash that leaves him standing or moving left scores nothing.
  if (body->Velocity().x > 0) UpdateScore();

  for (int32_t left = StepsIn(hero_->jumpSettings.jumpMovementDuration); left > 0; left--)
    co_await PhysicsStep();
  movingForvard_ = false;
  body->SetVelocity({0, body->Velocity().y});
  if (!hasFirstMove) {
    ExtensionsBase::Reaction(StaticType::UI, Message::Movement);
    hasFirstMove = true;
  }
  hero_->UpdateProgress();
}

// By the place where the dash begins; what is less than a point counts for the next dash.
void HeroDash::UpdateScore() {
  IGameController* game = PlayerHero::GameController();
  const float place = hero_->transform->Position().x;
  // If place times rate is 12.3 and 0.4 was left over, the sum is 12.7: 12 goes to the score and
  // 0.7 waits. A sum of zero or less returns early and leaves the remainder as it was.
  const float points = place * game->GameSettings()->movementPointsRate + accumulator_;
  if (points <= 0) return;
  const auto whole = static_cast<int64_t>(points);
  accumulator_ = points - static_cast<float>(whole);
  game->SetScore(whole);
}

// Gives back the vertical speed that he had before the tap.
Routine HeroDash::StartFlying() {
  if (hero_->walk.IsCutscene()) co_return;
  const Ref<engine::Body2D> body = hero_->PlayerBody();
  body->gravityScale = 0;
  for (int32_t left = StepsIn(hero_->jumpSettings.jumpFlightDuration); left > 0; left--)
    co_await PhysicsStep();
  // Taken from the settings and not from the body, since a tap during a flight starts this routine
  // while the body's gravity is already 0.
  body->gravityScale = hero_->playerSettings.gravityScale;
  const Vector2 velocity = body->Velocity();
  // If the sum would pass maximumJumpForce, the old speed is left out altogether, not cut down to
  // fit.
  if (velocity.y + previousVelocityY_ <= hero_->jumpSettings.maximumJumpForce)
    body->SetVelocity({velocity.x, velocity.y + previousVelocityY_});
  flyingRoutine_ = {};
}

}  // namespace Morvik::HERO
