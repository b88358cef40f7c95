#pragma once

#include "ui/lists/ListItem.h"

namespace Morvik::Samples {

// A row for one of the player's bools. It points the UIToggle and the first label on its object at the
// record, which it can because an item is initialised before anything on it starts.
class ItemSwitch : public ListItem {
 public:
  void Initialize(const Params& parameters) override;
};

}  // namespace Morvik::Samples
