#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Keeps its object, which stands at the top level, when another scene is loaded.
class DontDestroyScript : public BehaviourBase {
 protected:
  void WhenCreated() override;
};

}  // namespace Morvik
