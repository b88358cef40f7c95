/*
 * Describes a present's message box to the engine and registers both types.
 */
#include "economy/rewards/claims/ReferenceRewardMessage.h"

namespace Morvik {

void ReferenceRewardMessage::Describe(engine::Type& type) {
  type.Field("message", &ReferenceRewardMessage::message);
}
ENGINE_TYPE(ReferenceRewardMessage)
ENGINE_TYPE(ReferenceRewardMessages)

}  // namespace Morvik
