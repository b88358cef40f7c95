#pragma once

#include <utility>

#include "data/records/Data.h"
#include "data/references/ReferenceSelectableObject.h"

namespace Morvik {

// One of several things of which the player has chosen one.
class DataSelectableObject : public Data {
 public:
  // Not saved.
  bool Unlocked = false;

  ReferenceSelectableObject* Reference() override { return As<ReferenceSelectableObject>(Data::Reference()); }

  bool IsCurrent() const { return isCurrent_; }
  // Tells of a change. The others are not touched: choosing is up to the collection.
  void SetCurrent(bool current);
  // The same without a word. False when it was so already.
  bool Mark(bool current) { return std::exchange(isCurrent_, current) != current; }

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  bool isCurrent_ = false;
};

}  // namespace Morvik
