/*
 * Gives a department's record its own collection of rooms and narrows its reference to the
 * department's type.
 */
#pragma once

#include "data/office/DataRoom.h"
#include "data/office/ReferenceDepartment.h"

namespace Morvik {

// A department of the player's office.
class DataDepartment : public Data {
 public:
  ReferenceDepartment* Reference() override { return As<ReferenceDepartment>(Data::Reference()); }

  DataRooms* Rooms() const { return rooms_; }
  void SetRooms(DataRooms* rooms) { rooms_ = rooms; }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  // Made with the record, because Keys uses it without a check; SetRooms must not leave it null.
  Ref<DataRooms> rooms_ = New<DataRooms>();
};

class DataDepartments : public DataCollectionOf<DataDepartment, ReferenceType::Department> {};

}  // namespace Morvik
