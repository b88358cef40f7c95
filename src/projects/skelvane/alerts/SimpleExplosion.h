#pragma once

#include "projects/skelvane/alerts/SimpleAlert.h"

namespace Morvik {

class IActor;
class IInteractiveProcessor;

// The noise of explosives: it may be heard while somebody works at the processor on its object, and always
// when he fumbles a tap.
class SimpleExplosion : public SimpleAlert {
 public:
  AlertSource Source() override { return AlertSource::Explosion; }
  bool Check() override;

 protected:
  void WhenStarted() override;

 private:
  void OnMiniGameInteractCallback(IActor* actor, bool success);

  Link<IInteractiveProcessor> processor;
};

}  // namespace Morvik
