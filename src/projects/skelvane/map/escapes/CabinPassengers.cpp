/*
 * Listens for escapes on the UI channel and, for a unit that rides in this cabin, puts a dressed
 * copy of the figure in its place for a while.
 */
#include "projects/skelvane/map/escapes/CabinPassengers.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "projects/skelvane/map/escapes/EscapePassengers.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void CabinPassengers::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void CabinPassengers::Reaction(Message message, const Params& parameters) {
  if (message != Message::PlayerEscaped) return;
  auto* unit = parameters.Get<IUnitController>();
  // The message tells of escapes anywhere; being a direct child of this cabin marks its own
  // passengers.
  if (unit && unit->Transform()->Parent() == transform) Start(Carry(unit->Transform()->object));
}

Routine CabinPassengers::Carry(Ref<engine::SceneObject> unit) {
  // Made a child of the cabin, so it travels along. The unit is needed just until the figure is
  // dressed, before the wait.
  const Ref<engine::SceneObject> passenger =
      engine::Instantiate(figure.Get(), unit->transform->Position(), unit->transform->Rotation(), transform);
  EscapePassengers::Dress(passenger, unit);
  passenger->SetActive(true);
  co_await Seconds(time);
  engine::Scenes::Destroy(passenger);
}

void CabinPassengers::Describe(engine::Type& type) {
  type.Field("figure", &CabinPassengers::figure);
  type.Field("time", &CabinPassengers::time);
}
ENGINE_TYPE(CabinPassengers)

}  // namespace Morvik
