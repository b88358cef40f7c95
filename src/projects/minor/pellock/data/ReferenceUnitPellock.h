#pragma once

#include <string>

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik::PELLOCK {

// A kind of car.
class ReferenceUnitPellock : public Reference {
 public:
  std::string vehPath;  // its model

  const std::string& VehPath() const { return vehPath; }
  int64_t Level() const { return level_; }
  void SetLevel(int64_t level) { level_ = level; }
  bool CanBuy() const { return canBuy_; }
  void SetCanBuy(bool canBuy) { canBuy_ = canBuy; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  int64_t level_ = 0;  // the number of the road that brings it, from 1
  bool canBuy_ = false;
};

class ReferenceUnitsPellock : public ReferenceCollectionOf<ReferenceUnitPellock, ReferenceType::Units> {};

}  // namespace Morvik::PELLOCK
