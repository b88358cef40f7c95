#include "Compare.h"
#include "economy/resources/DataResources.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

constexpr int listenerCount = 1000;

class GoldWatcher : public engine::Object {
 public:
  int64_t changes = 0;

  [[gnu::noinline]] virtual void OnChanged() { changes++; }
};

// A second kind, so that the compiler can't know whom a call reaches.
class EagerGoldWatcher : public GoldWatcher {
 public:
  [[gnu::noinline]] void OnChanged() override { changes += 2; }
};

// For each of 1,000 listeners, beside a plain virtual call of each.
void ChangeResource(benchmark::State& state) {
  constexpr int changes = 1000;
  engine::Client client;
  const Ref<DataResources> resources = New<DataResources>();
  resources->SetReference(New<ReferenceResources>());
  DataResource* gold = Data::Fresh<DataResource>(New<ReferenceResource>());
  resources->Add(gold);
  std::vector<GoldWatcher*> watchers;
  for (int i = 0; i < listenerCount; i++) {
    watchers.push_back(i == 0 ? New<EagerGoldWatcher>() : New<GoldWatcher>());
    gold->OnChangedItem.Add(watchers.back(), &GoldWatcher::OnChanged);
  }
  Compare(
      state, changes * listenerCount,
      [&] {
        for (int i = 0; i < changes; i++) gold->Increment(1);
      },
      [&] {
        for (int i = 0; i < changes; i++) {
          for (GoldWatcher* watcher : watchers) watcher->OnChanged();
        }
      });
}
COMPARISON(ChangeResource)->Name("Resource/Change");

}  // namespace

}  // namespace Morvik
