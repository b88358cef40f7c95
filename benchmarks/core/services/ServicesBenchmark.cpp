/*
 * Measures two things that game code does all the time: sending a message through a hub to its
 * subscribers, and fetching a service by its static getter. The first stands beside plain virtual
 * calls with the same values, the second beside reading a pointer.
 */
#include <memory>
#include <vector>

#include "BareListener.h"
#include "Compare.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticBehaviour.h"
#include "engine/scene/Client.h"

namespace Morvik {
namespace {

// Passes what it receives straight on to Event, so that the benchmark times the delivery and no
// work of the hub.
class Hub : public StaticBehaviour {
 public:
  Morvik::StaticType StaticType() override { return StaticType::UI; }
  void Reaction(Message message, const Params& parameters) override { Event(message, parameters); }
};

// What the windows and units of a full match do with most messages: read a value or two.
class Listener : public BehaviourBase, public virtual ISubscriber {
 public:
  std::string Description() override { return {}; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message, const Params& parameters) override {
    // For the parameters {7, 2.5f} this adds 7 + 2 = 9, the same sum as in the bare listener.
    sum += parameters.Get<int32_t>() + static_cast<int32_t>(parameters.Get<float>());
  }
  int32_t sum = 0;
};

void MessageToSubscribers(benchmark::State& state) {
  constexpr int subscribers = 300;
  engine::Client client;
  auto* hub = engine::SceneObject::Create("UI")->Add<Hub>();
  std::vector<std::unique_ptr<IBareListener>> bare;
  for (int i = 0; i < subscribers; i++) {
    // One listener of either sort per round, so both sides reach 300.
    hub->AddSubscriber(engine::SceneObject::Create("Window")->Add<Listener>());
    bare.push_back(IBareListener::Make());
  }
  Compare(
      state, subscribers,
      [&] {
        // A single Reaction is counted as 300 calls, so the reported time is that of one
        // subscriber.
        ExtensionsBase::Reaction(StaticType::UI, Message::Zoom, {7, 2.5f});
      },
      [&] {
        for (const auto& listener : bare) listener->Hear(7, 2.5f);
      });
}
COMPARISON(MessageToSubscribers)->Name("Services/MessageTo300Subscribers");

// Stands outside the function, so that the bare side has a variable in memory to read.
IStatic* bareService;

void CachedGetter(benchmark::State& state) {
  constexpr int calls = 1000;
  engine::Client client;
  auto* hub = engine::SceneObject::Create("UI")->Add<Hub>();
  bareService = hub;
  Compare(
      state, calls,
      [&] {
        for (int i = 0; i < calls; i++) benchmark::DoNotOptimize(BehaviourBase::UI<IStatic>());
      },
      [&] {
        for (int i = 0; i < calls; i++) benchmark::DoNotOptimize(bareService);
      });
}
COMPARISON(CachedGetter)->Name("Services/CachedGetter");

}  // namespace
}  // namespace Morvik
