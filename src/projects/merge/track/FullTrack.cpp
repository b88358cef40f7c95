/*
 * Sends the UI a warning with the translated text for a full track, to be shown for three seconds;
 * it keeps no state.
 */
#include "projects/merge/track/FullTrack.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"

namespace Morvik {

void FullTrack::Explain() {
  constexpr int32_t seconds = 3;
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning,
                           {ExtensionMethods::Translate("lanes_full"), seconds});
}

}  // namespace Morvik
