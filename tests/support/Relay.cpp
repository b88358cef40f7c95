#include "tests/support/Relay.h"

#include "combat/alerts/IAlertsDispatcher.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractiveDispatcher.h"
#include "combat/interaction/InteractionAction.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/values/Clamper.h"
#include "engine/objects/Dictionary.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

IActor* ActorWithView(int32_t viewID) {
  for (IUnitController* unit : engine::Client::Current().scenes.All<IUnitController>(true)) {
    if (unit->ViewID() == viewID) return unit->Actor();
  }
  return nullptr;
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
    item.entries.emplace();
    for (auto [key, entry] : *value.Get<Dictionary>()) {
      text += (item.entries->empty() ? "{" : " ") + key + " " + entry.ToText();
      item.entries->emplace_back(key, entry);
    }
    text += "}";
  }
  sent.push_back(text);
  for (RelayConnector* other : relay->connectors) {
    if (other == this && !toItself) continue;
    other->inbox_.push_back({relay->now + (relay->delay ? relay->delay() : 0), netEvent, items});
  }
}

void RelayConnector::EachFrame() {
  while (!inbox_.empty() && inbox_.front().due <= relay->now) {
    const Packet packet = std::move(inbox_.front());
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
  if (netEvent == NetEvent::InteractiveAction) {
    ReceiveInteraction(data);
  } else if (netEvent == NetEvent::Alert) {
    AlertsDispatcher()->AlertReceive(data.Get<std::string>(), data.Get<bool>());
  } else if (netEvent == NetEvent::QuestObjectComplete) {
    if (IQuestObject* found = QuestDispatcher()->GetQuestObjectByNetID(data.Get<std::string>())) {
      found->ForceCompletion(ActorWithView(data.Get<int32_t>()), true);
    }
  }
  received(netEvent, data);
}

void RelayConnector::ReceiveInteraction(const Params& data) {
  const auto action = static_cast<InteractionAction>(data.Get<int32_t>());
  const std::string id = data.Get<std::string>();
  if (action == InteractionAction::Complete) return InteractiveDispatcher()->CompleteInteractReceive(id);
  IActor* actor = ActorWithView(data.Get<int32_t>(1));
  if (!actor) return;
  if (action == InteractionAction::Start) {
    InteractiveDispatcher()->StartInteractReceive(actor, id, actor->Owner()->UseMultiplier());
  } else if (action == InteractionAction::Stop) {
    InteractiveDispatcher()->StopInteractReceive(actor, id);
  }
}

Relay::~Relay() {
  connectors.clear();
  while (!clients.empty()) clients.pop_back();
}

TestClient& Relay::Add(const TestSetup& setup) {
  TestClient& client = *clients.emplace_back(std::make_unique<TestClient>(setup));
  auto* connector = engine::SceneObject::Create("Connector")->Add<RelayConnector>();
  connector->relay = this;
  connector->isMaster = connectors.empty();
  connectors.push_back(connector);
  return client;
}

void Relay::Run(double seconds) {
  for (double time = frame / 2; time < seconds; time += frame) {
    now += frame;
    for (const std::unique_ptr<TestClient>& client : clients) client->Frame(frame);
  }
}

}  // namespace Morvik
