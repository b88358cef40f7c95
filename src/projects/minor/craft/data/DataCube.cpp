/*
 * Keeps a flag for each kind of cube and picks the one to build with.
 */
#include "projects/minor/craft/data/DataCube.h"

namespace Morvik {

void DataCube::SetUse(bool value) {
  used_ = value;
  Send();
}

void DataCube::SetDefaults() {
  if (ReferenceCube* reference = Reference()) used_ = reference->IsDefault();
}

void DataCube::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("used", used_);
}

ReferenceCube* DataCubes::Current() {
  DataCube* chosen = nullptr;
  for (Data* item : Items()) {
    auto* cube = As<DataCube>(item);
    // The first item stands in until a used one turns up; of several used ones the first wins.
    if (!chosen || (cube->Used() && !chosen->Used())) chosen = cube;
  }
  return chosen ? chosen->Reference() : nullptr;
}

}  // namespace Morvik
