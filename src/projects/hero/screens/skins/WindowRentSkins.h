#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace Morvik {

class ItemSkinOffer;

// Offers skins that the player doesn't own for a try; without any it closes. Who answers RentSkin lends them.
class WindowRentSkins : public Window {
 public:
  Ref<engine::Rectangle> skinsOfferPlacer;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  std::vector<Ref<ItemSkinOffer>> skinOfferItems_;
};

}  // namespace Morvik
