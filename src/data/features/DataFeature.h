#pragma once

#include "data/features/ReferenceFeature.h"
#include "data/records/DataCollectionOf.h"

namespace Morvik {

// A feature is closed, then available, and at last the player has been shown that.
class DataFeature : public Data {
 public:
  ReferenceFeature* Reference() override { return As<ReferenceFeature>(Data::Reference()); }

  bool Show() const { return show_; }
  void SetShow();
  bool Available() const { return available_; }
  // Tells nobody.
  void SetAvailable(bool available) { available_ = available; }

  // Begins to watch what opens it.
  virtual void Subscribe() {}
  virtual bool Opened(IPayer*) { return available_; }
  // To grant it opens it.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  bool show_ = false;
  bool available_ = false;
};

class DataFeatures : public DataCollectionOf<DataFeature, ReferenceType::Features> {};

}  // namespace Morvik
