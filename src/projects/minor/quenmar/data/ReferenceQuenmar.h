#pragma once

#include "data/containers/ReferencesContainerBase.h"
#include "projects/farm/data/bonuses/ReferenceBonusFarm.h"

namespace Morvik {

class ReferenceRanks;

// The bonuses of the game. They are bonuses of the farm, and come by Save.
class ReferenceQuenmar : public ReferenceCollectionOf<ReferenceBonusFarm, ReferenceType::Quenmar> {
 public:
  // Raises NotImplemented.
  IReference* CreateItem(engine::Dictionary* dictionary) override;
};

class ReferencesContainerQuenmar : public ReferencesContainerBase {
 public:
  Ref<ReferenceRanks> ranks;
  Ref<ReferenceQuenmar> quenmar = New<ReferenceQuenmar>();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
