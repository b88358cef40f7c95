#pragma once

#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class IShopEntity;

// Entries of the shop that are worn together.
class ICloakSet : public virtual engine::Interface {
 public:
  virtual std::vector<Ref<IShopEntity>>& ElementsSet() = 0;
  virtual std::string SetsIcon() = 0;
  virtual engine::Color SetsColor() = 0;
};

}  // namespace Morvik
