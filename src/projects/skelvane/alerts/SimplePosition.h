#pragma once

#include "projects/skelvane/alerts/SimpleAlert.h"

namespace Morvik {

// A place that is revealed: it leaves nothing to chance.
class SimplePosition : public SimpleAlert {
 public:
  AlertSource Source() override { return AlertSource::Position; }
  bool Check() override;
};

}  // namespace Morvik
