#pragma once

#include <string>

#include "core/messages/ISubscriber.h"
#include "core/services/BehaviourBase.h"
#include "media/MinMaxRandomize.h"
#include "media/sound/SoundGetter.h"

namespace Morvik {

// Plays one sound event at its object, and again when the profile has loaded. Switching it off stops the
// event.
class SoundEventPlayer : public BehaviourBase, public virtual ISubscriber {
 public:
  Ref<SoundGetter> soundGetter;
  bool playOnStart = true;
  bool playOnEnable = false;
  // For tuning by ear: the parameter of this name sweeps up and down its values, and rests at the bottom and
  // the top for so many seconds.
  std::string debugParameter;
  MinMaxRandomize debugValues;
  MinMaxRandomize debugFreeze{1, 1};

  void Play();
  void Stop();
  // A name and a float.
  void UpdateParameter(const Params& parameters);

  std::string Description() override { return description_; }
  void SetDescription(const std::string& description) override { description_ = description; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;

 private:
  void Begin();
  Routine Sweep();
  static Routine FadeOut(HeldSources sources);

  HeldSources sources_;  // of the last play
  bool hasPlayed_ = false;
  Routine sweep_;
  float sweepValue_ = 0;
  float sweepDirection_ = 1;
  std::string description_;
};

}  // namespace Morvik
