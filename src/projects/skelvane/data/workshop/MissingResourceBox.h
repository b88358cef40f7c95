#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Params.h"

namespace Morvik {

class IPayer;
class IPrice;
class MessageBoxParams;
class ReferenceName;

// The message box that tells the player what he lacks for an upgrade, and offers the way to the shop.
class MissingResourceBox {
 public:
  // The payload of NoResource. The message's text has the name of the currency as {0}.
  static MessageBoxParams* For(ReferenceName* money, double missing, const std::string& captionKey,
                               const std::string& messageKey, const Params& forShop = {});
  // `onReject` is called by the red button. `forShop` is added to the request for the shop page.
  static void ShowForMoney(IPrice* price, IPayer* payer, const engine::Event<>& onReject = {},
                           const Params& forShop = {});
  static void ShowForCards(IPrice* price, IPayer* payer);
};

}  // namespace Morvik
