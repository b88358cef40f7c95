#pragma once

#include "core/messages/Subscriber.h"
#include "core/values/Clamper.h"
#include "engine/scene/Component.h"
#include "world/cameras/ICameraEffecter.h"

namespace Morvik::Samples {

// The scope of the camera on its object. It hears Zoom [on] and ZoomPercent [0 to 1] on the UI.
class Telescope : public engine::Component, public Subscriber, public virtual ICameraEffecter {
 public:
  Ref<Clamper> zoomFOV = New<Clamper>(15.0f, 28.0f, 45.0f);  // degrees

  bool InZoom() override { return inZoom_; }
  Clamper* ZoomFOV() override { return zoomFOV; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  bool inZoom_ = false;
  float usualFOV_ = 60;
};

}  // namespace Morvik::Samples
