#pragma once

#include "projects/skelvane/screens/hud/ArrowChoice.h"

namespace Morvik {

class IPlayer;

// On the list of the survivors' portraits. It marks the one to whom the arrow leads a new hunter, and with a
// tap on another he chooses that one. A new survivor chooses an ally in a cage.
class PreyChoice : public ArrowChoice {
 public:
  void WhenClicked(const engine::Pointer& pointer) override;

 protected:
  void MarkFollowed() override;

 private:
  bool Follow(IPlayer* player);
};

}  // namespace Morvik
