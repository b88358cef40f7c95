/*
 * Extends the common profile with four owned records, for time bonuses, long features, quests and
 * tops, each made under a key that equals its field's name.
 */
#include "data/features/DataFeatureLong.h"
#include "data/profile/ProfileBase.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/quests/DataQuests.h"
#include "engine/objects/Type.h"
#include "online/leaderboards/DataTop.h"

namespace Morvik {

// The account of tests/content/pieces/.
class PiecesProfile : public ProfileBase {
 public:
  Ref<DataTimeBonuses> timeBonuses = Own<DataTimeBonuses>("timeBonuses");
  Ref<DataFeaturesLong> features = Own<DataFeaturesLong>("features");
  Ref<DataQuests> quests = Own<DataQuests>("quests");
  Ref<DataTops> tops = Own<DataTops>("tops");
};
ENGINE_TYPE(PiecesProfile)

}  // namespace Morvik
