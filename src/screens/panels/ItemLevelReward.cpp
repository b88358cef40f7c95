/*
 * Runs the initialization of the base item only while the game is playing.
 */
#include "screens/panels/ItemLevelReward.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ItemLevelReward::Init() {
  if (IsPlaying()) ListItem::Init();
}

ENGINE_TYPE(ItemLevelReward)

}  // namespace Morvik
