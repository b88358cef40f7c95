/*
 * Keeps the place of a point apart from its transform and looks up the stats that its unit
 * reference names.
 */
#include "units/navigation/Waypoint.h"

#include "data/records/Data.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

// A copy: moving the transform later doesn't change what Position() answers, so whoever moves it
// must call SetPosition too.
void Waypoint::WhenCreated() { position_ = transform->Position(); }

bool Waypoint::CheckOnChange() const {
  return !settingsFromUnit.referenceId.empty() && settingsFromUnit.referenceId != "units.empty";
}

Settings* Waypoint::Settings() {
  Data* unit = CheckOnChange() ? settingsFromUnit.Data() : nullptr;
  return unit ? unit->GetDataSettings() : nullptr;
}

void Waypoint::Describe(engine::Type& type) {
  type.Field("callbackOnSelect", &Waypoint::callbackOnSelect);
  type.Field("index", &Waypoint::index);
  type.Field("type", &Waypoint::type);
  type.Field("radius", &Waypoint::radius);
  type.Field("settingsFromUnit", &Waypoint::settingsFromUnit);
}
ENGINE_TYPE(Waypoint)

}  // namespace Morvik
