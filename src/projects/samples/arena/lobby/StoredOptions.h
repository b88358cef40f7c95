#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik::Samples {

// Puts the volumes and the screen that the player has chosen into effect, which the service Options does when
// the log-in begins. It stands behind that service, and behind the one of sounds.
class StoredOptions : public BehaviourBase {
 protected:
  void WhenStarted() override;
};

}  // namespace Morvik::Samples
