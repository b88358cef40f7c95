/*
 * Takes described objects through Fields: to JSON and back, to readable text, and into deep
 * copies. A Player with many kinds of fields is filled by the fixture, and Team and Seat bring in
 * lists, rings and components. The tests fix what is written, what is shared and what is copied,
 * and that reading gives back its faults as text while it still sets the good fields.
 */
#include "engine/content/Fields.h"

#include <gtest/gtest.h>

#include "engine/content/Asset.h"
#include "engine/maths/Curve.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/ContentFolder.h"

namespace engine {
namespace {

// Written to JSON by its number, so a Rifle is 3 there.
ENGINE_ENUM(WeaponClass, uint8_t, Pistol = 0, Rifle = 3)

class Team;

class Player : public Object {
 public:
  std::string name;
  int64_t score = 0;
  WeaponClass weapon = WeaponClass::Pistol;
  Vector2 place;
  Quaternion turn = Quaternion::Identity();
  Color color = Color::White();
  Curve growth;
  // Refers to the player's own class and is therefore left empty in a new component's record.
  Ref<Player> friendOf;
  Ref<Dictionary> notes;
  // A Link, since the team already holds its players by Ref; holding it from here too would close
  // a ring.
  Link<Team> team;
  Ref<Asset> picture;
  Ref<SceneObject> body;
  std::vector<float> results;

  static void Describe(engine::Type& type) {
    // The order of these lines is the order of the fields in the JSON text that a test compares
    // word for word.
    type.Field("name", &Player::name);
    type.Field("score", &Player::score);
    type.Field("weapon", &Player::weapon);
    type.Field("place", &Player::place);
    type.Field("turn", &Player::turn);
    type.Field("color", &Player::color);
    type.Field("growth", &Player::growth);
    type.Field("friendOf", &Player::friendOf);
    type.Field("notes", &Player::notes);
    type.Field("team", &Player::team);
    type.Field("picture", &Player::picture);
    type.Field("body", &Player::body);
    type.Field("results", &Player::results);
  }
};

class Team : public Object {
 public:
  std::vector<Ref<Player>> players;
  static void Describe(engine::Type& type) { type.Field("players", &Team::players); }
};
// Stands below both classes, where Team is complete as well.
ENGINE_TYPE(Player)
ENGINE_TYPE(Team)

class Seat : public Component {
 public:
  Ref<Player> player;
  static void Describe(engine::Type& type) { type.Field("player", &Seat::player); }
};
ENGINE_TYPE(Seat)

class FieldsTest : public testing::Test {
 protected:
  // The members below are made before this body runs, in their order, so player and picture can be
  // filled here.
  FieldsTest() {
    player->name = "Anna";
    player->score = 12;
    player->weapon = WeaponClass::Rifle;
    player->place = {1, 2.5f};
    player->growth = Curve({{0, 1}, {2, 3}});
    player->notes = New<Dictionary>(Dictionary{{"a", 1}});
    player->picture = picture;
    player->body = SceneObject::Create("body");
    player->results = {0.1f, 2};
    // The player already refers to this picture. The path is what stands for it in the text.
    picture->path = "Pictures/Anna";
  }

  Client client;
  Ref<Asset> picture = New<Asset>();
  Ref<Player> player = New<Player>();
};

TEST_F(FieldsTest, GoToTextAndBack) {
  player->friendOf = player;
  const std::string json = Fields::ToJson(player);
  // friendOf, team and body are left out and not written as null. The picture becomes its path,
  // and 0.1f is written as 0.1 without the digits of its rounding.
  EXPECT_EQ(json, R"({"name":"Anna","score":12,"weapon":3,"place":[1.0,2.5],"turn":[0.0,0.0,0.0,1.0],)"
                  R"("color":[1.0,1.0,1.0,1.0],"growth":[[0.0,1.0,0.0,0.0],[2.0,3.0,0.0,0.0]],)"
                  R"("notes":{"a":1},"picture":"Pictures/Anna","results":[0.1,2.0]})");
  // The player holds itself since the first line of the test; this lets go of it.
  player->friendOf = nullptr;
  auto* read = New<Player>();
  // No text can lead to another object.
  EXPECT_EQ(Fields::FromJson(
                read, R"({"name": "Bob", "score": 12, "weapon": 3, "place": [1, 2.5], "results": [0.1]})"),
            "");
  EXPECT_EQ(read->name, "Bob");
  EXPECT_EQ(read->weapon, WeaponClass::Rifle);
  EXPECT_EQ(read->results.size(), 1u);
  EXPECT_EQ(read->color, Color::White()) << "what the text lacks stays";
  player->picture = nullptr;  // it has no file
  EXPECT_EQ(Fields::FromJson(read, Fields::ToJson(player)), "");
  EXPECT_EQ(read->name, "Anna");
  EXPECT_EQ(read->growth, player->growth);
  EXPECT_EQ(read->notes->Get<int64_t>("a"), 1);

  // The text breaks after the brace, so columns count from the second line: 1.5 starts at 10 and
  // "nam" at 15. Both faults come back in one text.
  EXPECT_THAT(Fields::FromJson(read, "{\n\"score\": 1.5, \"nam\": 1, \"place\": [7, 8]}"),
              testing::StartsWith("2:10: A whole number belongs here, not 1.5\n"
                                  "2:15: Player has no field \"nam\", but: name, "));
  EXPECT_EQ(read->place, (Vector2{7, 8})) << "the rest is read";
  // Text that isn't JSON gives one fault: it has eight characters, and the missing colon is told
  // at the ninth.
  EXPECT_EQ(Fields::FromJson(read, "{\"score\""), "1:9: unexpected end of input; expected ':'");
  EXPECT_EQ(Fields::ToText(New<Team>()), "Team {players: []}");
}

TEST_F(FieldsTest, CopyAWholeGraph) {
  Ref<Team> team = New<Team>();
  team->players = {player, New<Player>()};
  player->team = team;
  player->friendOf = team->players[1];
  // Two players refer to each other, and the team link leads back to the start. The copy must meet
  // each object once, or it would never end.
  player->friendOf->friendOf = player;
  Ref<Team> copy = Fields::DeepCopy(team.Get());
  Player* other = copy->players[0];
  EXPECT_NE(other, player);
  EXPECT_EQ(other->name, "Anna");
  EXPECT_EQ(other->team, copy);
  EXPECT_EQ(other->friendOf, copy->players[1]);
  EXPECT_EQ(other->friendOf->friendOf, other);
  EXPECT_EQ(other->picture, picture) << "shared";
  EXPECT_EQ(other->body, player->body) << "shared";
  // Changes the copy's notes to show that the dictionary was copied and isn't shared like the
  // picture and the body.
  other->notes->Set("a", 2);
  EXPECT_EQ(player->notes->Get<int32_t>("a"), 1);
  EXPECT_EQ(Fields::DeepCopy<Team>(nullptr), nullptr);
  // The friends hold each other by Ref, in the original and in the copy. Emptying the field opens
  // both rings, which would otherwise keep their players alive.
  for (Team* ring : {team.Get(), copy.Get()}) {
    for (Player* member : ring->players) member->friendOf = nullptr;
  }
}

// A record that may hold another of its own class would never end.
TEST_F(FieldsTest, GiveNewComponentsTheirRecords) {
  auto* seat = SceneObject::Create("seat")->Add<Seat>();
  // Nothing has set the player: adding the component made the record, and the notes inside of it
  // as well. The Link to a team stays empty.
  ASSERT_TRUE(seat->player);
  EXPECT_TRUE(seat->player->notes);
  EXPECT_FALSE(seat->player->friendOf);
  EXPECT_FALSE(seat->player->team);
  EXPECT_TRUE(Fields::ToJson(seat).starts_with(R"({"enabled":true,"player":{"name":"",)"));
}

}  // namespace
}  // namespace engine
