#pragma once

#include <cstdint>
#include <string>

#include "data/statistics/StatisticParameter.h"
#include "ui/lists/ListItem.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A row of the statistics of a match. It stands in its window from the start.
class ItemResult : public ListItem {
 public:
  StatisticParameter parameter = StatisticParameter::None;
  Ref<engine::TextGraphic> label;
  Ref<engine::TextGraphic> value;

  UIItemType ItemType() override { return UIItemType::ItemResult; }
  void Move(int32_t index) { PlaceInColumn(index); }
  StatisticParameter Parameter() const { return parameter; }
  void Set(const std::string& text);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
