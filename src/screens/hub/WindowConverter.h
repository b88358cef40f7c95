#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class Slider;
class TextInput;
}  // namespace engine

namespace Morvik {

class DataAction;
class DataResources;
class IPrice;
class ItemPriceView;
class ReferenceRewardUniversal;

// Exchanges one currency for another: each unit of an action's reward costs that action's price. The player
// chooses the number of units with a field, a slider and four buttons; it may have a fraction.
class WindowConverter : public Window {
 public:
  Ref<engine::TextInput> inputFieldAmount;
  std::string actionId = "actions.goldtopremium";
  // Parents of the items that show a unit's price, its reward, and the total.
  Ref<engine::Transform> placePrice;
  Ref<engine::Transform> placeReward;
  Ref<engine::Transform> placeFullPrice;
  Ref<engine::Slider> slider;  // the share of what the player can afford
  Ref<engine::Button> buttonMin;
  Ref<engine::Button> buttonMinus;
  Ref<engine::Button> buttonPlus;
  Ref<engine::Button> buttonMax;
  Ref<engine::Button> buttonExchange;
  engine::Color lackingColor = {1, 0.5f, 0.45f, 1};  // of a total that the player can't pay
  int32_t soundBuyPremiumCurrency = 6;
  int32_t soundOnButtonClick = 12;
  float delta = 1;  // slider and units follow each other when they are more than so many apart

  // For the changes of the field and of the slider.
  void OnInputChanged();
  void OnPerecentSet();
  // Brings the slider to the units.
  void SetSlide();
  // Writes the units into the field, and works out the total.
  void SetLabel();
  double Units() const { return units_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  // Never below 1.
  double MaxUnits();
  void Choose(double units);
  void OnAmountButton(double units);
  void UpdateInfo();
  void UpdateTotal();
  void Exchange();

  Link<DataAction> dataAction_;
  Link<DataResources> dataResources_;
  // Copies of the action's price and reward, for all units.
  Ref<IPrice> fullPrice_;
  Ref<ReferenceRewardUniversal> fullReward_;
  std::vector<Ref<ItemPriceView>> items_;
  Ref<ItemPriceView> itemFullPrice_;
  double units_ = 1;
  bool isWriting_ = false;  // field and slider report what the window writes like a choice of the player
};

}  // namespace Morvik
