#pragma once

#include <string>

#include "engine/objects/Type.h"
#include "ui/controls/UIButtonBase.h"
#include "ui/pages/Page.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataAction;

// Shows the price of an offer and buys it. It can't be pressed while the player can't pay or the offer's
// cooldown runs.
class UIButtonBuy : public UIButtonBase {
 public:
  std::string actionId;
  Ref<engine::TextGraphic> amountText;
  Ref<engine::Image> icon;         // of the currency
  Page pageOnBought = Page::None;  // is opened with the offer after a purchase; None: it stays on its page

  void OnTweenComplete() override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  // None until the profile is loaded.
  DataAction* Offer();
  bool CanBuy();
  void ShowPrice();
  void Check(engine::Faults& faults);

  Link<DataAction> offer_;
  double shownAmount_ = -1;
};

}  // namespace Morvik
