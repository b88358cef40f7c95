// The controllers of the games' figures, behind their strategies.

#include <gmock/gmock.h>

#include <functional>

#include "combat/weapons/ModelWeapon.h"
#include "tests/units/Stage.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/animation/events/AnimatorEventsForwarder.h"
#include "units/animation/events/AnimatorEventsReceiver.h"
#include "units/controllers/UnitControllerBase.h"
#include "units/models/IKController.h"

namespace Morvik {

namespace {

using System = AnimatorSystemBase*;

// One thing to ask of a figure. The state is the one its animator must be in shownAt seconds after
// begin. The default for end does nothing, which suits a pose that comes back to rest by itself.
struct Pose {
  std::string state;
  std::function<void(System)> begin;
  std::function<void(System)> end = [](System) {};
  float shownAt = 0.4f;
};

// Each pose gets a figure of its own; they are photographed in rows, and must all come back to rest.
void TryPoses(Stage& stage, const std::string& name, const std::vector<Pose>& poses,
              const std::function<System()>& make) {
  // Five to a row, with the last row taking what is left: 17 poses make rows of 5, 5, 5 and 2.
  constexpr size_t row = 5;
  for (size_t first = 0; first < poses.size(); first += row) {
    const auto some = std::span(poses).subspan(first, std::min(row, poses.size() - first));
    std::vector<Ref<AnimatorSystemBase>> figures;
    for (size_t i = 0; i < some.size(); i++) {
      figures.push_back(make());
      // Spreads five figures evenly about the middle, from x = -2.6 to 2.6.
      figures[i]->transform->SetPosition({1.3f * static_cast<float>(i) - 2.6f, 0, 0.5f});
    }
    stage.Step();
    // Read after the first step and before any pose begins. One figure speaks for the row, since
    // the same function made them all.
    const std::string rest(figures[0]->Animator()->State());
    for (int32_t left = 40; left > 0; left--) {
      for (size_t i = 0; i < some.size(); i++) {
        // The poses begin at different times so that they are all ready for one picture. Of the 40
        // steps of 0.02 seconds, a pose with shownAt 0.4 begins with 20 left and one with 0.06
        // with 3 left. The limit is 0.8, or 40 steps: a longer time would match no step, and the
        // pose would not begin. Rounding is needed because the quotient of two floats may fall
        // just beside the whole number.
        if (left == std::lround(some[i].shownAt / 0.02f)) some[i].begin(figures[i]);
      }
      stage.Step();
    }
    stage.Picture(name + "_" + std::to_string(first / row));
    for (size_t i = 0; i < some.size(); i++) {
      EXPECT_EQ(figures[i]->Animator()->State(), some[i].state);
      some[i].end(figures[i]);
    }
    // Long enough for the slowest pose to play out after its end was called. The figures are
    // destroyed after the check, so the next row has the stage to itself.
    stage.Run(2.4);
    for (size_t i = 0; i < some.size(); i++) {
      EXPECT_EQ(figures[i]->Animator()->State(), rest) << "after " << some[i].state;
      engine::Scenes::Destroy(figures[i]->object);
    }
  }
}

TEST(Figures, TheSoldierHasAStateForEachRequest) {
  Stage stage("arena");
  // Returns a function that keeps its own copies of the numbers, as it is called long after go has
  // returned.
  const auto go = [](float x, float z, float speed) { return [=](System s) { s->Move({x, 0, z}, speed); }; };
  const auto stop = go(0, 0, 0);
  // Writes the parameter directly, because a death by message draws its kind at random and the
  // pose needs a certain one.
  const auto die = [](float kind) { return [=](System s) { s->Animator()->SetFloat("Death", kind); }; };
  const auto rise = [](System s) { s->Respawn(); };
  const std::vector<Pose> poses = {
      {"Shoot", [](System s) { s->Attack(1, 0); }, [](System s) { s->Attack(0, 0); }, 0.06f},
      {"Hit", [](System s) { s->Hit(); }, stop, 0.1f},
      {"Reload", [](System s) { s->Reload(true); }},
      {"Throw", [](System s) { s->Grenade(1); }, stop, 0.26f},
      {"Guard", [](System s) { s->State(1); }, [](System s) { s->State(0); }},
      {"Sprint", go(0, 1, 3), stop},
      {"Back", go(0, -1, 2), stop},
      {"Left", go(-1, 0, 2), stop},
      {"Right", go(1, 0, 2), stop},
      {"RunReload", [&](System s) { go(0, 1, 2)(s), s->Reload(true); }, stop},
      {"RunThrow", [&](System s) { go(0, 1, 2)(s), s->Grenade(1); }, stop},
      {"CrouchShoot", [](System s) { s->Crouch(true), s->Attack(1, 0); },
       [](System s) { s->Crouch(false), s->Attack(0, 0); }, 0.44f},
      {"Air", [](System s) { s->Jump(0); }, [](System s) { s->Jump(-1); }},
      {"Climb", [](System s) { s->Climb(true, 1); }, [](System s) { s->Climb(false, 0); }},
      {"Walk", go(0, 1, 1), stop},
      {"DeadOnBack", die(0), rise, 0.8f},
      {"DeadOnFace", die(4), rise, 0.8f},
  };
  TryPoses(stage, "soldier", poses, [&] {
    engine::SceneObject* soldier =
        stage.Make(R"({"template": "Models/Units/Soldier", "Transform": {"rotation": [0, 140, 0]},
                  "AnimatorSystemBase": {"logicType": "ToonSoldiers"},
                  "children": {"Hips": {"children": {"Chest": {"children": {"WeaponContainer": {"children": {
                    "Rifle": {"template": "Models/Weapons/Primary/Rifle"}}}}}}}}})");
    // The rifle is added in the JSON above, so the points for the hands have to be taken from it
    // and handed over here.
    soldier->Get<IKController>()->SetIKElements(soldier->GetBelow<ModelWeapon>()->IKElements());
    return soldier->Get<AnimatorSystemBase>();
  });
}

TEST(Figures, ThoseOfTheHuntHaveAStateForEachRequestAndTellTheEndOfEachAbility) {
  Stage stage("skelvane");
  const auto rise = [](System s) { s->Respawn(); };
  // Stuns, injuries, coughs and the like last until they are called off, so their end undoes what
  // begin set. The infection has no end and passes by itself.
  std::vector<Pose> poses = {
      {"hit", [](System s) { s->Hit(); }, rise, 0.1f},
      {"stun", [](System s) { s->StunType(3), s->Hit(); }, [](System s) { s->StunType(0); }},
      {"daze", [](System s) { s->StunType(1); }, [](System s) { s->StunType(0); }},
      {"reel", [](System s) { s->StunType(2); }, [](System s) { s->StunType(0); }},
      {"hurt", [](System s) { s->SetInjured(true); }, [](System s) { s->SetInjured(false); }},
      {"hurtRun", [](System s) { s->SetInjured(true), s->Move({}, 0.9f); },
       [](System s) { s->SetInjured(false), s->Move({}, 0); }},
      {"cough", [](System s) { s->SetCough(true); }, [](System s) { s->SetCough(false); }},
      {"pant", [](System s) { s->Dyspnea(true); }, [](System s) { s->Dyspnea(false); }},
      {"infection", [](System s) { s->SetInfection(); }},
      {"down", [](System s) { s->Hit(), s->Death(true); }, rise, 0.8f},
      {"downOnFace", [](System s) { s->StunType(1), s->Death(false); },
       [](System s) { s->StunType(0), s->Respawn(); }, 0.8f},
  };
  // A type without a state of its own is worked at standing.
  const std::pair<const char*, int32_t> uses[] = {{"kneel", 6}, {"tinker", 7}, {"crank", 8},  {"hammer", 11},
                                                  {"saw", 12},  {"reach", 16}, {"heave", 23}, {"use", 99}};
  // Each of these lasts until UseType(0), whatever its type.
  for (const auto& [state, type] : uses) {
    poses.push_back({state, [type = type](System s) { s->UseType(type); }, [](System s) { s->UseType(0); }});
  }
  const std::pair<const char*, int32_t> abilities[] = {
      {"monkery", 111},  {"funk", 121}, {"trap", 301},  {"fear", 211},     {"frighten", 212},
      {"ownBlood", 221}, {"beer", 241}, {"vomit", 242}, {"knockOut", 243}, {"injection", 302},
      {"drink", 303},    {"club", 304}, {"pills", 401}};
  // What was asked for and what was told as ended; the two are compared when the poses are done.
  std::vector<int32_t> types, ended;
  for (const auto& [state, type] : abilities) {
    poses.push_back(
        {.state = state, .begin = [type = type](System s) { s->Ability(type); }, .shownAt = 0.6f});
    // The first three last until they are called off.
    if (types.size() < 3) poses.back().end = [](System s) { s->Ability(0); };
    // Added after the size was looked at, so the first three abilities see 0, 1 and 2 and get an
    // end of their own. The others rely on the receiver's callback to be called off.
    types.push_back(type);
  }
  TryPoses(stage, "survivor", poses, [&] {
    engine::SceneObject* model = stage.Put("Models/Units/Survivor", {}, 140);
    auto* system = model->Get<AnimatorSystemBase>();
    // A figure gets a unit of its own, so that its receiver hears no other figure.
    auto* receiver =
        AnimatorEventsReceiver::Init(engine::SceneObject::Create("Unit")->Add<UnitControllerBase>());
    model->Get<AnimatorEventsForwarder>()->SetAnimatorEventsReceiver(receiver);
    receiver->OnAnimationEnd.Add(system, [&ended, system](const std::string& key, int32_t type) {
      // Other actions tell their ends through the same event, and they must not get into the list.
      if (key != "ability") return;
      ended.push_back(type);
      // Calls the ability off once its end is told, so that the figure can go back to rest.
      system->Ability(0);
    });
    return system;
  });
  // Abilities in one row run side by side and may end in another order than they were listed. The
  // order is therefore left open, but an end that is missing or told twice fails the test.
  EXPECT_THAT(ended, testing::UnorderedElementsAreArray(types));
}

}  // namespace

}  // namespace Morvik
