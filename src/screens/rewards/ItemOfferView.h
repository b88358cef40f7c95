#pragma once

#include <cstdint>
#include <string>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A line of an offer: a text between two icons.
class ItemOfferView : public ListItem {
 public:
  Ref<engine::Image> leftIcon;
  Ref<engine::Image> rightIcon;
  Ref<engine::TextGraphic> middleText;

  // With the three texts of Init.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemOfferView; }
  int32_t ID() override { return InstanceId(); }

  using ListItem::Init;
  // A path, a key and a path; an empty one leaves its part as it is.
  void Init(const std::string& left, const std::string& text, const std::string& right);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
