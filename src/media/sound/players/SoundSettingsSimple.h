#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"
#include "media/sound/ISoundSettings.h"

namespace Morvik {

class SoundPositioner;

// The sounds of one object, by the occasion. It hears SoundRequest [EffectTarget].
class SoundSettingsSimple : public BehaviourBase, public Subscriber, public virtual ISoundSettings {
 public:
  std::vector<Ref<SoundPositioner>> selectors;  // all those of an occasion play

  // It knows no events by name.
  void Play(const std::string&) override {}
  void Play(EffectTarget target) override;
  // In the next frame at the earliest.
  void Play(EffectTarget target, const engine::Vector3& position) override;
  // For animations that call it; steps are played by occasion.
  void PlayFootStepAudio() {}

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  Routine PlayLater(Ref<SoundPositioner> positioner, engine::Vector3 position);
};

}  // namespace Morvik
