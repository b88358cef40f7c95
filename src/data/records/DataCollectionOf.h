#pragma once

#include "data/records/DataCollection.h"

namespace Morvik {

// A collection of records of one class:
//
//   class DataLongs : public DataCollectionOf<DataLong, ReferenceType::Longs> {};
//   class DataWeapons : public DataCollectionOf<DataWeapon, ReferenceType::Weapons, DataSelectableObjects>
//   {};
template <class Record, ReferenceType kind, class Base = DataCollection>
class DataCollectionOf : public Base {
 public:
  using Base::Create;

  Morvik::ReferenceType ReferenceType() override { return kind; }
  Data* Create(engine::Dictionary* dictionary) override { return New<Record>(dictionary); }
  Data* Create(IReference* reference) override { return Data::Fresh<Record>(reference); }
};

}  // namespace Morvik
