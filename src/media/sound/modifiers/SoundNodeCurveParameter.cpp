/*
 * Keeps a routine running while one of the sources from a play is still held. In each frame it
 * moves the parameter, reads the curve there and gives the value to ApplyParameter, which
 * subclasses fill in. The parameter either eases towards the target set by UpdateParameter or, for
 * the ids that move by themselves, is measured afresh.
 */
#include "media/sound/modifiers/SoundNodeCurveParameter.h"

#include "core/services/OptionalServices.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/sound/Sound.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

HeldSources SoundNodeCurveParameter::Play(const Params& parameters) {
  // The target too: else an update to the value of the last play would count as no change.
  parameter_ = target_ = defaultParameter;
  HeldSources sources = PlayOutput(parameters);
  if (sources.empty()) return sources;
  driving_.Stop();
  Start(Drive(sources), &driving_);
  for (engine::SoundSource* source : sources) {
    if (source) ApplyParameter(source, curve.At(0) + additional);
  }
  return sources;
}

void SoundNodeCurveParameter::UpdateParameter(const Params& parameters) {
  SoundNodeSimple::UpdateParameter(parameters);
  float target = parameters.Get<float>();
  // The output has had the update already, so several such nodes in a chain can each pick out the
  // one with their own id.
  if (parameters.Get<std::string>() != id || engine::Maths::Approximately(target, target_)) return;
  target_ = target;
}

void SoundNodeCurveParameter::Stop(const Params& parameters) {
  SoundNodeSimple::Stop(parameters);
  // Otherwise the routine would go on changing the sources for as long as they are held.
  driving_.Stop();
}

// Takes the list by value, because the routine outlives the call to Play that started it.
Routine SoundNodeCurveParameter::Drive(HeldSources sources) {
  for (float elapsed = 0; std::ranges::any_of(sources, &HeldSource::Get);) {
    Approach();
    for (engine::SoundSource* source : sources) {
      if (!source) continue;
      // Measuring comes after Approach and overwrites its result; for other ids the eased value
      // stands.
      Measure(source, elapsed);
      ApplyParameter(source, curve.At(parameter_) + additional);
    }
    co_await NextFrame();
    elapsed += engine::Client::Current().clock.Delta();
  }
}

void SoundNodeCurveParameter::Measure(engine::SoundSource* source, float elapsed) {
  if (id == "time") {
    // A clip of 4 seconds gives 0.25 after 1 second and stays at 1 from its end on.
    if (engine::Sound* clip = source->Clip())
      parameter_ = engine::Maths::Clamp01(elapsed / static_cast<float>(clip->Length()));
  } else if (id == "listener_angle" || id == "source_angle") {
    auto* view = OptionalServices::MainCamera();
    // Without a camera the last value is kept.
    if (!view) return;
    engine::Transform* camera = view->Transform();
    engine::Transform* facing = id == "listener_angle" ? camera : source->transform;
    // A camera that looks straight at the source gives 0, one at right angles to it 90 / 180 =
    // 0.5.
    parameter_ =
        engine::Maths::Angle(source->transform->Position() - camera->Position(), facing->Forward()) / 180;
  }
}

void SoundNodeCurveParameter::Approach() {
  if (engine::Maths::Approximately(parameter_, target_)) return;
  const float rate = parameter_ < target_ ? lerpUp : lerpDown;
  // With lerpDown at 5 and a frame of 0.02 seconds a tenth of the gap closes, so 1 falls towards 0
  // by way of 0.9 and 0.81.
  parameter_ = engine::Maths::Lerp(parameter_, target_, engine::Client::Current().clock.Delta() * rate);
}

void SoundNodeCurveParameter::Describe(engine::Type& type) {
  type.Field("id", &SoundNodeCurveParameter::id);
  type.Field("curve", &SoundNodeCurveParameter::curve);
  type.Field("lerpUp", &SoundNodeCurveParameter::lerpUp);
  type.Field("lerpDown", &SoundNodeCurveParameter::lerpDown);
  type.Field("additional", &SoundNodeCurveParameter::additional);
  type.Field("defaultParameter", &SoundNodeCurveParameter::defaultParameter);
}
ENGINE_TYPE(SoundNodeCurveParameter)

}  // namespace Morvik
