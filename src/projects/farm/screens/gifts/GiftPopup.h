#pragma once

namespace Morvik {

class ReferenceRewardUniversal;

// What the calendar and the chain have in common.
class GiftPopup {
 public:
  // Tells the player of a gift, before it is granted: what multiplies gold counts on the gold of that moment.
  static void Send(ReferenceRewardUniversal* reward);
};

}  // namespace Morvik
