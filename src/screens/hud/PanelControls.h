#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Group;
}  // namespace engine

namespace Morvik {

// A hint at the controls that fades for good once the player moves. It needs an input with
// `axisAsDictionary`.
class PanelControls : public UIBase, public Subscriber {
 public:
  Ref<engine::Group> canvasGroup;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return description_; }
  void SetDescription(const std::string& description) override { description_ = description; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine Fade();

  std::string description_;
};

}  // namespace Morvik
