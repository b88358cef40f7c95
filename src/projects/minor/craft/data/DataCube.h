#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/minor/craft/data/ReferenceCube.h"

namespace Morvik {

// Whether a kind of cube is the one that the player builds with.
class DataCube : public Data {
 public:
  ReferenceCube* Reference() override { return As<ReferenceCube>(Data::Reference()); }

  bool Used() const { return used_; }
  void SetUsed(bool value) { used_ = value; }
  // The same, and told.
  void SetUse(bool value);

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  bool used_ = false;
};

class DataCubes : public DataCollectionOf<DataCube, ReferenceType::Cubes> {
 public:
  // The first kind where none is used; none without any.
  ReferenceCube* Current();
};

}  // namespace Morvik
