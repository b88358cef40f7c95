/*
 * When the player touches the bricks, one routine shakes them, lets a physics body drop them and
 * later puts them back.
 */
#include "projects/hero/world/FallingBricksHero.h"

#include <cmath>

#include "engine/objects/Type.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "projects/hero/world/Tags.h"

namespace Morvik {

void FallingBricksHero::WhenCollisionBegan(const engine::Collision& collision) {
  // The running routine is the guard: further hits during the shiver or the fall don't restart it.
  if (!fall_.IsRunning() && collision.collider->object->tag == Tags::PLAYER_TAG) Start(Fall(), &fall_);
}

Routine FallingBricksHero::Fall() {
  constexpr float shiver = 0.05f;  // metres
  const engine::Vector3 place = transform->Position();
  for (float time = 0; time < delay; time += engine::Client::Current().clock.Delta()) {
    // Each offset counts from the saved place, so the swing of 0.05 doesn't add up.
    transform->SetPosition(place + engine::Vector3{shiver * std::sin(time * 60), 0, 0});
    co_await NextFrame();
  }
  auto* body = object->Add<engine::Body2D>();
  body->freezesRotation = true;
  body->gravityScale = 2;
  co_await Seconds(timeAway);
  // The body goes before the place is restored, or gravity would keep pulling the bricks down.
  engine::Scenes::Destroy(body);
  transform->SetPosition(place);
}

void FallingBricksHero::Describe(engine::Type& type) {
  type.Field("delay", &FallingBricksHero::delay);
  type.Field("timeAway", &FallingBricksHero::timeAway);
}
ENGINE_TYPE(FallingBricksHero)

}  // namespace Morvik
