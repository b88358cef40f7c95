/*
 * Packs a coin request into message parameters and unpacks it again, finding each value by its
 * type.
 */
#include "screens/pieces/SpawnCoin.h"

#include "economy/prices/IPrice.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

// The three flags share a type, so their order here has to match the indexes 0, 1 and 2 in Read.
Params SpawnCoin::Write() const {
  return {origin, count, amount, price, spread, landed, isStartSilent, isFlightSilent, isLandingSilent};
}

SpawnCoin SpawnCoin::Read(const Params& payload) {
  const auto count = payload.Get<int32_t>();
  return {.origin = payload.Get<engine::Rectangle>(),
          .count = count == 0 ? 1 : count,
          .amount = payload.Get<double>(),
          .price = payload.Get<IPrice>(),
          .spread = payload.Get<engine::Vector2>(),
          .landed = payload.Get<engine::Event<>>(),
          .isStartSilent = payload.Get<bool>(0),
          .isFlightSilent = payload.Get<bool>(1),
          .isLandingSilent = payload.Get<bool>(2)};
}

}  // namespace Morvik
