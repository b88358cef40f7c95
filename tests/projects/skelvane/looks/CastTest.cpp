/*
 * Checks the models and portraits of the nine characters in castNames. One test puts all the
 * models on a stage, switches their skins and takes a picture of each round; the others load the
 * resources by name and inspect bones, wardrobe and pixels. A new name in the list therefore needs
 * a model and four portraits.
 */
#include <gmock/gmock.h>

#include <set>

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/skins/SkinPurchaseManager.h"
#include "projects/skelvane/data/skins/SkinSimpleManager.h"
#include "tests/units/Stage.h"

namespace Morvik {

namespace {

const std::vector<std::string> castNames = {"Mona",  "Irons", "Zevezad", "Tessa", "Tenzin",
                                            "Garik", "Lucky", "Bjorn",   "Agatha"};

// Relies on a child called "Look" that carries the skinned renderer.
engine::SkinnedRenderer* LookOf(engine::SceneObject* model) {
  return model->transform->Find("Look")->object->Get<engine::SkinnedRenderer>();
}

TEST(Cast, EachCharacterHasTwoSkinsOfItsOwn) {
  Stage stage("skelvane");
  std::vector<Ref<engine::SceneObject>> models;
  for (const std::string& name : castNames) {
    // The size is read before the model is added, so the nine stand one unit apart from x = -4.1
    // to x = 3.9.
    models.emplace_back(
        stage.Put("Models/Units/" + name, {static_cast<float>(models.size()) - 4.1f, 0, 2.4f}, 180));
  }
  std::set<const engine::Texture*> textures;
  for (const std::string skin : {"alternative", "default"}) {
    for (engine::SceneObject* model : models) {
      model->Get<SkinPurchaseManager>()->Set(skin);
      textures.insert(LookOf(model)->SharedMaterial()->Texture());
      EXPECT_EQ(model->transform->Find("Extra")->object->IsActive(), skin != "default") << model->name;
      EXPECT_FALSE(model->Get<SkinPurchaseManager>()->debug);
    }
    stage.Step();
    stage.Picture("cast_" + skin);
  }
  // Nine characters with two skins make 18 textures; one shared by two skins would leave the set
  // smaller.
  EXPECT_EQ(textures.size(), 2 * castNames.size());
}

TEST(Cast, BonesHatsAndItemsFitEachCharacter) {
  Stage stage("skelvane");
  for (const std::string& name : castNames) {
    SCOPED_TRACE(name);
    auto* model = engine::Resources::Load<engine::SceneObject>("Models/Units/" + name);
    // A bone that isn't where the mesh was made for it would tear the shoulder.
    for (const engine::Mesh::Bone& bone : LookOf(model)->mesh->bones) {
      if (bone.name == "Eyeballs" || bone.name == "Mouth") continue;  // they move with the scale of the head
      // A bind pose leads from the mesh to the bone. Without rotation or scale its position is the
      // bone's place negated, hence the minus sign below.
      const engine::Vector3 place =
          model->transform->PointToLocal(model->transform->FindBelow(bone.name)->Position());
      EXPECT_LT(place.DistanceTo(-bone.bindPose.position), 2e-3f) << bone.name;
    }

    auto* wardrobe = model->Get<SkinSimpleManager>();
    std::vector<std::string> items;
    for (engine::SceneObject* item : wardrobe->Items()) items.push_back(item->name);
    EXPECT_THAT(items,
                testing::IsSupersetOf<std::string>({ItemId::headphones, ItemId::club, ItemId::bodyArmor,
                                                    ItemId::muzzle, "item_halloween", "NailPuller"}));
    // The hat must have a mesh, yet start switched off.
    EXPECT_TRUE(wardrobe->hat->Get<engine::SkinnedRenderer>()->mesh);
    EXPECT_FALSE(wardrobe->hat->IsActiveSelf());
  }
}

TEST(Cast, EachPortraitShowsSomebody) {
  Stage stage("skelvane");
  for (const std::string& name : castNames) {
    for (const char* kind : {"", "_full", "_Injured", "_max_level"}) {
      const engine::Texture& picture =
          engine::Resources::Load<engine::Sprite>("UI/Portraits/" + name + kind)->texture->AtScale(0.125f);
      int32_t covered = 0;
      // Each pixel takes four bytes with alpha last, so the walk starts at 3 and goes on by 4.
      for (size_t alpha = 3; alpha < picture.pixels.size(); alpha += 4) covered += picture.pixels[alpha] > 0;
      // More than a twelfth must not be fully transparent: of 64 by 64 pixels, at least 342.
      EXPECT_GT(covered, picture.width * picture.height / 12) << name << kind;
    }
  }
}

}  // namespace

}  // namespace Morvik
