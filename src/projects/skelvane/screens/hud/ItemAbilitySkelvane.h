#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "projects/skelvane/screens/hud/ItemWithDescriptor.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataUnitSkelvane;
class IUnitController;
class ReferenceAbility;
class TimeBonusLogic;

// The button of an active ability or item. A tap asks the unit to use it, and a long press shows its name.
// It is initialised with the ability, the character, and a flag that shows `dirtyPlace`.
class ItemAbilitySkelvane : public ItemWithDescriptor {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> iconFill, bgFill;  // they fill up during the cooldown
  Ref<engine::Rectangle> activeFillBG;
  Ref<engine::TextGraphic> level, textCounter;
  Ref<engine::TextGraphic> keyText;  // the key that presses it
  Ref<engine::Button> button;
  Ref<engine::Image> stateLockedImage;  // shown for a suspended ability
  std::string energyColorPrefix = "energy_";
  Ref<UTView> view;
  float pressDelayTime = 2;                       // seconds from which a press is no tap
  std::vector<Ref<engine::Image>> usagesCounter;  // one marker for each usage of an item
  Ref<engine::Sprite> usedSprite, unusedSprite;
  Ref<engine::Rectangle> usageCounterPlace, dirtyPlace;

  void Initialize(const Params& parameters) override;
  void DestroySelf() override;
  UIItemType ItemType() override { return UIItemType::ItemAbility; }

  // For the pointer's events. A click counts only between the two.
  void OnMouseDown();
  void OnMouseUp() { clickTime_.reset(); }
  void ForceClick() { OnClickButtonAbility(); }
  // Presses, clicks and releases it, unless it is locked.
  void Tap();
  // An empty name hides the key's badge.
  void SetKeyName(const std::string& name);

  static void Describe(engine::Type& type);

 private:
  Routine SetUp(Params parameters);
  void ShowAbility();
  void ShowSuspended();
  void FollowUnit();
  Routine WatchPress();
  void OnClickButtonAbility();
  void OnTweenComplete();
  void OnAvailabilityChanged(std::string id, bool available);
  void OnCooldown(float progress);
  void OnCooldownComplete();
  void OnAbilityCounterChanged(std::string id, int32_t value);
  void OnAbilityUsagesChanged(std::string id, int32_t value);
  void UpdateButtonState();
  void UpdateUsages();

  Link<DataUnitSkelvane> dataUnit_;
  Link<ReferenceAbility> ability_;
  Link<IUnitController> current_;
  Link<TimeBonusLogic> timeBonus_;
  bool isAvailable_ = false;
  bool isCooldown_ = false;
  std::optional<float> clickTime_;  // when the running press began
  Routine pressCheck_;
};

}  // namespace Morvik
