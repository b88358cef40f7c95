#pragma once

#include <string>

#include "engine/objects/Dictionary.h"

namespace Morvik {

class DataBool;
class IPayer;
class RequirementTimeResource;

// Offers the rating page, until the player has rated. A game's helper derives from it and adds its own
// moment.
class RateUsHelperBase : public engine::Object {
 public:
  std::string rateUsKey = "bools.rateUs";
  Ref<RequirementTimeResource> refRateUsTime;  // between two offers, whether their page is shown or not

  // Whether he has rated. Without this record nothing is offered.
  DataBool* DataRateUs();
  // The dictionary, which may be none, goes into the event of the rating.
  virtual void Init(IPayer* payer, Dictionary* dictionary);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
