#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "ui/pages/Page.h"

namespace Morvik::WENDRAKE {

// Stops the road while one of its pages is open. The windows go on.
class RoadPause : public BehaviourBase, public Subscriber {
 public:
  std::vector<Page> pages;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override { Pause(false); }

 private:
  void Pause(bool value);

  bool isPaused_ = false;
};

}  // namespace Morvik::WENDRAKE
