/*
 * Plays the closing walk of a stage as a chain of small hops towards a place on the right. Begin
 * raises the cutscene flag and starts the routine, which lowers jumpForce while it runs, then
 * stops him, lets him say his thanks and requests the result page. End restores jumpForce and
 * clears the flag, whether the routine finishes or is broken off from outside.
 */
#include "projects/hero/player/HeroWalk.h"

#include <utility>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/physics/Body2D.h"
#include "engine/scene/Client.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/world/SayTextTypeHero.h"
#include "ui/pages/Page.h"

namespace Morvik::HERO {

using engine::Vector3;

namespace {

constexpr float nearEnough = 1;  // metres

}  // namespace

HeroWalk::HeroWalk(PlayerHero* hero) : hero_(hero) {}

void HeroWalk::Begin(const Vector3& toPosition) {
  isCutscene_ = true;
  hero_->Start(StartCatMovement(toPosition), &walkRoutine_);
}

void HeroWalk::End() {
  walkRoutine_.Stop();
  isCutscene_ = false;
  // Zero means that nothing is saved. The exchange empties the field, so a second End can't
  // overwrite a force that was changed in between.
  if (savedJumpForce_ > 0) hero_->jumpSettings.jumpForce = std::exchange(savedJumpForce_, 0.0f);
}

bool HeroWalk::IsAhead(const Vector3& place) const {
  // Compares x alone: for a place at 10 he is ahead of it at 8.5, but no longer at 9 or anywhere
  // past it.
  return place.x - hero_->transform->Position().x > nearEnough;
}

Routine HeroWalk::StartCatMovement(Vector3 toPosition) {
  constexpr float force = 2.5f;
  constexpr float frame = 1 / 60.0f;             // one step of his picture
  constexpr float stepsInPicture = force / 650;  // seconds of the bounce that it stands for
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Cutscene});
  savedJumpForce_ = std::exchange(hero_->jumpSettings.jumpForce, force);
  // Works out at about 2.17 times jumpDelay: a delay of 0.3 makes each half of the bounce last
  // 0.65 seconds.
  const float half = frame * hero_->jumpSettings.jumpDelay * 0.5f / stepsInPicture;
  const auto& clock = engine::Client::Current().clock;
  // Remembered before the loop: if he is already close enough or past the place, he isn't moved,
  // but the thanks and the result still follow.
  const bool hasToWalk = IsAhead(toPosition);
  while (IsAhead(toPosition)) {
    // The distance is tested every frame too, so he stops ducking as soon as he is near enough.
    for (const double start = clock.NowExact(); clock.NowExact() - start < half && IsAhead(toPosition);) {
      hero_->bounce.Squash(static_cast<float>(clock.NowExact() - start) / half);
      co_await NextFrame();
    }
    hero_->bounce.Squash(1);
    // The hop shrinks as he gets closer: 6 metres away it is 7, 2 metres away it is 3, for forward
    // and upward speed alike.
    const float hop = toPosition.x - hero_->transform->Position().x + 1;
    hero_->bounce.Jump(hop, hop);
    for (const double start = clock.NowExact(); clock.NowExact() - start < half && IsAhead(toPosition);) {
      hero_->bounce.Squash(1 - static_cast<float>(clock.NowExact() - start) / half);
      co_await NextFrame();
    }
    hero_->bounce.Squash(0);
  }
  // On a slow device his last frame may have carried him into the captive.
  if (hasToWalk) {
    const Vector3 place = hero_->transform->Position();
    hero_->transform->SetPosition({toPosition.x - nearEnough, place.y, place.z});
  }
  engine::Body2D* body = hero_->PlayerBody();
  body->SetVelocity({0, body->Velocity().y});
  hero_->bounce.canJump = false;
  ExtensionsBase::Reaction(StaticType::UI, Message::Say, {SayTextTypeHero::Thanks});
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Result});
  // Comes last, because it stops the very routine that is running here.
  End();
}

}  // namespace Morvik::HERO
