#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik::Samples {

// Writes into the label beside it how many are there.
class MeetingStatus : public BehaviourBase {
 protected:
  void EachFrame() override;

 private:
  int32_t shown_ = -1;
};

}  // namespace Morvik::Samples
