#include <memory>
#include <vector>

#include "Compare.h"
#include "engine/scene/Client.h"
#include "engine/tweens/Tweens.h"

namespace engine {

// Known elsewhere for all the compiler can tell, so that the bare call is a virtual one too.
struct Busy : Component {
  void EachFrame() override { benchmark::DoNotOptimize(count++); }
  int64_t count = 0;
};

namespace {

struct Idle : Component {};

// 1,000 components with a frame callback among 20,000 without one, against calling the 1,000.
void FrameCallbacks(benchmark::State& state) {
  Client client;
  std::vector<Busy*> busy;
  for (int i = 0; i < 21000; i++) {
    SceneObject* object = SceneObject::Create("object");
    if (i % 21 == 0) {
      busy.push_back(object->Add<Busy>());
    } else {
      object->Add<Idle>();
    }
  }
  client.Frame(0.02);
  Compare(
      state, 1000, [&] { client.scenes.RunFrames(); },
      [&] {
        for (Busy* component : busy) component->EachFrame();
      });
}
COMPARISON(FrameCallbacks)->Name("Scene/FrameCallbacks");

struct Waiter : Component {
  Routine Wait(float seconds) { co_await Seconds(seconds); }
};

// A whole frame with 10,000 routines that wait for a time, none of them due, against one without any.
void WaitingRoutines(benchmark::State& state) {
  Client bare;
  Client client;
  auto* waiter = SceneObject::Create("waiter")->Add<Waiter>();
  for (int i = 0; i < 10000; i++) waiter->Start(waiter->Wait(1e6f + static_cast<float>(i)));
  client.Frame(0.02);
  constexpr int frames = 1000;
  Compare(
      state, frames,
      [&] {
        for (int i = 0; i < frames; i++) client.Frame(0.001);
      },
      [&] {
        for (int i = 0; i < frames; i++) bare.Frame(0.001);
      });
}
COMPARISON(WaitingRoutines)->Name("Scene/WaitingRoutines");

// 650 endless sequences, as on the farm, against writing the same values in a loop. "ours" times 650 is the
// cost of a frame.
void EndlessSequences(benchmark::State& state) {
  Client client;
  auto& tweens = client.Of<Tweens>();
  std::vector<Transform*> places;
  for (int i = 0; i < 650; i++) {
    places.push_back(SceneObject::Create("plant")->transform);
    Sequence* sequence = tweens.CreateSequence();
    sequence->Append(tweens.ScaleTo(places.back(), {1.1f, 1.1f, 1.1f}, 1));
    sequence->Append(tweens.ScaleTo(places.back(), {1, 1, 1}, 1));
    sequence->loops = -1;
  }
  float scale = 1;
  Compare(
      state, 650, [&] { tweens.Update(0.016f); },
      [&] {
        scale += 0.001f;
        for (Transform* place : places) place->SetLocalScale({scale, scale, scale});
      });
}
COMPARISON(EndlessSequences)->Name("Tweens/EndlessSequences");

}  // namespace
}  // namespace engine
