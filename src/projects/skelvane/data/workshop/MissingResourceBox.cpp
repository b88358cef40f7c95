#include "projects/skelvane/data/workshop/MissingResourceBox.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceName.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Text.h"
#include "ui/pages/Page.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

namespace {

// Where the boxes for money and for cards differ.
struct MissingResourceLook {
  std::string nameKey;
  std::string icon;
  std::string buttonIcon;
};

void ShowMissing(IPrice* price, IPayer* payer, const MissingResourceLook& look,
                 const engine::Event<>& onReject, const Params& forShop) {
  const std::string message = engine::Text::Format(ExtensionMethods::Translate("label_not_resource"),
                                                   ExtensionMethods::Translate(look.nameKey));
  auto* box = New<MessageBoxParams>(ExtensionMethods::Translate("caption_warning"), message, look.icon,
                                    std::vector<std::string>{"", ""});
  box->showTime = 10;

  // The listeners hang on an object of their own: a button's list would keep the button alive for ever.
  auto* listener = New<engine::Object>();
  MessageButton* reject = box->buttons[0];
  reject->colorBG = {1, 0, 0, 1};
  reject->icon = "UI/Icons/Buttons/Reject";
  reject->onClick.Add(listener, [onReject] { onReject(); });

  MessageButton* toShop = box->buttons[1];
  toShop->colorBG = {0, 1, 0, 1};
  toShop->labelTextColor = {1, 1, 1, 1};
  toShop->icon = look.buttonIcon;
  toShop->text = engine::ToText(ExtensionMethods::Round(price->GetDelta(payer), 0));
  Params request{Page::Shop, price->ResourceId()};
  request.Append(forShop);
  toShop->onClick.Add(listener,
                      [request] { ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, request); });

  ExtensionsBase::Reaction(StaticType::UI, Message::NoResource, {box, Page::Base});
}

}  // namespace

void MissingResourceBox::ShowForMoney(IPrice* price, IPayer* payer, const engine::Event<>& onReject,
                                      const Params& forShop) {
  ReferenceName* money = price->ReferenceResource();
  if (!money) return;
  ShowMissing(price, payer, {money->GetString({"name"}), money->GroupIcon(), money->Icon()}, onReject,
              forShop);
}

void MissingResourceBox::ShowForCards(IPrice* price, IPayer* payer) {
  ReferenceName* cards = price->ReferenceResource();
  if (!cards) return;
  ShowMissing(price, payer, {cards->GetString({"require"}), cards->Icon(), cards->GroupIcon()}, {}, {});
}

}  // namespace Morvik
