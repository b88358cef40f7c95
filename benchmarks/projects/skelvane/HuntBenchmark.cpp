/*
 * Measures a staged hunt against its bare physics. Two BusyHunts build the same yard and walk the
 * same units round the same ring, but Strip takes the combat parts from one of them, and that one
 * skips Act. In the full hunt, Act sets off strikes and lever uses twice a second, and handlers
 * attached to each unit count them. All movement follows from the frame counter, so both variants
 * have their units in the same places in the same frame.
 */
#include "Compare.h"
#include "combat/health/CollidersProcessor.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/InteractiveDispatcher.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "data/stats/ISettingsContainer.h"
#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "projects/skelvane/alerts/AlertsContainer.h"
#include "projects/skelvane/alerts/SimpleAlert.h"
#include "projects/skelvane/health/HPSystemContainer.h"
#include "projects/skelvane/health/SimpleDamage.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/doors/DoorInitializer.h"
#include "projects/skelvane/map/doors/SimpleCrashSystem.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/flow/GameManager.h"

namespace Morvik {
namespace {

using engine::Vector3;

// Decides both what Strip leaves and whether Run calls Act.
enum class Kept { Everything, Physics };

class PlainGame : public GameManager {
 public:
  bool FastMode() override { return false; }
};

// Refuses every ability and leaves the reference it was handed untouched.
class PlainUnit : public UnitControllerBase {
 public:
  bool AbilityIsAvailable(const std::string&, ReferenceAbility*&) override { return false; }
};

template <class... T>
bool IsAny(engine::Component* part) {
  // True as soon as one of the types fits; the rest are then not tried.
  return (As<T>(part) || ...);
}

// The yard with twelve doors and twelve levers in a ring, along which a hunter and four survivors walk. He
// strikes at every door and at everybody he overtakes; they work at every lever. Nothing ever gives way.
class BusyHunt {
 public:
  // The order matters: units and levers must exist before the game is assigned its unit, hit
  // points are collected while all parts are still there, and Strip comes before the first frames
  // of the walk.
  explicit BusyHunt(Kept kept) : kept_(kept) {
    engine::SceneObject* services = engine::SceneObject::Create("Services");
    services->Add<HPSystemContainer>();
    services->Add<InteractiveDispatcher>();
    services->Add<AlertsContainer>();
    Place("Maps/Yard", {});
    for (int32_t i = 0; i < 12; i++) {
      // Doors stand at multiples of 30 degrees and levers halfway between: door 2 at 60, lever 2
      // at 75. The number makes each id unique.
      Place("Props/Door", OnRing(30.f * i))->Get<DoorInitializer>()->id = "door" + std::to_string(i);
      engine::SceneObject* lever = Place("Objectives/Lever", OnRing(30.f * i + 15));
      lever->Get<InteractiveSimpleBehaviour>()->id = "lever" + std::to_string(i);
      // So long a time that the survivors do not finish a lever while the benchmark runs.
      lever->Get<InteractiveSimpleProcessorTimer>()->SetBaseTime(1e6);
      levers_.emplace_back(lever->Get<IInteractive>());
    }
    for (int32_t view = 0; view < 5; view++) AddUnit(view);
    // Unit 1, the first survivor, is the player's own, in line with SetIsMine in AddUnit.
    services->Add<PlainGame>()->AssignCurrent(units_[1]);
    client_.Run(0.1);
    // Act alone reads this list, and it does not run in the variant whose combat parts Strip
    // destroys.
    for (SimpleHPSystem* each : client_.scenes.All<SimpleHPSystem>()) hitPoints_.emplace_back(each);
    Strip();
    // Gets the walk going before the measurement. These frames count in Report too, so frame_ is
    // not zero there.
    Run(100);
  }

  void Run(int32_t frames) {
    engine::Client::Scope scope(client_);
    // The frame counter goes on from call to call, so each measured run continues the walk where
    // the last one ended.
    for (int32_t i = 0; i < frames; i++, frame_++) {
      // Units are put in place rather than walked by their controllers, which keeps both variants
      // on the same path.
      for (size_t n = 0; n < units_.size(); n++) places_[n]->SetPosition(OnRing(Degrees(n)));
      if (kept_ == Kept::Everything && frame_ % 25 == 0) Act();
      client_.Frame(0.02);
    }
  }
  // How busy it was, in a minute of its own time.
  void Report(benchmark::State& state) const {
    // A minute is 60 / 0.02 = 3,000 frames, so 10 hits in 500 frames count as 60.
    state.counters["hits"] = hits_ * 3000.0 / frame_;
    state.counters["uses"] = uses_ * 3000.0 / frame_;
  }

 private:
  // The ring has a radius of 15 around the origin.
  static Vector3 OnRing(float degrees) {
    return engine::Quaternion::Euler(0, degrees, 0) * Vector3{0, 0, 15};
  }
  static engine::SceneObject* Place(const std::string& path, const Vector3& position) {
    return engine::Instantiate(engine::Resources::Load<engine::SceneObject>(path), position, {});
  }
  // The hunter walks at 4 metres a second, the others at 3.
  float Degrees(size_t unit) const {
    // Units start 72 degrees apart. The hunter's 0.3 degrees a frame are 15 a second, about 3.9
    // metres on this ring. He gains 0.07 a frame, so he reaches the survivor ahead after some
    // 1,030 frames. The result stays below 360, on which the choice of a lever in Act relies.
    return std::fmod(72.f * unit + frame_ * (unit == 0 ? 0.3f : 0.23f), 360.f);
  }

  // View 0 is the hunter, on a team of his own, and 1 to 4 are survivors. All of them count as
  // local, so that this one client does the work of every unit.
  void AddUnit(int32_t view) {
    engine::SceneObject* unit = Place(view == 0 ? "Units/Hunter" : "Units/Survivor", {});
    units_.emplace_back(unit->Add<PlainUnit>());
    places_.emplace_back(unit->transform);
    auto* blows = unit->GetBelow<SimpleDamage>();
    blows->SetTeam(view == 0);
    blows->SetIsLocal(true);
    blows->Init();
    // The handlers keep a pointer to this hunt, so it must stay where it was built.
    blows->onAttackDoDamage.Add(blows, [this](IDamageProcessor*, bool) { hits_++; });
    auto* actor = unit->GetBelow<InteractiveActor>();
    actor->OnStartUse().Add(actor, [this](IInteractive*) { uses_++; });
    actor->SetIsLocal(true);
    actor->SetIsMine(view == 1);
    // The view in front keeps the ids of equal alerts on different units apart.
    for (SimpleAlert* alert : unit->GetAllBelow<SimpleAlert>())
      alert->SetId(engine::Text::Format("{0}.{1}", view, alert->Source()));
  }

  // Twice a second.
  void Act() {
    places_[0]->object->GetBelow<SimpleDamage>()->StopAttack();
    // Setting the points back each time keeps damage from adding up over a long run.
    for (SimpleHPSystem* each : hitPoints_) each->ForceHP(1);
    // Each lever stands in the middle of its 30 degrees, so the whole part of the division picks
    // the one at most 15 degrees away: at 200 degrees it is lever 6, which stands at 195. The
    // hunter, unit 0, uses none.
    for (size_t n = 1; n < units_.size(); n++)
      places_[n]->object->GetBelow<InteractiveActor>()->StartUse(
          levers_[static_cast<size_t>(Degrees(n) / 30)], nullptr);
  }

  // Models and scenery go in any case: they would only blur the difference.
  void Strip() {
    for (engine::Component* part : client_.scenes.All<engine::Component>(true)) {
      const bool isPhysics = IsAny<engine::Collider, engine::Body>(part);
      const bool isCombat =
          IsAny<IStatic, IUnitController, ISettingsContainer, CollidersProcessor, IDamageActor, IActor,
                IAlert, IInteractive, IInteractiveProcessor, DoorInitializer, SimpleCrashSystem>(part);
      // Physics stays in both variants, combat in the full one, and anything else goes from both.
      const bool stays = isPhysics || (isCombat && kept_ == Kept::Everything);
      // Transforms are spared because Run moves the units through them.
      if (!stays && !As<engine::Transform>(part)) engine::Scenes::Destroy(part);
    }
  }

  engine::Client client_{{.project = "skelvane", .overlays = {"tests/content/skelvane-yard"}, .seed = 1}};
  Kept kept_;
  int32_t frame_ = 0, hits_ = 0, uses_ = 0;
  std::vector<Ref<UnitControllerBase>> units_;
  std::vector<Ref<engine::Transform>> places_;
  std::vector<Ref<IInteractive>> levers_;
  std::vector<Ref<SimpleHPSystem>> hitPoints_;
};

// A frame of the hunt, against one in which the same colliders move and meet, and nothing hears of it.
void HuntOverItsPhysics(benchmark::State& state) {
  BusyHunt hunt(Kept::Everything), physics(Kept::Physics);
  Compare(
      state, 100, [&] { hunt.Run(100); }, [&] { physics.Run(100); });
  // Comes after Compare, when the counts cover all measured frames. The physics variant never acts
  // and is not reported.
  hunt.Report(state);
}
COMPARISON(HuntOverItsPhysics);

}  // namespace
}  // namespace Morvik
