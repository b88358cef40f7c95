#include "projects/samples/arena/fighters/Turret.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/IEffects.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "projects/samples/arena/player/Gear.h"

namespace Morvik::Samples {

using engine::Vector3;

Fighter* Turret::Owner() { return MatchArena::Current()->Player(); }

void Turret::WhenStarted() {
  Gunner::WhenStarted();
  if (MatchArena* match = MatchArena::Current()) {
    transform->SetPosition(FreePlace());
    match->Add(this);
    if (auto* gear = match->Player() ? match->Player()->object->Get<Gear>() : nullptr) gear->OnPlaced(*this);
  }
  Start(Expire());
}

// Beside the turrets that already stand where it is placed.
Vector3 Turret::FreePlace() {
  constexpr float width = 1.2f;  // metres
  const int32_t solid = engine::Layers::Mask({"Default"});
  const Vector3 wanted = transform->Position(), waist = Vector3::Up() * 0.6f;
  for (const int32_t step : {0, 1, -1, 2, -2, 3, -3}) {
    const Vector3 place = wanted + transform->Right() * (width * static_cast<float>(step));
    const auto isThere = [&](Turret* other) {
      return other && other->transform->Position().DistanceTo(place) < width * 0.9f;
    };
    if (std::ranges::any_of(MatchArena::Current()->Turrets(), isThere)) continue;
    if (step == 0) return wanted;
    if (engine::Physics::CastLine(wanted + waist, place + waist, solid, false)) continue;
    if (const auto ground = engine::Physics::CastRay({place + waist, -Vector3::Up()}, 1.2f, solid, false))
      return ground->point;
  }
  return wanted;
}

int32_t Turret::Team() { return MatchArena::Current()->Team(); }

Vector3 Turret::Chest() { return transform->Position() + Vector3::Up() * 0.95f; }

void Turret::TakeShot(Fighter*, float damage, const std::string&) {
  if (!IsAlive()) return;  // two may hit it in one frame
  hitPoints -= damage;
  if (IsAlive()) return;
  Effects()->Play(wreckEffect, Chest(), transform->Rotation());
  ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement, {"arena_turret_broken"});
  engine::Scenes::Destroy(object);
}

Routine Turret::Expire() {
  co_await Seconds(static_cast<float>(lifeTime));
  engine::Scenes::Destroy(object);
}

void Turret::Describe(engine::Type& type) {
  type.Field("lifeTime", &Turret::lifeTime);
  type.Field("hitPoints", &Turret::hitPoints);
  type.Field("wreckEffect", &Turret::wreckEffect);
  type.Field("top", &Turret::top);
}
ENGINE_TYPE(Turret)

}  // namespace Morvik::Samples
