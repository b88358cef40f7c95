#pragma once

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace Morvik {

class IUnitController;

// Takes coins from its user, and may sell a ticket for them. It serves one buyer after another.
class InteractiveSimpleProcessorTimerMoney : public InteractiveSimpleProcessorTimer {
 public:
  int32_t money = 0;   // the price in coins
  bool ticket = true;  // the buyer gets a ticket, and the price rises

  static int32_t CoinsOf(IUnitController* unit);
  bool GetAvailable(IActor* actor) override;

  static void Describe(engine::Type& type);

 protected:
  void TimerComplete(bool net) override;

 private:
  void Charge(IUnitController* buyer);
  void SellTicket(IActor* buyer);
};

}  // namespace Morvik
