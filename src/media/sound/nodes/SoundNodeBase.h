#pragma once

#include <string>
#include <vector>

#include "engine/objects/Params.h"
#include "media/NodeBase.h"
#include "media/sound/HeldSource.h"

namespace Morvik {

// A node of a sound graph. A request travels down to the source nodes, and the sources that these have
// started travel back up, where each node acts on them.
//
// Parameters are read by type: a Vector3 is the place of the sound, a Transform what it belongs to, a text an
// event or the name of a parameter, a float its value, a PhysicsMaterial what was hit.
class SoundNodeBase : public NodeBase {
 public:
  // The numbers of the sounds below it.
  virtual std::vector<int32_t> GetIds() { return {}; }
  // Only kinds that keep their sources ever are.
  virtual bool IsPlaying();
  virtual bool KeepsSources() const { return false; }

  virtual HeldSources Play(const Params& parameters) = 0;
  // Along a path of events; each container on the way takes the first one off the list.
  virtual HeldSources Play(std::vector<std::string>& /*ids*/, const Params& parameters) {
    return Play(parameters);
  }
  virtual HeldSources Play(const std::string& /*id*/, const Params& parameters) { return Play(parameters); }
  virtual void UpdateParameter(const Params& parameters) = 0;
  virtual void UpdateParameter(const std::string& /*id*/, const Params& parameters) {
    UpdateParameter(parameters);
  }
  virtual void Stop(const std::string& /*id*/, const Params& parameters) { Stop(parameters); }
  // A copy of an event that the caller plays, updates and destroys. Only containers have one.
  virtual SoundNodeBase* GetNode(const std::string& /*id*/, const Params& /*parameters*/) { return nullptr; }
  virtual void Stop(const Params& parameters);

  // What one owner plays for itself, at the origin of the parent or at the top level.
  virtual SoundNodeBase* MakeOwn(engine::Transform* parent);
  // A copy of it and the nodes below its object, under the Transform among the parameters.
  SoundNodeBase* MakeLiveCopy(const std::string& prefix, const Params& parameters);
  // Stops such a copy and destroys it.
  void Discard(const Params& parameters);

 protected:
  void WhenDestroyed() override { Stop({}); }
  // Logs an error; "{0}" is the node's name.
  void Complain(std::string_view pattern);
  void ComplainInColor(const std::string& text);

  HeldSources sources_;  // of its last play, if it keeps them
};

}  // namespace Morvik
