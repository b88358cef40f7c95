/*
 * Gives a room's record a bought mark and its own workplaces, and narrows its reference to the
 * room's type. Departments hold these records in a DataRooms.
 */
#pragma once

#include "data/office/DataWorkplace.h"
#include "data/office/ReferenceRoom.h"

namespace Morvik {

// A room of the player's office. Its setters tell nobody.
class DataRoom : public Data {
 public:
  ReferenceRoom* Reference() override { return As<ReferenceRoom>(Data::Reference()); }

  bool Bought() const { return bought_; }
  void SetBought(bool bought) { bought_ = bought; }
  DataWorkplaces* Workplaces() const { return workplaces_; }
  void SetWorkplaces(DataWorkplaces* workplaces) { workplaces_ = workplaces; }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  bool bought_ = false;
  // Keys uses it without a check, so SetWorkplaces must not leave it null.
  Ref<DataWorkplaces> workplaces_ = New<DataWorkplaces>();
};

class DataRooms : public DataCollectionOf<DataRoom, ReferenceType::Room> {};

}  // namespace Morvik
