#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"
#include "units/looks/ICustomizer.h"

namespace engine {
class Renderer;
class Texture;
}  // namespace engine

namespace Morvik {

// On SetTeam, gives its renderers the texture of that team.
class DiffuseChanger : public engine::Component, public Subscriber, public virtual ICustomizer {
 public:
  std::vector<Ref<engine::Renderer>> renderers;
  std::vector<Ref<engine::Texture>> textures;  // by team

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
