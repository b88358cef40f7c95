#pragma once

#include <cstdint>

#include "combat/crashing/CrashableContainerSingle.h"

namespace Morvik {

// The same in a room: a crash is asked of the network with DestroyObjectRequest [id], and comes back as
// DestroyObjectReceive.
class CrashableContainer : public CrashableContainerSingle {
 public:
  bool DestroyRequest(int32_t id) override;

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
