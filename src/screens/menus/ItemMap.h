#pragma once

#include <cstdint>
#include <string>

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
class Toggle;
}  // namespace engine

namespace Morvik {

class IMapEntity;

// A map with its picture, and the switch that lets battles take place on it.
class ItemMap : public ListItem {
 public:
  Ref<engine::Image> image;
  Ref<engine::Toggle> toggle;
  Ref<engine::TextGraphic> title;

  // [map]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMap; }
  // That of its map.
  int32_t ID() override;

  static void Describe(engine::Type& type);

 private:
  std::string Title() const;
  void OnToggle(bool isOn);

  Ref<IMapEntity> map_;
};

}  // namespace Morvik
