#pragma once

#include "screens/hud/ItemBattleChat.h"

namespace Morvik::Samples {

// A line of the feed that shows the weapon of a kill. The rules send the picture of a rifle with each line.
class ItemFeedArena : public ItemBattleChat {
 public:
  void Initialize(const Params& parameters) override;
};

}  // namespace Morvik::Samples
