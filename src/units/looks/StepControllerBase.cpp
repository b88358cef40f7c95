/*
 * Turns step calls into a sound and a print. Step passes through SndStep, which drops a repeated
 * foot, and then DrawStep, which fetches an effect at the foot's place and sets its look and its
 * timer. Hit points feed in from the side: their callback changes the colour and the factor that
 * later prints use.
 */
#include "units/looks/StepControllerBase.h"

#include <utility>

#include "combat/health/IDamageProcessor.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/IEffects.h"
#include "media/effects/PutIntoPullByTimer.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void StepControllerBase::WhenStarted() {
  if (!container) container = object->Get<SoundEventsContainerMono>();
  // Keeps a source that was given through Init before the start.
  if (!damageProcessor_) Init(object->GetBelow<IDamageProcessor>());
}

void StepControllerBase::Init(IDamageProcessor* damageProcessor) {
  // Null leaves the present source in place.
  if (!damageProcessor) return;
  // Otherwise the former unit would go on changing the colour of these prints.
  if (damageProcessor_) damageProcessor_->OnChangeHPCallback().Remove(this, &StepControllerBase::OnChangeHP);
  damageProcessor_ = damageProcessor;
  damageProcessor->OnChangeHPCallback().Add(this, &StepControllerBase::OnChangeHP);
}

void StepControllerBase::OnChangeHP(Clamper* hp) {
  color = hp->Peaked() ? normalColor : injuredColor;
  // Goes into Duration: 4 seconds become 8 while the ability factor is 1.
  coeffHP_ = hp->Peaked() ? 1 : 2;
}

void StepControllerBase::Step(int32_t step) {
  if (SndStep(step)) DrawStep(step);
}

bool StepControllerBase::SndStep(int32_t step) {
  // Stores the new step and compares the old one in one go. It starts at -1, so a first step 0
  // counts.
  if (std::exchange(old_, step) == step) return false;
  SoundStep();
  return true;
}

void StepControllerBase::SoundStep() {
  if (container) container->Play("footstep", {"concrete", transform, transform->Position()});
}

void StepControllerBase::DrawStep(int32_t step) {
  IGameManager* game = OptionalServices::GameManager();
  // Having no game manager does not stop the print.
  if (!drawSteps || (game && game->CheatBuild())) return;
  // The cast makes a negative step too large, so it ends as no foot, like one past the list.
  engine::Transform* foot = static_cast<size_t>(step) < points.size() ? points[step].Get() : nullptr;
  engine::Transform* effect =
      foot && Effects() ? Effects()->Play(effectId, foot->Position(), foot->Rotation()) : nullptr;
  if (!effect) return;

  // There is one handle for the setup, so one still waiting is ended before the next begins.
  setStepSettingsCoroutine_.Stop();
  if (auto* print = effect->object->Get<engine::ParticleSystem>())
    Start(SetStepSettings(print), &setStepSettingsCoroutine_);
  auto* timer = effect->object->Get<PutIntoPullByTimer>();
  if (!timer) return engine::Log::Error("STEP ERROR", this);
  // The same Duration as for the particles, so that the timer fits the life of the print.
  timer->SetTimer(Duration());
  timer->id = effectId;
}

Routine StepControllerBase::SetStepSettings(Ref<engine::ParticleSystem> print) {
  print->Stop();
  co_await FrameEnd();
  // The particle system may have gone during the wait for the end of the frame.
  if (!print) co_return;
  print->startColor = color;
  print->startLifetime = print->duration = Duration();
  print->startSize = startSize;
  print->Play();
}

void StepControllerBase::Describe(engine::Type& type) {
  type.Field("points", &StepControllerBase::points);
  type.Field("effectId", &StepControllerBase::effectId);
  type.Field("color", &StepControllerBase::color);
  type.Field("duration", &StepControllerBase::duration);
  type.Field("startSize", &StepControllerBase::startSize);
  type.Field("container", &StepControllerBase::container);
  type.Field("drawSteps", &StepControllerBase::drawSteps);
  type.Field("normalColor", &StepControllerBase::normalColor);
  type.Field("injuredColor", &StepControllerBase::injuredColor);
  type.Method("Step", &StepControllerBase::Step);
  type.Method("SndStep", &StepControllerBase::SndStep);
}
ENGINE_TYPE(StepControllerBase)

}  // namespace Morvik
