#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "media/tweens/IAlphaTweener.h"

namespace engine {
class Renderer;
}  // namespace engine

namespace Morvik {

// Hears Zoom [bool] from whoever has it among their subscribers.
class AlphaTweener : public BehaviourBase, public Subscriber, public virtual IAlphaTweener {
 public:
  std::vector<Ref<engine::Renderer>> renderers;
  float alpha = 0.1f;  // while zoomed in

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
