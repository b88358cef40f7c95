#pragma once

#include <string>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class Type;
}

namespace Morvik {

class DataLong;
class DataUnitCrowd;

// A kind of gift: the look whose statue it is, and the counter of those that were picked up.
class DataUnitGift : public engine::Object {
 public:
  std::string dataLongId;
  std::string dataUnitId;

  Morvik::DataLong* DataLong();
  DataUnitCrowd* DataUnit();

  static void Describe(engine::Type& type);

 private:
  Link<Morvik::DataLong> dataLong_;
  Link<DataUnitCrowd> dataUnit_;
};

}  // namespace Morvik
