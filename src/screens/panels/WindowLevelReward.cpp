/*
 * Gives the window's two fields to its type description by name; the reward cells are neither
 * created nor filled by this class.
 */
#include "screens/panels/WindowLevelReward.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "screens/panels/ItemLevelReward.h"

namespace Morvik {

void WindowLevelReward::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowLevelReward::btnClose);
  type.Field("items", &WindowLevelReward::items);
}
ENGINE_TYPE(WindowLevelReward)

}  // namespace Morvik
