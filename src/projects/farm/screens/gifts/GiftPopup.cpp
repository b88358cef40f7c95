/*
 * Turns a reward into a popup message for the UI, choosing its kind by looking for known words in
 * the reward's resource id. The tests run in order and the first match ends the search, so a new
 * word must not also occur in ids meant for a later test. An id that matches none sends nothing.
 */
#include "projects/farm/screens/gifts/GiftPopup.h"

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "projects/farm/data/PopupType.h"
#include "projects/farm/data/plants/ReferencePlant.h"

namespace Morvik {

namespace {

void Tell(const Params& parameters) {
  ExtensionsBase::Reaction(StaticType::UI, Message::NewPopup, parameters);
}

}  // namespace

void GiftPopup::Send(ReferenceRewardUniversal* reward) {
  const std::string id = reward->ResourceId();
  const auto has = [&](const char* part) { return id.find(part) != std::string::npos; };
  const double amount = reward->GetAmount(BehaviourBase::Payer(), 1);
  if (has("timeWarps")) return Tell({PopupType::TimeWarp});
  if (has("plant")) {
    auto* plant = ExtensionsBase::GetRef<ReferencePlant>(ReferenceType::Plants, id);
    // A plant id that finds no reference still sends the popup, with an empty icon path.
    return Tell({PopupType::Plants, plant ? plant->Icon() : ""});
  }
  if (has("gold")) return Tell({PopupType::Gold, amount});
  if (has("gems")) return Tell({PopupType::Gems, amount});
  if (has("seeds")) return Tell({PopupType::Seeds, amount});
  if (has("permanent")) return Tell({PopupType::Permanent});
  // Boxes send the plain Amount(), not the sum worked out for the payer above.
  if (has("lootBox")) return Tell({PopupType::Box, reward->Amount()});
}

}  // namespace Morvik
