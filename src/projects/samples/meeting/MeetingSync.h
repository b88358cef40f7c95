#pragma once

#include "online/sync/SyncPUN2.h"

namespace Morvik::Samples {

// Makes a figure of its instantiation data, which is its serialised player.
class MeetingSync : public SyncPUN2 {
 public:
  void CheckIsMe() override;

 protected:
  void WhenCreated() override;
};

}  // namespace Morvik::Samples
