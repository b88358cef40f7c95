/*
 * Narrows the price of an offer to a resource price, on top of the requirement and reward that the
 * base holds, and gives such offers their own collection.
 */
#pragma once

#include "economy/offers/ReferenceActionBase.h"
#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// An offer that is paid with a resource.
class ReferenceAction : public ReferenceActionBase {
 public:
  Ref<ReferencePriceResource> price;

  IPrice* Price() override { return price; }
  void SetPrice(IPrice* value) override { price = As<ReferencePriceResource>(value); }

  static void Describe(engine::Type& type);
};

class ReferenceActions : public ReferenceCollectionOf<ReferenceAction, ReferenceType::Actions> {};

}  // namespace Morvik
