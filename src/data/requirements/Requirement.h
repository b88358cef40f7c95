#pragma once

#include "data/references/ReferenceIcon.h"
#include "data/requirements/IRequirement.h"

namespace Morvik {

// Base of the conditions. Each stands inside the record that it gates; this one always passes.
class Requirement : public ReferenceIcon, public virtual IRequirement {
 public:
  std::string description;

  Requirement() { type = ReferenceType::Requirement; }

  // Names its kind in the stored form.
  virtual std::string RequirementType() = 0;
  std::string Id() override { return ReferenceIcon::Id(); }
  std::string Icon() override { return ReferenceIcon::Icon(); }
  bool IsNull() override { return false; }
  std::string Description() override { return description; }
  virtual void SetDescription(const std::string& value) { description = value; }
  std::string Text(IPayer*, bool /*formated*/) override { return ""; }
  bool Check(IPayer*) override { return true; }
  void Update(IPayer*) override {}
  double Percent(IPayer*) override { return 1; }
  double Count(IPayer*) override { return 0; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

}  // namespace Morvik
