#pragma once

#include "data/profile/ProfileBase.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceSelectableObject.h"
#include "world/flow/PartialGameManager.h"

// The beginning of a driving game, which has no play yet.
namespace Morvik::OSTREVIN {

// Answers every call of a game manager with an error. It isn't registered as one.
class GameControllerOstrevin : public PartialGameManager {
 public:
  void InitGarage() {}
};

class ProfileOstrevin : public ProfileBase {};

class ReferenceUnitOstrevin : public ReferenceSelectableObject {};

class ReferenceUnitsOstrevin : public ReferenceCollectionOf<ReferenceUnitOstrevin> {};

}  // namespace Morvik::OSTREVIN

class ClassesDataOstrevin : public engine::Component {};

class CustomizationOstrevin : public engine::Component {};
