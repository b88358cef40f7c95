#pragma once

#include "data/containers/ReferencesContainerBase.h"
#include "data/profile/ProfileBase.h"
#include "projects/minor/craft/data/DataCube.h"

namespace Morvik {

// The catalogue and the player's records of the cube field.
class ReferencesContainerCraft : public ReferencesContainerBase {
 public:
  Ref<ReferenceCubes> cubes;

  static void Describe(engine::Type& type);
};

class ProfileCraft : public ProfileBase {
 public:
  Ref<DataCubes> cubes = Own<DataCubes>("cubes");
};

}  // namespace Morvik
