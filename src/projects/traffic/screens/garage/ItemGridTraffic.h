#pragma once

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A page of the garage, with cars that are all obtained in the same way.
class ItemGridTraffic : public ListItem {
 public:
  Ref<engine::TextGraphic> title;
  std::vector<Ref<engine::Image>> images;
  std::vector<engine::Color> pagesColor;  // for each PageUnlock; the first one also for those beyond

  // Takes the PageUnlock and one of the cars.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemGrid; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
