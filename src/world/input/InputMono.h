#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

class PController;

// Steers the unit of its object by the movement of the first finger.
class InputMono : public BehaviourBase {
 protected:
  void EachFrame() override;

 private:
  Link<PController> pController_;
  bool controls_ = false;  // a finger that was there before the start doesn't count
};

}  // namespace Morvik
