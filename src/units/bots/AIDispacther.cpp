/*
 * Fills a room with bots and later spawns them, driven by the messages it subscribes to at its
 * start. Joining a room starts a timer that adds bots in batches; the countdown to the battle
 * stops it and fills the places itself. Both raise currentBots_, which the spawning after a level
 * has loaded brings down again to zero.
 */
#include "units/bots/AIDispacther.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Log.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"

namespace Morvik {

namespace {

constexpr StaticType dispatcherSources[] = {StaticType::Connector, StaticType::NetEventsDispatcher,
                                            StaticType::UI, StaticType::ScenesManager};

int32_t FreePlaces() {
  IConnector* connector = OptionalServices::Connector();
  return connector ? connector->MaxPlayersCount() - connector->PlayersCount() : 0;
}

}  // namespace

void AIDispacther::WhenStarted() {
  for (Morvik::StaticType source : dispatcherSources) ExtensionsBase::AddSubscriber(source, this);
}

std::string AIDispacther::Description() { return "[AIDispacther] " + object->name; }

void AIDispacther::Reaction(Message message, const Params& parameters) {
  if (message == Message::LevelLoaded) {
    // A spawn routine that is still held keeps another loaded level from starting a second one,
    // which would lower the same count.
    if (!spawnRoutine_) Start(SpawnOverTime(), &spawnRoutine_);
  } else if (message == Message::JoinRoom) {
    Start(AddOverTime(), &timerRoutine_);
  } else if (message == Message::NetMessageReceive &&
             parameters.Get<NetEvent>() == NetEvent::PrepareToStartBattle) {
    FillUp(parameters.Get<int32_t>());
    // From the first countdown message on, the timer adds no more, even if that message came too
    // early for FillUp to act.
    timerRoutine_.Stop();
  }
}

// In the last ten seconds a third of the places each time, and at the very end all of them.
void AIDispacther::FillUp(int32_t secondsLeft) {
  if (secondsLeft > 10) return;
  const int32_t places = FreePlaces();
  // With 10 places free and 5 seconds left, 3 bots come. Below 4 places all are filled at once,
  // since a third of 2 would round down to 0.
  AddBots(secondsLeft > 1 && places >= 4 ? places / 3 : places);
}

template <class Request>
void AIDispacther::Ask(bool& hasRefused, Request request) {
  IConnector* connector = OptionalServices::Connector();
  if (!connector) return;
  try {
    request(connector);
  } catch (const engine::NotImplemented& refusal) {
    // The exchange sets the flag and yields its old value, so only the first refusal is logged.
    // Each request has its own flag, and other exceptions pass through.
    if (!std::exchange(hasRefused, true)) engine::Log::Error(refusal.what(), this);
  }
}

void AIDispacther::AddBots(int32_t count) {
  // A count of zero or less adds none.
  for (int32_t i = 0; i < count; i++) AddBot();
}

void AIDispacther::AddBot() {
  constexpr int32_t numbersOfBots = 8000;
  const std::string name = "bot_" + std::to_string(currentBots_);
  engine::Log::Warning(engine::Text::Format("Bot Connected: {0}", name), this);
  currentBots_++;
  // The count has already gone up here: starting from 0, the first bot is bot_0 with the number
  // 8001.
  ExtensionsBase::Reaction(StaticType::UI, Message::Connected, {name, numbersOfBots + currentBots_});
  Ask(hasRefusedCheck_, [](IConnector* connector) { connector->CheckOnStart(); });
}

Routine AIDispacther::AddOverTime() {
  co_await engine::Seconds(timeToInstantiation);
  // The connector is fetched again after each wait, since it may be gone by then.
  while (OptionalServices::Connector() &&
         currentBots_ < std::min(maxBots, OptionalServices::Connector()->MaxPlayersCount())) {
    // The division rounds down: 10 free places bring 2 bots, 4 or fewer bring none in this round.
    AddBots(FreePlaces() / 5);
    co_await engine::Seconds(instantiationDelay);
  }
}

Routine AIDispacther::SpawnOverTime() {
  while (currentBots_ > 0) {
    Ask(hasRefusedSpawn_, [](IConnector* connector) { connector->SpawnWithTeam(true, ""); });
    // Lowered even when the connector refuses, so the loop comes to its end. Three bots are logged
    // as bot_2, bot_1 and bot_0.
    currentBots_--;
    engine::Log::Warning(engine::Text::Format("Bot Instantiated: bot_{0}", currentBots_), this);
    co_await engine::Seconds(3);
  }
}

void AIDispacther::Describe(engine::Type& type) {
  type.Field("timeToInstantiation", &AIDispacther::timeToInstantiation);
  type.Field("maxBots", &AIDispacther::maxBots);
  type.Field("instantiationDelay", &AIDispacther::instantiationDelay);
  type.Field("nicks", &AIDispacther::nicks_);
}
ENGINE_TYPE(AIDispacther)

}  // namespace Morvik
