#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Params.h"
#include "media/NodeBase.h"

namespace Morvik {

// A step of an authored animation. Content starts a graph with "Node.Play".
class TweenNodeBase : public NodeBase {
 public:
  using Nodes = std::vector<Ref<TweenNodeBase>>;

  engine::Event<> endCallback;
  engine::Event<TweenNodeBase*> OnComleteNode;  // after `endCallback`; for the nodes above it

  // Returns the nodes that it has started.
  virtual Nodes Play(const Params& parameters) = 0;
  virtual void End();
  virtual void Stop() {}

  // Listeners of `endCallback`.
  template <class Owner, class Function>
  void AddListener(Owner* owner, Function call) {
    endCallback.Add(owner, call);
  }
  template <class Owner, class Function>
  void RemoveListener(Owner* owner, Function call) {
    endCallback.Remove(owner, call);
  }

  static void Describe(engine::Type& type);

 private:
  void PlayPlain() { Play({}); }
};

}  // namespace Morvik
