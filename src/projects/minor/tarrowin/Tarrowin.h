#pragma once

#include "data/containers/ReferencesContainerBase.h"
#include "data/profile/ProfileBase.h"
#include "projects/minor/WindowToLogin.h"

namespace Morvik {

class ReferenceRanks;
class ReferenceScenes;

// The beginning of a game with tanks: it keeps the player's data and leads to the login.

class ProfileTarrowin : public ProfileBase {
 public:
  void Deserealize(Dictionary* dictionary) override;
};

class ReferencesContainerTarrowin : public ReferencesContainerBase {
 public:
  Ref<ReferenceScenes> scenes;
  Ref<ReferenceRanks> ranks;

  static void Describe(engine::Type& type);
};

namespace TARROWIN {

class WindowLoadingScreen : public WindowToLogin {};

}  // namespace TARROWIN

}  // namespace Morvik
