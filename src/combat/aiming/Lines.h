#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace engine {
class LineRenderer;
class Material;
}  // namespace engine

namespace Morvik {

// Draws straight rays. On WeaponUsed [Transform] it shows the line of that shot for ten seconds.
class Lines : public engine::Component, public Subscriber {
 public:
  Ref<engine::Material> lineMaterial;

  // None while there is none; rays are then made without a material.
  static Lines* Instance();
  // From the parent forward, as it stands now. It stays for `time` seconds, or for good when that isn't above
  // 0.
  static engine::LineRenderer* Create(engine::Transform* parent, float distance,
                                      const engine::Color& startColor, const engine::Color& endColor,
                                      float time);
  static engine::LineRenderer* Create(engine::Transform* parent, const engine::Color& color) {
    return Create(parent, 100, color, color, -1);
  }

  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
};

}  // namespace Morvik
