#pragma once

#include "core/messages/ISubscriber.h"

namespace Morvik {

class Clamper;

// The scope of a camera.
class ICameraEffecter : public virtual ISubscriber {
 public:
  virtual bool InZoom() = 0;
  // The field of view between full zoom and none.
  virtual Clamper* ZoomFOV() = 0;
};

}  // namespace Morvik
