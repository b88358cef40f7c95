#pragma once

#include <string>

#include "engine/objects/Params.h"
#include "media/sound/HeldSource.h"

namespace Morvik {

class SoundNodeBase;

// Names a sound event: ["ui", "ui_button_click"] in content, or {"soundId": "steps"} for the main container.
//
// The first owner that it is given gets a container of its own. Without one, all share the container and its
// events: a stop then ends what another has begun.
class SoundGetter : public engine::Object {
 public:
  std::string containerPath = "sounds.containers.main";
  std::string soundId;
  std::string pathToContainers = "Sounds/Containers/";
  Ref<SoundNodeBase> soundEvent;  // a graph to play where there is no such container
  bool debug = false;

  SoundGetter() = default;
  explicit SoundGetter(SoundNodeBase* soundEvent);
  SoundGetter(std::string containerPath, std::string soundId)
      : containerPath(std::move(containerPath)), soundId(std::move(soundId)) {}

  std::string FullPath() const { return pathToContainers + containerPath; }
  // Whether it names nothing.
  bool IsEmpty() const;
  std::string ToString() override { return FullPath() + "=>" + soundId; }

  // The parameters are those of a SoundNodeBase: a Vector3 for the place, a Transform to which it belongs.
  HeldSources Play(engine::SceneObject* owner, const Params& parameters);
  HeldSources Play(const Params& parameters = {}) { return Play(nullptr, parameters); }
  void Stop(engine::SceneObject* owner = nullptr);
  // A name and a float.
  void UpdateParameter(engine::SceneObject* owner, const Params& parameters);
  void UpdateParameter(const Params& parameters) { UpdateParameter(nullptr, parameters); }
  SoundNodeBase* GetContainer(engine::SceneObject* owner = nullptr);

  static void Describe(engine::Type& type);

 private:
  bool NamesContainer() const { return !containerPath.empty() && containerPath != "None"; }
  SoundNodeBase* RequireContainer(engine::SceneObject* owner);

  Link<SoundNodeBase> playing_;  // the copy of `soundEvent`
  Link<SoundNodeBase> container_;
};

}  // namespace Morvik
