#pragma once

#include <string>

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// A level of the silo.
class ReferenceSilo : public Reference {
 public:
  // Minutes: what this level adds, for players to read, and how much of an absence it pays.
  int64_t delta = 1;
  int64_t period = 1;
  Ref<ReferencePriceResource> price;
  // It also raises the grade, and so changes the picture.
  bool levelUp = false;

  static void Describe(engine::Type& type);
};

// In the order of their levels. The player owns the first one from the start.
class ReferenceSilos : public ReferenceCollectionOf<ReferenceSilo, ReferenceType::Silos> {
 public:
  // Of the pictures, without "_1" and so on for each grade.
  std::string siloIconsPath;

  const std::string& SiloIconsPath() const { return siloIconsPath; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
