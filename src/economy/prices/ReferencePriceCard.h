#pragma once

#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// A price in collected cards.
class ReferencePriceCard : public ReferencePriceResource {
 public:
  using ReferencePriceResource::ReferencePriceResource;

  std::string PriceType() override { return "price.card"; }
  // How many the player has, and how many it takes: "3/10".
  std::string GetAmountString(IPayer* payer) override;
};

}  // namespace Morvik
