#pragma once

#include "media/tweens/nodes/TweenNodeBase.h"

namespace Morvik {

// A node with one output, which starts together with it.
class TweenNodeSimple : public TweenNodeBase {
 public:
  Ref<TweenNodeBase> output;

  Nodes Play(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  // Emits from 0 to 1 over so many seconds of game time and then ends, in place of a run under way.
  void Run(float time);
  virtual void Emit(float /*part*/) {}

 private:
  Routine Progress(float time);
};

}  // namespace Morvik
