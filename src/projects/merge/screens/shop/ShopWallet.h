#pragma once

namespace Morvik {

// The currencies on the player's panel while a shop is open. The main page brings back the usual ones.
class ShopWallet {
 public:
  static void Show();
};

}  // namespace Morvik
