#pragma once

#include <string>

#include "projects/skelvane/map/escapes/Departure.h"

namespace Morvik {

class ElevatorManager;

// Of an elevator, which leaves soon after each call, and can be called again a while later. Meanwhile, `Wait`
// is how long that takes.
class ElevatorTerms : public Departure {
 public:
  bool IsLeaving() const override;
  bool Takes(IUnitController* unit) const override;
  std::string Lack() override;
  float Wait() override;
  float Earliest() override;

 private:
  ElevatorManager* Elevator() const;
};

}  // namespace Morvik
