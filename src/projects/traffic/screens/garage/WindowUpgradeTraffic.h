#pragma once

#include "projects/traffic/screens/garage/WindowCarTraffic.h"

namespace Morvik::UI::TRAFFIC {

class ItemUnitUpgradeTraffic;

// All that can be upgraded in a car.
class WindowUpgradeTraffic : public WindowCarTraffic {
 public:
  Ref<engine::Button> buttonBack;
  Ref<engine::TextGraphic> title;  // its rarity
  Ref<engine::TextGraphic> titleCarName;
  Ref<engine::Rectangle> charactersPlacer;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateData();
  void UpdateCharacters();
  void ChooseRandom();
  void OnBackClick() { Close(); }

  std::vector<Ref<ItemUnitUpgradeTraffic>> itemsCharacter_;
  bool noUpdateCharacters_ = true;  // lines keep the mark of what was just raised
};

}  // namespace Morvik::UI::TRAFFIC
