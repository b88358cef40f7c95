/*
 * Shows hints at their objects by handing out bubbles from a pool. Reaction filters the messages
 * and passes them to Begin or End, which move a bubble between the map of shown hints and the
 * pool, so a new one is created only when the pool is empty.
 */
#include "projects/skelvane/screens/markers/HintPanel.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Group.h"
#include "projects/skelvane/hints/HintPositioningType.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/screens/markers/ItemHintInfo.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void HintPanel::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void HintPanel::EachFrame() {
  // Only the opacity changes, so hints that begin or end during a mini-game are still followed.
  if (alpha) alpha->alpha = MiniGameWindow::IsAnyOpen() ? 0 : 1;
}

void HintPanel::Reaction(Message message, const Params& parameters) {
  if (message != Message::HintBegin && message != Message::HintEnd) return;
  auto* hint = parameters.Get<ReferenceHint>();
  if (!hint || hint->positioningType != HintPositioningType::Context || hint->textKey.empty()) return;
  if (message == Message::HintEnd) return End(hint);
  Begin(hint, parameters.Get<engine::Transform>());
}

void HintPanel::Begin(ReferenceHint* hint, engine::Transform* point) {
  const std::string text = ExtensionMethods::Translate(hint->textKey);
  // A hint that begins again keeps its bubble, which then gets the new place and text.
  if (!bubbles_.contains(hint->Id()) && !pool_.empty()) {
    bubbles_.set(hint->Id(), pool_.front());
    pool_.erase(pool_.begin());
  }
  if (const Ref<ItemHintInfo>* bubble = bubbles_.find(hint->Id())) return (*bubble)->Show(point, text);
  bubbles_.set(hint->Id(),
               ExtensionMethods::Create<ItemHintInfo>(UIItemType::ItemHintInfo, transform, {point, text}));
}

void HintPanel::End(ReferenceHint* hint) {
  const Ref<ItemHintInfo>* bubble = bubbles_.find(hint->Id());
  if (!bubble) return;
  (*bubble)->Hide();
  // This has to come before the erase, since the pointer leads into the entry that is removed.
  pool_.push_back(*bubble);
  bubbles_.erase(hint->Id());
}

void HintPanel::Describe(engine::Type& type) { type.Field("alpha", &HintPanel::alpha); }
ENGINE_TYPE(HintPanel)

}  // namespace Morvik
