#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "projects/skelvane/hints/IHintProcessor.h"

namespace Morvik {

class HintProperty;
class ReferenceHint;

// On an object with a trigger: asks for the hint of the best condition on that object that holds.
class HintProcessor : public BehaviourBase, public virtual IHintProcessor {
 public:
  // The hint that it chose last, or none.
  ReferenceHint* Reference() const;
  void SetReference(ReferenceHint* hint);
  // Chooses its hint for this player.
  void GetHint(IPlayer* visitor, IActor* visitorActor);
  // And for the one who stands in its trigger.
  void UpdateData();
  // Chooses, and asks for the hint at the end of the frame.
  void Show(IPlayer* visitor, IActor* visitorActor);
  // Forgets who stands in its trigger.
  void OnExit();

  IPlayer* ProcessorPlayer() override;
  void SetProcessorPlayer(IPlayer* carrier) override;
  IActor* ProcessorActor() override;
  void SetProcessorActor(IActor* carrier) override;
  void OnEnter(IPlayer* visitor, IActor* visitorActor) override;
  void OnExit(IPlayer* visitor, IActor* visitorActor) override;

 protected:
  void WhenStarted() override;
  void WhenDisabled() override { OnExit(); }

 private:
  Routine Request();

  std::vector<Link<HintProperty>> hints;
  Link<ReferenceHint> reference_;
  Link<IPlayer> player;
  Link<IActor> actor;
  Link<IPlayer> processorPlayer_;
  Link<IActor> processorActor_;
};

}  // namespace Morvik
