#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "economy/tutorials/ITutorial.h"
#include "engine/objects/Map.h"

namespace Morvik {

class DataTutorial;
class ReferenceTutorialStep;

// Leads the player through a tutorial: hears all messages of the UI, counts those for which the current step
// waits, and gives the game the speed of that step. It shows nothing; that is for a game's panel.
class TutorialController : public StaticBehaviour, public virtual ITutorial {
 public:
  ReferenceGetter tutorial{ReferenceType::Tutorials, "tutorials.main"};
  float timeScaleLerpTime = 0.1f;  // real seconds
  bool debug = false;

  Morvik::StaticType StaticType() override { return StaticType::Tutorial; }
  void Reaction(Message message, const Params& parameters) override;

  bool IsComplete() override;
  // By its id, which a later item takes over.
  void AddTutorialItem(IItemTutorial* item) override;
  void RemoveTutorialItem(IItemTutorial* item) override;
  IItemTutorial* GetTutorialItem(const std::string& id) override;

  static void Describe(engine::Type& type);

 protected:
  // For the present step when the profile has loaded, and for each one that follows.
  virtual void SetCurrentStep(ReferenceTutorialStep*) {}

  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void Begin();
  void OnChangeTutorial();
  void Enter(ReferenceTutorialStep* step);
  void Count(Message message);
  void Force(ReferenceTutorialStep* step, Message message);
  Routine ChangeTimeScale(float target);
  template <class... P>
  void Trace(std::string_view text, const P&... parameters);

  Link<DataTutorial> record_;  // while it listens to it
  Link<ReferenceTutorialStep> currentStep_;
  std::vector<Ref<ReferenceTutorialStep>> allForceSteps_;
  engine::Map<std::string, Link<IItemTutorial>> items_;
  Routine timeScaleChange_;
};

}  // namespace Morvik
