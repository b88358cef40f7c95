#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Params.h"
#include "services/ads/AdType.h"
#include "services/ads/providers/AdsLogicType.h"

namespace Morvik {

class AdsLogicId;

// One place for adverts, under the name that the game uses.
class AdsPlacementBase : public engine::Object {
 public:
  std::string placementId;
  std::string androidId, iosId;  // the network's unit; the second serves everywhere but on Android
  AdType type = AdType::Rewarded;
  bool available = true;
  AdsLogicType logicType = AdsLogicType::Engine;   // which never shows anything
  engine::Event<std::string, bool> OnAdsComplete;  // set anew for each request

  virtual bool Ready();
  virtual void Load(const Params& parameters);
  virtual void Show(const Params& parameters);
  virtual void Stop();

  void HandleShowResult(bool result) { OnAdsComplete(placementId, result); }
  // Made when it is first asked for; none where the network has none for the kind, or this isn't available.
  AdsLogicId* Logic();

  static void Describe(engine::Type& type);

 private:
  template <class T>
  AdsLogicId* Make(const std::string& unit);

  Ref<AdsLogicId> logic_;
};

}  // namespace Morvik
