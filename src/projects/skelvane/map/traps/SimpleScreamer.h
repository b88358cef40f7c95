#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

class CollidersProcessor;
class SoundEventsContainerMono;

// Plays a scare when something tagged "Scream" enters the trigger on its object or above.
class SimpleScreamer : public BehaviourBase {
 public:
  Ref<SoundEventsContainerMono> soundContainer;  // "attack"

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnTriggerEnterProcessor(engine::Collider* other);

  Link<CollidersProcessor> collidersProcessor;
};

}  // namespace Morvik
