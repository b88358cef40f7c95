#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "media/sound/HeldSource.h"
#include "media/sound/ISoundSettings.h"

namespace Morvik {

class SoundNodeBase;

// The sounds of one object, by name. It plays them on a copy of the container that nobody else has.
class SoundEventsContainerMono : public BehaviourBase, public virtual ISoundSettings {
 public:
  Ref<SoundNodeBase> container;
  bool setParent = true;  // the copy stands below its object

  // "voice,coming" is a path: the event "coming" of the container to which "voice" leads.
  HeldSources Play(const std::string& id, const Params& parameters);
  // At its own place.
  void Play(const std::string& id) override;
  HeldSources Play(const Params& parameters);
  // It knows no occasions.
  void Play(EffectTarget) override {}
  void Play(EffectTarget, const engine::Vector3&) override {}
  void Stop(const std::string& id);
  // A copy of an event that the caller plays, updates and destroys.
  SoundNodeBase* GetNode(const std::string& id, const Params& parameters);

  std::string Description() override { return description_; }
  void SetDescription(const std::string& description) override { description_ = description; }
  void Reaction(Message, const Params&) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;

 private:
  SoundNodeBase* Copy();
  void PlayEvent(const std::string& id) { Play(id); }

  Link<SoundNodeBase> copy_;
  std::string description_;
};

}  // namespace Morvik
