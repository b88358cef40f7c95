#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// A component that content wires into a graph, of sounds or of tweens.
class NodeBase : public BehaviourBase {
 public:
  Ref<NodeBase> input;  // for whoever reads the graph; the nodes only follow their outputs

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
