// Components do random things to each other from inside every kind of callback. SEED=17 runs that seed alone.

#include <gtest/gtest.h>

#include <cstdlib>
#include <deque>
#include <random>

#include "core/messages/Message.h"
#include "core/messages/Sender.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Instantiate.h"
#include "engine/tweens/Tweens.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Pointer.h"
#include "engine/ui/layout/Rectangle.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/RunLength.h"

namespace engine::test {
namespace {

// Arena links to rogues, and a rogue refers back to its arena.
class Rogue;

// Where a component is called from.
ENGINE_ENUM(Occasion, int32_t, Created, Enabled, Disabled, Started, Step, Frame, Destroyed, Paused, Quitting,
            Message, Event, Method, Routine, Condition, Tween, Contact, Pointer)

// What has become of one component. It outlives it.
struct Biography {
  // Each may reach one at most, and destroyed must equal created once the clients are gone.
  int32_t created = 0, started = 0, destroyed = 0;
  // Flipped by the enable and disable callbacks, which have to take turns.
  bool isOn = false;
  bool isOver = false;  // its destroy callback has returned
};

// One run, shared by its clients.
struct Riot {
  // The count must not be zero. All chance comes from this one generator, so a seed repeats the
  // same run as long as the draws keep their order.
  int32_t Below(size_t count) { return static_cast<int32_t>(random() % count); }
  bool OneIn(size_t count) { return Below(count) == 0; }

  std::mt19937 random;
  // Shared by both clients. The run ends when it is used up, and a small new amount is granted for
  // their teardown.
  int32_t actsLeft = 500;
  int32_t depth = 0;  // acts under way, one inside the other
  // A deque, since each rogue holds a reference to its entry, and adding at the end of a deque
  // leaves such references valid.
  std::deque<Biography> biographies = {};
  Map<Occasion, int32_t>& acts;  // of all runs
};

// What the rogues of one client share.
struct Arena : Object, Morvik::Sender {
  std::string Description() override { return "Arena"; }
  void SetDescription(const std::string&) override {}

  // Prepare() sets it before the first rogue is made, because the constructor of a rogue reads it.
  Riot* riot = nullptr;
  std::vector<Link<Rogue>> rogues;
  std::vector<Ref<Tween>> tweens;
  // Prepare() makes four places. Rogues start, stop and await whatever is in them.
  std::vector<Routine> routines;
  // The namespace is spelled out because Event is also the name of a method that the sender has.
  engine::Event<> news;
};

// A component that may answer any callback with random acts on itself or others. Each callback
// goes through Called(), which checks that it is allowed to come and then perhaps runs Act(). An
// act often sets off callbacks of other rogues, so calls nest. The counts in the biography survive
// the component and are compared at the end of the run.
class Rogue : public Component,
              public virtual Morvik::ISubscriber,
              public HandlesPointerDown,
              public HandlesPointerUp,
              public HandlesClick,
              public HandlesPointerEnter,
              public HandlesPointerExit,
              public HandlesDrag,
              public HandlesEndDrag,
              public HandlesDrop {
 public:
  Rogue()
      : arena_(Client::Current().Of<Arena>()), riot_(*arena_.riot), life_(riot_.biographies.emplace_back()) {}

  // One in the world, where all touch each other, or one on the screen, where all lie under the pointer.
  static void Spawn(Riot& riot, Transform* parent) {
    const bool isFlat = riot.OneIn(2);
    SceneObject* object =
        isFlat ? SceneObject::CreateTemplate<Rectangle>("flat") : SceneObject::CreateTemplate("ball");
    if (isFlat) {
      // Only a flat object at the top brings a canvas.
      if (!parent) object->Add<Canvas>();
      object->Add<Image>();
    } else {
      object->Add<SphereCollider>()->SetTrigger(riot.OneIn(2));
      if (riot.OneIn(2)) object->Add<Body>()->useGravity = false;
    }
    // One rogue at least; each further one has a chance of one in three.
    do {
      object->Add<Rogue>();
    } while (riot.OneIn(3));
    object->SetActive(!riot.OneIn(8));
    // Placed last, when all components are on it and it is known whether it starts out switched
    // off.
    object->Enter(parent);
  }

  static void Describe(engine::Type& type) { type.Method("Answer", &Rogue::Answer); }

 protected:
  void WhenCreated() override {
    life_.created++;
    // It signs up everywhere before it acts, so its first act can already reach itself through a
    // message or the news.
    arena_.rogues.push_back(this);
    arena_.AddSubscriber(this);
    arena_.news.Add(this, &Rogue::Hear);
    if (riot_.OneIn(4)) Client::Current().scenes.loaded.Add(this, &Rogue::Hear);
    Called(Occasion::Created);
  }
  void WhenEnabled() override {
    // The exchange returns the old state, so being enabled twice in a row fails here.
    EXPECT_FALSE(std::exchange(life_.isOn, true));
    Called(Occasion::Enabled);
  }
  void WhenDisabled() override {
    EXPECT_TRUE(std::exchange(life_.isOn, false));
    Called(Occasion::Disabled);
  }
  void WhenStarted() override {
    // The old count must be zero. It is raised before Ticked(), which requires a started
    // component.
    EXPECT_EQ(life_.started++, 0);
    Ticked(Occasion::Started);
  }
  void EachStep() override { Ticked(Occasion::Step); }
  void EachFrame() override { Ticked(Occasion::Frame); }
  void WhenDestroyed() override {
    life_.destroyed++;
    // Whoever was on must have been disabled first.
    EXPECT_FALSE(life_.isOn);
    try {
      Called(Occasion::Destroyed);
    } catch (...) {
      // An act may throw on purpose, and the callback is over then too. The flag can't be set
      // before the call, because Called() fails once it is set.
      life_.isOver = true;
      throw;
    }
    life_.isOver = true;
  }
  void WhenPaused(bool) override { Called(Occasion::Paused); }
  void WhenQuitting() override { Called(Occasion::Quitting); }
  // Saving has no occasion of its own and is counted as quitting.
  void WhenSaving() override { Called(Occasion::Quitting); }
  void WhenTriggerEntered(Collider*) override { Called(Occasion::Contact); }
  void WhenTriggerLeft(Collider*) override { Called(Occasion::Contact); }
  void WhenCollisionBegan(const Collision&) override { Called(Occasion::Contact); }
  void WhenCollisionEnded(Collider*) override { Called(Occasion::Contact); }
  void WhenPressed(const Pointer&) override { Called(Occasion::Pointer); }
  void WhenReleased(const Pointer&) override { Called(Occasion::Pointer); }
  void WhenClicked(const Pointer&) override { Called(Occasion::Pointer); }
  void WhenEntered(const Pointer&) override { Called(Occasion::Pointer); }
  void WhenLeft(const Pointer&) override { Called(Occasion::Pointer); }
  void WhenDragged(const Pointer&) override { Called(Occasion::Pointer); }
  void WhenDragEnds(const Pointer&) override { Called(Occasion::Pointer); }
  void WhenDroppedOn(const Pointer&) override { Called(Occasion::Pointer); }
  void Reaction(Morvik::Message, const Params&) override { Called(Occasion::Message); }
  std::string Description() override { return object->name; }
  void SetDescription(const std::string&) override {}

 private:
  void Hear() { Called(Occasion::Event); }
  void Answer() { Called(Occasion::Method); }
  bool Decides() {
    Called(Occasion::Condition);
    // The answer is random, so a routine may ask several times and acts each time it is asked.
    return riot_.OneIn(2);
  }

  void Ticked(Occasion occasion) {
    // Start, step and frame are stricter than other callbacks: the component must be on, started
    // and not destroyed.
    EXPECT_TRUE(life_.isOn && life_.started && !IsDestroyed());
    Called(occasion);
  }
  void Called(Occasion occasion) {
    EXPECT_FALSE(life_.isOver) << ToText(occasion) << " after its destroy callback";
    // Two clients take turns, so a callback that arrives while the other one is current would find
    // a different arena.
    EXPECT_EQ(&Client::Current().Of<Arena>(), &arena_) << "called in the wrong client";
    // What comes to everybody all the time must leave some acts for the rest.
    const bool isCommon = occasion == Occasion::Step || occasion == Occasion::Frame ||
                          occasion == Occasion::Message || occasion == Occasion::Event;
    // The last draw happens only if the first two tests let it through. Four nested acts are the
    // limit, which keeps chains of callbacks from going on forever.
    if (riot_.actsLeft <= 0 || riot_.depth >= 4 || !riot_.OneIn(isCommon ? 6 : 2)) return;
    riot_.acts[occasion]++;
    riot_.depth++;
    do {
      // The budget is checked at the entry alone, so repeats and nested acts can push it below
      // zero.
      riot_.actsLeft--;
      try {
        Act();
      } catch (...) {
        // Without this each error thrown on purpose would leave the depth one too high, and after
        // four of them nobody would act again.
        riot_.depth--;
        throw;
      }
    } while (riot_.OneIn(3));
    riot_.depth--;
  }

  // Itself, one near it or any other; also those that were destroyed in this frame.
  Rogue* Pick() {
    // One in three picks itself, 2/3 * 1/3 = 2/9 looks in its own tree, and the rest takes anyone
    // in the arena.
    if (riot_.OneIn(3)) return this;
    if (riot_.OneIn(3)) {
      const std::vector<Rogue*> near = transform->Root()->object->GetAllBelow<Rogue>(true);
      if (!near.empty()) return near[riot_.Below(near.size())];
    }
    // Links that no longer reach a rogue are dropped first, so the draw below hits one that can be
    // returned.
    std::erase_if(arena_.rogues, [](const Link<Rogue>& rogue) { return !rogue.Reach(); });
    return arena_.rogues.empty() ? this : arena_.rogues[riot_.Below(arena_.rogues.size())].Reach();
  }

  Routine Live(int32_t waits) {
    for (int32_t i = 0; i < waits; i++) {
      const detail::Wait kinds[] = {NextFrame(), FrameEnd(), PhysicsStep(), Seconds(0.03f),
                                    Until(this, &Rogue::Decides)};
      // All five waits are made, but one is used.
      const detail::Wait wait = kinds[riot_.Below(std::size(kinds))];
      // A new routine gets i waits, always fewer than this one has: Live(4) makes at most Live(3),
      // and Live(0) ends at once. That bounds the nesting.
      Routine other = riot_.OneIn(2) ? arena_.routines[riot_.Below(arena_.routines.size())] : Live(i);
      // A new routine that isn't awaited is thrown away without having started.
      if (other.IsRunning() || riot_.OneIn(3)) co_await other;
      co_await wait;
      Called(Occasion::Routine);
    }
  }

  Tween* Fade() {
    Tween* tween = Client::Current().Of<Tweens>().To<float>(
        this, [this] { return Called(Occasion::Tween), 0.f; }, [this](float) { Called(Occasion::Tween); }, 1,
        0.03f);
    tween->started.Add(this, &Rogue::Hear);
    tween->completed.Add(this, &Rogue::Hear);
    // Kept beyond its end, so that later acts also restart or complete tweens whose owner is gone.
    arena_.tweens.push_back(tween);
    return tween;
  }

  void Act() {
    Client& client = Client::Current();
    Rogue* other = Pick();
    SceneObject* target = other->object;
    // Bounds the growth, since copying a tree again and again would multiply it.
    const bool hasRoom = arena_.rogues.size() < 30 && target->GetAllBelow<Rogue>(true).size() < 8;
    Tween* tween = arena_.tweens.empty() ? nullptr : arena_.tweens[riot_.Below(arena_.tweens.size())].Get();
    // Each draw takes one act with equal chance. They hold the locals by reference, which is fine
    // because the chosen one runs before this method returns.
    const std::function<void()> acts[] = {
        [&] { Scenes::Destroy(target); },
        [&] { Scenes::DestroyNow(target); },
        [&] {
          Component* part = target->Components()[riot_.Below(target->Components().size())];
          // The transform is left out; the object needs it for as long as it exists.
          if (part != target->transform) riot_.OneIn(2) ? Scenes::Destroy(part) : Scenes::DestroyNow(part);
        },
        [&] { client.routines.DestroyLater(target, 0.03f); },
        [&] { target->SetActive(!target->IsActiveSelf()); },
        [&] { target->SetActive(true); },
        [&] { other->SetEnabled(!other->IsEnabled()); },
        [&] { target->transform->SetParent(nullptr, false); },
        [&] {
          // Hanging a parent below its own descendant would close a ring.
          if (!transform->IsBelow(other->transform)) other->transform->SetParent(transform, false);
        },
        [&] {
          if (!other->transform->IsBelow(transform)) transform->SetParent(other->transform, false);
        },
        [&] { target->transform->SetSiblingIndex(riot_.Below(3)); },
        [&] {
          target->transform->SetLocalPosition({static_cast<float>(riot_.Below(3)), 0, 0});
        },
        [&] {
          if (hasRoom) target->Add<Rogue>();
        },
        [&] {
          if (hasRoom) Spawn(riot_, target->transform);
        },
        [&] {
          if (hasRoom) Instantiate(target, riot_.OneIn(2) ? transform : nullptr);
        },
        [&] { arena_.Event(Morvik::Message::RequestPage, {other}); },
        [&] { arena_.news(); },
        [&] { target->CallOnComponents("Answer"); },
        [&] { other->CallRepeatedly("Answer", 0, 0.05f); },
        [&] { other->Start(Live(4), &arena_.routines[riot_.Below(arena_.routines.size())]); },
        [&] { Start(Live(4)); },
        [&] { arena_.routines[riot_.Below(arena_.routines.size())].Stop(); },
        [&] { other->Fade(); },
        [&] {
          Sequence* sequence = client.Of<Tweens>().CreateSequence();
          sequence->Append(Fade());
          sequence->Append(other->Fade());
          sequence->loops = 2;
          sequence->loopType = riot_.OneIn(2) ? LoopType::Yoyo : LoopType::Restart;
          arena_.tweens.push_back(sequence);
        },
        [&] {
          // Half the time it restarts; completing and jumping to 0.02 s share the other half.
          if (tween)
            riot_.OneIn(2) ? tween->Restart() : riot_.OneIn(2) ? tween->Complete() : tween->GoTo(0.02f);
        },
        [&] {
          const std::optional<RayHit> hit = Physics::CastRay({{0, 0, -5}, Vector3::Forward()});
          // A hit whose collider tests as false would belong to something already destroyed.
          EXPECT_TRUE(!hit || hit->collider) << "a ray has hit what is destroyed";
        },
        [&] { throw std::runtime_error("on purpose"); },
        [&] {
          if (riot_.OneIn(4)) target->KeepAcrossScenes();
        },
        [&] {
          // This ends whole scenes, so it is rare: of the draws that land here 1/12 close and 1/6
          // load.
          if (!riot_.OneIn(4)) return;
          riot_.OneIn(3) ? client.scenes.Close() : client.scenes.Load("Riot");
        },
    };
    acts[riot_.Below(std::size(acts))]();
  }

  // These three are initialised in this order, and each is reached through the one before it.
  Arena& arena_;
  Riot& riot_;
  Biography& life_;
};
ENGINE_TYPE(Rogue)

void Prepare(Client& client, Riot& riot) {
  client.Of<Arena>().riot = &riot;
  client.Of<Arena>().routines.resize(4);
  // Any other line in the log fails the run. Allowed are the errors thrown on purpose and the note
  // about routines that were made and dropped.
  client.log.Replace([](const LogLine& line) {
    if (line.text.starts_with("on purpose") || line.text.ends_with("but never started")) return;
    ADD_FAILURE() << line.text;
  });
}

void PlayFrame(Client& client, Riot& riot) {
  // Makes this client the current one, where the objects made below and their callbacks look for
  // their arena.
  Client::Scope scope(client);
  // Refills the world after acts have emptied it, or the budget might never be used up. Each Spawn
  // counts as one, though it may add more rogues.
  for (size_t count = client.scenes.All<Rogue>().size(); count < 5; count++) Rogue::Spawn(riot, nullptr);
  const std::vector<Image*> images = client.scenes.All<Image>();
  Input& input = client.Of<Input>();
  if (!images.empty() && !riot.OneIn(3)) {
    const Vector3 place = images[riot.Below(images.size())]->transform->Position();
    // Up to 39 units to the right of an image, so the pointer hits some, misses others and moves
    // while the button is held.
    input.MoveMouse({place.x + static_cast<float>(riot.Below(40)), place.y});
  }
  // The button changes in every frame of this client, which leads to presses, releases, clicks and
  // drags.
  input.IsHeld(Key::Primary) ? input.Release(Key::Primary) : input.Press(Key::Primary);
  if (riot.OneIn(20)) client.Pause(false);
  client.Frame(0.02);
}

TEST(RandomActs, EveryComponentIsDestroyedOnceAndNeverCalledAgain) {
  ContentFolder content;
  content.Write("common/Scenes/Riot.json", R"({"objects": {
    "a": {"Rogue": [{}, {}], "children": {"b": {"Rogue": {}}, "c": {"active": false, "Rogue": {}}}},
    "d": {"Rogue": {}, "SphereCollider": {}, "Body": {}}
  }})");
  const char* only = std::getenv("SEED");
  const int32_t first = only ? std::atoi(only) : 0;
  const int32_t end = only ? first + 1 : static_cast<int32_t>(RunLength(25, 1000));
  // Gathered over all seeds, because a single run need not act on every occasion.
  Map<Occasion, int32_t> acts;
  // Stops at the first seed that fails, so the reported SEED is the one to repeat.
  for (int32_t seed = first; seed < end && !HasFailure(); seed++) {
    SCOPED_TRACE("SEED=" + std::to_string(seed));
    // Declared outside the block below, since the clients still call rogues while they are torn
    // down.
    Riot riot{.random = std::mt19937(seed), .acts = acts};
    {
      Client one(content.Settings());
      Prepare(one, riot);
      Client two(content.Settings());
      Prepare(two, riot);
      while (riot.actsLeft > 0) PlayFrame(riot.OneIn(2) ? one : two, riot);
      // Lets the callbacks of the teardown act as well. The clients end with this block, the
      // second one first.
      riot.actsLeft = 30;  // for their end
    }
    for (const Biography& life : riot.biographies) {
      // It can be zero for a component that never got its create callback, and then it must not
      // get a destroy callback either.
      EXPECT_LE(life.created, 1);
      EXPECT_EQ(life.destroyed, life.created);
    }
  }
  // A run of one seed is too short to demand all occasions.
  if (only || HasFailure()) return;
  // Counts from zero up to Pointer, so that has to remain the last occasion.
  for (int32_t i = 0; i <= static_cast<int32_t>(Occasion::Pointer); i++) {
    EXPECT_GT(acts[Occasion(i)], 0) << "nothing was done inside " << ToText(Occasion(i));
  }
}

}  // namespace
}  // namespace engine::test
