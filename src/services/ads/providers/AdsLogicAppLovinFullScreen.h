#pragma once

#include <cstdint>

#include "engine/outside/adverts/Adverts.h"
#include "engine/scene/Routine.h"
#include "services/ads/providers/AdsLogicId.h"

namespace Morvik {

// Base of the interstitial and the rewarded video: it keeps one advert loaded. Of all logics of a kind one
// loads at a time, and who was turned away has the next turn.
class AdsLogicAppLovinFullScreen : public AdsLogicId {
 public:
  using AdsLogicId::AdsLogicId;

  void Subscribe() override;
  bool Ready() override;
  void Load(const Params&) override;
  void Show(const Params&) override;

 protected:
  virtual engine::AdvertKind Kind() = 0;
  // Of any unit of its kind.
  virtual void OnEvent(engine::AdvertEvent event, bool isOwn) = 0;

  // Loads in three seconds, and then every six, until it is ready or has made its tenth attempt.
  void TryToLoad(int32_t attempt);
  // Drops the attempts under way and begins with the first.
  void LoadAnew();

 private:
  struct Turns;

  Turns& TurnsOfKind();
  void PassTurn();
  void LoadAds();
  Routine LoadLater(int32_t attempt);

  Routine loading_;
};

}  // namespace Morvik
