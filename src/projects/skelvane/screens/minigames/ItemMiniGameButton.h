#pragma once

#include "screens/wallet/ItemSkelvane.h"

namespace engine {
class Button;
}  // namespace engine

namespace Morvik {

// Base of the items of mini-games that answer one tap with their index.
class ItemMiniGameButton : public ItemSkelvane {
 public:
  using Callback = engine::Event<int32_t>;

  Ref<engine::Button> button;

  // Takes the index and the Callback, and waits for a tap.
  void Initialize(const Params& parameters) override;
  void OnClick();

  static void Describe(engine::Type& type);

 protected:
  void Unbind();

 private:
  int32_t index = 0;
  Callback action;
};

}  // namespace Morvik
