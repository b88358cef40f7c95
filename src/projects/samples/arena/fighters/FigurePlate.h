#pragma once

#include <cstdint>
#include <string>

#include "combat/health/IDamageHandler.h"
#include "core/messages/Sender.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Type.h"
#include "screens/plates/IHighlightable.h"

namespace engine {
class Renderer;
}  // namespace engine

namespace Morvik::Samples {

// Gives the fighter beside it a name plate with his health, and a ring in his team's colour while he is under
// the crosshair.
class FigurePlate : public BehaviourBase,
                    public Sender,
                    public virtual IHighlightable,
                    public virtual IDamageHandler {
 public:
  Ref<engine::Transform> pivot;  // above his head
  Ref<engine::Renderer> ring;

  std::string Label() override;
  engine::Transform* Pivot() override { return pivot; }
  int32_t Team() override;
  bool IsOn() override;
  void On(const engine::Color& color) override;
  void Off() override;

  std::string Description() override;
  void SetDescription(const std::string& description) override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine Announce();
  void Check(engine::Faults& faults);
};

}  // namespace Morvik::Samples
