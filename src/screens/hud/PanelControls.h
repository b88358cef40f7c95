#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Group;
}  // namespace engine

namespace Morvik {

// A hint at the controls that fades for good once the player moves, and makes room for the scope. It needs an
// input with `axisAsDictionary`.
class PanelControls : public UIBase, public Subscriber {
 public:
  Ref<engine::Group> canvasGroup;
  float patience = 0;  // seconds after which it also fades before somebody who stands; 0: it waits

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return description_; }
  void SetDescription(const std::string& description) override { description_ = description; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  Routine Fade();

  std::string description_;
  float seen_ = 0;  // seconds
  Routine fade_;    // of a player who stands
};

}  // namespace Morvik
