/*
 * Turns input and UI messages into page state and answers them with events of its own. Page
 * messages move currentPage_ and lastPage_ and keep isBattle_, and these three decide what the
 * cancel key does. A cancel press searches pageRelations for the first rule that applies and sends
 * the page it leads to. The cursor lock, the results table, disconnecting and quitting hang on the
 * same messages.
 */
#include "world/flow/GameStateHandler.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "ui/pages/IUI.h"
#include "world/flow/ResultContext.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

// The root is kept, not just this object, so the whole hierarchy above it outlives a scene change.
void GameStateHandler::WhenCreated() { transform->Root()->object->KeepAcrossScenes(); }

void GameStateHandler::WhenStarted() {
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  SaveInstance();
  engine::Log::Info("[GameStateHandler] Inited", this);
}

void GameStateHandler::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::Button:
      return OnButton(parameters);
    case Message::SetPage:
      return OnPage(parameters.Get<Page>());
    case Message::Respawn:
      // The message carries a flag; with false nothing is locked or announced.
      if (!parameters.Get<bool>()) return;
      Event(Message::LockCursor, {true});
      return Event(Message::Annoncement, {ExtensionMethods::Translate("iSpawn")});
    case Message::ApplyWindowApply:
      if (parameters.Get<bool>()) OnConfirmed(parameters.Get<Page>());
      return;
    case Message::Exit:
      Event(Message::Disconnect, {});
      return engine::Client::Current().RequestQuit();
    default:
      return;
  }
}

void GameStateHandler::OnButton(const Params& parameters) {
  const ButtonKey key = parameters.Get<ButtonKey>();
  const ButtonMode mode = parameters.Get<ButtonMode>();
  // The release closes the results on whichever page it comes, since the page may have changed
  // while Tab was held. Opening them below needs the battle page.
  if (mode == ButtonMode::Up && key == ButtonKey::Tab) {
    Event(Message::Result, {false, ResultContext::TabPressed});
    Event(Message::LockCursor, {true});
  }
  if (mode != ButtonMode::Down) return;
  if (key == ButtonKey::Cancel) {
    // Goes out before GoBack, while currentPage_ still names the page being left.
    Event(Message::CancelPage, {currentPage_});
    GoBack();
  } else if (key == ButtonKey::LightItems) {
    Event(Message::ShowDropedItem, {});
  } else if (key == ButtonKey::Tab && currentPage_ == Page::Battle) {
    Event(Message::Result, {true, ResultContext::TabPressed});
  }
}

void GameStateHandler::OnPage(Page page) {
  // Getting the same page twice makes both fields equal: Login then Base gives last Login, a
  // second Base gives last Base. Applies treats that case separately.
  lastPage_ = std::exchange(currentPage_, page);
  if (page == Page::Login || page == Page::ExitMenu || page == Page::ApplyExit) {
    Event(Message::LockCursor, {false});
  } else if (page == Page::Base) {
    isBattle_ = false;
  } else if (page == Page::Battle) {
    Event(Message::LockCursor, {true});
    isBattle_ = true;
  }
}

// The page stands for what was confirmed: Base leaves the match, None leaves the game.
void GameStateHandler::OnConfirmed(Page page) {
  if (page == Page::Base) Event(Message::Disconnect, {});
  if (page == Page::None) Event(Message::Exit, {true});
}

bool GameStateHandler::Applies(const PageRelationship& relation) const {
  if (relation.currentPage != currentPage_) return false;
  // Not in a battle: after a double click a rule of the hub would lead to a page that isn't there.
  if (lastPage_ == currentPage_ && !isBattle_) return true;
  // In a battle the previous page doesn't matter; in the hub it must match the page the player
  // came from.
  return relation.isBattleRelation == isBattle_ && (isBattle_ || relation.previousPage == lastPage_);
}

void GameStateHandler::GoBack() {
  const auto relation = std::ranges::find_if(pageRelations, [&](const auto& one) { return Applies(one); });
  // A rule that leads to None ends the search too, so a later rule for that page isn't tried.
  if (relation != pageRelations.end() && relation->previousPage != Page::None) {
    Event(Message::SetPage, {relation->previousPage});
  } else if (!isBattle_) {
    lastPage_ = currentPage_;  // the next press takes the page's first rule
  }
}

void GameStateHandler::Describe(engine::Type& type) {
  type.Field("pageRelations", &GameStateHandler::pageRelations);
}
ENGINE_TYPE(GameStateHandler)

}  // namespace Morvik
