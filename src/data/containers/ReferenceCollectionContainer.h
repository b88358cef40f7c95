/*
 * Keeps the collection in a public, described field instead of the private one of the base.
 */
#pragma once

#include "data/containers/ReferenceCollectionContainerBase.h"
#include "data/references/ReferenceCollection.h"

namespace Morvik {

// Holds an authored collection of any class.
class ReferenceCollectionContainer : public ReferenceCollectionContainerBase {
 public:
  Ref<ReferenceCollection> collection;

  // Overridden together with the setter, so that reads and writes meet in the same field.
  ReferenceCollection* Collection() override { return collection; }
  void SetCollection(ReferenceCollection* value) override { collection = value; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
