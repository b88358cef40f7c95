#pragma once

#include <string>

#include "core/services/IStatic.h"
#include "engine/objects/Event.h"

namespace Morvik {

// Adverts, by their placements.
class IADS : public virtual IStatic {
 public:
  virtual void Init() = 0;
  // The callback gets whether the advert counts as watched, later or at once.
  virtual void ShowAds(const std::string& placementId, const engine::Event<bool>& action) = 0;
  virtual bool AdAvailable(const std::string& placementId) = 0;
  // Hides a banner.
  virtual void StopAds(const std::string& placementId) = 0;
};

}  // namespace Morvik
