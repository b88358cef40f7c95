#include "projects/skelvane/match/MatchNews.h"

#include "combat/interaction/LocalUnit.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "media/colors/IColorScheme.h"
#include "ui/displays/InformerLine.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void MatchNews::GoodFor(int32_t team, const std::string& textKey) {
  IUnitController* player = LocalUnit::Current();
  IColorScheme* colors = BehaviourBase::ColorScheme();
  if (!player || !colors) return;
  const InformerLine line{textKey, player->Team() == team ? colors->Positive() : colors->Negative()};
  ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow, line.Payload());
}

}  // namespace Morvik
