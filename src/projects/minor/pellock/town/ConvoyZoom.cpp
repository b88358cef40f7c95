/*
 * Pulls the camera back as the convoy grows longer. Each frame eases the zoom towards the wanted
 * one, then moves the camera and the fog by it.
 */
#include "projects/minor/pellock/town/ConvoyZoom.h"

#include <algorithm>

#include "core/services/OptionalServices.h"
#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "projects/minor/pellock/town/GameControllerPellock.h"

namespace Morvik::PELLOCK {

// Taken before the first zoom, as all later places are scaled from it.
void ConvoyZoom::WhenStarted() { place_ = transform->LocalPosition(); }

void ConvoyZoom::EachFrame() {
  zoom_ = engine::Maths::Lerp(zoom_, Wanted(), engine::Client::Current().clock.Delta() * speed);
  const engine::Vector3 edge{0, 0, lowerEdge};
  // Scales the way from the edge: zoom 1 gives the first place, 1.5 half as far again.
  transform->SetLocalPosition(edge + (place_ - edge) * zoom_);
  MoveFog();
}

float ConvoyZoom::Wanted() const {
  const auto* game = OptionalServices::GameManager<GameControllerPellock>();
  if (!game || game->currentUnits.empty()) return 1;
  const UnitPellock* last = game->currentUnits.front();
  const UnitPellock* first = game->currentUnits.back();
  if (!last || !first || !last->InputOn) return 1;  // the run is over
  const float length = first->transform->Position().z - last->transform->Position().z;
  // On a wide screen, trains would be seen to turn up and vanish.
  constexpr float wide = 16.0f / 9;
  // At 4:3 the limit is 1.33; an upright 9:16 would give 3.16 and is held at farthest.
  const float most = std::clamp(wide / object->Get<engine::Camera>()->Aspect(), 1.0f, farthest);
  return std::clamp(length / reach, 1.0f, most);
}

// It hides as much of the road as before.
void ConvoyZoom::MoveFog() {
  engine::Atmosphere* air = engine::Atmosphere::Current();
  if (air_ != air) zoomOfAir_ = 1;
  air_ = air;
  if (!air) return;
  // Only the change is applied, so that it doesn't pile up: going from 1.2 to 1.5 multiplies by
  // 1.25.
  air->fogStart *= zoom_ / zoomOfAir_;
  air->fogEnd *= zoom_ / zoomOfAir_;
  zoomOfAir_ = zoom_;
}

void ConvoyZoom::Describe(engine::Type& type) {
  type.Field("lowerEdge", &ConvoyZoom::lowerEdge);
  type.Field("reach", &ConvoyZoom::reach);
  type.Field("farthest", &ConvoyZoom::farthest);
  type.Field("speed", &ConvoyZoom::speed);
}
ENGINE_TYPE(ConvoyZoom)

}  // namespace Morvik::PELLOCK
