#pragma once

#include <cstdint>
#include <string>

#include "core/services/StaticType.h"
#include "engine/objects/Event.h"

namespace Morvik {

class DataLong;
class IADS;

// One provider in the rotation. Its budget and its place in the order are counters of the player.
class AdsMediationSettings : public engine::Object {
 public:
  std::string name;
  StaticType staticType = StaticType::AdsEngine;
  int64_t count = 1;  // shows in a row, before the turn passes on
  std::string dataLongId = "longs.adsengine";
  std::string dataLongOrderId = "longs.adsengine.order";
  int64_t Current = 0;  // shows left in this turn
  engine::Event<> OnChangeOrder;

  int64_t Max() const { return count; }
  void SetMax(int64_t value) { count = value; }
  int64_t Order() const;

  // Reads the two counters, follows them from now on, and initialises the provider.
  void Init();
  void OnChangeLong();
  void OnChangeOrderReaction() { OnChangeOrder(); }

  // A provider that is missing has no advert, and answers false.
  bool AdAvailable(const std::string& placementId);
  void ShowAds(const std::string& placementId, const engine::Event<bool>& action);
  void StopAds(const std::string& placementId);

  static void Describe(engine::Type& type);

 private:
  IADS* Instance() const;

  Link<DataLong> budget_, order_;
};

}  // namespace Morvik
