/*
 * Measures a cooldown from one stored number, the time of its last start. DataResource finds that
 * record once and keeps the link; Left and Count compare it with the current time, and Check and
 * Text build on Left. Update, UpdateByPercent and Set write the start time, so there is no running
 * timer to keep in step.
 */
#include "data/requirements/RequirementTimeResource.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

void RequirementTimeResource::SetTimeResource(const std::string& id) {
  timeResource = id;
  // Without this, DataResource would go on returning the record of the previous id.
  dataResource_ = nullptr;
}

DataResource* RequirementTimeResource::DataResource() {
  if (timeResource.empty() || timeResource == "resources.empty") return nullptr;
  if (!dataResource_)
    dataResource_ = ExtensionsBase::GetData<Morvik::DataResource>(ReferenceType::Resources, timeResource);
  return dataResource_;
}

// Exactly at its end, with 0 left, it doesn't pass yet; the -1 that Left gives without a record
// does.
bool RequirementTimeResource::Check(IPayer*) { return Left() < 0; }

double RequirementTimeResource::Count(IPayer*) {
  Morvik::DataResource* stamp = DataResource();
  return stamp ? (ExtensionsBase::CurrentTime() - stamp->Value()) / static_cast<double>(seconds) : 0;
}

double RequirementTimeResource::Left() {
  Morvik::DataResource* stamp = DataResource();
  return stamp ? stamp->Value() + static_cast<double>(seconds) - ExtensionsBase::CurrentTime() : -1;
}

std::string RequirementTimeResource::Text(IPayer*, bool) {
  const std::string text = ExtensionMethods::Translate(label);
  return DataResource() ? engine::Text::Format(text, ExtensionMethods::ToTime(Left())) : text;
}

void RequirementTimeResource::Update(IPayer*) { Set(ExtensionsBase::CurrentTime()); }

void RequirementTimeResource::Set(double stamp) {
  if (Morvik::DataResource* record = DataResource()) record->Set(stamp);
}

void RequirementTimeResource::UpdateByPercent(float percent) {
  // Puts the start into the past: of 15 seconds, a share of 0.25 sets it 3.75 seconds back and
  // leaves 11.25.
  Set(ExtensionsBase::CurrentTime() - static_cast<float>(seconds) * percent);
}

void RequirementTimeResource::Increment(IPayer* payer, double delta) {
  Morvik::DataResource* stamp = DataResource();
  if (!stamp) return;
  // A start in the past is first brought to now, so the delta counts in full. With a start at 100,
  // now 160 and a delta of 30, it becomes 190; one already ahead just grows.
  if (stamp->Value() < ExtensionsBase::CurrentTime()) Update(payer);
  stamp->Increment(delta);
}

void RequirementTimeResource::Keys(RecordKeys& keys) {
  Requirement::Keys(keys);
  // Reading may bring in another id, so the link has to be looked up again.
  if (keys.IsReading()) dataResource_ = nullptr;
}

void RequirementTimeResource::Describe(engine::Type& type) {
  type.Stored("timeResource", &RequirementTimeResource::timeResource);
  type.Stored("seconds", &RequirementTimeResource::seconds);
  type.Stored("label", &RequirementTimeResource::label);
}
ENGINE_TYPE(RequirementTimeResource)

}  // namespace Morvik
