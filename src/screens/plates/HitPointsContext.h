#pragma once

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

class IDamageHandler;

// The health bar of a name plate, on the same object as its LoginContext.
class HitPointsContext : public engine::Component, public Subscriber {
 public:
  Ref<engine::Image> hp;

  // Without a handler the bar stays as it is.
  void Init(IDamageHandler* handler);
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
