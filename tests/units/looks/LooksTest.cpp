/*
 * Checks how characters get their skins, parts and team textures. The ToonTest cases put a soldier
 * on a Stage, hand its CustomizationToon a list of skins and then drive it directly, through its
 * slots or through messages to the UI subscribers. Results are read from the materials of the
 * renderers and from the saved skin number, which has to be set before the toon receives its
 * skins. The last test instead gives a client its own files and checks that the names built from
 * random draws find them.
 */
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/saves/SaveKey.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/units/Stage.h"
#include "units/looks/CustomizationToon.h"
#include "units/looks/DiffuseChanger.h"

namespace Morvik {

namespace {

class ToonTest : public testing::Test {
 protected:
  CustomizationToon* Soldier(bool isMine) {
    auto* toon = stage.Put("Models/Units/Soldier")->Add<CustomizationToon>();
    std::vector<Ref<engine::Texture>> skins;
    // The order gives the numbers that are saved: Forest 0, Desert 1, Snow 2.
    for (std::string name : {"Forest", "Desert", "Snow"})
      skins.emplace_back(engine::Resources::Load<engine::Texture>("Models/Skins/" + name));
    toon->SetValues(skins, isMine);
    return toon;
  }
  static std::string SkinOf(CustomizationToon* toon, const char* part = "Shirt") {
    return toon->transform->Find(part)->object->Get<engine::Renderer>()->SharedMaterial()->Texture()->name;
  }
  // With nothing saved this is -1, which cannot be mistaken for a skin's number.
  static int32_t Saved() { return ExtensionMethods::Get(SaveKey::Skin, -1); }

  Stage stage{"arena"};
};

TEST_F(ToonTest, OnlyThePlayersOwnCharacterSavesItsSkin) {
  ExtensionMethods::Set(SaveKey::Skin, 2);
  CustomizationToon* mine = Soldier(true);
  stage.Step();
  CustomizationToon* stranger = Soldier(false);
  // Fixes the random draws, so that the stranger's look is predictable. Neither its Init nor its
  // own NextSkin may alter the saved 2.
  stage.random.Script({1, 1, 0});
  stranger->Init();
  stranger->NextSkin(1);
  stage.Step();
  EXPECT_EQ(SkinOf(mine), "Snow");
  EXPECT_EQ(SkinOf(mine, "Head: band"), "Snow");
  EXPECT_EQ(Saved(), 2);

  // The choice wraps at both ends: 2 + 1 goes to 0, Forest, and 0 - 1 goes back to 2.
  ExtensionsBase::Reaction(StaticType::UI, Message::NextSkin, {1});
  EXPECT_EQ(SkinOf(mine), "Forest");
  EXPECT_EQ(SkinOf(stranger), "Desert");
  EXPECT_EQ(Saved(), 0);
  ExtensionsBase::Reaction(StaticType::UI, Message::NextSkin, {-1});
  EXPECT_EQ(Saved(), 2);
}

TEST_F(ToonTest, ASavedSkinThatIsGoneBecomesTheFirst) {
  // One past the last of three skins. The look is read without a Step in between, so SetValues
  // itself has to settle on a valid number.
  ExtensionMethods::Set(SaveKey::Skin, 3);
  EXPECT_EQ(SkinOf(Soldier(true)), "Forest");
}

TEST_F(ToonTest, SlotsAreAnnouncedAndShowOnePartEach) {
  // Has to listen before the soldier is made and stepped, or the slots would be announced unheard.
  MessageRecorder messages(StaticType::UI);
  CustomizationToon* toon = Soldier(true);
  stage.Step();
  const auto slots = messages.Last(Message::ItemsInited).Get<std::vector<Ref<ICustomizationSlot>>>();
  ASSERT_EQ(slots.size(), 2u);
  EXPECT_EQ(slots[1]->Parameter(), CustomizeType::Body);
  for (const auto& [direction, name] : {std::pair(1, "head: band"), {1, "head: beret"}, {-1, "head: band"}}) {
    slots[0]->Next(direction);
    EXPECT_EQ(slots[0]->CurrentItem()->Name(), name);
    // Two flags that differ mean that exactly one of the two parts is shown. Item names are in
    // lower case, while the scene's objects keep their capital.
    EXPECT_NE(toon->transform->Find("Head: band")->object->IsActive(),
              toon->transform->Find("Head: beret")->object->IsActive());
  }
}

TEST_F(ToonTest, APartMayBelongToTwoRegionsAndMissingSkinsAreAnError) {
  auto* toon = stage.Make(R"({"CustomizationToon": {"isMine": true}, "children": {"ExtraHEAD": {}}})")
                   ->Get<CustomizationToon>();
  stage.Step();
  // The one child has both region names in its own, and the capitals of HEAD do not hinder the
  // match, so it gets a slot under either key.
  EXPECT_TRUE(toon->DictionarySlots().contains(CustomizeType::Head) &&
              toon->DictionarySlots().contains(CustomizeType::Extra));
  // Declared ahead of the calls that report them: NextSkin before any skins were set, and
  // SetValues with an empty list.
  engine::ExpectedError none("Skins is Null!"), empty("Skins count is 0!");
  toon->NextSkin(1);
  toon->SetValues({}, true);
}

TEST_F(ToonTest, TeamTexturesGoOntoOwnMaterials) {
  auto* changer =
      stage
          .Make(
              R"({"DiffuseChanger": {"renderers": ["Flag"], "textures": ["Models/Skins/Desert", "Models/Skins/Snow"]},
      "children": {"Flag": {"MeshRenderer": {"materials": ["Models/Materials/Soldier"]}}}})")
          ->Get<DiffuseChanger>();
  // Teams count from 1, so team 2 takes the second texture, Snow, and -1 leaves it in place.
  for (int32_t team : {1, 2, -1}) changer->Reaction(Message::SetTeam, {team});
  EXPECT_EQ(changer->renderers[0]->SharedMaterial()->Texture()->name, "Snow");
  // The loaded material must keep its Forest, since a change to it would show on whatever else
  // uses that material.
  EXPECT_EQ(engine::Resources::Load<engine::Material>("Models/Materials/Soldier")->Texture()->name, "Forest");
}

TEST(Customization, LoadsTheVariantsThatItDrawsByTheirNames) {
  TestClient client({.files = {{"Custom/Meshes/head_03.obj", "v 0 0 0\nv 1 0 0\nv 0 1 0\nf 1 2 3\n"},
                               {"Custom/Materials/head3_10.json", R"({"class": "Material"})"}}});
  auto* skin = client
                   .Make(R"({"Customization": {"skin": [{"skin": "Head", "meshVariants": 3}]},
                               "children": {"Head": {"SkinnedRenderer": {}}}})")
                   ->GetBelow<engine::SkinnedRenderer>();
  // The draws fit the two files: 3 gives the mesh head_03, and 10 the material head3_10, which
  // also carries the mesh's number. They are scripted before the frame in which they are used.
  client.random.Script({10, 3});
  client.Frame(0.02);
  EXPECT_TRUE(skin->mesh && skin->SharedMaterial());
}

}  // namespace

}  // namespace Morvik
