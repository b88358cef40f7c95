#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/stats/Settings.h"
#include "economy/prices/ReferencePriceGeometryProgression.h"

namespace Morvik::KRV {

// A kind of enemy. Its stats are HP and Speed, its prefab is the model.
class ReferenceUnitKRV : public Reference {
 public:
  Ref<Morvik::Settings> settings = New<Morvik::Settings>();
  bool isBoss = false;  // it waits only at the end of a run
  int64_t grade = 0;
  Ref<ReferencePriceGeometryProgression> reward = New<ReferencePriceGeometryProgression>();

  bool IsBoss() const { return isBoss; }
  Morvik::Settings* Settings() const { return settings; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceUnitsKRV : public ReferenceCollectionOf<ReferenceUnitKRV, ReferenceType::Units> {
 public:
  void Save(const References& list) override;
};

}  // namespace Morvik::KRV
