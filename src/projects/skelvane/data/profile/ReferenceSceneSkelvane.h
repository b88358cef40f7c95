#pragma once

#include "data/levels/ReferenceSceneBase.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

// A map of the hunt. Its requirement, if it has one, is a RequirementAmountValue on the matches played.
class ReferenceSceneSkelvane : public ReferenceSceneBase {
 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceScenesSkelvane : public ReferenceCollectionOf<ReferenceSceneSkelvane, ReferenceType::Scenes> {
};

}  // namespace Morvik
