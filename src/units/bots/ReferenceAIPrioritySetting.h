#pragma once

#include "core/values/Clamper.h"
#include "data/references/ReferenceBase.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

// What the interest points of one type, which is its id, are worth to a bot.
class ReferenceAIPrioritySetting : public ReferenceBase {
 public:
  Ref<Clamper> weight = New<Clamper>(100.0f, 100.0f, 1000.0f);  // drawn between its bounds at each choice
  bool checkOnAdd = false;      // a point is weighed as soon as the bot notices it
  bool deleteOnExit = false;    // and forgotten when it is out of range
  float interactDistance = -1;  // above 0: points that are further away don't count

  Clamper* Weight() const { return weight; }
  bool CheckOnAdd() const { return checkOnAdd; }
  bool DeleteOnExit() const { return deleteOnExit; }
  float InteractDistance() const { return interactDistance; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceAIPrioritySettings : public ReferenceCollectionOf<ReferenceAIPrioritySetting> {
 public:
  // For a type that has none, an error and the one named "default".
  ReferenceAIPrioritySetting* GetSetting(std::string_view id);
};

}  // namespace Morvik
