#pragma once

#include "projects/skelvane/screens/hud/ArrowChoice.h"

namespace Morvik {

// On the list of the survivors' portraits. It marks the one to whom the arrow leads a new hunter, and with a
// tap on another he chooses that one.
class PreyChoice : public ArrowChoice {
 public:
  void WhenClicked(const engine::Pointer& pointer) override;

 protected:
  void MarkFollowed() override;
};

}  // namespace Morvik
