#pragma once

#include "combat/alerts/AlertSource.h"
#include "projects/skelvane/alerts/SimpleAlert.h"

namespace Morvik {

// A survivor's fear gives his place away, unless he is dying or something keeps him quiet.
class SimpleFear : public SimpleAlert {
 public:
  AlertSource Source() override { return AlertSource::Fear; }
  bool Check() override;
  void Alert(float delay, float shownFor) override;

 private:
  // Why it stays silent, or none.
  const char* Blocker();
};

}  // namespace Morvik
