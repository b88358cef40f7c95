/*
 * Writes a unit's requests into animator parameters and turns its root. Init takes the animator
 * and the root from the system, which must not be null and which later runs the speed routine. The
 * setters skip a missing animator, so simple requests need no check.
 */
#include "units/animation/strategies/AnimatorLogic.h"

#include "units/animation/AnimatorSystemBase.h"
#include "units/animation/Turning.h"

namespace Morvik {

namespace {

constexpr engine::Animator::Key inputMagnitude = "InputMagnitude", sprintFactor = "SprintFactor";

}  // namespace

void AnimatorLogic::Init(AnimatorSystemBase* animatorSystemBase, const Params& parameters) {
  animatorSystemBase_ = animatorSystemBase;
  animator_ = animatorSystemBase->Animator();
  root_ = animatorSystemBase->Root();
  angularSpeed_ = parameters.Get<float>();
}

void AnimatorLogic::Aim(const engine::Vector3& point) {
  if (root_) Turning::Face(root_, point, quickTurn);
}

void AnimatorLogic::Move(const engine::Vector3&, float speed) {
  if (!animator_ || !animatorSystemBase_) return;
  SetFloat(sprintFactor, speed > 0.9f ? 1 : 0);
  // Speeds that come during a wait are dropped. If 0.4 is followed by 0.8 within the four frames,
  // 0.4 is written, and only the next Move with 0.8 starts its wait.
  if (speedCoroutine_.IsRunning() || animator_->GetFloat(inputMagnitude) == speed) return;
  animatorSystemBase_->Start(SampleSpeed(speed), &speedCoroutine_);
}

Routine AnimatorLogic::SampleSpeed(float speed) {
  for (int32_t i = 0; i < 4; i++) co_await FrameEnd();
  SetFloat(inputMagnitude, speed);
}

void AnimatorLogic::Cough(bool value) {
  SetBool("Cough", value);
  if (value) SetInt("CoughType", 1);
}

void AnimatorLogic::SetBool(Key parameter, bool value) {
  if (animator_) animator_->SetBool(parameter, value);
}

void AnimatorLogic::SetInt(Key parameter, int32_t value) {
  if (animator_) animator_->SetInt(parameter, value);
}

void AnimatorLogic::SetFloat(Key parameter, float value) {
  if (animator_) animator_->SetFloat(parameter, value);
}

void AnimatorLogic::SetTrigger(Key parameter) {
  if (animator_) animator_->SetTrigger(parameter);
}

}  // namespace Morvik
