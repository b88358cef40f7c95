#pragma once

#include <string>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataAbilityBindingBase;
class DataUnitSkelvane;
class ReferenceAbility;

// One ability of the shown character. A tap asks for its description.
class ItemAbilityMenuSkelvane : public ListItem {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Sprite> unavailableIcon;
  Ref<engine::Image> unavailableImg, levelBGImg;  // shown while it is locked, like `level`
  Ref<engine::TextGraphic> level;
  Ref<engine::Image> availableImg;  // the background, with one of these two sprites
  Ref<engine::Sprite> evenBGSprite, oddBGSprite;
  Ref<engine::Image> stateLockedImage;  // marks a suspended ability
  std::string levelKey = "label_lvl";
  std::string availableMessageKey = "message_available";  // {0} is the level that unlocks it
  std::string energyColorPrefix = "energy_";
  bool hideLockedDescriptor = false;  // a locked ability shows neither its icon nor its description
  Ref<engine::Button> button;
  Ref<UTView> view;

  // Takes the binding, the character and its index.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemAbilityMenu; }
  void UpdateUnitState();
  void SetState(bool shown);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  bool IsAvailable();
  bool IsSuspended();
  int64_t ShownUnlockLevel();
  void OnClickButtonAbility();
  void OnTweenComlete();
  void OnViewEnds(UTView* ended, UIAnimationEvent event);

  Link<DataAbilityBindingBase> dataAbility_;
  Link<DataUnitSkelvane> dataUnit_;
  Link<ReferenceAbility> ability_;
};

}  // namespace Morvik
