#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "core/messages/Subscriber.h"
#include "screens/pieces/ResourceElements.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
class ParticleSystem;
}  // namespace engine

namespace Morvik {

class DataResource;
class IPrice;

// Grants the rewards of a rank. A currency bursts into coins on the main page, and is paid when the last of
// them has landed in its counter; or earlier, when the panel or the game may not last until then.
class PanelAddResources : public UIBase, public Subscriber {
 public:
  Ref<engine::Image> coinTemplate;
  Ref<engine::ParticleSystem> part;  // the burst
  // Long records.
  ReferenceGetter delay;    // seconds until the coins, with the burst halfway
  ReferenceGetter time;     // seconds of all landings together
  ReferenceGetter sprites;  // coins for each reward

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void WhenPaused(bool paused) override;
  void WhenQuitting() override { PayAll(); }

 private:
  struct Counter {
    Ref<DataResource> resource;
    ResourceElements elements;
  };

  void Register(DataResource* resource, const ResourceElements& elements);
  engine::Image* CounterOf(DataResource* resource) const;
  void Grant(IPrice* reward);
  Routine Animate(int32_t flight, Ref<IPrice> reward, Link<engine::Image> counter);
  engine::Image* SpawnCoin(IPrice* reward, int32_t index);
  // Gives the tween of its landing.
  int32_t Throw(engine::Transform* coin, engine::Image* counter, float landingTime);
  // Nothing for a flight that has been paid.
  void Pay(int32_t flight);
  void PayAll();

  std::vector<Counter> counters_;
  std::vector<Link<engine::Image>> images_;
  std::map<int32_t, Ref<IPrice>> unpaid_;  // by the number of the flight
  int32_t flights_ = 0;
  int32_t animating_ = 0;  // flights that have seen the main page and not yet landed
};

}  // namespace Morvik
