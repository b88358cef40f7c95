/*
 * A gunner that fights in the player's name and destroys its whole object when its time is up.
 */
#include "projects/samples/arena/fighters/Turret.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/match/MatchArena.h"

namespace Morvik::Samples {

// Nothing here asks whether the player is alive, so his death alone doesn't stop it.
Fighter* Turret::Owner() { return MatchArena::Current()->Player(); }

void Turret::WhenStarted() {
  Gunner::WhenStarted();
  Start(Expire());
}

Routine Turret::Expire() {
  co_await Seconds(static_cast<float>(lifeTime));
  engine::Scenes::Destroy(object);
}

void Turret::Describe(engine::Type& type) {
  type.Field("lifeTime", &Turret::lifeTime);
  type.Field("top", &Turret::top);
}
ENGINE_TYPE(Turret)

}  // namespace Morvik::Samples
