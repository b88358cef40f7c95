#pragma once

#include <vector>

#include "data/references/Reference.h"
#include "data/references/ReferenceGetter.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/Page.h"

namespace Morvik {

// A number that the player owns and prices are paid in: a currency, a counter, the time stamp of a cooldown.
class ReferenceResource : public Reference {
 public:
  double defaultValue = 0;
  // In a player's panel that has no filter.
  bool isVisible = true;
  Page pageOnClick = Page::None;
  UIItemType itemType = UIItemType::ItemResource;
  // What these resources gain, this one gains too.
  std::vector<ReferenceGetter> incrementSources;

  double DefaultValue() const { return defaultValue; }
  bool IsVisible() const { return isVisible; }
  Page PageOnClick() const { return pageOnClick; }
  UIItemType ItemType() const { return itemType; }
  std::vector<ReferenceGetter>& IncrementSources() { return incrementSources; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
