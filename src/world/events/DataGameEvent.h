#pragma once

#include "data/records/DataSelectableObjects.h"
#include "world/events/ReferenceGameEvent.h"

namespace Morvik {

// When an event has begun for the player. The current one stays so in the pause after its end.
class DataGameEvent : public DataSelectableObject {
 public:
  ReferenceGameEvent* Reference() override { return As<ReferenceGameEvent>(Data::Reference()); }

  // Seconds since 1970, UTC; 0 when it hasn't begun.
  double StartTS() const { return startTS_; }
  // In seconds; negative after its end, and -1 while its start lies ahead.
  double TimeLeft();
  bool IsActual() { return TimeLeft() > 0; }
  // The player has been shown it.
  bool IsInformed() const { return isInformed_; }
  void SetInformed(bool value);
  void Start();
  void Reset(IPayer* payer) override;

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  double startTS_ = 0;
  bool isInformed_ = false;
};

class DataGameEvents : public DataSelectableObjectsOf<DataGameEvent, ReferenceType::GameEvents> {
 public:
  ReferenceGameEvents* Reference() override { return As<ReferenceGameEvents>(DataCollection::Reference()); }
  bool CurrentIsActual();
};

}  // namespace Morvik
