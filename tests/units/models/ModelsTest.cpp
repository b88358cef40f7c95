/*
 * Checks how weapons, helmets and first-person hands are loaded, placed and replaced on units.
 * Models come from prefabs through points, loaders and switchers; the tests then look at the
 * resulting hierarchy, layers, bones and materials. Whoever holds a weapon learns of it from a
 * ModelInstantiated message, which the Arm helper sends after creating the model. HandsTest builds
 * on the same fixture with a pair of armed hands and follows the magazine and bolt through a
 * reload.
 */
#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/ModelWeapon.h"
#include "core/services/ExtensionsBase.h"
#include "data/records/Data.h"
#include "data/references/Reference.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Layers.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/physics/Body.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/units/Stage.h"
#include "ui/pages/Page.h"
#include "units/animation/AnimationType.h"
#include "units/animation/hands/HandsAnimation.h"
#include "units/animation/hands/HandsAnimator.h"
#include "units/controllers/UnitControllerBase.h"
#include "units/looks/CustomizationToon.h"
#include "units/models/IKController.h"
#include "units/models/items/ITeamItem.h"
#include "units/models/items/ItemModelLoader.h"
#include "units/models/items/ItemModelSwitcher.h"
#include "units/models/items/ItemPoint.h"
#include "units/models/items/ModelItem.h"
#include "world/flow/GameManager.h"
#include "world/flow/IEntitiesContainer.h"

namespace Morvik {

namespace {

// A weapon reduced to what the model code needs to find its prefab: a slot and a name. The
// remaining getters return empty values.
class Gear : public engine::Object, public virtual IWeaponEntity {
 public:
  Gear(WeaponSlot slot, std::string prefab) : slot_(slot), prefab_(std::move(prefab)) {}
  WeaponSlot Slot() override { return slot_; }
  // The slot's name is a folder in the path: Primary and "Rifle" lead to
  // Models/Weapons/Primary/Rifle.
  std::string Subfolder() override { return engine::ToText(slot_); }
  std::string PrefabBase() override { return prefab_; }
  std::string PrefabBattle() override { return prefab_; }
  std::string Id() override { return {}; }
  Morvik::WeaponClass WeaponClass() override { return {}; }
  Morvik::Settings* Settings() override { return nullptr; }
  int32_t ID() override { return 0; }
  std::string Name() override { return {}; }
  std::string Description() override { return {}; }
  std::string Icon() override { return {}; }
  UIItemType ItemType() override { return {}; }

 private:
  WeaponSlot slot_;
  std::string prefab_;
};

// Knows two helmets: 0 and 1.
class HelmetCatalogue : public StaticBehaviour, public virtual IEntitiesContainer {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Entities; }
  IWeaponEntity* GetWeaponByID(int32_t id) override {
    // A negative id means no weapon and gives null; 0 is Steel, and anything above it is Pilot. A
    // new Gear is made on each call.
    return id < 0 ? nullptr : New<Gear>(WeaponSlot::Helmet, id == 0 ? "Steel" : "Pilot");
  }
  // Returns a reference, so unlike its neighbours it has no null to answer with, and it throws
  // instead.
  std::vector<Ref<IShopEntity>>& ShopEntities() override { throw std::logic_error("No shop"); }
  IShopEntity* GetShopEntityByID(int32_t) override { return nullptr; }
  IShopEntity* GetSelectedWeapon(ItemShopType) override { return nullptr; }
  int32_t GetDefaultWeaponInSlot(WeaponSlot) override { return -1; }
};

// Serves as the loader's reference and as the team's item in one object, so that the loader can
// find the team on what it is given. The default of -1 is replaced before use.
class TeamReference : public Reference, public virtual ITeamItem {
 public:
  int64_t team = -1;
  int64_t Team() override { return team; }
};

class ModelsTest : public testing::Test {
 protected:
  static IWeaponEntity* Rifle() { return New<Gear>(WeaponSlot::Primary, "Rifle"); }
  static void Dress(engine::SceneObject* soldier, const std::string& helmet) {
    // Uses the switcher again if there is one. A second helmet then goes through the same
    // component as the first, which is what lets it replace the first.
    auto* switcher = soldier->Get<ItemModelSwitcher>() ? soldier->Get<ItemModelSwitcher>()
                                                       : soldier->Add<ItemModelSwitcher>();
    // The path has to be known before SetModel, which loads from below it.
    switcher->SetPath("Models/Items/");
    switcher->SetModel({WeaponSlot::Helmet, New<Gear>(WeaponSlot::Helmet, helmet)});
  }
  static IModel* Arm(engine::SceneObject* holder, const char* point, ISubscriber* told) {
    IModel* rifle = holder->transform->FindBelow(point)->object->Get<ModelPoint>()->InstantiateModel(Rifle());
    // Creating the model does not by itself tell the holder. This message hands the rifle to the
    // hands or the IK controller, which need it for their grips.
    told->Reaction(Message::ModelInstantiated, {rifle});
    return rifle;
  }
  // The one helmet that can be seen, if it follows the wearer's own head.
  static std::string HelmetOf(engine::SceneObject* soldier) {
    std::string seen;
    for (auto* skin : soldier->GetAllBelow<engine::SkinnedRenderer>()) {
      if (!skin->IsVisible() || !skin->mesh || !skin->mesh->name.starts_with("Helmet")) continue;
      // Names are joined, so two visible helmets would give "HelmetSteelHelmetPilot" and fail the
      // comparison, and none at all gives an empty text.
      seen += skin->mesh->name;
      // Compares with the soldier's own head by its full path, because an item brings a "Head" of
      // its own.
      EXPECT_EQ(skin->bones.at(0).Get(), soldier->transform->Find("Hips/Chest/Head"));
    }
    return seen;
  }

  Stage stage{"arena"};
};

TEST_F(ModelsTest, APointHoldsOneModelPlacedForItsView) {
  auto* point = stage.Make(R"({"ModelPoint": {"pointType": "FirstPerson"}})")->Get<ModelPoint>();
  // This first rifle is there to be replaced: of the two, only the second is found among the
  // children below.
  point->InstantiateModel(Rifle());
  IModel* rifle = point->InstantiateModel(Rifle());
  engine::ExpectedError error("path: Models/Weapons/Primary/Bow - not found!");
  EXPECT_EQ(point->InstantiateModel(New<Gear>(WeaponSlot::Primary, "Bow")), nullptr);
  // The bow that could not be loaded neither joined the rifle nor removed it.
  EXPECT_EQ(point->transform->Children(), std::vector{rifle->Transform()});
  ExpectNear(rifle->Transform()->LocalPosition(), {0, 0.08f, 0.08f});
  // The bolt lies deeper in the model, so its layer shows that the whole model was moved to the
  // layer and not just its root.
  engine::SceneObject* bolt = rifle->Transform()->FindBelow("Bolt")->object;
  EXPECT_EQ(engine::Layers::Name(bolt->Layer()), "LocalPlayer");

  // The view decides offset and layer together: for the shop the rifle goes back to zero and
  // changes from LocalPlayer to RemotePlayer.
  rifle->SetParent(point->transform, ModelPointType::Shop);
  ExpectNear(rifle->Transform()->LocalPosition(), {});
  EXPECT_EQ(engine::Layers::Name(bolt->Layer()), "RemotePlayer");
}

TEST_F(ModelsTest, ALoaderReplacesItsModelAndMarksItemsOfTheOtherTeam) {
  const auto load = [&](ModelLoader* loader, int64_t team) {
    auto* reference = New<TeamReference>();
    reference->prefab = "Models/Weapons/Primary/Rifle";
    reference->team = team;
    loader->Init(Data::Fresh<Data>(reference));
    return Ref<TeamReference>(reference);
  };
  std::vector<Ref<ItemModelLoader>> loaders;
  std::vector<Ref<TeamReference>> references;
  int32_t loaded = 0;
  for (int64_t team : {0, 1, 2, 1}) {
    ItemModelLoader* loader =
        loaders.emplace_back(engine::SceneObject::Create("Item")->Add<ItemModelLoader>());
    // Has to be added before load(), since Init loads and reports at once; the count is compared
    // below before any time has passed.
    loader->OnModelLoaded().Add(loader, [&] { loaded++; });
    references.push_back(load(loader, team));
  }
  // Gives the first loader a second model, which makes five loads out of four loaders, yet it must
  // still have one child.
  references.push_back(load(loaders[0], 0));
  EXPECT_EQ(loaded, 5);
  EXPECT_EQ(loaders[0]->transform->ChildCount(), 1);
  stage.Run(0.1);
  engine::Scenes::Destroy(loaders[3]->object);  // while it waits for a unit

  auto* game = engine::SceneObject::Create("Game")->Add<GameManager>();
  stage.Step();
  // Until now there was no current unit, and the items had to wait for one to know whose side they
  // are on.
  game->SetCurrent(engine::SceneObject::Create("Survivor")->Add<UnitControllerBase>());
  stage.Step();
  // The loaders left have the teams 0, 1 and 2. With this unit as the current one, the item of
  // team 1 alone has the shader Mobile/Diffuse. The index is printed on failure to tell which item
  // is wrong.
  for (size_t i = 0; i < 3; i++)
    EXPECT_EQ(loaders[i]->object->GetBelow<engine::Renderer>()->SharedMaterial()->shader == "Mobile/Diffuse",
              i == 1)
        << i;
}

TEST_F(ModelsTest, AShowcaseWaitsForTheHubAndAnnouncesEvenNoModel) {
  auto* showcase =
      stage.Make(R"({"ModelSwitcher": {"message": "HeroChase", "root": "Row"}, "children": {"Row": {}}})")
          ->Get<ModelSwitcher>();
  MessageRecorder messages(showcase);
  stage.Step();
  // The row is filled during the first step with one child for each model found in the folder,
  // though the showcase itself is still hidden.
  EXPECT_EQ(showcase->root->ChildCount(),
            static_cast<int32_t>(engine::Resources::LoadAll<Model>("Models/Units").size()));
  EXPECT_FALSE(showcase->object->IsActive());
  // The Base page is what brings the showcase out.
  ExtensionsBase::Event(StaticType::UI, Message::SetPage, {Page::Base});
  EXPECT_TRUE(showcase->object->IsActive());
  // The transform sent is the showcase's own and not one of the models in its row. The answer is
  // still sent, once, with null in place of a model.
  ExtensionsBase::Event(StaticType::UI, Message::HeroChase, {showcase->transform});
  EXPECT_EQ(messages.Count(Message::ModelInstantiated), 1);
  EXPECT_EQ(messages.Last(Message::ModelInstantiated).Get<IModel>(), nullptr);
}

TEST_F(ModelsTest, ASecondHelmetTakesThePlaceOfTheFirstOnTheWearersBones) {
  engine::SceneObject* soldier = stage.Put("Models/Units/Soldier");
  soldier->transform->Find("Helmet")->SetSiblingIndex(0);  // the item's own "Head" now comes first
  Dress(soldier, "Steel");
  Dress(soldier, "Pilot");
  EXPECT_EQ(HelmetOf(soldier), "HelmetPilot");
  // Two helmets were put on and one item is left, so the first was removed.
  EXPECT_EQ(soldier->GetAllBelow<ModelItem>(true).size(), 1u);
  // The switcher returns null for a rifle in the Primary slot, where a helmet was accepted.
  EXPECT_EQ(soldier->Get<ItemModelSwitcher>()->SetModel({WeaponSlot::Primary, Rifle()}), nullptr);
}

TEST_F(ModelsTest, AnItemPointDressesByIdAndKeepsOneHiddenCopy) {
  // The point is given nothing but a number and gets the helmet from this catalogue, which must
  // therefore exist first.
  engine::SceneObject::Create("Catalogue")->Add<HelmetCatalogue>();
  engine::SceneObject* soldier = stage.Put("Models/Units/Soldier");
  auto* point = soldier->GetBelow<ItemPoint>();
  for (const auto& [id, helmet] : {std::pair(0, "HelmetSteel"), {1, "HelmetPilot"}, {-1, ""}}) {
    point->InstantiateModel(id);
    EXPECT_EQ(HelmetOf(soldier), helmet);
    // Holds for each id, even for -1, where the catalogue answers null and no helmet is seen: the
    // copy below the point is neither multiplied nor lost.
    EXPECT_EQ(point->transform->ChildCount(), 1);
  }
}

TEST_F(ModelsTest, SoldiersHoldTheirRiflesWithBothHandsButForAReload) {
  // Declared outside the loop because the checks after it are made on the last soldier, the one in
  // Snow with the Pilot helmet, and on his rifle.
  Ref<engine::SceneObject> soldier;
  Ref<IModel> rifle;
  float x = -3;
  for (const auto& [skin, helmet] :
       {std::pair("Forest", ""), {"Desert", ""}, {"Forest", "Steel"}, {"Snow", "Pilot"}}) {
    // Starting from -3, the four stand at -1.8, -0.6, 0.6 and 1.8, a row centred on 0 for the
    // picture.
    soldier = stage.Put("Models/Units/Soldier", {x += 1.2f, 0, 0}, 150);
    auto* toon = soldier->Add<CustomizationToon>();
    // The list has a single skin, so whichever number is saved, the soldier can only end up in
    // this one.
    toon->SetValues({engine::Resources::Load<engine::Texture>(std::string("Models/Skins/") + skin)}, true);
    toon->Init();
    // Forest soldiers wear the first part of every slot, the others the second. The name is
    // wrapped in a string because == on two character pointers would compare addresses.
    for (auto [region, slot] : toon->DictionarySlots()) slot->Set(skin == std::string("Forest") ? 0 : 1);
    if (*helmet) Dress(soldier, helmet);
    rifle = Arm(soldier, "WeaponContainer", soldier->Get<IKController>());
  }
  stage.Run(0.1);
  stage.Picture("soldiers");
  // A hand holds its grip when the two are less than 6 cm apart. Soldier and rifle are captured by
  // reference, so the positions are those at the time of the call.
  const auto holds = [&](const char* hand, const char* grip) {
    return soldier->transform->FindBelow(hand)->Position().DistanceTo(
               rifle->Transform()->Find(grip)->Position()) < 0.06f;
  };
  EXPECT_TRUE(holds("HandLeft", "ForeGrip") && holds("HandRight", "Grip"));

  soldier->Get<IKController>()->Reaction(Message::AnimationRequest, {AnimationType::Reload, true});
  // The left hand is still away after 2.9 s and back after 3.1, while the right one keeps its grip
  // throughout the checks.
  stage.Run(2.9);
  EXPECT_FALSE(holds("HandLeft", "ForeGrip"));
  EXPECT_TRUE(holds("HandRight", "Grip"));
  stage.Run(0.2);
  EXPECT_TRUE(holds("HandLeft", "ForeGrip"));

  rifle->DestroySelf();
  stage.Step();
  // With the rifle gone there is no grip to reach for, and a weight above 0 would go on pulling
  // the arm.
  EXPECT_EQ(soldier->Get<engine::Animator>()->limbs[engine::Limb::LeftHand].positionWeight, 0);
}

class HandsTest : public ModelsTest {
 protected:
  HandsTest() {
    hands->transform->SetParent(stage.scenes.All<engine::Camera>().at(0)->transform, false);
    stage.Run(0.5);
  }
  // A request that names no animation is one for a reload.
  void Reload() { hands->Reaction(Message::AnimationRequest, {AnimationType::Reload, true}); }

  // These four are set up in this order because each needs an earlier one: the rifle is armed onto
  // the hands, and magazine and bolt are looked up in the rifle. The constructor's body then hangs
  // the hands on the camera.
  Ref<HandsAnimator> hands = stage.Put("Models/Hands/HandsMilitary")->Get<HandsAnimator>();
  Ref<IModel> rifle = Arm(hands->object, "RightPoint", hands);
  Ref<engine::Transform> magazine = rifle->Transform()->FindBelow("Magazine");
  Ref<engine::Transform> bolt = rifle->Transform()->FindBelow("Bolt");
};

TEST_F(HandsTest, AReloadChangesTheMagazineWorksTheBoltAndPutsAllBack) {
  // Listens from before the reload, so that a response sent too early or twice would be seen.
  MessageRecorder messages(hands);
  stage.Picture("hands");
  Reload();
  std::vector<std::string> stations;
  for (int32_t frame = 0; frame < 120; frame++) {
    stage.Step();
    if (frame == 24) stage.Picture("hands_reload");
    // Describes a frame by where the two parts are, the magazine first. A magazine with a Body is
    // left to physics, so it "falls" whatever its parent is.
    const std::string now =
        (magazine->object->Get<engine::Body>() ? "falls" : magazine->Parent()->object->name) + " " +
        bolt->Parent()->object->name;
    // Notes a state only when it differs from the last, so many frames of "Well Breech" make one
    // entry. The test thus fixes the order of the reload but not its timing.
    if (stations.empty() || stations.back() != now) stations.push_back(now);
  }
  // The magazine goes from the well to the hand, drops, is in the hand again and returns to the
  // well; only then is the bolt drawn and let go. It is the same object throughout, so the Body
  // that made it fall must be gone by the time it is back at CagePoint.
  EXPECT_THAT(stations,
              testing::ElementsAre("Well Breech", "CagePoint Breech", "falls Breech", "CagePoint Breech",
                                   "Well Breech", "Well BoltPoint", "Well Breech"));
  EXPECT_THAT(messages.Texts(), testing::ElementsAre("AnimationResponse Reload"));
  // Being back under the well is not enough: the magazine must also sit there without an offset.
  ExpectNear(magazine->LocalPosition(), {});

  hands->ToLeftHand();
  EXPECT_EQ(rifle->Transform()->Parent(), hands->leftPoint.Get());
  // Returns the rifle to the right hand along with the offset for first person, which a mere
  // change of parent would not restore.
  hands->EndReload();
  EXPECT_EQ(rifle->Transform()->Parent(), hands->rightPoint.Get());
  ExpectNear(rifle->Transform()->LocalPosition(), {0, 0.08f, 0.08f});
}

TEST_F(HandsTest, AWeaponThatIsReplacedInMidReloadLeavesNothingInTheHand) {
  Reload();
  stage.Run(0.4);
  // Makes sure that the magazine is in the hand at this moment, or the count of 0 at the end would
  // prove nothing.
  ASSERT_EQ(hands->cagePoint->ChildCount(), 1);
  // Replaces the rifle while its magazine hangs on the hand. The magazine is then outside the old
  // rifle's hierarchy and would not go with it, so the hands have to clear it away themselves.
  Arm(hands->object, "RightPoint", hands);
  stage.Run(0.1);
  EXPECT_EQ(hands->cagePoint->ChildCount(), 0);
}

TEST_F(ModelsTest, APointGetsTheHandsOfItsPathWhenItStarts) {
  // The two halves leave the controller's braces open between them, so that a path can be put in
  // for the second object and left out for the first.
  const std::string eyes = R"({"HandsController": {"point": "Eyes")";
  const std::string rest = R"(}, "children": {"Eyes": {}}})";
  engine::SceneObject* soldier = stage.Make(eyes + rest);
  engine::SceneObject* ghost = stage.Make(eyes + R"(, "path": "Models/Hands/None")" + rest);
  // The hands are created in this step and not by Make. A path that leads to no model leaves the
  // point empty.
  stage.Step();
  EXPECT_TRUE(soldier->transform->Find("Eyes")->object->GetBelow<HandsAnimator>());
  EXPECT_EQ(ghost->transform->Find("Eyes")->ChildCount(), 0);
}

TEST_F(ModelsTest, HandsWithoutAnAnimatorPlayTheirClipsAQuarterOfASecondLate) {
  engine::SceneObject* object = stage.Make(R"({"template": "Figure/Figure", "Animator": {"enabled": false},
    "ClipPlayer": {"clips": ["Figure/Clips/Stand", "Figure/Clips/Swing"]},
    "HandsAnimation": {"clips": [{"type": "Idle", "clips": ["Stand"]}, {"type": "Reload", "layer": 1, "clips": ["Swing"]}]}})");
  auto* hands = object->Get<HandsAnimation>();
  hands->Init();
  // Fire has no entry among the clips, so it must neither start anything nor get in the way of the
  // request after it.
  hands->Reaction(Message::AnimationRequest, {HandsAnimationType::Fire});
  // Names no animation and is taken as a reload, which plays Swing.
  hands->Reaction(Message::AnimationRequest, {});
  stage.Run(0.2);
  EXPECT_FALSE(hands->animation->IsPlaying("Swing"));
  stage.Run(0.1);
  // Swing is on layer 1, so Stand goes on playing below it. It was silent at 0.2 s and runs at
  // 0.3, on either side of the quarter second.
  EXPECT_TRUE(hands->animation->IsPlaying("Swing") && hands->animation->IsPlaying("Stand"));
}

}  // namespace

}  // namespace Morvik
