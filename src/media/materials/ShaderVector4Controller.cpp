/*
 * Waits out a delay, then raises w frame by frame and writes it into the "_Freq" vector of each
 * renderer's material.
 */
#include "media/materials/ShaderVector4Controller.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ShaderVector4Controller::WhenEnabled() {
  w = 0;
  currentTime_ = delay;
  // Written at once, so that the materials show 0 during the delay and not the value of the last
  // run.
  Write();
}

void ShaderVector4Controller::EachFrame() {
  if (renderers.empty()) return;
  float delta = engine::Client::Current().clock.Delta();
  if (currentTime_ > 0) {
    currentTime_ -= delta;
    // The frame that uses up the delay still ends here; the ramp begins with the next one.
    return;
  }
  // With 1.2 seconds, a frame of 0.12 adds 0.1.
  w = std::min(0.99f, w + delta / timeAnimation);
  Write();
}

void ShaderVector4Controller::Write() {
  for (engine::Renderer* renderer : renderers) {
    engine::Material* material = renderer ? renderer->OwnMaterial() : nullptr;
    if (!material || !material->Has("_Freq")) continue;
    // Read first, so that the other three numbers keep their values.
    engine::Vector4 vector = material->GetVector("_Freq");
    vector.w = w;
    material->SetVector("_Freq", vector);
  }
}

void ShaderVector4Controller::Describe(engine::Type& type) {
  type.Field("renderers", &ShaderVector4Controller::renderers);
  type.Field("delay", &ShaderVector4Controller::delay);
  type.Field("timeAnimation", &ShaderVector4Controller::timeAnimation);
}
ENGINE_TYPE(ShaderVector4Controller)

}  // namespace Morvik
