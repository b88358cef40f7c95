#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "data/stats/SettingName.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

enum class WeaponSlot : int32_t;

// One stat of the player, from ParameterChanged. That of Cage has the magazine as its value, the reserve as
// its maximum, and the weapon's name as its caption. All widgets may be left out.
class PlayerParameter : public UIBase, public Subscriber {
 public:
  SettingName setting = SettingName::HP;
  Ref<engine::TextGraphic> key;  // the caption
  Ref<engine::TextGraphic> valueCurrent;
  Ref<engine::TextGraphic> valueMax;
  Ref<engine::Image> filler;
  std::vector<Ref<engine::Sprite>> fills;  // of the filler: that for the least first, each for an equal share

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return object->name; }
  // The caption names what is equipped in the slot.
  void SetWeaponNames(WeaponSlot slot);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Show(float current, float max);
};

}  // namespace Morvik
