#pragma once

#include "economy/offers/ReferenceActionBase.h"
#include "economy/prices/ReferencePriceAds.h"

namespace Morvik {

// An offer that is paid by watching an advert. Unless content says otherwise: 750 soft currency, once an
// hour.
class ReferenceActionADS : public ReferenceActionBase {
 public:
  Ref<ReferencePriceAds> price;

  ReferenceActionADS();

  IPrice* Price() override { return price; }
  void SetPrice(IPrice* value) override { price = As<ReferencePriceAds>(value); }

  static void Describe(engine::Type& type);
};

class ReferenceActionsADS : public ReferenceCollectionOf<ReferenceActionADS, ReferenceType::Actions> {};

}  // namespace Morvik
