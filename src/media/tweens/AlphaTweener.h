#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "media/tweens/IAlphaTweener.h"

namespace engine {
class Renderer;
}  // namespace engine

namespace Morvik {

// Hears Zoom [bool] from whoever has it among their subscribers.
class AlphaTweener : public BehaviourBase, public virtual IAlphaTweener {
 public:
  std::vector<Ref<engine::Renderer>> renderers;
  float alpha = 0.1f;  // while zoomed in

  std::string Description() override;
  void SetDescription(const std::string& description) override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
