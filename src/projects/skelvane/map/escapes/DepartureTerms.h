#pragma once

#include <string>

#include "projects/skelvane/map/escapes/Departure.h"

namespace Morvik {

class IActor;
class InteractiveSimpleProcessorTimer;

// Of a craft that leaves once, with everybody who is on board by then. The others are called as soon as the
// first one boards.
class DepartureTerms : public Departure {
 public:
  Ref<InteractiveSimpleProcessorTimer> boarding;
  std::string call;  // the key of a text

  // Somebody is on board.
  bool IsLeaving() const override;
  bool Takes(IUnitController* unit) const override;
  std::string Lack() override;
  float Wait() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnBoarded(IActor* actor);
};

}  // namespace Morvik
