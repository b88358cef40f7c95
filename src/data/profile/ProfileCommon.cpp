/*
 * Adds the departments to what the base profile looks up, serializes and reads back, and announces
 * the profile once a copy from the backend has been merged into them.
 */
#include "data/profile/ProfileCommon.h"

#include "core/messages/Message.h"
#include "economy/resources/DataResources.h"

namespace Morvik {

DataCollection* ProfileCommon::DoGetDatas(ReferenceType type) {
  return type == ReferenceType::Department ? departments.Get() : ProfileBase::DoGetDatas(type);
}

Dictionary* ProfileCommon::Serialize() {
  Dictionary* copy = ProfileBase::Serialize();
  // An empty list in their place would overwrite those that the backend has.
  if (departments) copy->Set("departments", departments->Serialize());
  return copy;
}

void ProfileCommon::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  if (!departments) departments = New<DataDepartments>();
  departments->Load("departments", dictionary);
  Watch(departments);
  // Each department holds a collection of rooms of its own, and a change there reaches the profile
  // only through a listener on it. A later copy can bring new departments, so this runs after
  // every merge.
  for (DataDepartment* department : departments->ItemsOf<DataDepartment>()) Watch(department->Rooms());
  Event(Message::ProfileLoaded, {resources, departments});
}

void ProfileCommon::WhenDestroyed() {
  if (departments) departments->OnChangedCollection.RemoveAll(this);
  ProfileBase::WhenDestroyed();
}

ENGINE_TYPE(ProfileCommon)

}  // namespace Morvik
