#pragma once

#include "engine/objects/Map.h"
#include "media/sound/nodes/SoundNodePlay.h"

namespace Morvik {

// An event of a container: ["steps", "Steps"] in content.
class SoundNodeSetting : public engine::Object {
 public:
  std::string id;
  Ref<SoundNodePlay> soundEvent;  // the template
  Link<SoundNodeBase> playing;    // its copy, from the first play until the stop

  static void Describe(engine::Type& type);
};

// Events by name. The forms without an id take it from the first text among the parameters.
class SoundNodesContainer : public SoundNodeBase {
 public:
  std::vector<Ref<SoundNodeSetting>> settingsList;  // of two with one id the later counts

  HeldSources Play(const Params& parameters) override {
    return Play(parameters.Get<std::string>(), parameters);
  }
  // Raises std::out_of_range for an empty path.
  HeldSources Play(std::vector<std::string>& ids, const Params& parameters) override;
  HeldSources Play(const std::string& id, const Params& parameters) override;
  void UpdateParameter(const Params& parameters) override {
    UpdateParameter(parameters.Get<std::string>(), parameters);
  }
  void UpdateParameter(const std::string& id, const Params& parameters) override;
  void Stop(const std::string& id, const Params& parameters) override;
  SoundNodeBase* GetNode(const std::string& id, const Params& parameters) override;
  // All of its events.
  void Stop(const Params& parameters) override;
  // A container with the same events, of which it copies those that it plays.
  SoundNodeBase* MakeOwn(engine::Transform* parent) override;

  static void Describe(engine::Type& type);

 private:
  SoundNodeSetting* Find(const std::string& id);
  // The copy that is there, and the one to play; none, with an error, for an unknown id.
  SoundNodeBase* Playing(const std::string& id);
  SoundNodeBase* ToPlay(const std::string& id, const Params& parameters);
  SoundNodeBase* Renew(SoundNodeSetting* setting, const Params& parameters);

  engine::Map<std::string, Ref<SoundNodeSetting>> settings_;
  Link<SoundNodesContainer> original_;  // has the events that aren't in its own list
};

}  // namespace Morvik
