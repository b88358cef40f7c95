/*
 * Builds the message box for a price that the player can't pay. A look holds what differs between
 * money and cards, and MakeMissingBox turns it into a box with a reject button and a shop button.
 * For returns the box and leaves sending it to its caller, while the two Show methods also connect
 * the reject callback and send the box to the UI.
 */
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
  // The fields ending in Key hold translation keys; MakeMissingBox translates them.
  std::string nameKey;
  std::string icon;
  std::string buttonIcon;
  // The defaults suit money. For replaces both keys, and ShowForCards only the message.
  std::string captionKey = "caption_warning";
  std::string messageKey = "label_not_resource";
};

MissingResourceLook LookOfMoney(ReferenceName* money) {
  // Filled in the order of declaration, so moving a field of the struct would mix up name and
  // icons. Cards use the two icons the other way round.
  return {money->GetString({"name"}), money->GroupIcon(), money->Icon()};
}

MessageBoxParams* MakeMissingBox(const MissingResourceLook& look, double missing, const Params& shopRequest) {
  const std::string message = engine::Text::Format(ExtensionMethods::Translate(look.messageKey),
                                                   ExtensionMethods::Translate(look.nameKey));
  // The list has one entry for each button, and the code below relies on there being two: index 0
  // rejects, index 1 leads to the shop.
  auto* box = New<MessageBoxParams>(ExtensionMethods::Translate(look.captionKey), message, look.icon,
                                    std::vector<std::string>{"", ""});
  box->showTime = 10;

  MessageButton* reject = box->buttons[0];
  reject->colorBG = {1, 0, 0, 1};
  reject->icon = "UI/Icons/Buttons/Reject";

  MessageButton* toShop = box->buttons[1];
  toShop->colorBG = {0, 1, 0, 1};
  toShop->labelTextColor = {1, 1, 1, 1};
  toShop->icon = look.buttonIcon;
  toShop->text = engine::ToText(ExtensionMethods::Round(missing, 0));
  // The listener is an object of its own: a button's list would keep the button alive for ever.
  toShop->onClick.Add(New<engine::Object>(), [shopRequest] {
    // The request is captured by value, because the click comes after this function has returned.
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, shopRequest);
  });
  return box;
}

void ShowMissing(IPrice* price, IPayer* payer, const MissingResourceLook& look,
                 const engine::Event<>& onReject, const Params& forShop) {
  Params request{Page::Shop, price->ResourceId()};
  // Appended after the page and the resource, so the extra values from the caller come third and
  // later.
  request.Append(forShop);
  MessageBoxParams* box = MakeMissingBox(look, price->GetDelta(payer), request);
  // The event is copied into the listener, since the caller's reference may be gone by the time of
  // the click.
  box->buttons[0]->onClick.Add(New<engine::Object>(), [onReject] { onReject(); });
  ExtensionsBase::Reaction(StaticType::UI, Message::NoResource, {box, Page::Base});
}

}  // namespace

MessageBoxParams* MissingResourceBox::For(ReferenceName* money, double missing, const std::string& captionKey,
                                          const std::string& messageKey, const Params& forShop) {
  MissingResourceLook look = LookOfMoney(money);
  look.captionKey = captionKey;
  look.messageKey = messageKey;
  Params request{Page::Shop, money->Id()};
  request.Append(forShop);
  return MakeMissingBox(look, missing, request);
}

void MissingResourceBox::ShowForMoney(IPrice* price, IPayer* payer, const engine::Event<>& onReject,
                                      const Params& forShop) {
  // A price that names no resource shows no box.
  if (ReferenceName* money = price->ReferenceResource())
    ShowMissing(price, payer, LookOfMoney(money), onReject, forShop);
}

void MissingResourceBox::ShowForCards(IPrice* price, IPayer* payer) {
  ReferenceName* cards = price->ReferenceResource();
  if (!cards) return;
  ShowMissing(price, payer,
              {.nameKey = cards->GetString({"require"}),
               .icon = cards->Icon(),
               .buttonIcon = cards->GroupIcon(),
               .messageKey = "label_not_cards"},
              {}, {});
}

}  // namespace Morvik
