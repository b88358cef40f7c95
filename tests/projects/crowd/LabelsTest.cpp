#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/values/DataBool.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/crowd/map/BonusesController.h"
#include "projects/crowd/map/CrowdBonuses.h"
#include "projects/crowd/screens/hud/ItemContextPlayer.h"
#include "projects/crowd/screens/hud/ItemNearBonus.h"
#include "projects/crowd/screens/hud/PanelContextPlayers.h"
#include "tests/projects/crowd/CrowdMatch.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {
namespace {

using engine::Vector3;
using Corners = std::array<Vector3, 4>;

bool Overlap(const Corners& one, const Corners& other) {
  return one[0].x < other[2].x && other[0].x < one[2].x && one[0].y < other[2].y && other[0].y < one[2].y;
}
bool Overlap(const engine::Rectangle* a, const engine::Rectangle* b) {
  return Overlap(a->WorldCorners(), b->WorldCorners());
}

// Without the room beside it in its place.
Corners CornersOf(const engine::TextGraphic* text) {
  const auto* place = As<engine::Rectangle>(text->transform);
  Corners corners = place->WorldCorners();
  const float free = std::max(0.0f, 1 - text->PreferredWidth() / place->Width()) / 2;
  const float width = corners[2].x - corners[0].x;
  corners[0].x += free * width;
  corners[2].x -= free * width;
  return corners;
}

ItemContextPlayer* FindLabel(CrowdMatch& match, const PlayerCrowd* crowd) {
  const auto labels = match.client.scenes.All<ItemContextPlayer>();
  const auto label =
      std::ranges::find(labels, crowd->object->name, [](auto* one) { return one->object->name; });
  return label == labels.end() ? nullptr : *label;
}

// Each label, and the name over the player's and over one that stands with its crowd. Arrows without a label
// may lie on each other.
bool IsNoneHidden(CrowdMatch& match) {
  std::vector<std::pair<const ItemContextPlayer*, Corners>> taken;
  for (const auto* label : match.client.scenes.All<ItemContextPlayer>()) {
    if (!label->pointsBG->object->IsActive()) continue;
    taken.emplace_back(label, label->rectTransform->WorldCorners());
    if (label->nick->object->IsActive()) taken.emplace_back(label, CornersOf(label->nick));
    if (label->maxUnitsPlace->object->IsActive())
      taken.emplace_back(label, label->maxUnitsPlace->WorldCorners());
  }
  EXPECT_GE(taken.size(), 8u) << "the player's label and name, and those of most of the others";
  return std::ranges::none_of(taken, [&](const auto& one) {
    return std::ranges::any_of(taken, [&](const auto& other) {
      return one.first != other.first && Overlap(one.second, other.second);
    });
  });
}

// While they glide to their places, one may pass over another.
void ExpectNoneHidden(CrowdMatch& match, const std::string& where) {
  for (int32_t i = 0; i < 20 && !IsNoneHidden(match); i++) match.client.Run(0.1);
  EXPECT_TRUE(IsNoneHidden(match)) << where;
}

// Nobody has members, and nobody steers the bots, so they stay about where they are put.
TEST(CrowdLabels, StandBesideEachOtherWhereverTheCrowdsAre) {
  CrowdMatch match(R"("spawnNeutrals": false)");
  match.Start();
  RunUntil(match.client, "nine other crowds are there", [] { return CrowdMatch::Game()->GetPlayer(9); });
  for (BOTS::AIBrask* brain : match.client.scenes.All<BOTS::AIBrask>()) brain->SetEnabled(false);
  const Vector3 here = CrowdMatch::Mine()->transform->Position();
  const auto crowd = [](int32_t team) { return As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team)); };
  const auto put = [&](int32_t team, const Vector3& way) {
    crowd(team)->SetShield(true);  // they stand close together, and some in the water
    As<TopDownPController>(crowd(team)->Controller())->PutAt(here + way);
  };
  for (const Vector3& direction :
       {Vector3{1, 0, 0}, Vector3{-1, 0, 0}, Vector3{0, 0, 1}, Vector3{0, 0, -1}, Vector3{1, 0, 1},
        Vector3{-1, 0, 1}, Vector3{1, 0, -1}, Vector3{-1, 0, -1}}) {
    const std::string where = engine::Text::Format("towards {0}, {1}", direction.x, direction.z);
    for (int32_t team = 1; team < 10; team++)
      put(team, direction.Normalized() * 48 + Vector3{static_cast<float>(team), 0, 0});
    match.client.Run(0.6);  // they glide to their places
    ExpectNoneHidden(match, where);

    // The last one comes into view, where the others are held.
    const auto isLastSeen = [&] { return FindLabel(match, crowd(9))->IsOnScreen(); };
    for (float distance = 30; distance > 8 && !isLastSeen(); distance -= 2) {
      put(9, direction * distance);
      match.client.Run(0.05);
    }
    match.client.Run(0.6);
    ExpectNoneHidden(match, "with one in view " + where);
  }
}

// Some of them have the mark of a full crowd, and some would stand below the ranking.
TEST(CrowdLabels, AreAllReadWhereCrowdsMeet) {
  CrowdMatch match(R"("botsCount": 5, "spawnNeutrals": false)");
  match.Start();
  RunUntil(match.client, "five other crowds are there", [] { return CrowdMatch::Game()->GetPlayer(5); });
  const engine::Transform* camera = BehaviourBase::MainCamera()->Transform();
  const Vector3 right = camera->Right(), ahead = camera->Forward().Scaled({1, 0, 1}).Normalized();
  const Vector3 here = CrowdMatch::Mine()->transform->Position();
  for (const Vector3& place : {right * 9, right * -9, ahead * 12, right * 12 + ahead * 9, ahead * -5}) {
    for (int32_t team = 1; team <= 5; team++) {
      auto* crowd = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team));
      crowd->ColliderInfo()->AI()->SetEnabled(false);
      crowd->SetShield(true);
      crowd->SetMaxRecruitCount(team % 2 == 0 ? 0 : 250);
      crowd->OnChange();
      As<TopDownPController>(crowd->Controller())
          ->PutAt(here + place + right * (0.5f * static_cast<float>(team)));
    }
    match.client.Run(0.6);
    ExpectNoneHidden(match, engine::Text::Format("at {0}, {1}", place.x, place.z));
  }
}

// Not even for a moment, when its place leaps to the other side of one.
TEST(CrowdLabels, NeverLieBelowAPanel) {
  CrowdMatch match(R"("botsCount": 1, "spawnNeutrals": false)");
  // A text that appears just then finds it there.
  for (const char* hint : {"bools.battle_hint", "bools.battle_hint_barracks"})
    ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, hint)->Set(true);
  match.Start();
  RunUntil(match.client, "the other crowd is there", [] { return CrowdMatch::Game()->GetPlayer(1); });
  auto* other = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(1));
  other->ColliderInfo()->AI()->SetEnabled(false);
  other->SetShield(true);  // some of the places are in the water
  const auto* label = FindLabel(match, other);
  const Vector3 here = CrowdMatch::Mine()->transform->Position();
  for (int32_t turn = 0; turn < 720; turn += 3) {
    if (turn == 360) {
      auto& screen = match.client.Of<engine::Screen>();
      std::swap(screen.width, screen.height);
      match.client.Run(0.5);
    }
    const auto distance = static_cast<float>(20 + turn % 40);
    const Vector3 way = engine::Quaternion::Euler(0, static_cast<float>(turn), 0) * Vector3{0, 0, distance};
    As<TopDownPController>(other->Controller())->PutAt(here + way);
    for (int32_t frame = 0; frame < 5; frame++) {
      match.client.Frame(0.03);
      for (const engine::Rectangle* panel : label->panel->avoided) {
        const bool isSeen = panel->object->IsActive() && panel->Height() > 0;
        EXPECT_FALSE(isSeen && Overlap(label->rectTransform, panel)) << panel->object->name << " at " << turn;
      }
    }
  }
}

// Several stronger crowds come near at once, and none of their glowing labels covers another one.
TEST(CrowdLabels, KeepTheGlowOfTheirAlarmsOffTheOthers) {
  CrowdMatch match(R"("botsCount": 3, "spawnNeutrals": false)");
  match.Start();
  RunUntil(match.client, "three other crowds are there", [] { return CrowdMatch::Game()->GetPlayer(3); });
  const Vector3 here = CrowdMatch::Mine()->transform->Position();
  std::vector<ItemContextPlayer*> labels;
  for (int32_t team = 1; team <= 3; team++) {
    auto* crowd = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team));
    crowd->ColliderInfo()->AI()->SetEnabled(false);
    match.Join(crowd, CrowdMatch::Mine()->Count() + 1);
    labels.push_back(FindLabel(match, crowd));
  }
  for (const Vector3& direction :
       {Vector3{1, 0, 0}, Vector3{-1, 0, 0}, Vector3{0, 0, 1}, Vector3{0, 0, -1}}) {
    const Vector3 aside = Vector3{direction.z, 0, direction.x} * 18;
    for (int32_t team = 1; team <= 3; team++) {
      auto* crowd = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team));
      crowd->SetShield(true);  // houses push some of them together
      const Vector3 place = here + direction * 42 + aside * static_cast<float>(team - 2);
      As<TopDownPController>(crowd->Controller())->PutAt(place);
    }
    match.client.Run(1);
    for (const auto* one : labels) {
      EXPECT_TRUE(one->alarmPlace->object->IsActive());
      for (const auto* other : labels) {
        EXPECT_FALSE(one != other && Overlap(one->alarmPlace, other->rectTransform))
            << "towards " << direction.x << ", " << direction.z;
      }
    }
  }
}

// In a fight people fall one for one, and the winner gets some.
TEST(CrowdLabels, TellWhomToAttackAndWhomToFleeWhateverTheMedals) {
  CrowdMatch match(R"("botsCount": 1, "spawnNeutrals": false, "killBonus": 8)");
  match.Start();
  RunUntil(match.client, "the other crowd is there", [] { return CrowdMatch::Game()->GetPlayer(1); });
  auto* other = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(1));
  other->ColliderInfo()->AI()->SetEnabled(false);
  PlayerCrowd* mine = CrowdMatch::Mine();
  const auto marks = [&](float distance = 60) {
    As<TopDownPController>(other->Controller())->PutAt(mine->transform->Position() + Vector3{distance, 0, 0});
    match.client.Run(0.1);
    const auto* label = FindLabel(match, other);
    std::string shown;
    if (label->dangerPlace->object->IsActive()) shown += "danger";
    if (label->preyPlace->object->IsActive()) shown += "prey";
    if (label->costlyPlace->object->IsActive()) shown += "costly";
    if (label->evenPlace->object->IsActive()) shown += "even";
    if (label->shieldPlace->object->IsActive()) shown += "shield";
    return shown;
  };
  match.Join(other, 2 - other->People());
  match.Join(mine, 4 - mine->People());
  other->SetShield(true);
  EXPECT_EQ(marks(), "shield");
  other->SetShield(false);
  EXPECT_EQ(marks(), "prey");
  match.Join(mine, 1);
  match.Join(other, 1);
  EXPECT_EQ(marks(), "prey") << "whoever is chased may gather some more";
  match.Join(other, 3);
  mine->GradeUp(3);
  EXPECT_GT(mine->Power(), other->Power());
  other->SetMaxRecruitCount(other->Power());
  other->GradeUp(0);
  EXPECT_EQ(marks(), "danger");
  EXPECT_TRUE(FindLabel(match, other)->maxUnitsPlace->object->IsActive());
  EXPECT_EQ(marks(100), "") << "it is too far off to be one";
  EXPECT_FALSE(FindLabel(match, other)->pointsBG->object->IsActive());
  EXPECT_FALSE(FindLabel(match, other)->maxUnitsPlace->object->IsActive()) << "it would stand there alone";
  EXPECT_TRUE(FindLabel(match, other)->directionalArrow->object->IsActive()) << "which still leads to it";
  EXPECT_EQ(marks(68), "") << "at the limit, it would come and go";
  EXPECT_EQ(FindLabel(match, mine)->people->Text(), "5") << "whatever has a mark compares with this number";
  EXPECT_EQ(match.client.driver.Text("Ranking/Top/ItemBattleTopRating(Clone)/Amount"), "12");
  EXPECT_EQ(match.client.driver.Text("Ranking/Top/ItemBattleTopRating(Clone)/Medals/Amount"), "+7");
  match.Join(mine, 5);
  EXPECT_EQ(marks(), "costly") << "too few would be left";
  match.Join(mine, 3);
  EXPECT_EQ(marks(), "prey") << "it brings more people than it costs";
  match.Join(mine, 27);
  match.Join(other, 5);
  EXPECT_EQ(marks(), "costly") << "it costs more than it brings";
  match.Join(other, 26);
  ASSERT_LT(other->People(), mine->People());
  EXPECT_EQ(marks(), "even") << "a few people decide it";
}

TEST(CrowdLabels, SoundTheAlarmWhileAStrongerCrowdIsNear) {
  CrowdMatch match(R"("botsCount": 1, "spawnNeutrals": false)");
  match.Start();
  RunUntil(match.client, "the other crowd is there", [] { return CrowdMatch::Game()->GetPlayer(1); });
  auto* other = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(1));
  other->ColliderInfo()->AI()->SetEnabled(false);
  const auto isAlarmed = [&](float distance) {
    const Vector3 here = CrowdMatch::Mine()->transform->Position();
    As<TopDownPController>(other->Controller())->PutAt(here + Vector3{distance, 0, 0});
    match.client.Run(0.1);
    return FindLabel(match, other)->alarmPlace->object->IsActive();
  };
  EXPECT_FALSE(isAlarmed(30)) << "it is no stronger";
  match.Join(other, CrowdMatch::Mine()->Count() + 1);
  EXPECT_TRUE(isAlarmed(30));
  EXPECT_FALSE(isAlarmed(100));
}

TEST(CrowdLabels, TellOfABonusWhereNothingHidesTheText) {
  CrowdMatch match(R"("botsCount": 1, "spawnNeutrals": false)");
  auto* bonuses = match.client.scenes.First<BonusesController>();
  bonuses->bonusesTimer = 0.1f;
  match.Start();
  const auto nearest = [&] { return bonuses->GetNearBonus(CrowdMatch::Mine()->transform->Position()); };
  RunUntil(match.client, "there are bonuses", [&] { return nearest(); });
  match.client.Run(0.5);  // his men may take some
  bonuses->bonusesTimer = 1000;
  const auto* label = match.client.scenes.First<ItemNearBonus>();
  const auto* text = As<engine::Rectangle>(label->description->transform);
  RunUntil(match.client, "the other crowd is there", [] { return CrowdMatch::Game()->GetPlayer(1); });
  auto* other = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(1));
  other->ColliderInfo()->AI()->SetEnabled(false);
  const auto *rival = FindLabel(match, other), *own = FindLabel(match, CrowdMatch::Mine());
  match.client.Run(3);                  // or the end of the shield of the start would take his away
  CrowdMatch::Mine()->SetShield(true);  // some of the places are in the water
  int told = 0, silent = 0;
  for (int32_t i = 0; i < 72; i++) {
    const float turn = static_cast<float>(i % 12) * 30, distance = 10 + 3 * static_cast<float>(i / 12);
    const Vector3 way = engine::Quaternion::Euler(0, turn, 0) * Vector3{0, 0, distance};
    As<TopDownPController>(CrowdMatch::Mine()->Controller())->PutAt(nearest()->transform->Position() + way);
    // Out of sight behind the bonus, so that its label is held there.
    As<TopDownPController>(other->Controller())->PutAt(nearest()->transform->Position() - way * 3);
    match.client.Run(1.5);
    if (!label->IsOnScreen()) continue;
    const bool isTold = label->description->object->IsActive();
    (isTold ? told : silent)++;
    const auto box = text->WorldCorners();
    const float free = (1 - label->description->PreferredWidth() / text->Width()) * (box[2].x - box[0].x) / 2;
    const auto hides = [&](const engine::Rectangle* part) {
      const auto other = part->WorldCorners();
      return part->object->IsActive() && box[0].x + free < other[2].x && other[0].x < box[2].x - free &&
             box[0].y < other[2].y && other[0].y < box[2].y;
    };
    EXPECT_FALSE(isTold && std::ranges::any_of(label->panel->avoided, hides)) << way.x << ", " << way.z;
    EXPECT_FALSE(isTold && hides(rival->rectTransform)) << way.x << ", " << way.z;
    EXPECT_FALSE(isTold && hides(own->rectTransform)) << way.x << ", " << way.z;
  }
  EXPECT_GT(told, 0);
  EXPECT_GT(silent, 0);
}

// Its picture is that of the new one at once, so it must not still be on its way there.
TEST(CrowdLabels, PointToTheNextBonusAtOnce) {
  CrowdMatch match(R"("botsCount": 0, "spawnNeutrals": false)");
  auto* bonuses = match.client.scenes.First<BonusesController>();
  bonuses->bonusesTimer = 0.1f;
  match.Start();
  match.client.Run(2);
  bonuses->bonusesTimer = 1000;
  match.client.Run(1);
  const auto* sign = As<engine::Rectangle>(match.client.scenes.First<ItemNearBonus>()->transform);
  int leaps = 0;
  for (int i = 0; i < 8; i++) {
    const engine::Vector2 before = sign->AnchoredPosition();
    auto* nearest = bonuses->GetNearBonus(CrowdMatch::Mine()->Root()->Position());
    ASSERT_TRUE(nearest);
    engine::Scenes::Destroy(nearest);
    for (int frame = 0; frame < 60 && sign->AnchoredPosition() == before; frame++) match.client.Frame(0.02);
    const engine::Vector2 first = sign->AnchoredPosition();
    match.client.Run(1);
    EXPECT_LT((sign->AnchoredPosition() - first).Length(), 10);
    if ((first - before).Length() > 100) leaps++;
  }
  EXPECT_GT(leaps, 0);
}

// With one other crowd and many bonuses.
class BonusMatch : public CrowdMatch {
 public:
  BonusMatch() : CrowdMatch(R"("botsCount": 1, "spawnNeutrals": false)") {
    Bonuses()->bonusesTimer = 0.1f;
    Start();
    RunUntil(client, "the other crowd is there", [] { return Game()->GetPlayer(1); });
    Other()->ColliderInfo()->AI()->SetEnabled(false);
  }

  BonusesController* Bonuses() const { return client.scenes.First<BonusesController>(); }
  static PlayerCrowd* Other() { return As<PlayerCrowd>(Game()->GetPlayer(1)); }
  static void PutOther(const Vector3& place) { As<TopDownPController>(Other()->Controller())->PutAt(place); }
  // Waits until there is one.
  BonusCrowd* Find(const std::string& description) {
    BonusCrowd* found = nullptr;
    RunUntil(client, "there is " + description, [&] {
      for (auto* bonus : client.scenes.All<BonusCrowd>()) {
        if (bonus->descriptionKey == description) found = bonus;
      }
      return found;
    });
    return found;
  }
  // The same, and removes all others. No more come.
  BonusCrowd* Only(const std::string& description) {
    BonusCrowd* found = Find(description);
    Bonuses()->bonusesTimer = 1000;
    client.Run(0.2);
    for (auto* bonus : client.scenes.All<BonusCrowd>()) {
      if (bonus != found) engine::Scenes::Destroy(bonus->object);
    }
    return found;
  }
};

TEST(CrowdLabels, LeadWhoeverIsFarBehindToPeople) {
  BonusMatch match;
  const BonusCrowd* shield = match.Find("bonuses.shield");
  const auto nearest = [&] { return CrowdMatch::Game()->GetNearBonus(shield->transform->Position()); };
  EXPECT_EQ(nearest(), shield->object);
  match.Join(BonusMatch::Other(), 30);
  EXPECT_TRUE(nearest()->Get<BonusPlus10>());
}

TEST(CrowdLabels, KeepToABonusWhileThePlayerMayWantIt) {
  BonusMatch match;
  BonusCrowd *people = match.Find("bonuses.people"), *coins = match.Find("bonuses.reward");
  BonusCrowd *shield = match.Find("bonuses.shield"), *speed = match.Find("bonuses.speed");
  match.Bonuses()->bonusesTimer = 1000;
  match.client.Run(0.2);
  const Vector3 here = CrowdMatch::Mine()->Root()->Position(), far{0, 0, 900};
  const auto* sign = match.client.scenes.First<ItemNearBonus>();
  const auto goal = [&] {
    match.client.Run(1);
    return sign->description->Text();
  };
  const auto text = [](const BonusCrowd* bonus) {
    return ExtensionMethods::Translate(bonus->descriptionKey);
  };
  for (auto* bonus : match.client.scenes.All<BonusCrowd>()) bonus->transform->SetPosition(here + far);
  BonusMatch::PutOther(here + Vector3{0, 0, 100});
  CrowdMatch::Mine()->SetShield(true);  // some of the places are in the water
  coins->transform->SetPosition(here + Vector3{14, 0, 0});
  people->transform->SetPosition(here - Vector3{20, 0, 0});
  EXPECT_EQ(goal(), text(people)) << "they are worth the way";
  for (auto* bonus : {coins, people}) bonus->transform->SetPosition(here + far);
  const engine::Transform* camera = BehaviourBase::MainCamera()->Transform();
  shield->transform->SetPosition(here - camera->Forward().Scaled({1, 0, 1}).Normalized() * 24);
  EXPECT_EQ(goal(), text(shield));
  speed->transform->SetPosition(here + camera->Right() * 10);
  EXPECT_EQ(goal(), text(speed)) << "it alone is in sight";
  speed->transform->SetPosition(here + far);
  shield->transform->SetPosition(here + Vector3{20, 0, 0});
  EXPECT_EQ(goal(), text(shield));
  speed->transform->SetPosition(here - Vector3{10, 0, 0});
  EXPECT_EQ(goal(), text(shield)) << "he would be turned round";
  shield->transform->SetPosition(here + Vector3{34, 0, 0});
  EXPECT_EQ(goal(), text(speed)) << "he runs away from the other one";
  people->transform->SetPosition(here - Vector3{40, 0, 0});
  EXPECT_EQ(goal(), text(speed)) << "they are farther away";
  match.Join(BonusMatch::Other(), 30);
  EXPECT_EQ(goal(), text(people)) << "he has fallen behind";
}

// Also past the camera, behind which a picture is upside down.
TEST(CrowdLabels, GoRoundTheEdgeOfTheScreenWithoutALeap) {
  BonusMatch match;
  BonusCrowd* people = match.Only("bonuses.people");
  const Vector3 here = CrowdMatch::Mine()->Root()->Position();
  // The text of a hint would be in its way.
  for (const char* hint : {"bools.battle_hint", "bools.battle_hint_barracks", "bools.battle_hint_leader"})
    ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, hint)->Set(true);
  match.client.Run(6);
  const auto* sign = match.client.scenes.First<ItemNearBonus>();
  const auto placeAt = [&](float turn) {
    people->transform->SetPosition(here + engine::Quaternion::Euler(0, turn, 0) * Vector3{0, 0, 80});
    match.client.Run(0.4);
    return As<engine::Rectangle>(sign->transform)->AnchoredPosition();
  };
  engine::Vector2 before = placeAt(0);
  for (float turn = 6; turn <= 360; turn += 6) {
    const engine::Vector2 place = placeAt(turn);
    EXPECT_FALSE(sign->IsOnScreen());
    EXPECT_LT((place - before).Length(), 600) << turn;
    before = place;
  }
}

// Whatever has pushed it aside: the player's own label, or a panel at the edge.
TEST(CrowdLabels, PointFromWhereTheyStandToTheBonus) {
  BonusMatch match;
  BonusCrowd* people = match.Only("bonuses.people");
  const Vector3 here = CrowdMatch::Mine()->Root()->Position();
  BonusMatch::PutOther(here + Vector3{0, 0, 100});
  CrowdMatch::Mine()->SetShield(true);
  const auto* sign = match.client.scenes.First<ItemNearBonus>();
  const engine::Rectangle* rotator = sign->rotator;
  const auto* screen = As<engine::Rectangle>(sign->transform->Parent());
  int checked = 0;
  for (int32_t i = 0; i < 72; i++) {
    const Vector3 way = engine::Quaternion::Euler(0, static_cast<float>(i) * 30, 0) * Vector3{0, 0, 1};
    people->transform->SetPosition((here + way * (9 + 5 * static_cast<float>(i / 12))).Scaled({1, 0, 1}));
    match.client.Run(1);
    const engine::Vector2 seen = ExtensionMethods::From3DToUI(
        people->transform->Position() + Vector3{0, 0.8f, 0}, BehaviourBase::MainCamera());
    const auto edges = screen->WorldCorners();
    const Vector3 thing =
        edges[0] + Vector3{seen.x * (edges[2].x - edges[0].x), seen.y * (edges[2].y - edges[0].y), 0};
    const Vector3 there = (thing - rotator->Position()).Scaled({1, 1, 0});
    if (!sign->HasBonus()) continue;
    EXPECT_GT(there.Length(), 60) << "it hides the bonus";
    const Vector3 arrow = (rotator->Find("Arrow")->Position() - rotator->Position()).Scaled({1, 1, 0});
    EXPECT_GT(arrow.Normalized().Dot(there.Normalized()), 0.9f) << way.x << ", " << way.z << " " << i / 12;
    checked++;
  }
  EXPECT_GT(checked, 40);
}

TEST(CrowdLabels, LeadsToWhatIsInSightBeforeThePeopleOutsideThePicture) {
  BonusMatch match;
  BonusCrowd *people = match.Find("bonuses.people"), *radius = match.Find("bonuses.radius");
  match.Bonuses()->bonusesTimer = 1000;
  match.client.Run(0.2);
  const Vector3 here = CrowdMatch::Mine()->Root()->Position();
  for (auto* bonus : match.client.scenes.All<BonusCrowd>()) {
    if (bonus != people && bonus != radius) engine::Scenes::Destroy(bonus->object);
  }
  BonusMatch::PutOther(here + Vector3{0, 0, 100});
  CrowdMatch::Mine()->SetShield(true);  // the place may be in the water
  match.Join(BonusMatch::Other(), 30);  // so that he is behind
  const engine::Transform* camera = BehaviourBase::MainCamera()->Transform();
  const auto goal = [&] { return CrowdMatch::Game()->GetNearBonus(here); };
  people->transform->SetPosition(here - camera->Forward().Scaled({1, 0, 1}).Normalized() * 40);
  radius->transform->SetPosition(here + camera->Right() * 8);
  EXPECT_EQ(goal(), radius->object);
  radius->transform->SetPosition(here + camera->Right() * 200);
  EXPECT_EQ(goal(), people->object);
}

TEST(CrowdLabels, LeadToNoBonusThatAnotherCrowdReachesFirst) {
  BonusMatch match;
  match.client.Run(1);
  int compared = 0;
  for (const BonusCrowd* bonus : match.client.scenes.All<BonusCrowd>()) {
    const Vector3 place = bonus->transform->Position(), here = place + Vector3{10, 0, 0};
    BonusMatch::PutOther(place + Vector3{15, 0, 0});
    if (CrowdMatch::Game()->GetNearBonus(here) != bonus->object) continue;
    compared++;
    BonusMatch::PutOther(place + Vector3{5, 0, 0});
    EXPECT_NE(CrowdMatch::Game()->GetNearBonus(here), bonus->object);
  }
  EXPECT_GT(compared, 0);
}

TEST(CrowdLabels, LetTheBonusBehindThePlayersOwnOneThrough) {
  CrowdMatch match(R"("botsCount": 0, "spawnNeutrals": false)");
  match.client.scenes.First<BonusesController>()->bonusesTimer = 1000;
  match.Start();
  PlayerCrowd* mine = CrowdMatch::Mine();
  RunUntil(match.client, "there is a bonus",
           [&] { return CrowdMatch::Game()->GetNearBonus(mine->Root()->Position()); });
  match.client.Run(3);    // or the end of the shield of the start would take his away
  mine->SetShield(true);  // the place may be in the water
  const engine::Transform* camera = BehaviourBase::MainCamera()->Transform();
  const Vector3 ahead = camera->Forward().Scaled({1, 0, 1}).Normalized();
  const Vector3 bonus = CrowdMatch::Game()->GetNearBonus(mine->Root()->Position())->transform->Position();
  const auto alphaAt = [&](float distance) {
    As<TopDownPController>(mine->Controller())->PutAt(bonus - ahead * distance);
    match.client.Run(3);
    return FindLabel(match, mine)->object->Get<engine::Group>()->alpha;
  };
  EXPECT_LT(alphaAt(8), 0.5f);
  EXPECT_GT(alphaAt(16), 0.9f);
}

}  // namespace
}  // namespace Morvik
