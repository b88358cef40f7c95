#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"

namespace Morvik {

// How often the requests of one placement lead to an advert.
struct InterstitialFrequenceSettings {
  std::string id = "common";
  ReferenceGetter minCount{ReferenceType::Longs, "longs.ads.minrequestnumber"};  // none before this request
  ReferenceGetter freqAds{ReferenceType::Longs, "longs.ads.freq"};               // then with every n-th
  ReferenceGetter endsCount{ReferenceType::Longs, "longs.ads.currentrequestnumber"};  // requests so far

  // Counts a request. Without a counter, none is due.
  bool Check();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
