#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceIcon.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

// A present that the backend can give once, with the box that announces it.
class ReferenceRewardMessage : public ReferenceIcon {
 public:
  Ref<MessageBoxParams> message;

  MessageBoxParams* Message() const { return message; }

  static void Describe(engine::Type& type);
};

class ReferenceRewardMessages
    : public ReferenceCollectionOf<ReferenceRewardMessage, ReferenceType::RewardMessages> {};

}  // namespace Morvik
