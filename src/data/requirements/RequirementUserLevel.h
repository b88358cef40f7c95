#pragma once

#include "data/requirements/Requirement.h"

namespace Morvik {

// The player's account has reached a rank. Players see levels counted from 1.
class RequirementUserLevel : public Requirement {
 public:
  int64_t level = 1;

  int64_t Level() const { return level; }
  void SetLevel(int64_t value) { level = value; }

  std::string RequirementType() override { return "requirement.userLevel"; }
  // While there is no rank yet, the level is 0.
  bool Check(IPayer* payer) override;
  std::string Text(IPayer* payer, bool formated) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
