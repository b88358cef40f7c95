#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik::UI::PELLOCK {

// Shows on the progress bar where each car is: the first ones soon drive out of the picture. Each child is
// the mark of one car.
class ConvoyMap : public BehaviourBase {
 protected:
  void EachFrame() override;
};

}  // namespace Morvik::UI::PELLOCK
