#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

// A kind of cube. Its template is tagged "Cube" and fills the cell in front, above and to the right of its
// origin; its colour is in its texture.
class ReferenceCube : public Reference {
 public:
  bool isDefault = false;  // the one that a new player begins with

  bool IsDefault() const { return isDefault; }

  static void Describe(engine::Type& type);
};

class ReferenceCubes : public ReferenceCollectionOf<ReferenceCube, ReferenceType::Cubes> {};

}  // namespace Morvik
