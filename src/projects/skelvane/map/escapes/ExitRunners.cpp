/*
 * Listens for escaped players and, for one less than four metres away, starts a routine that moves
 * a dressed figure out of sight. That routine owns the figure: it places it, turns it, advances it
 * once a frame and destroys it at the end. Every escape starts a routine of its own, so several
 * runners can be under way at once.
 */
#include "projects/skelvane/map/escapes/ExitRunners.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "projects/skelvane/map/escapes/EscapePassengers.h"
#include "units/animation/Turning.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void ExitRunners::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void ExitRunners::Reaction(Message message, const Params& parameters) {
  constexpr float here = 4;  // metres
  if (message != Message::PlayerEscaped) return;
  auto* unit = parameters.Get<IUnitController>();
  if (unit && unit->Transform()->Position().DistanceTo(transform->Position()) < here)
    Start(RunOn(unit->Transform()->object));
}

Routine ExitRunners::RunOn(Ref<engine::SceneObject> unit) {
  constexpr float speed = 4;  // metres per second
  const Ref<engine::SceneObject> runner = EscapePassengers::Copy(figure, unit, transform);
  if (start) {
    runner->transform->SetPosition(start->Position());
    runner->transform->SetRotation(start->Rotation());
  }
  // By default 4 * 3 = 12 metres. An end 10 metres away shortens the run to 10, or 2.5 seconds;
  // one 20 metres away leaves it at 12.
  float length = speed * time;
  if (end) {
    const engine::Vector3 way = Turning::Flat(end->Position() - runner->transform->Position());
    length = std::min(length, way.Length());
    // Measured after the move to the start. A way without length has no direction to look in, and
    // the loop is then skipped.
    if (length > 0) runner->transform->SetRotation(engine::Quaternion::LookRotation(way));
  }
  while (length > 0) {
    co_await NextFrame();
    const float step = speed * engine::Client::Current().clock.Delta();
    runner->transform->SetPosition(runner->transform->Position() + runner->transform->Forward() * step);
    length -= step;
  }
  engine::Scenes::Destroy(runner);
}

void ExitRunners::Describe(engine::Type& type) {
  type.Field("figure", &ExitRunners::figure);
  type.Field("start", &ExitRunners::start);
  type.Field("end", &ExitRunners::end);
  type.Field("time", &ExitRunners::time);
}
ENGINE_TYPE(ExitRunners)

}  // namespace Morvik
