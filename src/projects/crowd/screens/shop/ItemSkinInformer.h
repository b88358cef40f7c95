#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Slider;
class TextGraphic;
class Toggle;
}  // namespace engine

namespace Morvik {
class DataObjectCrowd;
class DataObjectsCrowd;
}  // namespace Morvik

namespace Morvik::CROWD {

// What the shop tells of the picked look or effect: the task that unlocks it, or the switch that puts it on.
// It gets the record and its collection.
class ItemSkinInformer : public ListItem {
 public:
  Ref<engine::Rectangle> selectedContainer;     // while it is available
  Ref<engine::Rectangle> unawailableContainer;  // while its task isn't done
  Ref<engine::Slider> progressSlider;
  Ref<engine::TextGraphic> progressText;
  Ref<engine::TextGraphic> taskCaptionText;
  Ref<engine::Toggle> selectionToggle;
  Ref<engine::Rectangle> selectCaption;
  Ref<engine::Rectangle> selectedCaption;
  int32_t soundOnClick = -1;
  Ref<engine::SceneObject> perkInfoGO;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemSkinInformer; }
  int32_t ID() override { return InstanceId(); }

  void UpdateItem(DataObjectCrowd* object);
  // For the toggle, which tells it that the player has changed it.
  void ChangeSelectionText(bool withSound);
  void SelectSkin(bool withSound);

  static void Describe(engine::Type& type);

 private:
  void UpdateData();

  Link<DataObjectsCrowd> dataObjects_;
  Link<DataObjectCrowd> dataObject_;
};

}  // namespace Morvik::CROWD
