#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

namespace Morvik {

// Counts down, with a random way every ten seconds. It spawns nothing.
class AIAutoSpawner : public engine::Component {
 public:
  int32_t count = 5;

  static AIAutoSpawner* Create(engine::SceneObject* object);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { Start(CountDown()); }

 private:
  Routine CountDown();
};

}  // namespace Morvik
