#pragma once

#include "media/tweens/nodes/TweenNodeSimple.h"

namespace Morvik {

// Plays its output again whenever that completes. It never ends itself.
class TweenNodeCycle : public TweenNodeSimple {
 public:
  int32_t cycles = -1;  // counted down; 0 or less: without end

  Nodes Play(const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  void OnOutputComplete(TweenNodeBase* node);
  Routine PlayInNextFrame();

  bool isStarting_ = false;  // inside of Play
};

}  // namespace Morvik
