#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {
class MapEntity;
}

namespace Morvik::Samples {

// Keeps the player's ticks of the maps from one start to the next; the maps' own last until the client ends.
class StoredMaps : public BehaviourBase, public Subscriber {
 public:
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;

 private:
  std::vector<Ref<MapEntity>> maps_;
  bool isChoosing_ = false;
};

}  // namespace Morvik::Samples
