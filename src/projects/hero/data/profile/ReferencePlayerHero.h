#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/stats/Settings.h"

namespace Morvik {

// How the hero moves. Both numbers take the place of those in his own jump settings.
class ReferencePlayerHero : public Reference {
 public:
  Ref<Morvik::Settings> settings = New<Morvik::Settings>();
  float jumpSpeed = 0;
  float jumpMovementDuration = 0;  // seconds

  Morvik::Settings* Settings() const { return settings; }
  float JumpSpeed() const { return jumpSpeed; }
  float JumpMovementDuration() const { return jumpMovementDuration; }

  static void Describe(engine::Type& type);
};

class ReferencePlayersHero : public ReferenceCollectionOf<ReferencePlayerHero, ReferenceType::Players> {};

}  // namespace Morvik
