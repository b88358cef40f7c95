#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Counts the grenades and turrets that are left, and puts a countdown over each one that is placed. It hears
// GrenadesUse and TurretUse: [count before the use, seconds, path of an icon, the placed transform or none].
class InteractiveItemController : public engine::Component, public SenderAndSubscriber {
 public:
  Ref<engine::Image> grenadeImage;
  Ref<engine::Image> turretImage;
  Ref<engine::TextGraphic> grenadeCount;
  Ref<engine::TextGraphic> turretCount;

  std::string Description() override { return "[InteractiveItemController] "; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Use(engine::Image* icon, engine::TextGraphic* counter, const Params& parameters);
};

}  // namespace Morvik
