/*
 * Drives the effects service through a whole test client: an effect is played by id, by kind of
 * hit or by message, its copy lives under the service or another parent, and a timer puts it back
 * into a pool for the next call. The fixture runs the client until the pools hold their first
 * copies, and the tests then compare references to see whether a copy was reused, made anew or
 * destroyed. Blood stains, which shape their mesh to the ground below them, are covered at the
 * end.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Canvases.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/effects/EffectSettings.h"
#include "media/effects/EffectTarget.h"
#include "media/effects/Effects.h"
#include "media/effects/FXEffect.h"
#include "media/effects/PutIntoPullByTimer.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"
#include "ui/pages/UIMain.h"
#include "world/maps/DataSceneBase.h"

namespace Morvik {
namespace {

class EffectService : public testing::Test {
 protected:
  static constexpr int32_t sparks = 901, blast = 902, smoke = 903;

  EffectService() { client.Run(2.1); }  // the first copies are in their pools

  // Counts only what lies directly under the service. Copies waiting in the pool are left out, as
  // are those attached to another object.
  std::vector<engine::Transform*> Active() {
    std::vector<engine::Transform*> active = effects->transform->Children();
    std::erase_if(active, [](engine::Transform* child) { return !child->object->IsActive(); });
    return active;
  }
  engine::Transform* Play(int32_t id) {
    return effects->Play(id, engine::Vector3(), engine::Quaternion::Identity());
  }

  TestClient client;
  Ref<Effects> effects = client.scenes.First<Effects>();
};

TEST_F(EffectService, AHitPlaysTheLastBinderAndTheNextHitTakesTheSameCopy) {
  // Put in front of the existing binders, this one also matches a bullet on the default material.
  // Sparks must still win, because the last match is the one that plays.
  effects->materialBinders.insert(effects->materialBinders.begin(),
                                  {blast, "", effects->defaultMaterial, HitType::Bullet});
  auto hit = [&] {
    // A material just made has no binders of its own, so the hit is treated as one on the default
    // material.
    effects->Reaction(Message::Hit, {HitType::Bullet, New<engine::PhysicsMaterial>(),
                                     engine::Vector3(1, 2, 3), engine::Vector3::Up()});
  };
  hit();
  ASSERT_EQ(Active().size(), 1u);
  Ref<engine::Transform> copy = Active()[0];
  EXPECT_EQ(copy->object->name, "Sparks(Clone)");
  EXPECT_EQ(copy->Position(), engine::Vector3(1, 2, 3));
  // The copy looks along the normal of the hit, here straight up.
  EXPECT_NEAR(copy->Forward().y, 1, 1e-5);
  // Sparks are out for about 1.5 seconds: still active after 1.4, back in the pool after 1.6.
  client.Run(1.4);
  EXPECT_EQ(Active().size(), 1u);
  client.Run(0.2);
  EXPECT_EQ(copy->Parent()->object->name, "pool");
  hit();
  EXPECT_EQ(Active(), std::vector{copy.Get()});
  // A reused copy has to emit again, and its first particles need a frame to appear.
  client.Frame(0.02);
  EXPECT_FALSE(copy->object->Get<engine::ParticleSystem>()->Particles().empty());
}

TEST(EffectsOnTheUI, AreDrawnAtTheirPixelAndComeBackAsTheyWere) {
  // The service stands away from the origin and the template is scaled by 100, so an offset or
  // scale taken over from the wrong parent shows up in the checks.
  TestClient client(
      {.files = {{"System/Effects.json", R"({
    "Transform": {"position": [7, 7, 7]},
    "Effects": {"effects": [{"id": 5, "resource": "Flash", "onUI": true}]}})"},
                 {"FX/Flash.json", R"({"Transform": {"scale": [100, 100, 100]}, "ParticleSystem": {}})"}}});
  client.Frame(0.02);
  auto* ui = client.scenes.First<UIMain>();
  const float unit = ui->canvas->ScaleFactor();
  auto* effects = client.scenes.First<Effects>();
  const engine::Vector3 pixel = {200, 300, 0};
  Ref<engine::Transform> copy = effects->Play(5, pixel, engine::Quaternion::Identity());
  ASSERT_TRUE(copy);
  // Position is compared in pixels, while the scale of the template is multiplied by the scale
  // factor of the canvas. The effect must also come last among what the canvases show.
  auto expectInPlace = [&] {
    EXPECT_EQ(copy->Position(), pixel);
    EXPECT_NEAR(copy->Scale().x, 100 * unit, 1e-3);
    const auto& visible = client.Of<engine::Canvases>().Visible();
    ASSERT_FALSE(visible.empty());
    EXPECT_EQ(visible.back().effect, copy->object->Get<engine::ParticleSystem>());
  };
  expectInPlace();

  auto* window = engine::SceneObject::Create<engine::Rectangle>("Window", ui->Root());
  // Moves the copy to another parent and spoils its scale and rotation. Coming out of the pool it
  // must pass the same checks as a new one, or a scale of 3 would remain.
  copy->SetParent(window->transform, false);
  copy->SetLocalScale({3, 3, 3});
  copy->SetLocalEulerAngles({0, 0, 40});
  effects->PutIntoPool(5, copy->object->Get<engine::ParticleSystem>());
  EXPECT_EQ(effects->Play(5, pixel, engine::Quaternion::Identity()), copy);
  expectInPlace();
}

TEST_F(EffectService, CopiesAtATransformDoNotFillThePoolWithoutEnd) {
  const auto copiesAfterAVolley = [&] {
    // Copies played at a transform do not come from the pool, so each volley makes mostParked + 3
    // new ones. Were all of them parked, the second volley would leave more transforms than the
    // first; the surplus has to go. Inactive objects are counted too.
    for (size_t i = 0; i < Effects::mostParked + 3; i++) effects->Play(sparks, effects->transform, false);
    client.Run(1.6);
    return effects->object->GetAllBelow<engine::Transform>(true).size();
  };
  const size_t first = copiesAfterAVolley();
  EXPECT_EQ(copiesAfterAVolley(), first);
}

TEST_F(EffectService, ABattleSceneEndsActiveCopiesAndSparesPooledOnes) {
  Ref<engine::Transform> pooled = Play(smoke), active = Play(smoke);
  effects->PutIntoPool(smoke, pooled->object->Get<engine::ParticleSystem>());
  auto load = [&](MapType type) {
    auto* scene = New<ReferenceSceneBase>();
    scene->mapType = type;
    IMapEntity* map = Data::Fresh<DataSceneBase>(scene);  // as the scenes service sends it
    effects->Reaction(Message::LevelLoaded, {map->ID(), map->Path(), map->IsBattle(), map});
  };
  load(MapType::None);
  // A message that carries a bare true but no map must not end effects either.
  effects->Reaction(Message::LevelLoaded, {true});
  EXPECT_TRUE(active);
  load(MapType::Battle);
  // The reference is already empty here, with no frame run since the message.
  EXPECT_FALSE(active);
  EXPECT_EQ(Play(smoke), pooled);
}

TEST_F(EffectService, AMaterialWithBindersDoesNotFallBack) {
  Ref<engine::PhysicsMaterial> water = New<engine::PhysicsMaterial>();
  // Water now has a binder, though only for explosions. A bullet on it plays nothing, since the
  // default material stands in only for materials without any binder.
  effects->materialBinders.push_back({smoke, "", water, HitType::Explosion});
  effects->Play(HitType::Bullet, water, {}, {});
  effects->Play(HitType::None, nullptr, {}, {});
  EXPECT_TRUE(Active().empty());

  // With neither a material nor a default to fall back on, the hit is reported instead of played.
  effects->defaultMaterial = nullptr;
  engine::ExpectedError error("Play hit: Melee; material: null");
  effects->Play(HitType::Melee, nullptr, {}, {});
}

TEST_F(EffectService, WhatWasReturnedTwiceIsHandedOutTwiceUnlessItIsGone) {
  Ref<engine::Transform> copy = Play(smoke);
  auto returnTwice = [&] {
    for (int32_t i = 0; i < 2; i++) effects->PutIntoPool(smoke, copy->object->Get<engine::ParticleSystem>());
  };
  // The pool does not look for duplicates: two returns make two entries, and both calls below get
  // the same copy.
  returnTwice();
  EXPECT_EQ(Play(smoke), copy);
  EXPECT_EQ(Play(smoke), copy);
  returnTwice();
  // One entry is used up and its copy destroyed, which leaves the second entry pointing at
  // nothing. The next call must pass over it and still deliver a copy.
  engine::Scenes::Destroy(Play(smoke)->object);
  client.Frame(0.02);
  EXPECT_TRUE(Play(smoke));
}

TEST_F(EffectService, CopiesAtATransformAreFreshAndComeBackByTheirTimer) {
  Ref<EffectSettings> gun =
      client
          .Make(R"({"Transform": {"position": [4, 0, 0]}, "EffectSettings": {"settings": [
      {"id": 902}, {"id": 901, "setParent": true}]}})")
          ->Get<EffectSettings>();
  Ref<engine::Transform> pooled = Play(sparks);
  effects->PutIntoPool(sparks, pooled->object->Get<engine::ParticleSystem>());
  // With 100 seconds on its timer, no countdown of the parked copy can end within the run below
  // and disturb the order in the pool.
  pooled->object->Get<PutIntoPullByTimer>()->SetTimer(100);

  gun->Reaction(Message::EffectRequest, {EffectTarget::Shot});
  // Only the setting with setParent hangs its copy on the gun, so the sparks are the first child
  // even though the blast is listed before them.
  Ref<engine::Transform> flash = gun->transform->Child(0);
  ASSERT_TRUE(flash);
  EXPECT_NE(flash, pooled);
  EXPECT_EQ(flash->Position().x, 4);
  client.Run(1.6);
  // The pool hands out in the order of return: first the copy parked at the start, then the one
  // that came back from the gun.
  EXPECT_EQ(Play(sparks), pooled);
  EXPECT_EQ(Play(sparks), flash);

  // The message names an effect and a place. The blast is the youngest child of the service and
  // stands where the gun is.
  effects->Reaction(Message::Destroy, {blast, gun->transform});
  EXPECT_EQ(Active().back()->Position().x, 4);
}

TEST_F(EffectService, AChangedTimerShiftsTheCountdownUnderWay) {
  Ref<engine::Transform> copy = Play(sparks);
  // Looks 0.1 seconds before and 0.1 seconds after the expected moment, which allows for the
  // length of a frame.
  const auto comesBackAfter = [&](float timer, float seconds) {
    copy->object->Get<PutIntoPullByTimer>()->SetTimer(timer);
    client.Run(seconds - 0.1f);
    EXPECT_TRUE(copy->object->IsActive());
    client.Run(0.2f);
    EXPECT_FALSE(copy->object->IsActive());
  };
  comesBackAfter(3, 3);
  ASSERT_EQ(Play(sparks), copy);
  client.Run(1);
  // One second of the countdown has passed, so a timer of 2 leaves 2 - 1 = 1 second. Starting over
  // would take 2.
  comesBackAfter(2, 1);
}

TEST_F(EffectService, AMissingTemplateIsReportedEachTime) {
  auto* other = client.Make(R"({"Effects": {"effects": [[1, "Nothing"]]}})")->Get<Effects>();
  engine::ExpectedError error("Loading error: 'FX/Nothing'", 2);
  // Id 1 fails twice and is reported twice, so the failure is not remembered. Id 2 is not in the
  // list and simply gives no copy.
  for (int32_t id : {1, 1, 2})
    EXPECT_FALSE(other->InstantiateResource(id, {}, engine::Quaternion::Identity()));
}

TEST_F(EffectService, BloodLiesOnTheGroundOrIsDestroyed) {
  // The box is 1 high around y = -0.5, so its top lies at y = 0; it reaches from -2 to 2 along x
  // and z.
  client.Make(R"({"Transform": {"position": [0, -0.5, 0]}, "BoxCollider": {"size": [4, 1, 4]}})");
  Ref<engine::SceneObject> stain = client.Make(R"({"Transform": {"position": [0, 0.5, 0]}, "children": {
      "Stain": {"MeshRenderer": {"mesh": "Meshes/plane"}, "Blood": {"meshFilter": "Stain", "mask": ["Default"]}}}})");
  Ref<engine::MeshRenderer> renderer = stain->GetBelow<engine::MeshRenderer>();
  // The stain fits itself to the ground when it is switched on, so it has to be off while it is
  // moved.
  auto moveTo = [&](const engine::Vector3& place) {
    stain->SetActive(false);
    stain->transform->SetPosition(place);
    stain->SetActive(true);
  };
  // From either height the vertices must end 0.03 above the ground. The second round also shows
  // that fitting an already fitted stain does not add up.
  for (float height : {0.9f, 0.1f}) {
    moveTo({0, height, 0});
    ASSERT_TRUE(renderer);
    for (const engine::Vector3& vertex : renderer->mesh->vertices)
      EXPECT_NEAR(renderer->transform->PointToWorld(vertex).y, 0.03, 0.005);
  }
  // Centred on the edge of the box, part of the stain has no ground below it, and the renderer is
  // destroyed.
  moveTo({2, 0.5f, 0});
  EXPECT_FALSE(renderer);
}

}  // namespace
}  // namespace Morvik
