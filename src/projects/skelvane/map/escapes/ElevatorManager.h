#pragma once

#include <vector>

#include "combat/scenery/SimpleEnabler.h"
#include "engine/objects/Params.h"
#include "engine/objects/Type.h"

namespace engine {
class BoxCollider;
}  // namespace engine

namespace Morvik {

class InteractiveSimpleBehaviour;
class QuestObject;
class SoundEventsContainerMono;

// An elevator that comes some seconds after it is called and leaves with whoever stands in it. The master
// draws its timetable for all clients. `processor` is the call's.
class ElevatorManager : public SimpleEnabler {
 public:
  Ref<InteractiveSimpleBehaviour> behaviour;        // of the call
  Ref<InteractiveSimpleProcessor> processorButton;  // opens the door early
  // The looks of the door: shut, shut with the elevator behind it, and open.
  Ref<engine::SceneObject> closed, called, opened;
  Ref<engine::SceneObject> elevator1, elevator2;  // two cabins that may trade places
  Ref<QuestObject> questButton;
  Ref<QuestObject> questExit;
  Ref<engine::BoxCollider> exitCollider;  // on for a moment when it leaves
  Ref<SoundEventsContainerMono> sounds;   // "coming" and "leaving"

  // Takes the master's draw: whether the cabins trade places, and the seconds from each call to its arrival.
  void Sync(const Params& parameters);
  void OnCalled(const std::vector<Ref<IActor>>& actors);
  void OnButton(const std::vector<Ref<IActor>>& actors);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  int32_t NextDelay() const;
  void TellBotsTheDelay();
  Routine Come();
  void OpenDoor();
  Routine Leave();
  void MakeReady();
  void Check(engine::Faults& faults);

  std::vector<int32_t> timings;
  size_t currentTiming = 0;
  Routine coming_;
  Routine leaving_;
};

}  // namespace Morvik
