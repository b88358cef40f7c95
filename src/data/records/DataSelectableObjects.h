#pragma once

#include <vector>

#include "data/records/DataCollectionOf.h"
#include "data/records/DataSelectableObject.h"

namespace Morvik {

// Things of which one is the player's choice.
class DataSelectableObjects : public DataCollectionOf<DataSelectableObject, ReferenceType::Selectable> {
 public:
  // None when nothing is chosen. It also finds the two neighbours.
  DataSelectableObject* Current();
  void SetCurrent(DataSelectableObject* chosen);
  // As of the last call of Current. They wrap around at both ends.
  DataSelectableObject* Pre() const { return pre_; }
  DataSelectableObject* Next() const { return next_; }
  // Any one, and any but those given; none when there is none to draw.
  DataSelectableObject* Random() { return GetRandom({}); }
  DataSelectableObject* GetRandom(const std::vector<Ref<DataSelectableObject>>& inScene);

  using DataCollection::Load;
  // Without a valid choice, the first default one is chosen.
  void Load(engine::Dictionary* dictionary) override;

 protected:
  // One of those given. Whoever hears of it finds the new choice, and never none on the way there.
  void Choose(DataSelectableObject* chosen, std::vector<Ref<DataSelectableObject>> among);

 private:
  Link<DataSelectableObject> pre_;
  Link<DataSelectableObject> next_;
};

// The same for records of a subclass.
template <class Record, ReferenceType kind, class Base = DataSelectableObjects>
class DataSelectableObjectsOf : public DataCollectionOf<Record, kind, Base> {
 public:
  Record* Current() { return As<Record>(Base::Current()); }
  Record* Random() { return As<Record>(Base::Random()); }
};

}  // namespace Morvik
