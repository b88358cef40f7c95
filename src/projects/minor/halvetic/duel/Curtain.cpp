/*
 * Opens and closes a curtain by the messages of the match's master. The waiting phase restores it;
 * the game phase, or a timer below preDelay while still waiting, plays the opening. With an
 * animator both only set its state, and without one Falling moves the transform frame by frame and
 * Restore undoes that.
 */
#include "projects/minor/halvetic/duel/Curtain.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "world/rules/GamePhase.h"

namespace Morvik::Duel {

namespace {

constexpr auto waiting = static_cast<int32_t>(GamePhase::WaitingForStart);
constexpr auto playing = static_cast<int32_t>(GamePhase::Game);

}  // namespace

std::string Curtain::Description() { return object->name; }

void Curtain::SetDescription(const std::string& description) { object->name = description; }

void Curtain::WhenStarted() {
  // Restore returns the curtain here, so the place is stored before the first message can arrive.
  startPosition_ = transform->Position();
  ExtensionsBase::AddSubscriber(StaticType::Master, this);
}

void Curtain::Reaction(Message message, const Params& parameters) {
  const auto phase = parameters.Get<int32_t>();
  if (message == Message::GamePhase) {
    if (phase == waiting) Restore();
    if (phase == playing) Play();
  } else if (message == Message::Timer) {
    // With a preDelay of 3, the curtain stays at 3 seconds left and opens at 2.9.
    if (parameters.Get<float>() < preDelay && phase == waiting) Play();
  }
}

void Curtain::Play() { animator ? animator->SetInt("State", 1) : Fall(); }

void Curtain::Restore() {
  if (animator) return animator->SetInt("State", 0);
  // A fall still running would go on lowering the curtain from its restored place.
  falling_.Stop();
  transform->SetPosition(startPosition_);
}

// The timer asks for it several times.
void Curtain::Fall() {
  // Two routines at once would each move the curtain in the same frame and double its speed.
  if (!falling_.IsRunning()) Start(Falling(), &falling_);
}

Routine Curtain::Falling() {
  co_await engine::Seconds(1);
  const engine::Vector3 from = transform->Position();
  // Measured from where the fall began, after the pause of one second. At speed 5 and distance 10
  // it takes about 2 seconds and may overshoot by less than one frame's step.
  while (from.DistanceTo(transform->Position()) < distance) {
    const float step = speed * engine::Client::Current().clock.Delta();
    transform->SetPosition(transform->Position() - transform->Up() * step);
    co_await engine::FrameEnd();
  }
}

void Curtain::Describe(engine::Type& type) {
  type.Field("animator", &Curtain::animator);
  type.Field("preDelay", &Curtain::preDelay);
  type.Field("speed", &Curtain::speed);
  type.Field("distance", &Curtain::distance);
  type.Method("Fall", &Curtain::Fall);
}
ENGINE_TYPE(Curtain)

}  // namespace Morvik::Duel
