/*
 * Exercises the static scene helpers group by group: geometry, stored vectors, child search, kind
 * and slot mappings, setters, sprites by path and record subscriptions. Where a test needs the
 * engine, its client is the first object it makes, so the client exists before the scene objects
 * and outlasts the local references to them. Scenes are small literal trees, and the expected
 * results follow from their positions, names and nesting.
 */
#include <gmock/gmock.h>

#include "core/helpers/ExtensionMethods.h"
#include "data/records/Data.h"
#include "data/references/ReferenceGetter.h"
#include "economy/offers/ItemShopType.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/objects/Dictionary.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Label.h"
#include "tests/support/TestClient.h"
#include "units/looks/CustomizeType.h"

namespace Morvik {
namespace {

using engine::Vector3;

TEST(SceneHelpers, PlacesMarkers) {
  engine::Client client;
  engine::Transform* eye = engine::SceneObject::Create("Eye")->transform;
  eye->SetPosition({0, 0, 2});
  EXPECT_EQ(ExtensionMethods::GetProjection(eye, {1, 0, 5}), Vector3(1, 0, 5));
  // The point lies 10 units behind the eye's z of 2. It comes back with x and y kept and z at 2.1,
  // which is 0.1 ahead of the eye; a point in front, as above, is returned unchanged.
  EXPECT_LT(ExtensionMethods::GetProjection(eye, {1, 0, -8}).DistanceTo({1, 0, 2.1f}), 1e-4f);
  // The target is level with the eye and straight towards +x, so that side counts as negative.
  EXPECT_NEAR(ExtensionMethods::GetAngle({1, 0, 2}, eye), -90, 1e-4f);
  EXPECT_EQ(ExtensionMethods::GetCenteredItemPos(1, 0, 100, 10), 0);
  // The step is 100 + 10 = 110 and the row is centred on 0. Two items start at -110 / 2 = -55; the
  // last of three sits at 2 * 110 - 110 = 110.
  EXPECT_EQ(ExtensionMethods::GetCenteredItemPos(2, 0, 100, 10), -55);
  EXPECT_EQ(ExtensionMethods::GetCenteredItemPos(3, 2, 100, 10), 110);
}

TEST(SceneHelpers, ReadsAVectorWhateverItsNumbersHaveBecome) {
  engine::Client client;
  Dictionary* stored = ExtensionMethods::Serialize({1, 2, 3});
  // x turns into an integer and y into a double while z stays as Serialize wrote it, so reading
  // must convert each number by itself.
  stored->Set("x", int64_t{4});
  stored->Set("y", 0.5);
  EXPECT_EQ(ExtensionMethods::DeserializeVector3(stored), Vector3(4, 0.5f, 3));
}

TEST(SceneHelpers, FindsOwnChildrenBeforeDeeperOnes) {
  TestClient client;
  engine::Transform* root = client
                                .Make(R"({"children": {
      "A": {"children": {"Deep": {"children": {"X": {}}}, "X": {"children": {"X": {}}}}},
      "B": {"children": {"X": {}}}}})")
                                ->transform;
  // Deep stands before X under A, but a node's own children are compared before any of them is
  // entered, so A/X wins over A/Deep/X.
  EXPECT_EQ(ExtensionMethods::FindRecursively(root, "X"), root->Find("A/X"));
  // A branch ends at the level where it has a match: neither A/Deep/X nor A/X/X is listed.
  EXPECT_THAT(ExtensionMethods::FindRecursivelyArray(root, "X"),
              testing::ElementsAre(root->Find("A/X"), root->Find("B/X")));
  EXPECT_FALSE(ExtensionMethods::FindRecursively(root, "Y"));
}

TEST(SceneHelpers, KindsShareSlots) {
  EXPECT_EQ(ExtensionMethods::ToSlot(CustomizeType::Head), WeaponSlot::Helmet);
  // The mapping does not round-trip: Head goes to the Helmet slot, which leads back to Helmet.
  EXPECT_EQ(ExtensionMethods::ToType(WeaponSlot::Helmet), CustomizeType::Helmet);
  EXPECT_EQ(ExtensionMethods::ToType(WeaponSlot::Primary), CustomizeType::None);
  EXPECT_EQ(ExtensionMethods::GetTypeName(ItemShopType::ItemBoots), "None/");
}

TEST(SceneHelpers, SettersSkipWhatIsMissing) {
  TestClient client;
  engine::SceneObject* object = client.Make(R"({"Rectangle": {}, "Label": {"text": "old"}, "Image": {}})");
  Ref<engine::Label> label = object->Get<engine::Label>();
  engine::Image* image = object->Get<engine::Image>();
  // An absent value leaves the old text alone, while a string that is present replaces it.
  ExtensionMethods::SafeSetText(label, std::nullopt);
  EXPECT_EQ(label->Text(), "old");
  ExtensionMethods::SafeSetText(label, "");
  EXPECT_EQ(label->Text(), "");

  ExtensionMethods::SafeSetFill(image, 0.5f);
  // The amount still reads 1 until the image is of kind Filled.
  EXPECT_EQ(image->FillAmount(), 1);
  image->kind = engine::ImageKind::Filled;
  ExtensionMethods::SafeSetFill(image, 0.5f);
  EXPECT_EQ(image->FillAmount(), 0.5f);

  // Just the components go, so the object remains to show that neither setter switched it off.
  engine::Scenes::Destroy(image);
  engine::Scenes::Destroy(label);
  ExtensionMethods::SafeSetGOstate(image, false);
  ExtensionMethods::SafeSetGOEnable(label, false);
  EXPECT_TRUE(object->IsActive());
}

TEST(SceneHelpers, SpritesComeByPathAndAMissingOneChangesNothing) {
  TestClient client(
      {.files = {{"Dot.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"/>)"}}});
  engine::LogRecorder log;
  engine::Image* image = client.Make(R"({"Rectangle": {}, "Image": {}})")->Get<engine::Image>();
  // Dot comes first so that its sprite has to survive the lookups that follow.
  for (const char* path : {"Dot", "Missing", ""}) ExtensionMethods::SafeSetSprite(image, path);
  ASSERT_TRUE(image->Sprite());
  EXPECT_EQ(image->Sprite()->name, "Dot");
}

TEST(SceneHelpers, SubscribesToARecordIfThereIsOne) {
  struct Counter : engine::Object {
    int32_t changes = 0;
    void Count() { changes++; }
  };
  TestClient client;
  client.Run(0.5);
  auto* counter = New<Counter>();
  // The second getter names no record, so subscribing through it must do nothing.
  ReferenceGetter battles{ReferenceType::Longs, "longs.battles"}, nothing;
  ExtensionMethods::SafeSubscribe(nothing, counter, &Counter::Count);
  ExtensionMethods::SafeSubscribe(battles, counter, &Counter::Count);
  battles.Data()->Send();
  ExtensionMethods::SafeUnsubscribe(battles, counter, &Counter::Count);
  battles.Data()->Send();
  EXPECT_EQ(counter->changes, 1);
}

}  // namespace
}  // namespace Morvik
