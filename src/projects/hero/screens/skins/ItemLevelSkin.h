#pragma once

#include "core/messages/Subscriber.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Morvik {

class DataUnitHero;

// A skin in a list. A press shows it, and the hero puts it on if the player owns it.
class ItemLevelSkin : public ListItem, public Subscriber {
 public:
  Ref<engine::Image> skinIcon;
  Ref<engine::Image> darkIcon;  // over one that he doesn't own
  Ref<engine::Image> shoreImage;
  Ref<engine::Image> selectedImage;    // around the one that is shown
  Ref<engine::Image> spinSwitchImage;  // while a draw passes over it
  Ref<engine::Rectangle> lockedBG;
  Ref<engine::Rectangle> usedSkinCheckIcon;
  Ref<engine::Button> skinButton;

  std::string Description() override { return "[ItemLevelSkin] " + object->name; }
  void SetDescription(const std::string&) override {}
  void Initialize(const Params& parameters) override;
  void Reaction(Message message, const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLevelSkin; }
  int32_t ID() override { return InstanceId(); }
  void Select();
  void SetSpinImage(bool state);
  void UpdateData();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnPress();

  Ref<DataUnitHero> dataHero_;
};

}  // namespace Morvik
