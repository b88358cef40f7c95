#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "data/stats/Settings.h"
#include "economy/timers/ReferenceTimeComplete.h"

namespace Morvik {

// One step of an upgrade ladder, with the price and the time that it takes to reach it.
class ReferenceGrade : public ReferenceTimeComplete {
 public:
  int64_t level = 0;
  Ref<Morvik::Settings> settings = New<Morvik::Settings>();
  // A text key.
  std::string description = "description";

  int64_t Level() const { return level; }
  Morvik::Settings* Settings() const { return settings; }
  // For players: with the level as {0}, and with the first stat in per cent.
  std::string Name() override;
  virtual std::string Description();

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceGrades : public ReferenceCollectionOf<ReferenceGrade, ReferenceType::Grades> {};

}  // namespace Morvik
