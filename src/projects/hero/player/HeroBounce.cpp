/*
 * Makes the hero bounce: he is squashed, jumps at the deepest point and straightens again.
 * StartJumping runs this as a routine on the hero and does nothing while the handle is set. The
 * routine clears the handle at its end, StopJumping before that.
 */
#include "projects/hero/player/HeroBounce.h"

#include <cmath>

#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/physics/Body2D.h"
#include "engine/scene/Client.h"
#include "projects/hero/player/PlayerHero.h"

namespace Morvik::HERO {

HeroBounce::HeroBounce(PlayerHero* hero) : hero_(hero) {}

void HeroBounce::StartJumping() {
  if (!jumpingRoutine_) hero_->Start(StartJumpingRoutine(), &jumpingRoutine_);
}

void HeroBounce::StopJumping() {
  jumpingRoutine_.Stop();
  jumpingRoutine_ = {};
}

Routine HeroBounce::StartJumpingRoutine() {
  if (!canJump) co_return;  // the handle stays set, so he bounces again only after the next tap
  constexpr float step = 0.02f;
  // Half the delay, cut to whole steps, plus one step: 0.25 gives 0.125, so 6 steps and one more,
  // 0.14 seconds. The added step keeps a delay of 0 from dividing by zero below.
  const float half = step * (1 + std::floor(hero_->jumpSettings.jumpDelay * 0.5f / step));
  const auto& clock = engine::Client::Current().clock;
  const double start = clock.NowExact();
  while (clock.NowExact() - start < half) {
    Squash(static_cast<float>(clock.NowExact() - start) / half);
    co_await NextFrame();
  }
  // A frame seldom falls exactly on the half, so the full squash is set before the jump.
  Squash(1);
  Jump(0, 0);
  while (clock.NowExact() - start < 2 * half) {
    Squash(2 - static_cast<float>(clock.NowExact() - start) / half);
    co_await NextFrame();
  }
  Squash(0);
  jumpingRoutine_ = {};
}

void HeroBounce::Jump(float forwardForce, float upForce) {
  // Asked again, because canJump may have changed during the squash.
  if (!canJump) return;
  hero_->PlaySound("jump");
  engine::Body2D* body = hero_->PlayerBody();
  const JumpBehaviourSettings& settings = hero_->jumpSettings;
  const engine::Vector2 velocity = body->Velocity();
  // With a jumpForce of 10 and a maximum of 15, a hero falling at -4 leaves at 6, while one rising
  // at 6 gets no push. The upForce isn't part of this test.
  if (velocity.y + settings.jumpForce <= settings.maximumJumpForce)
    body->SetVelocity(velocity + engine::Vector2{forwardForce, settings.jumpForce + upForce});
  hero_->weapons.OnJump();
}

void HeroBounce::Squash(float part) {
  if (!hero_->playerSkin) return;
  const PlayerBehaviourSettings& settings = hero_->playerSettings;
  engine::Transform* picture = hero_->playerSkin->transform;
  // With an endScaleY of 0.8, half a squash gives a height of 0.9.
  picture->SetLocalScale({1, 1 + (settings.endScaleY - 1) * part, 1});
  picture->SetLocalPosition({0, settings.endPositionY * part, 0});
}

}  // namespace Morvik::HERO
