/*
 * Describes a kind of workshop: its price, its last grade and whether it stands in when none is
 * chosen.
 */
#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "economy/prices/ReferencePriceResource.h"

namespace Morvik::PELLOCK {

// A workshop: its template is the last piece of the road.
class ReferenceWorkshop : public Reference {
 public:
  Ref<ReferencePriceResource> price;
  bool isDefault = false;
  // The last grade, not their number: counting from 0, a value of 4 means five parts.
  int64_t maxGrade = 4;

  IPrice* Price() const { return price; }
  bool IsDefault() const { return isDefault; }
  int64_t MaxGrade() const { return maxGrade; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceWorkshops : public ReferenceCollectionOf<ReferenceWorkshop, ReferenceType::Workshops> {};

}  // namespace Morvik::PELLOCK
