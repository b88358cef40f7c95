/*
 * Checks two components that decide what a unit wears. The first keeps one skin of a list in use,
 * switching scene objects and materials as it changes; the second picks a hat, a pumpkin or
 * neither from the battles played, a probability and the date. Both are built from JSON scenes,
 * and their fields are then set from outside before the client moves on.
 */
#include "data/values/DataLong.h"
#include "economy/calendar/EventsDispatcher.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/data/skins/SkinPurchaseManager.h"
#include "projects/skelvane/data/skins/SkinSimpleManager.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

TEST(Skins, OneIsWornAtATime) {
  TestClient client;
  auto* skins = client
                    .Make(R"({
    "SkinPurchaseManager": {"skins": [{"id": "default", "objects": ["Cap"]}, {"id": "red"}, {"id": "king", "objects": ["Crown"]}]},
    "children": {"Cap": {"active": false}, "Crown": {"active": false}, "Coat": {"SkinnedRenderer": {}}}
  })")
                    ->Get<SkinPurchaseManager>();
  auto* coat = client.driver.Get<engine::SkinnedRenderer>("Coat");
  auto* red = New<UnitSkinPart>(1);
  red->bodyPartRenderer = coat;
  red->materials[0] = New<engine::Material>();
  skins->skins[1]->skinParts = {red};

  // O steps backwards and P forwards, and both wrap around: from the first skin O leads to the
  // last, "king", and P from there to "default" with its cap.
  client.driver.Press(engine::Key::O);
  EXPECT_EQ(skins->CurrentSkin()->Id(), "king");
  client.driver.Press(engine::Key::P);
  EXPECT_TRUE(client.driver.IsActive("Cap"));
  EXPECT_FALSE(client.driver.IsActive("Crown"));
  skins->Set("red");
  EXPECT_FALSE(client.driver.IsActive("Cap"));
  EXPECT_EQ(coat->SharedMaterial(), red->materials[0]);

  // The list has indices 0 to 2, so 3 is just past its end. An unknown id and such an index each
  // log one error and leave "red" on.
  engine::ExpectedError unknown("Set(string) : \"blue\""), outside("Set(int) : \"3\"");
  skins->Set("blue");
  skins->Set(3);
  // The keys work in debug mode only, so P changes nothing now.
  skins->debug = false;
  client.driver.Press(engine::Key::P);
  EXPECT_EQ(skins->CurrentSkin()->Id(), "red");
  // The last skin was described without parts; after the reset it has one with one material.
  skins->Reset();
  EXPECT_EQ(skins->skins.back()->skinParts.at(0)->materials.size(), 1u);
}

TEST(Skins, AHatIsWornAfterFiveMatchesAndAnotherAtHalloween) {
  // Seconds since 1970 in UTC, a little more than 289 days apart.
  constexpr double inJanuary = 1'800'000'000, atHalloween = 1'824'984'000;
  // Battles, probability, date, then whether the hat and the pumpkin show. Four battles are too
  // few on either date, a probability of 0 rules the hat out, and at Halloween the pumpkin takes
  // its place.
  const std::tuple<int64_t, double, double, bool, bool> cases[] = {{4, 1, inJanuary, false, false},
                                                                   {5, 0, inJanuary, false, false},
                                                                   {5, 1, inJanuary, true, false},
                                                                   {5, 1, atHalloween, false, true},
                                                                   {4, 1, atHalloween, false, false}};
  for (const auto& [battles, probability, date, hat, pumpkin] : cases) {
    TestClient client({.prepare = [date = date](engine::Client& fresh) { fresh.clock.SetUtc(date); }});
    // The calendar comes first and runs for half a second, so that the event of the date is known
    // when the hats are chosen.
    client.Make(R"({"EventsDispatcher": {}})");
    client.Run(0.5);
    // The hat starts hidden and the pumpkin visible, so rows that expect neither show that the
    // pumpkin is switched off.
    auto* looks = client
                      .Make(R"({
      "SkinSimpleManager": {"hat": "Hat", "halloweenHat": "Pumpkin"}, "children": {"Hat": {"active": false}, "Pumpkin": {}}
    })")
                      ->Get<SkinSimpleManager>();
    looks->probability = static_cast<float>(probability);
    looks->battles.GetData<DataLong>()->SetValue(battles);
    client.driver.Frame();
    EXPECT_EQ(std::pair(looks->hat->IsActive(), looks->halloweenHat->IsActive()), std::pair(hat, pumpkin))
        << battles << " " << probability << " " << date;
  }
}

}  // namespace
}  // namespace Morvik
