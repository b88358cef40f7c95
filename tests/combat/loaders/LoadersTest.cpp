/*
 * Runs the loaders that fill a battle and then what they deliver: units, weapons and bonuses.
 * Depot sets up a client whose files serve as asset bundles, together with the services and start
 * points of a match. A loader is made from JSON and shown the base page by Loaded before a test
 * calls Spawn, Next or Create or sends it to battle. The last tests need no loader and put units
 * and bonuses straight into the scene. Random draws are scripted and time passes only through Run,
 * so results are exact.
 */
#include <gtest/gtest.h>

#include "combat/health/IHitPointsSystem.h"
#include "combat/highlights/InteractiveBehavior.h"
#include "combat/loaders/ShipsLoader.h"
#include "combat/loaders/UnitsLoader.h"
#include "combat/pickups/PickUpBonus.h"
#include "combat/weapons/IWeaponSwitcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticBehaviour.h"
#include "data/saves/SaveKey.h"
#include "data/stats/SettingsContainer.h"
#include "engine/content/Resources.h"
#include "engine/physics/Body.h"
#include "tests/combat/weapons/Range.h"
#include "tests/support/ExpectedError.h"
#include "ui/pages/Page.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/UnitControllerBase.h"
#include "units/controllers/UnitInitializer.h"
#include "world/flow/GameManager.h"
#include "world/levels/IAssetBundlesLoader.h"

namespace Morvik {

namespace {

// Each bundle is the folder of its name.
class FolderBundles : public StaticBehaviour, public virtual IAssetBundlesLoader {
 public:
  Morvik::StaticType StaticType() override { return StaticType::AssetBundlesLoader; }
  void LoadScene(AssetBundleType, const std::string&) override {}
  void LoadSceneFullPath(AssetBundleType, const std::string&) override {}
  std::vector<std::string> GetAllScenesPath(AssetBundleType) override { return {}; }
  // Single lookups find nothing here, so whatever a test gets from a bundle came through DoGetAll.
  engine::Object* DoGet(const std::type_info&, AssetBundleType, const std::string&) override {
    return nullptr;
  }
  std::vector<engine::Object*> DoGetAll(const std::type_info&, AssetBundleType type) override {
    const auto all = engine::Resources::LoadAll<engine::SceneObject>("Packed/" + engine::ToText(type));
    // Built from the iterators because a vector of scene objects does not convert to a vector of
    // their base.
    return {all.begin(), all.end()};
  }
};

class Depot : public Range {
 public:
  // Anna comes before Ben, and the tests count on it: index 0 is Anna and 1 is Ben. Ben is left
  // empty to show that a unit can be made from a bare object.
  Depot()
      : Range({.files = {{"Packed/Units/Anna.json", R"({"children": {"Head": {}, "WeaponContainer": {}}})"},
                         {"Packed/Units/Ben.json", "{}"},
                         {"Packed/Weapons/Pistol.json",
                          R"({"MeshRenderer": {"mesh": "Meshes/box"}, "children": {"use_point": {}}})"},
                         {"Packed/PickUps/Heart.json", "{}"}}}) {
    engine::SceneObject::Create("Bundles")->Add<FolderBundles>();
    Make(
        R"({"GameManager": {}, "ImpactFactory": {}, "InteractiveContainer": {}, "InputController": {"debug": false}})");
    // The loader puts a unit going to battle on the point at x = 7 below this object.
    Make(R"({"children": {"Team": {"children": {"Point": {"Transform": {"position": [7, 0, 0]}}}}}})")->name =
        "_StartPoints";
  }

  // It has seen the hub.
  template <class Loader = GameObjectsLoader>
  Loader* Loaded(const std::string& json) {
    auto* loader = Make(json)->Get<Loader>();
    loader->Reaction(Message::SetPage, {Page::Base});
    return loader;
  }
};

TEST(Loaders, ScatterOverTheActivePointsThatPassTheirDraw) {
  Depot depot;
  depot
      .Make(R"({"children": {"A": {"Transform": {"position": [1, 0, 0]}}, "Off": {"active": false},
    "B": {"Transform": {"position": [2, 0, 0]}}}})")
      ->name = "Places";
  GameObjectsLoader* loader =
      depot.Loaded(R"({"BonusesLoader": {"assetBundleType": "PickUps", "spawnsParentName": "Places"}})");
  // The first draw is for A, and 0.51 fails. The second is for B, and 0.5 just passes. Off is
  // inactive and uses up no draw, or it would have taken the 0.5 meant for B.
  depot.random.Script({0.51, 0.5});
  loader->Spawn();
  const std::vector<PickUpBonus*> bonuses = depot.scenes.All<PickUpBonus>();
  ASSERT_EQ(bonuses.size(), 1u);
  EXPECT_EQ(bonuses[0]->object->name, "Heart");
  EXPECT_EQ(bonuses[0]->transform->Position().x, 2);
}

TEST(Loaders, TheUnitOnShowGoesToBattleWithAWeaponThatHearsTheInput) {
  Depot depot;
  engine::ExpectedError bare("Skins count is 0!", 2);
  // There is no sixth unit, so the saved choice falls back to the first, Anna.
  ExtensionMethods::Set(SaveKey::Unit, 5);
  depot.Loaded(R"({"WeaponsLoader": {"assetBundleType": "Weapons"}})");
  auto* loader = depot.Loaded<UnitsLoader>(
      R"({"UnitsLoader": {"assetBundleType": "Units", "defaultWeapon": "Pistol"}})");
  engine::SceneObject* unit = loader->CurrentUnit();
  ASSERT_EQ(unit->name, "Anna");

  MessageRecorder told(loader);
  loader->Reaction(Message::ToBattle, {});
  // The unit on show is itself moved to the start point, not replaced by a new one.
  EXPECT_EQ(unit->transform->Position().x, 7);
  depot.Run(0.1);
  EXPECT_EQ(told.Last(Message::UnitInstantiated).Get<engine::Transform>(), unit->transform);
  // Anna's file has no stats, so the 100 hit points are given to her on the way to battle.
  EXPECT_EQ(unit->Get<IHitPointsSystem>()->HitPoints()->current, 100);
  IWeaponBehaviour* weapon = unit->Get<IWeaponSwitcher>()->CurrentWeapon();
  ASSERT_TRUE(weapon);
  // The press goes out as an event of the input service and not to the weapon, so the cage shows
  // whether the weapon is listening.
  ExtensionsBase::Event(StaticType::Input, Message::Button, {ButtonKey::Fire1, ButtonMode::Press});
  EXPECT_EQ(Range::Value(weapon, SettingName::Cage), 6);

  // Index 1 is Ben, made as somebody else's unit: he is not mine and has no AI.
  auto* remote = loader->Create(1, false, true)->Get<IUnitController>();
  EXPECT_FALSE(remote->IsMine());
  EXPECT_EQ(remote->AI(), nullptr);
  // An index below the list gives null and not an error.
  EXPECT_EQ(loader->Create(-1, true, false), nullptr);
}

TEST(Loaders, AScatteredWeaponIsTakenByTheFirstWhoCanCarryIt) {
  Depot depot;
  depot.Make(R"({"children": {"Far": {"Transform": {"position": [50, 0, 0]}}}})")->name = "Places";
  depot.Loaded(R"({"WeaponsLoader": {"assetBundleType": "Weapons", "spawnsParentName": "Places"}})")->Spawn();
  depot.Run(0.1);
  auto* weapon = depot.scenes.First<InteractiveBehavior>();
  MessageRecorder told(StaticType::InteractiveContainer);
  for (const char* unit :
       {R"({"BoxCollider": {}})",
        R"({"BoxCollider": {}, "WeaponSwitcher": {}, "children": {"WeaponContainer": {}}})"}) {
    // Checked before each use, so the second pass proves that the unit without a switcher did not
    // use up the weapon.
    EXPECT_EQ(told.Count(Message::UsedReactor), 0);
    // Use is given only a number, so the unit that takes the weapon is the one the game manager
    // holds as current.
    BehaviourBase::GameManager<GameManager>()->AssignCurrent(depot.Make(unit)->Add<UnitControllerBase>());
    weapon->Use(7);
  }
  EXPECT_EQ(weapon->transform->Parent()->object->name, "WeaponContainer");
  // The second parameter is the number that was passed to Use.
  EXPECT_EQ(told.Last(Message::UsedReactor).Get<int32_t>(1), 7);

  // It has left the things that can be used.
  ExtensionsBase::Reaction(StaticType::InteractiveContainer, Message::Choose, {weapon->transform});
  depot.Run(0.1);
  EXPECT_EQ(told.Count(Message::SetCurrentInteract), 0);
}

TEST(Loaders, TheShipsOnShowFormARing) {
  Depot depot;
  auto* loader = depot.Loaded<ShipsLoader>(R"({"ShipsLoader": {"assetBundleType": "Units"}})");
  // Starting from Anna at 0, one step back wraps round to Ben at 1, one forward wraps to Anna, and
  // one more gives Ben again.
  for (auto [direction, name] : {std::pair{-1, "Ben"}, {1, "Anna"}, {1, "Ben"}}) {
    // Held to see that the unit shown before is destroyed and does not stay beside the new one.
    const Ref<engine::SceneObject> before = loader->CurrentUnit();
    loader->Next(direction);
    EXPECT_EQ(loader->CurrentUnit()->name, name);
    EXPECT_FALSE(before);
  }
  // Each choice is saved, and the last was Ben at index 1.
  EXPECT_EQ(ExtensionMethods::Get(SaveKey::Unit, 0), 1);
}

TEST(UnitInitializer, MakesAnArmedTankAndKeepsItsAuthoredStats) {
  Depot depot;
  engine::SceneObject* tank = depot.Make(R"({"UnitInitializer": {"type": "Tank", "isAI": true},
    "SettingsContainer": {"settings": {"list": [{"settingName": "Speed", "value": [0, 12, 12]}]}},
    "children": {"Main Turret": {"children": {"use_point": {}}}}})");
  // Fills in only what is missing: the authored speed of 12 stays, while the rotation speed, which
  // the JSON lacks, becomes 60.
  tank->Get<UnitInitializer>()->Init();
  depot.Run(0.1);
  auto* stats = tank->Get<ISettingsContainer>();
  EXPECT_EQ(stats->GetSetting(SettingName::Speed)->max, 12);
  EXPECT_EQ(stats->GetSetting(SettingName::RotationSpeed)->max, 60);
  EXPECT_EQ(tank->Get<engine::Body>()->Mass(), 750);
  EXPECT_NE(tank->Get<IUnitController>()->AI(), nullptr);
  // The JSON names no weapon, so the one found below the tank was made by Init.
  EXPECT_TRUE(tank->GetBelow<WeaponBehavior>()->Use());
}

TEST(Bonus, IsTakenOnlyByItsKindOfTakerAndWithAKnownImpact) {
  struct Case {
    std::string type, taker;
    bool isTaken;
  };
  for (const Case& one :
       {Case{"Permanent", "Unit", true}, Case{"Permanent", "Weapon", false}, Case{"None", "Unit", false}}) {
    Depot depot;
    // The bonus adds a quarter of the maximum: 50 + 0.25 * 100 = 75. Its trigger lies where the
    // unit is, so they touch without anything moving.
    engine::SceneObject* bonus = depot.Make(R"({"SphereCollider": {"trigger": true},
      "SettingsContainer": {"settings": {"list": [{"settingName": "HP", "value": [0.25, 0.25, 0.25]}]}},
      "PickUpBonus": {"type": ")" + one.type +
                                            R"(", "interactorType": ")" + one.taker + "\"}}");
    // Without gravity the unit stays inside the trigger.
    engine::SceneObject* unit =
        depot.Make(R"({"BoxCollider": {}, "Body": {"useGravity": false}, "BuffInteractor": {"type": "Unit"},
      "SettingsContainer": {"settings": {"list": [{"settingName": "HP", "value": [0, 50, 100]}]}}})");
    depot.Run(0.1);
    // A bonus that is taken becomes inactive, and a refused one stays for others.
    EXPECT_EQ(bonus->IsActive(), !one.isTaken) << one.type << one.taker;
    EXPECT_EQ(unit->Get<ISettingsContainer>()->GetSetting(SettingName::HP)->current, one.isTaken ? 75 : 50);
  }
}

TEST(Bonus, TakesItsTimeAlsoOnAWeaponThatIsPutAway) {
  // Read after 0.2, 2.2 and 4.2 seconds. A quarter of 100 is 25: the timer takes it back after 2
  // seconds, and the periodic one adds it a second time and then stops, as its count is 2.
  const std::pair<std::string, std::vector<float>> cases[] = {{"Timer", {25, 0, 0}},
                                                              {"Periodic", {25, 50, 50}}};
  for (const auto& [type, rates] : cases) {
    Depot depot;
    depot.Make(R"({"SphereCollider": {"trigger": true},
      "SettingsContainer": {"settings": {"list": [{"settingName": "RPM", "value": [0.25, 0.25, 0.25]}]}},
      "PickUpBonus": {"interactorType": "Weapon", "timer": 2, "count": 2, "type": ")" +
               type + "\"}}");
    auto* weapon = depot
                       .Make(R"({"BoxCollider": {}, "Body": {"useGravity": false}, "children": {"Rifle": {
      "BuffInteractor": {"type": "Weapon"},
      "SettingsContainer": {"settings": {"list": [{"settingName": "RPM", "value": [0, 0, 100]}]}}}}})")
                       ->GetBelow<SettingsContainer>();
    depot.Run(0.2);
    // The rifle is put away once the bonus has reached it, and the impact must run on although its
    // object is inactive.
    weapon->object->SetActive(false);
    for (const float rate : rates) {
      EXPECT_EQ(weapon->GetSetting(SettingName::RPM)->current, rate) << type;
      depot.Run(2);
    }
  }
}

}  // namespace

}  // namespace Morvik
