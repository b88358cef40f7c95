#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "ui/texts/LocalizationLabel.h"

namespace Morvik {

// Translates its labels once, when it starts.
class Localizator : public engine::Component {
 public:
  std::vector<LocalizationLabel> labels;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
