#pragma once

#include "data/containers/ReferencesContainerBase.h"

namespace Morvik {

class ReferenceDepartments;
class ReferenceRooms;

// The plain container: the shared collections, and those of the office game.
class ReferencesContainer : public ReferencesContainerBase {
 public:
  Ref<ReferenceDepartments> departments;
  Ref<ReferenceRooms> rooms;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
