/*
 * Builds the office out of templates once the profile is loaded. DepartmentsView goes through the
 * departments and places a view for each that has a reference, and that view then places its rooms
 * in the same way. OfficeOpening waits for the same message and hands the profile a set of
 * departments in which one can have rooms already. Each of the two keeps a flag so that it does
 * its work once.
 */
#include "projects/minor/office/OfficeViews.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/office/DataDepartment.h"
#include "data/profile/IProfileCommon.h"
#include "engine/content/Resources.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"

namespace Morvik {

namespace {

// Below the root, where the template puts it.
template <class View>
View* Place(const std::string& path, const std::string& name, engine::Transform* root) {
  // A path that yields no template gives null, and the callers then go on without that view.
  auto* original = engine::Resources::Load<View>(path);
  if (!original) return nullptr;
  View* view = engine::Instantiate(original, root);
  view->object->name = name;
  return view;
}

}  // namespace

ENGINE_TYPE(WorkSpaceView)

// A room

void RoomView::WhenPressed(const engine::Pointer&) {
  // A press has no effect on the room; it only leaves this entry with the room's name.
  engine::Log::Warning(engine::Text::Format("Down on: {0}", object->name), this);
}

void RoomView::Describe(engine::Type& type) {
  type.Field("states", &RoomView::states);
  type.Field("doors", &RoomView::doors);
  type.Field("wallsFull", &RoomView::wallsFull);
  type.Field("wallsPart", &RoomView::wallsPart);
  type.Field("workSpaces", &RoomView::workSpaces);
}
ENGINE_TYPE(RoomView)

// A department

void DepartmentView::Create(ReferenceDepartment* reference, DataDepartment* data) {
  // Has to come before the loop below, which then builds the added room like the others.
  if (data->Rooms()->Items().empty()) {
    data->Rooms()->Add(reference->RoomReference());
    engine::Log::Error("data.Rooms.Add(reference.RoomReference);", this);
  }
  for (DataRoom* room : data->Rooms()->ItemsOf<DataRoom>()) CreateRoom(room);
}

void DepartmentView::CreateRoom(DataRoom* data) {
  if (!data->Reference()) return;
  // Data with the id "3" and the reference id "desk" gives a view named "(3)desk", so rooms of the
  // same reference can be told apart by the data's id.
  Place<RoomView>(data->Reference()->Prefab(), "(" + data->Id() + ")" + data->ReferenceId(), roomsRoot);
}

void DepartmentView::Describe(engine::Type& type) { type.Field("roomsRoot", &DepartmentView::roomsRoot); }
ENGINE_TYPE(DepartmentView)

// The office

void DepartmentsView::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this); }

void DepartmentsView::Reaction(Message message, const Params&) {
  if (message != Message::ProfileLoaded || isBuilt_) return;
  auto* departments = ExtensionsBase::GetDatas<DataDepartments>(ReferenceType::Department);
  if (!departments) return;
  // Set only when departments were found, so a profile that loads without them leaves a later
  // message free to build the office.
  isBuilt_ = true;
  InitDepartments(departments);
}

void DepartmentsView::InitDepartments(DataDepartments* departments) {
  for (DataDepartment* department : departments->ItemsOf<DataDepartment>()) {
    if (department->Reference()) CreateDepartment(department->Reference(), department);
  }
}

void DepartmentsView::CreateDepartment(ReferenceDepartment* reference, DataDepartment* data) {
  auto* view = Place<DepartmentView>(reference->Prefab(), reference->Id(), departmentsRoot);
  if (view) view->Create(reference, data);
}

void DepartmentsView::Describe(engine::Type& type) {
  type.Field("departmentsRoot", &DepartmentsView::departmentsRoot);
}
ENGINE_TYPE(DepartmentsView)

void OfficeOpening::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this); }

void OfficeOpening::Reaction(Message message, const Params&) {
  // The exchange is reached only for ProfileLoaded, so other messages leave the flag alone. The
  // first time it sets the flag and returns false, and from then on it returns true and ends the
  // call here.
  if (message != Message::ProfileLoaded || std::exchange(isOpen_, true)) return;
  auto* departments = New<DataDepartments>();
  departments->Init();
  // If the department isn't found no rooms are added, and the set is handed over all the same.
  if (auto* furnished = departments->GetItem<DataDepartment>(department)) {
    for (const std::string& room : rooms) furnished->Rooms()->Add(room);
  }
  auto* copy = New<Dictionary>();
  copy->Set("departments", departments->Serialize());
  Profile()->Deserealize(copy);
}

void OfficeOpening::Describe(engine::Type& type) {
  type.Field("department", &OfficeOpening::department);
  type.Field("rooms", &OfficeOpening::rooms);
}
ENGINE_TYPE(OfficeOpening)

}  // namespace Morvik
