#pragma once

#include <cstdint>

#include "core/messages/Subscriber.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace engine {
class LineRenderer;
class Material;
}  // namespace engine

namespace Morvik {

class WeaponBehavior;

// The look of a weapon that fires without a break: a scrolling line up to what it meets. It shows while Fire1
// is held, if it is subscribed to the input.
class Beam : public engine::Component, public Subscriber {
 public:
  Ref<engine::LineRenderer> line;
  Ref<WeaponBehavior> weaponBehavior;
  Ref<engine::Transform> origin;  // its own transform unless set
  int32_t mask = 0;               // the layers that stop it
  Ref<engine::Transform> impact;  // is kept at its end
  float speed = 6;                // of its texture
  engine::Vector2 offset;         // of its texture
  engine::Vector3 position;       // of its end, locally; z becomes its length

  void Enable(bool shown);
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  Ref<engine::Material> material_;
};

}  // namespace Morvik
