/*
 * Carries net events between several clients in one process, without a network. Send breaks the
 * parameters into items and puts a packet with a due time into the inbox of each connector.
 * EachFrame takes out what is due, builds the parameters anew and has HandOn call the dispatchers
 * and units of the receiving client. The relay owns the clients and moves the clock that they
 * share before it steps them in turn.
 */
#include "tests/support/Relay.h"

#include "combat/alerts/IAlertsDispatcher.h"
#include "combat/health/IDamageActor.h"
#include "combat/health/IDamageProcessor.h"
#include "combat/health/IHPSystemDispatcher.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractiveDispatcher.h"
#include "combat/interaction/InteractionAction.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "engine/objects/Dictionary.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

// Looks only in the current client, so one view ID finds each client's own copy of a unit.
IUnitController* UnitWithView(int32_t viewID) {
  for (IUnitController* unit : engine::Client::Current().scenes.All<IUnitController>(true)) {
    if (unit->ViewID() == viewID) return unit;
  }
  return nullptr;
}

IActor* ActorWithView(int32_t viewID) {
  IUnitController* unit = UnitWithView(viewID);
  return unit ? unit->Actor() : nullptr;
}

template <class T>
T* BelowView(int32_t viewID) {
  IUnitController* unit = UnitWithView(viewID);
  return unit ? unit->Transform()->object->GetBelow<T>() : nullptr;
}

}  // namespace

void RelayConnector::Send(NetEvent netEvent, const Params& data, bool toItself) {
  std::vector<Item> items;
  std::string text = engine::ToText(netEvent);
  for (const Value& value : data) {
    text += items.empty() ? " " : ", ";
    Item& item = items.emplace_back();
    if (!value.Counts<Dictionary>()) {
      item.value = value;
      text += value.ToText();
      continue;
    }
    // A dictionary is an object, so its entries are copied out; each receiver then builds one of
    // its own instead of sharing the sender's.
    item.entries.emplace();
    for (auto [key, entry] : *value.Get<Dictionary>()) {
      text += (item.entries->empty() ? "{" : " ") + key + " " + entry.ToText();
      item.entries->emplace_back(key, entry);
    }
    text += "}";
  }
  // Noted once for each call, however many receive it, as in "Name 3, {a 1 b 2}".
  sent.push_back(text);
  for (RelayConnector* other : relay->connectors) {
    if (other == this && !toItself) continue;
    // The delay is asked for anew for each receiver, so the same event can arrive at different
    // times.
    other->inbox_.push_back({relay->now + (relay->delay ? relay->delay() : 0), netEvent, items});
  }
}

void RelayConnector::EachFrame() {
  // Only the front is examined, which keeps the order of sending: a packet due at 0.5 behind one
  // due at 1.0 waits until 1.0.
  while (!inbox_.empty() && inbox_.front().due <= relay->now) {
    const Packet packet = std::move(inbox_.front());
    // Removed before it is handled, since a handler may send to itself and so add to this inbox.
    // Without a delay, that packet is due at once and this same loop handles it.
    inbox_.pop_front();
    Params data;
    for (const Item& item : packet.items) {
      if (!item.entries) {
        data.Add(item.value);
        continue;
      }
      auto* dictionary = New<Dictionary>();
      for (const auto& [key, entry] : *item.entries) dictionary->Set(key, entry);
      data.Add(dictionary);
    }
    Receive(packet.netEvent, data);
  }
}

void RelayConnector::Receive(NetEvent netEvent, const Params& data) {
  if (!HandOn(netEvent, data)) engine::Log::Error("Can't receive " + engine::ToText(netEvent));
  // Runs even for an event that couldn't be handed on.
  received(netEvent, data);
}

bool RelayConnector::HandOn(NetEvent netEvent, const Params& data) {
  // Parameters are read by type: this is the first integer, whatever stands before it, and an
  // index of 1 asks for the second.
  const int32_t view = data.Get<int32_t>();
  const std::string id = data.Get<std::string>();
  switch (netEvent) {
    case NetEvent::InteractiveAction:
      return HandOnInteraction(data);
    case NetEvent::Attack:
      return HandOnAttack(data);
    case NetEvent::Hit:
      return HandOnHit(data);
    case NetEvent::DestroyObject: {
      auto* attacker = BelowView<IDamageActor>(view);
      if (attacker) HPSystemDispatcher()->DestroyReceive(attacker, id);
      return attacker;
    }
    case NetEvent::Respawn: {
      // Without a flag the unit isn't even sought, and the event counts as not received.
      auto* unit = data.Count<bool>() ? BelowView<IDamageProcessor>(view) : nullptr;
      if (unit) unit->RespawnLocal(data.Get<bool>());
      return unit;
    }
    case NetEvent::MiniGame:
      if (data.Count<float>()) InteractiveDispatcher()->ForceTime(id, data.Get<float>());
      return data.Count<float>();
    case NetEvent::Alert: {
      IAlertsDispatcher* alerts = OptionalServices::AlertsDispatcher();  // they end with the match
      if (alerts) alerts->AlertReceive(id, data.Get<bool>());
      return alerts;
    }
    case NetEvent::QuestObjectComplete:
      if (IQuestObject* found = QuestDispatcher()->GetQuestObjectByNetID(id))
        found->ForceCompletion(ActorWithView(view), true);
      return true;
    // Other events change nothing here, but still reach the received callback.
    default:
      return true;
  }
}

bool RelayConnector::HandOnInteraction(const Params& data) {
  const auto action = static_cast<InteractionAction>(data.Get<int32_t>());
  const std::string id = data.Get<std::string>();
  IActor* actor = ActorWithView(data.Get<int32_t>(1));
  // Completion needs only the ID, so it works even if the actor has left; start and stop are
  // refused without one.
  if (action == InteractionAction::Complete) {
    InteractiveDispatcher()->CompleteInteractReceive(id);
  } else if (actor && action == InteractionAction::Start) {
    InteractiveDispatcher()->StartInteractReceive(actor, id, actor->Owner()->UseMultiplier());
  } else if (actor && action == InteractionAction::Stop) {
    InteractiveDispatcher()->StopInteractReceive(actor, id);
  } else {
    return false;
  }
  return true;
}

bool RelayConnector::HandOnAttack(const Params& data) {
  auto* attacker = BelowView<IDamageActor>(data.Get<int32_t>());
  auto* target = BelowView<IDamageProcessor>(data.Get<int32_t>(1));
  const std::string door = data.Get<std::string>();
  // Needs an attacker, and either a target with a view or the name of a door. A named door without
  // a processor is accepted, but nothing is struck.
  if (!attacker || (!target && door.empty())) return false;
  if (!target) target = HPSystemDispatcher()->GetProcessor(door);
  if (target) attacker->AttackReceive(target);
  return true;
}

bool RelayConnector::HandOnHit(const Params& data) {
  // Both views and the damage must be there before they are read below.
  if (data.Count<int32_t>() < 2 || !data.Count<float>()) return false;
  auto* attacker = BelowView<IDamageActor>(data.Get<int32_t>());
  auto* target = BelowView<IDamageProcessor>(data.Get<int32_t>(1));
  // A door has no view: it is the target of the last swing. A hit for a unit that has left must not go there.
  const bool isForDoor = data.Get<int32_t>(1) == 0;
  if (attacker && (target || isForDoor)) {
    attacker->DamageReceive(target, data.Get<float>(), data.Get<bool>());
  } else if (target) {
    // The attacker has left, but his hit still counts, with nobody as its source.
    target->ProcessDamage(nullptr, data.Get<float>(), data.Get<bool>());
  } else {
    return false;
  }
  return true;
}

Relay::~Relay() {
  // The connectors belong to objects in the clients, so these pointers go before the clients do.
  connectors.clear();
  while (!clients.empty()) clients.pop_back();
}

TestClient& Relay::Add(const TestSetup& setup) {
  TestClient& client = *clients.emplace_back(std::make_unique<TestClient>(setup));
  // Created in the current client, which has to be the new one at this point.
  auto* connector = engine::SceneObject::Create("Connector")->Add<RelayConnector>();
  connector->relay = this;
  // The first client added is the master.
  connector->isMaster = connectors.empty();
  connectors.push_back(connector);
  return client;
}

void Relay::Run(double seconds) {
  // Starting at half a frame keeps rounding errors from adding or losing a step: with frames of
  // 0.02, 0.1 seconds give five, at 0.01 to 0.09.
  for (double time = frame / 2; time < seconds; time += frame) {
    now += frame;
    for (const std::unique_ptr<TestClient>& client : clients) client->Frame(frame);
  }
}

}  // namespace Morvik
