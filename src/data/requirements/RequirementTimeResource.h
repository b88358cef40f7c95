#pragma once

#include "data/requirements/Requirement.h"

namespace Morvik {

class DataResource;

// A cooldown. Its whole state is the time of its last start, in one of the player's resources; without that
// record it always passes.
class RequirementTimeResource : public Requirement {
 public:
  // The id of the resource.
  std::string timeResource;
  int64_t seconds = 15;
  // The key of a text that shows the time left as {0}.
  std::string label;

  RequirementTimeResource() = default;
  explicit RequirementTimeResource(int64_t seconds) : seconds(seconds) {}

  const std::string& TimeResource() const { return timeResource; }
  void SetTimeResource(const std::string& id);
  int64_t Seconds() const { return seconds; }
  void SetSeconds(int64_t value) { seconds = value; }
  Morvik::DataResource* DataResource();

  std::string RequirementType() override { return "requirement.timeResource"; }
  bool Check(IPayer* payer) override;
  // 0 at its start, 1 at its end, more later.
  double Count(IPayer* payer) override;
  double Percent(IPayer* payer) override { return Count(payer); }
  // Seconds until its end, negative after it; -1 without a record.
  double Left();
  std::string Text(IPayer* payer, bool formated) override;

  // It starts now; at this time; so that this share of it has passed.
  void Update(IPayer* payer) override;
  void Set(double stamp);
  void UpdateByPercent(float percent);
  // Moves its start so many seconds ahead, from now if it lies in the past.
  void Increment(IPayer* payer, double delta);

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  Link<Morvik::DataResource> dataResource_;
};

}  // namespace Morvik
