#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class ParticleSystem;
}

namespace Morvik {

// They take photographs, but only a few while nobody touches the game: each flash is a new picture.
class Spectators : public BehaviourBase {
 public:
  std::vector<Ref<engine::ParticleSystem>> flashes;
  float rate = 9;      // flashes a second of each
  float calmRate = 1;  // and while nobody touches the game

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
};

}  // namespace Morvik
