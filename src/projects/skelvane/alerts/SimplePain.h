#pragma once

#include "projects/skelvane/alerts/SimpleAlert.h"

namespace Morvik {

// The groans of a survivor who is hurt.
class SimplePain : public SimpleAlert {
 public:
  AlertSource Source() override { return AlertSource::Pain; }
  bool Check() override;
  void Alert(float delay, float shownFor) override;

 private:
  // Why the unit keeps quiet; none when it doesn't.
  const char* Blocker();
};

}  // namespace Morvik
