/*
 * Describes one kind of enemy to the type system and reads or writes its record, in which the
 * reward's amount has a key of its own.
 */
#include "projects/minor/krv/data/ReferenceUnitKRV.h"

#include "engine/objects/Log.h"
#include "engine/objects/Type.h"

namespace Morvik::KRV {

void ReferenceUnitKRV::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("reward", reward->amount);
  // The type isn't among the keys here, so it is set again after each reading; writing leaves the
  // settings as they are.
  if (keys.IsReading()) settings->type = ReferenceType::Settings;
}

void ReferenceUnitKRV::Describe(engine::Type& type) {
  type.Stored("settings", &ReferenceUnitKRV::settings);
  type.Stored("isBoss", &ReferenceUnitKRV::isBoss);
  type.Stored("grade", &ReferenceUnitKRV::grade);
  type.Field("reward", &ReferenceUnitKRV::reward);
}
ENGINE_TYPE(ReferenceUnitKRV)

void ReferenceUnitsKRV::Save(const References& list) {
  ReferenceCollectionOf::Save(list);
  engine::Log::Error("Save List:" + std::to_string(list.size()));
}
ENGINE_TYPE(ReferenceUnitsKRV)

}  // namespace Morvik::KRV
