#pragma once

#include "ui/controls/UIButtonBase.h"
#include "world/flow/GameMode.h"

namespace Morvik::Samples {

// Asks for a battle in its mode.
class ModeButton : public UIButtonBase {
 public:
  GameMode mode = GameMode::Solo;

  void OnTweenComplete() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::Samples
