#pragma once

#include "projects/skelvane/hints/HintProcessor.h"

namespace Morvik {

class Cage;

// For the hunter only.
class StepHintProcessor : public HintProcessor {
 public:
  void OnEnter(IPlayer* visitor, IActor* visitorActor) override;
};

// On a unit, for everybody but its own player.
class UnitHintProcessor : public HintProcessor {
 public:
  void OnEnter(IPlayer* visitor, IActor* visitorActor) override;
};

// For the injured only.
class FirstAidKitHintProcessor : public HintProcessor {
 public:
  void OnEnter(IPlayer* visitor, IActor* visitorActor) override;
};

// At a cage, while it holds somebody else.
class CageHintProcessor : public HintProcessor {
 public:
  Ref<Cage> cage;  // left out, that of the object above

  void OnEnter(IPlayer* visitor, IActor* visitorActor) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
