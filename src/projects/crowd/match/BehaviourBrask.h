#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

class DataUnitsCrowd;

// Base of the bonuses and of the recruiting rings.
class BehaviourBrask : public BehaviourBase {
 public:
  static DataUnitsCrowd* DataUnits();
};

}  // namespace Morvik
