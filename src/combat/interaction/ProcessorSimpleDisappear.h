#pragma once

#include "engine/scene/Component.h"

namespace Morvik {

// Switches its object off when the processor on it completes.
class ProcessorSimpleDisappear : public engine::Component {
 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
