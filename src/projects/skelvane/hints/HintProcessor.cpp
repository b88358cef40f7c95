/*
 * Chooses one hint from the conditions on its object and requests it with a SendHint message.
 * WhenStarted collects the conditions once; OnEnter then stores the local player and his actor,
 * chooses and starts the request. The receiver can call UpdateData to choose again for the stored
 * pair, so a hint follows changes in the conditions.
 */
#include "projects/skelvane/hints/HintProcessor.h"

#include <optional>
#include <utility>

#include "combat/interaction/IActor.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/hints/conditions/HintProperty.h"

namespace Morvik {

void HintProcessor::WhenStarted() {
  for (HintProperty* condition : object->GetAll<HintProperty>()) hints.emplace_back(condition);
}

ReferenceHint* HintProcessor::Reference() const { return reference_; }

void HintProcessor::SetReference(ReferenceHint* hint) { reference_ = hint; }

IPlayer* HintProcessor::ProcessorPlayer() { return processorPlayer_; }

void HintProcessor::SetProcessorPlayer(IPlayer* carrier) { processorPlayer_ = carrier; }

IActor* HintProcessor::ProcessorActor() { return processorActor_; }

void HintProcessor::SetProcessorActor(IActor* carrier) { processorActor_ = carrier; }

void HintProcessor::GetHint(IPlayer* visitor, IActor* visitorActor) {
  reference_ = nullptr;
  // Who lies on the ground or sits in a cage could follow none.
  if (!visitor || !visitorActor || !visitor->IsWalking()) return;
  std::optional<std::pair<int32_t, int32_t>> best;
  for (HintProperty* condition : hints) {
    if (!condition || !condition->Check(visitorActor)) continue;
    const std::pair rank(condition->GetPriority(), condition->priority);
    ReferenceHint* hint = nullptr;
    // An empty `best` ranks below everything, so the first condition that holds gets through.
    // GetPriority() decides before the priority field: (2, 0) beats (1, 9). On equal ranks the
    // later condition wins, and one without a hint leaves the earlier choice in place.
    if (rank < best || !condition->GetHintRef(hint)) continue;
    best = rank;
    reference_ = hint;
  }
}

void HintProcessor::UpdateData() { GetHint(player, actor); }

void HintProcessor::Show(IPlayer* visitor, IActor* visitorActor) {
  GetHint(visitor, visitorActor);
  if (reference_) Start(Request());
}

Routine HintProcessor::Request() {
  co_await FrameEnd();
  ExtensionsBase::Reaction(StaticType::UI, Message::SendHint, {this, transform});
}

void HintProcessor::OnEnter(IPlayer* visitor, IActor* visitorActor) {
  if (!visitor->IsMine()) return;
  player = visitor;
  actor = visitorActor;
  Show(visitor, visitorActor);
}

void HintProcessor::OnExit(IPlayer* visitor, IActor*) {
  if (visitor->IsMine()) OnExit();
}

void HintProcessor::OnExit() {
  // With both null, the next UpdateData chooses no hint.
  player = nullptr;
  actor = nullptr;
}

ENGINE_TYPE(HintProcessor)

}  // namespace Morvik
