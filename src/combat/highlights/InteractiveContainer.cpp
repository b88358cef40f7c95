/*
 * Keeps a list of usable behaviours and a numbered map of reactors. In each frame the behaviour
 * nearest to the controller is chosen for the highlight, and subscribers hear of it when the
 * choice changes. Using a reactor takes two steps: UsedReactor only sends a message, and the
 * reactor itself runs when such a message arrives in Reaction.
 */
#include "combat/highlights/InteractiveContainer.h"

#include <algorithm>

#include "combat/health/IMaster.h"
#include "combat/highlights/IInteractiveBehaviour.h"
#include "combat/highlights/IInteractiveReactor.h"
#include "core/debug/ColoredDebug.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

std::string NameOrNull(IInteractiveBehaviour* interactive) {
  return interactive ? interactive->Name() : "NULL";
}

}  // namespace

IInteractiveContainer* InteractiveContainer::Instance() { return OptionalServices::InteractiveContainer(); }

void InteractiveContainer::WhenStarted() {
  // Here the container subscribes to the services, to hear Choose and UsedReactor from them.
  for (const auto key : {StaticType::Input, StaticType::GameManager, StaticType::Master}) {
    ExtensionsBase::AddSubscriber(key, this);
  }
  // A unit chosen before the subscription would be missed, so the present one is fetched once;
  // later ones come with Choose.
  if (IGameManager* game = OptionalServices::GameManager()) SetController(game->CurrentTransform());
  // The other direction: the master becomes a subscriber of the container, and so hears its
  // UsedReactor.
  if (IStatic* master = OptionalServices::Master()) AddSubscriber(master);
}

void InteractiveContainer::Reaction(Message message, const Params& parameters) {
  if (message == Message::Choose) {
    SetController(parameters.Get<engine::Transform>());
  } else if (message == Message::UsedReactor && parameters.Count<int32_t>() > 0) {
    // An id that isn't in the map, or whose reactor is gone, is passed over.
    const Link<IInteractiveReactor>* found = reactors_.find(parameters.Get<int32_t>());
    if (IInteractiveReactor* reactor = found ? found->Get() : nullptr)
      reactor->Use(parameters.Get<int32_t>(1));
  }
}

void InteractiveContainer::SetController(engine::Transform* controller) {
  if (controller) controller_ = controller;
}

void InteractiveContainer::UsedReactor(int32_t id, int32_t playerId) {
  Event(Message::UsedReactor, {id, playerId});
}

void InteractiveContainer::AddReactor(IInteractiveReactor* reactor) {
  // The counter starts at -1 and is never lowered, so ids run 0, 1, 2 and a removed one isn't
  // given out again. They follow the order of adding, so clients that exchange them must add their
  // reactors in the same order.
  const int32_t id = ++lastInteractiveId_;
  reactor->SetID(id);
  reactors_.set(id, reactor);
}

// The map is keyed by the id given in AddReactor, so a reactor must still have that id here.
void InteractiveContainer::RemoveReactor(IInteractiveReactor* reactor) { reactors_.erase(reactor->ID()); }

void InteractiveContainer::AddInteractive(IInteractiveBehaviour* interactive) {
  // Listed twice, it would still be highlighted after its removal.
  if (std::find(interactives_.begin(), interactives_.end(), interactive) != interactives_.end()) return;
  interactives_.emplace_back(interactive);
  LogChange("Add", interactive);
}

void InteractiveContainer::RemoveInteractive(IInteractiveBehaviour* interactive) {
  // The highlight is taken off first, even under a lock, so that subscribers don't keep the
  // transform of a removed behaviour. The next frame may choose another.
  if (current_ == interactive) Highlight(nullptr);
  // Entries whose behaviour is gone are swept out as well.
  std::erase_if(interactives_, [&](const auto& each) { return !each || each == interactive; });
  LogChange("Remove", interactive);
}

void InteractiveContainer::LogChange(const char* verb, IInteractiveBehaviour* interactive) {
  ColoredDebug::Log(engine::Text::Format("{0} interactive: [{1}] now: [{2}]", verb, NameOrNull(interactive),
                                         interactives_.size()),
                    this, {"green", "white"});
}

void InteractiveContainer::EachFrame() {
  // Under a lock, or before there is a controller, the last choice stays.
  if (!lockCurrent_ && controller_) Highlight(Nearest());
}

IInteractiveBehaviour* InteractiveContainer::Nearest() {
  IInteractiveBehaviour* nearest = nullptr;
  float best = 0;
  for (IInteractiveBehaviour* each : interactives_) {
    if (!each) continue;
    const float distance = each->Transform()->Position().DistanceTo(controller_->Position());
    // The comparison is strict, so of two at the same distance the one listed first wins.
    if (!nearest || distance < best) {
      nearest = each;
      best = distance;
    }
  }
  // The limit itself still counts: with 4, a distance of 4 is chosen and 4.1 isn't. For an empty
  // list best is still 0, and nearest is null anyway.
  return best <= interactiveDistance ? nearest : nullptr;
}

void InteractiveContainer::Highlight(IInteractiveBehaviour* interactive) {
  // This is called in each frame, so it returns when the choice is the same, or when none follows
  // none; otherwise the log and the subscribers would be flooded.
  if (interactive ? current_ == interactive : !current_.IsSet()) return;
  ColoredDebug::Log(
      engine::Text::Format("Set New: [{0}] was: [{1}]", NameOrNull(interactive), NameOrNull(current_)), this,
      {"green", "yellow"});
  if (current_) current_->SetHighlighted(false);
  current_ = interactive;
  if (!interactive) return Event(Message::SetCurrentInteract, {});
  interactive->SetHighlighted(true);
  Event(Message::SetCurrentInteract, {interactive->Transform()});
}

void InteractiveContainer::Describe(engine::Type& type) {
  using Self = InteractiveContainer;
  type.Field("interactiveDistance", &Self::interactiveDistance);
  type.Method("LockCurrent", &Self::LockCurrent);
}
ENGINE_TYPE(InteractiveContainer)

}  // namespace Morvik
