#pragma once

#include <cstdint>
#include <vector>

#include "data/records/DataSelectableObjects.h"
#include "projects/crowd/data/objects/ReferenceObjectCrowd.h"

namespace Morvik {

// What the player has of one look or effect.
class DataObjectCrowd : public DataSelectableObject {
 public:
  // It has just become available, and the player hasn't picked it yet. Not saved.
  bool FirstTimeAvailable = false;

  ReferenceObjectCrowd* Reference() override { return As<ReferenceObjectCrowd>(Data::Reference()); }
  // The player has been told that it is available.
  bool Show() const { return show_; }
  void SetShow(bool show);
  bool Bought() const { return bought_; }

  // Pays for it and wears it. Nothing changes when the player can't pay.
  bool Buy(IPayer* payer);
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;
  // The player may wear it.
  bool Available(IPayer* payer);
  // The shop lists it.
  bool Visible(IPayer* payer);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void TakeAndWear();

  bool show_ = false;
  bool bought_ = false;
};

// Of each group of them one is current.
class DataObjectsCrowd : public DataSelectableObjectsOf<DataObjectCrowd, ReferenceType::Selectable> {
 public:
  // The last one first.
  std::vector<Ref<DataObjectCrowd>> GetItems(ObjectGroup group);
  // These are none for a group without any.
  DataObjectCrowd* GetRandom(ObjectGroup group);
  DataObjectCrowd* GetCurrent(ObjectGroup group);
  // Other groups keep theirs.
  void SetCurrent(DataObjectCrowd* value);
};

}  // namespace Morvik
