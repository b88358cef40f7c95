/*
 * Sets the light's intensity each frame from a curve, read at the share of the round that has
 * passed.
 */
#include "media/visuals/LightBehaviorAuto.h"

#include "engine/graphics/Light.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

// Each enabling begins a new round.
void LightBehaviorAuto::WhenEnabled() { startTime_ = engine::Client::Current().clock.Now(); }

void LightBehaviorAuto::WhenStarted() { lightSource_ = object->Get<engine::Light>(); }

void LightBehaviorAuto::EachFrame() {
  if (!lightSource_) return;
  float now = engine::Client::Current().clock.Now();
  float time = now - startTime_;
  if (time > GraphScaleX) startTime_ = now;
  // With a GraphScaleX of 4, the curve is read at 0.25 after 1 second; a 3 there and a GraphScaleY
  // of 2 give 1.5.
  lightSource_->intensity = LightCurve.At(time / GraphScaleX) / GraphScaleY;
}

void LightBehaviorAuto::Describe(engine::Type& type) {
  type.Field("LightCurve", &LightBehaviorAuto::LightCurve);
  type.Field("GraphScaleX", &LightBehaviorAuto::GraphScaleX);
  type.Field("GraphScaleY", &LightBehaviorAuto::GraphScaleY);
}
ENGINE_TYPE(LightBehaviorAuto)

}  // namespace Morvik
