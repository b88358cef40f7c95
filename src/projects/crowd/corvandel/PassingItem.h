#pragma once

#include "ui/lists/UTItem.h"

namespace Morvik::UI::CORVANDEL {

// An item that goes by itself.
class PassingItem : public UTItem {
 protected:
  // Closes it after some seconds. It is destroyed when its view has closed.
  Routine Pass(float seconds);
  void OnViewComplete(UTView* view, UIAnimationEvent event) override;
};

}  // namespace Morvik::UI::CORVANDEL
