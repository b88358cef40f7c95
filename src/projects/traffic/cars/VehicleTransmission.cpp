/*
 * Carries the place of a speed within the gear's range over to the range of RPM: with the
 * defaults, 30 km/h is half of 0 to 60 and gives 4250.
 */
#include "projects/traffic/cars/VehicleTransmission.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"

namespace Morvik {

float VehicleTransmission::GetRPM(float value) {
  speed->current = engine::Maths::Clamp(value, speed->min, speed->max);
  return RPM->GetPercent(speed->Percent());
}

void VehicleTransmission::Describe(engine::Type& type) {
  type.Field("index", &VehicleTransmission::index);
  type.Field("speed", &VehicleTransmission::speed);
  type.Field("RPM", &VehicleTransmission::RPM);
}
ENGINE_TYPE(VehicleTransmission)

}  // namespace Morvik
