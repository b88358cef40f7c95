#pragma once

#include "core/messages/Subscriber.h"
#include "core/values/Clamper.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Morvik {

class ISoundSettings;

// The sound of a soldier's steps: by the way that he has gone, or when his clips call for it.
class StepController : public engine::Component, public SenderAndSubscriber {
 public:
  bool byMovement = false;
  Ref<Clamper> stepDistance = New<Clamper>(0.75f);  // metres until the next step

  // For clips.
  void PlayFootStepAudio();
  void Reaction(Message, const Params&) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void Sound();

  engine::Vector3 lastPosition_;
  Link<ISoundSettings> soundSettings_;
};

}  // namespace Morvik
