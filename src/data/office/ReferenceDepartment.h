#pragma once

#include "data/office/DepartmentType.h"
#include "data/office/ReferenceUpgrade.h"

namespace Morvik {

// A department of the office, which is made of rooms.
class ReferenceDepartment : public Reference {
 public:
  DepartmentType departmentType = DepartmentType::None;
  Ref<Settings> settings;
  Ref<ReferenceUpgrades> upgrades;
  // The id of the room with which it starts.
  std::string roomReference;

  const std::string& RoomReference() const { return roomReference; }

  static void Describe(engine::Type& type);
};

class ReferenceDepartments : public ReferenceCollectionOf<ReferenceDepartment, ReferenceType::Department> {};

}  // namespace Morvik
