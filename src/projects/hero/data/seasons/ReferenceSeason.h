/*
 * Describes a season in the catalogue: its number, and the ways to have it without buying.
 */
#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/requirements/RequirementQuestComplete.h"

namespace Morvik {

class ReferenceSeason : public Reference {
 public:
  // Made at once, because DataSeason::Available() calls Check() on it without a test for null.
  Ref<RequirementQuestComplete> requirement = New<RequirementQuestComplete>();
  int64_t galleryId = 0;
  // Makes a fresh record current and the season available to everybody.
  bool isDefault = false;

  RequirementQuestComplete* Requirement() const { return requirement; }
  int64_t GalleryId() const { return galleryId; }
  void SetGalleryId(int64_t value) { galleryId = value; }
  bool IsDefault() const { return isDefault; }

  static void Describe(engine::Type& type);
};

class ReferenceSeasons : public ReferenceCollectionOf<ReferenceSeason, ReferenceType::Seasons> {};

}  // namespace Morvik
