#pragma once

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// How many crowds the player has killed in this match. HidePanels hides it.
class PanelKills : public UIBase, public Subscriber {
 public:
  Ref<engine::TextGraphic> killsAmountText;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "PanelKills"; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
