#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "ui/pages/Page.h"

namespace engine {
class ClipPlayer;
class ParticleSystem;
}  // namespace engine

namespace Morvik {

// They hop and take photographs while somebody plays. In the menus they keep their seats and only a few take
// photographs: the stands fill half of the picture, which would be drawn anew again and again.
class Spectators : public BehaviourBase, public Subscriber {
 public:
  std::vector<Page> pages;  // of a run
  std::vector<Ref<engine::ClipPlayer>> rows;
  std::vector<Ref<engine::ParticleSystem>> flashes;
  float rate = 9;      // flashes a second of each, while somebody plays
  float menuRate = 1;  // and in the menus

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
