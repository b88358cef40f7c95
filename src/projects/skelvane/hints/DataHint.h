#pragma once

#include <string>

#include "data/records/DataCollectionOf.h"
#include "projects/skelvane/hints/ReferenceHint.h"

namespace Morvik {

// How often the player has seen a hint, and when he last did in this session.
class DataHint : public Data {
 public:
  ReferenceType Type() override { return ReferenceType::Hints; }
  ReferenceHint* Reference() override { return As<ReferenceHint>(Data::Reference()); }

  int64_t CurShowCount() const { return curShowCount; }
  // The game time at which the last showing began, and at which it ended or will end.
  float ShowMoment() const { return showMoment_; }
  float HideMoment() const { return hideMoment_; }
  const std::string& ItemId() const { return itemId_; }
  void SetItem(const std::string& id);

  // It may be shown once more.
  bool IsAvailable();
  // Never while it is shown.
  bool CooldownFinished();
  // A showing of so many seconds begins; it ends.
  void OnShowHint(float showTime);
  void OnHideHint();

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  int64_t curShowCount = 0;
  float showMoment_ = 0;
  float hideMoment_ = 0;
  std::string itemId_;
};

class DataHints : public DataCollectionOf<DataHint, ReferenceType::Hints> {};

}  // namespace Morvik
