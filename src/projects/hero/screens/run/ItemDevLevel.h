#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataStageHero;

// A line of the developers' list. A press goes to its stage.
class ItemDevLevel : public ListItem {
 public:
  Ref<engine::TextGraphic> levelName;
  Ref<engine::Button> button;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemDevLevel; }
  int32_t ID() override { return InstanceId(); }

  static void Describe(engine::Type& type);

 private:
  void OnPress();

  Ref<DataStageHero> stage_;
};

}  // namespace Morvik
