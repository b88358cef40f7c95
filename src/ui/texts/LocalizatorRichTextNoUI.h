#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"
#include "ui/texts/LocalizationLabel.h"

namespace Morvik {

// Translates its labels when it starts, and again whenever the player chooses a language.
class LocalizatorRichTextNoUI : public engine::Component, public Subscriber {
 public:
  std::vector<LocalizationLabelRichTextNoUI> labels;

  void Translate();
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
