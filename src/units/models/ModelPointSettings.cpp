/*
 * Registers the fields of a placement by name. Model::SetParent uses the type, position and
 * angles, but not the name.
 */
#include "units/models/ModelPointSettings.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ModelPointSettings::Describe(engine::Type& type) {
  type.Field("name", &ModelPointSettings::name);
  type.Field("type", &ModelPointSettings::type);
  type.Field("localPosition", &ModelPointSettings::localPosition);
  type.Field("localEuler", &ModelPointSettings::localEuler);
}

}  // namespace Morvik
