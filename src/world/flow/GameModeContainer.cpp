/*
 * Loads the mode assets when they are first asked for and finds the parameters of a mode among
 * them. The lookup also stores what it finds as the current parameters, and this is how a ToBattle
 * message takes effect.
 */
#include "world/flow/GameModeContainer.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/content/Resources.h"
#include "engine/objects/Type.h"
#include "ui/pages/IUI.h"
#include "world/flow/GameModeParameters.h"

namespace Morvik {

void GameModeContainer::WhenCreated() {
  transform->Root()->object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void GameModeContainer::WhenStarted() {
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void GameModeContainer::Reaction(Message message, const Params& parameters) {
  // The result is dropped, since the call is made for the current parameters that it sets.
  if (message == Message::ToBattle && parameters.Get<bool>())
    GetGameModeParameters(parameters.Get<GameMode>());
}

const std::vector<Ref<IGameModeParameters>>& GameModeContainer::GameModes() {
  // A list given through SetGameModes counts as loaded, even an empty one, and then the assets
  // aren't read.
  if (!gameModes_) {
    const auto assets = engine::Resources::LoadAll<GameModeParameters>(gameModesPath);
    gameModes_.emplace(assets.begin(), assets.end());
  }
  return *gameModes_;
}

IGameModeParameters* GameModeContainer::GetGameModeParameters(GameMode mode) {
  for (IGameModeParameters* parameters : GameModes()) {
    if (parameters->Mode() == mode) return currentGameParameters_ = parameters;
  }
  engine::Log::Error(object->name + " not contains game mode: " + engine::ToText(mode), this);
  // A miss clears the current parameters, so those of the mode before don't linger.
  return currentGameParameters_ = nullptr;
}

void GameModeContainer::Describe(engine::Type& type) {
  type.Field("gameModesPath", &GameModeContainer::gameModesPath);
  type.Field("currentGameType", &GameModeContainer::currentGameType_);
}
ENGINE_TYPE(GameModeContainer)

}  // namespace Morvik
