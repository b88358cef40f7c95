#pragma once

#include "screens/pieces/AdvertWait.h"

namespace Morvik {

// Follows the adverts for a car or a grade, unless it is told of another.
class AdvertWaitTraffic : public AdvertWait {
 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
