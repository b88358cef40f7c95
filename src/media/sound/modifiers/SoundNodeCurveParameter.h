#pragma once

#include "engine/maths/Curve.h"
#include "media/sound/nodes/SoundNodeSimple.h"

namespace Morvik {

// Drives something about its sources by a curve over a parameter.
class SoundNodeCurveParameter : public SoundNodeSimple {
 public:
  // The name by which updates set the parameter. Three go from 0 to 1 by themselves: "time" over the clip,
  // "listener_angle" as the camera turns away from the source, "source_angle" as the source turns towards it.
  std::string id = "time";
  engine::Curve curve;
  // Parts of the gap to a new value that are closed in a second.
  float lerpUp = 10000;
  float lerpDown = 5;
  float additional = 0;  // on top of the curve
  float defaultParameter = 0;

  HeldSources Play(const Params& parameters) override;
  using SoundNodeSimple::UpdateParameter;
  void UpdateParameter(const Params& parameters) override;
  using SoundNodeSimple::Stop;
  void Stop(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  virtual void ApplyParameter(engine::SoundSource* /*source*/, float /*value*/) {}

 private:
  Routine Drive(HeldSources sources);
  void Measure(engine::SoundSource* source, float elapsed);
  void Approach();

  float parameter_ = 0;
  float target_ = 0;
  Routine driving_;
};

}  // namespace Morvik
