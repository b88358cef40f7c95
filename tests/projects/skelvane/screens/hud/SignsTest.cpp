/*
 * Checks that the signs over a running match keep clear of each other, of the red arrow and of the
 * list of objectives. The tests put units or the list where an overlap would be due, let the match
 * run so that the screens can follow, and then look at what is still active or where its area
 * lies. A check without a Run after the last Move would judge the old picture.
 */
#include "core/helpers/ExtensionMethods.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/hud/ItemQuestView.h"
#include "projects/skelvane/screens/markers/CageGauge.h"
#include "projects/skelvane/screens/markers/ItemContextPlayerSkelvane.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/SignRoom.h"
#include "projects/skelvane/screens/markers/SurvivorObjectives.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "units/controllers/PlayerState.h"

namespace Morvik {
namespace {

TEST(HuntSigns, ThatOfAThingSaysWhatAPressDoesAndTheArrowStandsBeyondIt) {
  PlaceMatch match({.map = "scenes.battle.mansion", .battles = 2, .files = PlaceMatch::WithoutScenery()});
  for (auto* thing : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    if (thing->TypePoint() != "barricade_create") continue;
    match.Move(0, thing->PointInterest());
    break;
  }
  match.Run(2);
  auto* room = match.Client(0).scenes.First<SignRoom>();
  std::vector<ItemContextSkelvane*> signs = match.Client(0).scenes.All<ItemContextSkelvane>();
  // Signs that exist but aren't shown would spoil the count, and signs[0] below relies on exactly
  // one being left.
  std::erase_if(signs, [](auto* sign) { return !sign->IsShown(); });
  ASSERT_EQ(signs.size(), 1);
  EXPECT_TRUE(signs[0]->captionSize->object->IsActive());
  EXPECT_EQ(signs[0]->caption->Text(), ExtensionMethods::Translate("actions.barricade.build.label.offer"));

  const auto* pointer = match.Client(0).scenes.First<ObjectivePointer>();
  ASSERT_TRUE(pointer->pointer->object->IsActive());
  for (engine::Image* part : pointer->painted) {
    // Just the middle of each part counts, so a part may still touch the edge of the sign.
    const engine::Vector2 middle = room->AreaOf(part->transform).Center();
    EXPECT_FALSE(room->AreaOf(signs[0]->transform).Contains(middle)) << part->object->name;
  }

  const engine::Vector3 here = match.Unit(0)->Transform()->Position();
  // Puts both units back each time, so that a result doesn't depend on where the last call left
  // them. The hunter stands that many metres along the way from here.
  const auto offersWith = [&](float hunterAway) {
    match.Move(0, here);
    match.Move(4, WayAhead::PlaceBetween(here, {0, 0, -45}, hunterAway));
    match.Run(0.3);
    return signs[0]->captionSize->object->IsActive();
  };
  EXPECT_TRUE(offersWith(25));
  EXPECT_FALSE(offersWith(10)) << "the hunter would be there before it stands";
  // Its result doesn't matter: the hunter goes back to 25, where the offer was shown, before the
  // four seconds of 40 steps begin.
  offersWith(25);
  for (int32_t step = 0; step < 40; step++) {
    for (engine::Image* part : pointer->painted) {
      const bool isRed = pointer->object->Get<SurvivorObjectives>()->IsFleeing() &&
                         pointer->pointer->object->IsActive() && part->object->IsActive();
      EXPECT_FALSE(isRed && signs[0]->captionSize->object->IsActive() &&
                   signs[0]->CaptionArea().Contains(room->AreaOf(part->transform).Center()))
          << "under the red arrow";
    }
    match.Run(0.1);
  }
  // Without this the loop above could also pass with a caption that stays hidden.
  EXPECT_TRUE(signs[0]->captionSize->object->IsActive()) << "he is safe again";
}

TEST(HuntSigns, NeitherANameNorTheSignOfTheDeadShowsUnderTheListOfObjectives) {
  HuntMatch match;
  match.Move(1, match.Unit(0)->Transform()->Position() + engine::Vector3{3, 0, 0});
  match.Run(0.5);
  const ItemContextPlayerSkelvane* label = nullptr;
  for (auto* each : match.Client(0).scenes.All<ItemContextPlayerSkelvane>()) {
    if (each->userName->Text() == match.Unit(1)->Name()) label = each;
  }
  ASSERT_TRUE(label && label->nameBgr->object->IsActive());
  auto* list = As<engine::Rectangle>(match.Client(0).scenes.First<ItemQuestView>()->transform->Parent());
  const engine::Vector3 place = list->Position();
  const auto showsUnderList = [&](engine::SceneObject* part) {
    // Back to its own place first, since an earlier call left the list shifted, and to prove that
    // the part shows while nothing covers it.
    list->SetPosition(place);
    match.Run(0.2);
    EXPECT_TRUE(part->IsActive());
    // Lays the list's first child exactly on the part. With the list at 100, its child at 110 and
    // the part at 300, the list goes to 290 and the child to 300.
    list->SetPosition(place + part->transform->Position() - list->Child(0)->Position());
    match.Run(0.2);
    return part->IsActive();
  };
  EXPECT_FALSE(showsUnderList(label->nameBgr->object));
  match.Unit(1)->OnUpdateState()(PlayerState::Dead);
  EXPECT_FALSE(showsUnderList(label->deadMark));
}

// Nor another name.
TEST(HuntSigns, NoNameLiesOverTheBarsOfAPrisoner) {
  UnitMatch match({.characters = {"units.garik", "units.mona"}});
  match.Imprison(2);
  const engine::Vector3 cage = match.PlaceOf(2);
  const auto* room = match.Client(1).scenes.First<SignRoom>();
  for (const engine::Vector3& way : {engine::Vector3{0, 0, -1}, {1, 0, 0}, {-0.7f, 0, -0.7f}}) {
    match.Move(1, cage + way * 1.8f);
    match.Move(3, cage + way * 1.8f + engine::Vector3{1, 0, 0.4f});
    match.Move(4, cage + way * 1.8f + engine::Vector3{-1, 0, 0.2f});
    match.Move(0, cage + way * 3);
    match.Run(1);
    std::vector<engine::Rect> taken;
    for (auto* label : match.Client(1).scenes.All<ItemContextPlayerSkelvane>()) {
      if (!label->nameBgr->object->IsActive()) continue;
      taken.push_back(room->AreaOf(label->userName));
      if (label->cage->object->IsActive()) taken.push_back(room->AreaOf(label->cage->transform));
    }
    // With fewer areas the comparison of pairs below would prove little, and with none it would
    // pass.
    EXPECT_GE(taken.size(), 4) << "the prisoner's name and bars, and two more names";
    for (size_t i = 0; i < taken.size(); i++) {
      for (size_t other = 0; other < i; other++) {
        // A name's line is less high than its label.
        const engine::Vector2 common = taken[i].Overlap(taken[other]).Size();
        // The smaller side decides: a common strip of 80 by 6 passes, one of 80 by 12 doesn't.
        EXPECT_LT(std::min(common.x, common.y), 10) << way.x << ", " << way.z;
      }
    }
  }
}

}  // namespace
}  // namespace Morvik
