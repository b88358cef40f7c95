#pragma once

#include "engine/objects/Type.h"
#include "units/bots/ReferenceAIPrioritySetting.h"

namespace Morvik {

// One temperament for the bots of a team: what each type of interest point is worth to them.
class ReferenceAIPriority : public ReferenceBase {
 public:
  int64_t team = 0;  // only content says it: it is no part of the stored form
  Ref<ReferenceAIPrioritySettings> settings = New<ReferenceAIPrioritySettings>();

  int64_t Team() const { return team; }
  ReferenceAIPrioritySettings* Settings() const { return settings; }

  static void Describe(engine::Type& type);

 private:
  void Check(engine::Faults& faults);
};

class ReferenceAIPriorities : public ReferenceCollectionOf<ReferenceAIPriority, ReferenceType::Priorities> {
 public:
  std::vector<Ref<ReferenceAIPriority>> GetByTeam(int64_t team) const;
};

}  // namespace Morvik
