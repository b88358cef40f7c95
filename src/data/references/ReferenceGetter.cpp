/*
 * Resolves a type and an id to the player's record, the authored one and the two collections of
 * that type. Data, Datas and Refs look up once and keep what they find, while Reference asks again
 * at each call. A lookup that finds nothing isn't kept, so the next call tries again.
 */
#include "data/references/ReferenceGetter.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/records/DataCollection.h"
#include "data/references/ReferenceBase.h"
#include "data/references/ReferenceCollection.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

bool ReferenceGetter::IsEmpty() const {
  // Matches anywhere in the id, not just at its end.
  return referenceId.empty() || engine::Text::Contains(referenceId, "empty");
}

Data* ReferenceGetter::Data() {
  if (!data_) data_ = ExtensionsBase::GetData<Morvik::Data>(referenceType, referenceId);
  // Stands outside the lookup, so a kept record is logged at each use too. The flag is set on the
  // record itself and isn't taken back here.
  if (debug && data_) {
    data_->DebugEnabled = true;
    const std::string line =
        engine::Text::Format("Data {0} => {1} is used!", engine::ToText(referenceType), referenceId);
    engine::Log::Info(ExtensionMethods::Color(line, "green"));
  }
  return data_;
}

ReferenceBase* ReferenceGetter::Reference() {
  return ExtensionsBase::GetRef<ReferenceBase>(referenceType, referenceId);
}

DataCollection* ReferenceGetter::Datas() {
  if (!dataCollection_) dataCollection_ = ExtensionsBase::GetDatas<DataCollection>(referenceType);
  return dataCollection_;
}

ReferenceCollection* ReferenceGetter::Refs() {
  if (!referenceCollection_)
    referenceCollection_ = ExtensionsBase::GetRefs<ReferenceCollection>(referenceType);
  return referenceCollection_;
}

void ReferenceGetter::Describe(engine::Type& type) {
  type.Field("referenceType", &ReferenceGetter::referenceType);
  type.Field("referenceId", &ReferenceGetter::referenceId);
  type.Field("debug", &ReferenceGetter::debug);
}

}  // namespace Morvik
