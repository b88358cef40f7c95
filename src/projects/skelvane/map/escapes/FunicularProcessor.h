#pragma once

#include "engine/scene/Component.h"

namespace Morvik {

// Marks a collider of the funicular. One that travels with a cabin switches off, for good, the others it
// meets.
class FunicularProcessor : public engine::Component {
 public:
  bool movingPart = false;

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;
};

}  // namespace Morvik
