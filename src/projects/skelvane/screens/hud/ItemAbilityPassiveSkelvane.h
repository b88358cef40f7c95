#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "projects/skelvane/screens/hud/ItemWithDescriptor.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class IUnitController;
class ReferenceAbility;
class Settings;

// The icon of a passive ability or item, with its counter. A tap shows its name, and switches a toggle
// ability. It is initialised with the ability, the unit's settings of it, the character, and whether it
// appears at once.
class ItemAbilityPassiveSkelvane : public ItemWithDescriptor {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> progress;  // sweeps over the icon during a cooldown
  Ref<engine::TextGraphic> textCounter;
  Ref<engine::Image> counterIcon;  // the coin beside an amount of money
  Ref<UTView> viewPanel, view;
  Ref<UTView> autoMark;  // shown while a toggle ability is on; "auto" in content
  Ref<engine::Button> button;
  Ref<engine::Image> stateLockedImage;  // shown for a suspended ability
  std::string energyColorPrefix = "energy.energy_";
  Ref<ColorGetter> maniacColor, survivorColor;
  std::vector<Ref<engine::Image>> situateColoredImages;  // they take the colour of the player's side

  void Initialize(const Params& parameters) override;
  void DestroySelf() override;
  UIItemType ItemType() override { return UIItemType::ItemAbilityPassive; }
  std::string Description() override { return "[ItemAbilityPassive] " + object->name; }
  void SetDescription(const std::string&) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  Routine SetUp(Params parameters);
  void ShowAbility();
  void OnClick();
  void OnAbilityUsed(std::string id, ReferenceAbility* ability);
  Routine Sweep(float time);
  void OnAbilityCounterChanged(std::string id, int32_t value);

  Link<ReferenceAbility> ability_;
  Ref<Settings> settings_;  // shared with the unit, which reads Auto from it
  Link<IUnitController> current_;
};

}  // namespace Morvik
