/*
 * Lets several Members and bare lines meet in one room server and checks what each of them hears.
 * Rooms builds on Network, which holds the clients and the carrier and moves them on when a test
 * calls Run. InLobby, InRoom and Intruder bring someone to the starting point, Settle gives
 * messages time to arrive, and Forget clears the notes before the part that counts. The order of
 * arrivals matters throughout, since it decides participant numbers and with them view ids:
 * participant 2 owns 2001 and up. Bare lines send hand-made bytes that the client's own code would
 * refuse to write.
 */
#include <cmath>

#include "engine/objects/Type.h"
#include "engine/outside/rooms/Wire.h"
#include "tests/engine/outside/rooms/Member.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Network.h"
#include "tests/support/RunLength.h"

namespace engine::test {

// Stands outside the unnamed namespace because Beacon belongs to engine::test, and in this source
// file because the header is included by several.
ENGINE_TYPE(Beacon)

namespace {

using protocol::Request;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class Rooms : public testing::Test, public Network<Member> {
 protected:
  using Network::Run;

  // Version and credentials must be set before Connect. The token follows from the name, so a
  // check can tell a right one from a wrong one.
  Member& InLobby(const std::string& name, const std::string& version = "") {
    Member& member = Add(name);
    member.rooms.appVersion = version;
    member.rooms.credentials = {name, "token of " + name};
    EXPECT_TRUE(member.rooms.Connect());
    Settle();
    return member;
  }
  // The first one makes the room.
  Member& InRoom(const std::string& name) {
    Member& member = InLobby(name);
    // Decides by the list that has arrived in the lobby: if it is empty the room "A" is made, else
    // the first one listed is joined. With a room that is hidden or of another version it would
    // make a new one.
    EXPECT_TRUE(member.ear->list.empty() ? member.rooms.CreateRoom({.name = "A", .places = 5}, {})
                                         : member.rooms.JoinRoom(member.ear->list[0].name));
    Settle();
    return member;
  }
  // Leaves time for four trips there and back: with a delay of 0.1 it runs for 0.9.
  void Settle() { Run(0.1 + 8 * carrier.delay); }
  void Forget() {
    for (const auto& member : clients) member->Heard();
  }
  // A line that has joined the room as "", and then says whatever a test likes.
  std::unique_ptr<RoomLine> Intruder(const std::vector<std::string>& templates = {"Beacon", "Tall"}) {
    std::unique_ptr<RoomLine> line = carrier.Dial();
    line->Send(
        WireWriter(Request::Enter).Text("local").Text("").Text("").Text("").Text("").Texts(templates).Bytes(),
        false);
    // Sent without waiting for the answer to the first request. The room "A" must exist already.
    line->Send(WireWriter(Request::JoinRoom).Text("A").Bytes(), false);
    Run(0.04);
    return line;
  }
};

TEST_F(Rooms, TheLobbyListsVisibleRoomsOfItsOwnVersion) {
  Member& anna = InLobby("Anna");
  Member& bob = InLobby("Bob");
  Member& cleo = InLobby("Cleo");
  Member& newer = InLobby("Newer", "2");
  auto* properties = New<Dictionary>();
  properties->Set("map", "Yard");
  properties->Set("secret", 1);
  // Only "map" is named for the lobby. The room gets no name here, so the list is compared with
  // the one Anna was told.
  anna.rooms.CreateRoom({.places = 2, .isOpen = false, .properties = properties}, {"map"});
  bob.rooms.CreateRoom({.name = "Hidden", .places = 2, .isVisible = false}, {});
  Settle();

  ASSERT_EQ(cleo.ear->list.size(), 1u);
  const RoomDescription room = cleo.ear->list[0];
  EXPECT_EQ(room.name, anna.rooms.CurrentRoom()->name);
  EXPECT_FALSE(room.isOpen);
  EXPECT_EQ(room.properties->Get<std::string>("map"), "Yard");
  EXPECT_FALSE(room.properties->Contains("secret"));
  EXPECT_THAT(newer.ear->list, IsEmpty());
  // Anna, Bob and Cleo; the player with version "2" is not counted among them.
  EXPECT_EQ(cleo.rooms.PlayersOnline(), 3);
  EXPECT_EQ(cleo.rooms.PlayersInRooms(), 2);

  // Anna is in a room by now, so the six seconds below must bring her no list.
  const int32_t annasLists = anna.ear->lists;
  for (int32_t round = 0; round < 3; round++) {
    const int32_t before = cleo.ear->lists;
    Run(2);
    EXPECT_GT(cleo.ear->lists, before) << "also without a change";
  }
  EXPECT_EQ(anna.ear->lists, annasLists) << "none in a room";

  anna.rooms.SetRoomOpen(true);
  Run(0.04);
  EXPECT_TRUE(cleo.ear->list[0].isOpen);
  // She was alone in the room, so it vanishes from the list together with her.
  End(anna);
  Run(0.04);
  EXPECT_THAT(cleo.ear->list, IsEmpty());
}

TEST_F(Rooms, RefusesWhatDoesNotFitTheMomentOrTheRoom) {
  InLobby("Anna").rooms.CreateRoom({.name = "Full", .places = 1}, {});
  InLobby("Bob").rooms.CreateRoom({.name = "Closed", .places = 2, .isOpen = false}, {});
  Member& cleo = Add("Cleo");
  // Not connected yet, so the client refuses by itself and nothing is noted.
  EXPECT_FALSE(cleo.rooms.JoinRoom("Full"));
  cleo.rooms.Connect();
  EXPECT_FALSE(cleo.rooms.Connect());
  // Connect has been called but the lobby isn't reached, which is still too early.
  EXPECT_FALSE(cleo.rooms.JoinRoom("Full"));
  Settle();
  for (const char* name : {"Full", "Closed", "None"}) {
    // The request fits the moment, so it is accepted here. The refusal comes later from the server
    // and is noted, after which the next attempt is allowed.
    EXPECT_TRUE(cleo.rooms.JoinRoom(name));
    EXPECT_FALSE(cleo.rooms.JoinRoom(name)) << "while it is joining";
    Settle();
  }
  cleo.rooms.CreateRoom({.name = "Full", .places = 2}, {});
  Settle();
  EXPECT_THAT(cleo.Heard(), ElementsAre("The room is full", "The room is closed", "There is no such room",
                                        "A room of this name exists already"));
  EXPECT_FALSE(cleo.rooms.RaiseEvent(1, {}, true));
  EXPECT_FALSE(cleo.rooms.IsMaster());
}

TEST_F(Rooms, TheCheckKeepsOutAndNamesThoseItLetsIn) {
  carrier.server.check = [](const std::string&, const std::string& username, const std::string& token) {
    // An exception counts as a refusal: this player hears the same as one who was turned away, and
    // the server goes on.
    if (username == "Crash") throw std::runtime_error("no store");
    return username != "Eve" && token == "token of " + username ? std::optional("id of " + username)
                                                                : std::nullopt;
  };
  Member& anna = InRoom("Anna");
  InRoom("Bob");
  // What the check returns becomes the participant's id. Participants stand in the order they
  // came, so Bob is at index 1.
  EXPECT_EQ(anna.rooms.CurrentRoom()->participants[1]->id, "id of Bob");
  for (const char* name : {"Eve", "Crash"}) {
    EXPECT_THAT(InLobby(name).Heard(), ElementsAre("disconnected AuthenticationFailed"));
  }
  // One line for each of the two refusals, neither of which may give away a token.
  EXPECT_THAT(serverLog,
              testing::AllOf(testing::SizeIs(2), testing::Each(testing::Not(HasSubstr("token of")))));
}

TEST_F(Rooms, APlayerWhoJoinsAgainTakesThePlaceOfHisOldConnection) {
  // Both connections of Anna get the same id, and by this the server knows her again.
  carrier.server.check = [](const std::string&, const std::string& username, const std::string&) {
    return std::optional(username);
  };
  Member& bob = InRoom("Bob");
  Member& anna = InRoom("Anna");
  Forget();
  Member& again = InRoom("Anna");
  EXPECT_THAT(anna.Heard(), ElementsAre("disconnected JoinedElsewhere"));
  // The old connection leaves before the new one enters, so the others don't see her twice.
  EXPECT_THAT(bob.Heard(), ElementsAre("Anna left", "Anna entered"));
  EXPECT_EQ(again.rooms.CurrentRoom()->participants.size(), 2u);
}

TEST_F(Rooms, WhoHasLeftHisRoomMayMakeTheNextOneOfItsName) {
  Member& anna = InRoom("Anna");
  Member& stranger = InRoom("Stranger");
  anna.Disconnect();
  Settle();
  // The stranger still sits in the old room, yet nobody can join it by its name once Anna has
  // gone.
  InLobby("Bob").rooms.JoinRoom("A");
  Settle();
  // Bob was added last, so he is at the back.
  EXPECT_THAT(clients.back()->Heard(), ElementsAre("There is no such room"));
  anna.rooms.Connect();
  Settle();
  anna.rooms.CreateRoom({.name = "A", .places = 5}, {});
  Settle();
  clients.back()->rooms.JoinRoom("A");
  Settle();
  // Two rooms named "A" exist now: the new one with Anna and Bob, the old one with the stranger
  // alone.
  EXPECT_EQ(anna.rooms.CurrentRoom()->participants.size(), 2u);
  EXPECT_EQ(stranger.rooms.CurrentRoom()->participants.size(), 1u);
  // The end of the old room must not take away the new one of the same name.
  End(stranger);
  Settle();
  EXPECT_EQ(anna.rooms.PlayersInRooms(), 2);
}

TEST_F(Rooms, AllHearOneOrder) {
  carrier.delay = 0.1;
  for (const char* name : {"Anna", "Bob", "Cleo"}) InRoom(name);
  Forget();
  Random random(1);
  // 300 events and ten changes of the properties, at n = 0, 30 and so on to 270, make the 310
  // notes expected below.
  for (int32_t n = 0; n < 300; n++) {
    RoomService& rooms = clients[random.Int(0, 3)]->rooms;
    // Sent back to its sender too, who thus hears his own event at the place the server gave it
    // and not at once.
    rooms.RaiseEvent(static_cast<uint8_t>(random.Int(0, 201)), {n}, true);
    if (n % 30 == 0) rooms.SetRoomProperties({{"last", n}});
    // A frame passes after about one request in five, so those of different clients mix within a
    // frame.
    if (random.Int(0, 5) == 0) Run(frame);
  }
  Settle();
  const std::vector<std::string> heard = clients[0]->Heard();
  EXPECT_EQ(heard.size(), 310u);
  for (Member* other : {clients[1].get(), clients[2].get()}) {
    EXPECT_EQ(other->Heard(), heard);
    EXPECT_EQ(other->rooms.CurrentRoom()->properties->Get<int32_t>("last"), 270);
  }

  // Without the flag the sender hears nothing of his own event.
  clients[0]->rooms.RaiseEvent(7, {}, false);
  Settle();
  EXPECT_THAT(clients[0]->Heard(), IsEmpty());
  EXPECT_THAT(clients[1]->Heard(), ElementsAre("Anna: 7 0"));
}

TEST_F(Rooms, ValuesKeepTheirTypes) {
  Member& anna = InRoom("Anna");
  const Params plain{nullptr,
                     true,
                     uint8_t{3},
                     -4,
                     int64_t{1} << 40,
                     2.5f,
                     "Ёж",
                     std::vector<std::string>{"a", ""},
                     std::vector<int32_t>{1, 2},
                     Vector3{1, 2, 3},
                     Quaternion{1, 2, 3, 4}};
  auto* map = New<Dictionary>();
  map->Set("inner", New<Dictionary>());
  map->Set("level", LogLevel::Error);
  Params sent = plain;
  // Kept apart from the plain values, because neither comes back equal: enumerations arrive as
  // numbers and the dictionary as a new object.
  sent.Append({LogLevel::Warning, map});
  anna.rooms.RaiseEvent(1, sent, true);
  Settle();

  const Params& got = anna.ear->content;
  ASSERT_EQ(got.size(), sent.size());
  EXPECT_TRUE(std::equal(plain.begin(), plain.end(), got.begin()));
  // The index counts the values of this type: the first int32_t is -4, the second the Warning.
  EXPECT_EQ(got.Get<int32_t>(1), 1) << "an enumeration, also at its sender";
  EXPECT_EQ(got.Get<Dictionary>()->Get<int32_t>("level"), 2);
  EXPECT_NE(got.Get<Dictionary>()->Get<Dictionary>("inner"), nullptr);
}

TEST_F(Rooms, WhatCannotTravelIsAnErrorAtItsSenderAlone) {
  Member& anna = InRoom("Anna");
  auto* ring = New<Dictionary>();
  ring->Set("self", ring);
  // Seven values with a reason each, such as a double where only a float travels, a number that
  // isn't finite, a dictionary that contains itself, or too many elements. One error is expected
  // for each.
  const Value bad[] = {2.5,
                       NAN,
                       Vector3{0, INFINITY, 0},
                       New<List>(),
                       ring,
                       std::string(40'000, 'x'),
                       std::vector<int32_t>(2000)};
  ExpectedError error("A message can't be sent", std::size(bad));
  for (const Value& value : bad) EXPECT_FALSE(anna.rooms.RaiseEvent(1, {value}, true));
  ring->Clear();
  Settle();
  // None of the seven came back, and she is still connected.
  EXPECT_THAT(anna.Heard(), ElementsAre("joined"));
}

TEST_F(Rooms, ObjectsReachLateComersAndThoseOfTheRoomOutliveTheirMaker) {
  Member& anna = InRoom("Anna");
  Member& bob = InRoom("Bob");
  Forget();
  anna.Make(1);
  anna.Make(2, true);
  // Raised after the two objects, and Bob must hear of it after them: making objects and raising
  // events keep one order.
  anna.rooms.RaiseEvent(9, {}, false);
  EXPECT_EQ(bob.Make(3, true), nullptr) << "only the master";
  Settle();
  EXPECT_THAT(bob.Heard(), ElementsAre("1001 of Anna with 1", "1 of Anna with 2", "Anna: 9 0"));

  std::vector<std::string> seen;
  // Looks at Bob's side from within the callbacks. Already at the first note the room's object is
  // his, and at both notes Anna's object 1001 is still there to be looked at.
  bob.ear->afterNote = [&] {
    seen.push_back(
        Text::Format("{0} {1}", bob.rooms.FindView(1)->IsMine(), bob.rooms.FindView(1001) != nullptr));
  };
  End(anna);
  Settle();
  bob.ear->afterNote = {};
  EXPECT_THAT(bob.Heard(), ElementsAre("Bob is master", "Anna left"));
  EXPECT_THAT(seen, testing::Each(Text::Format("{0} {1}", true, true)));
  // Anna's own object is gone after the callbacks; that of the room stays.
  EXPECT_EQ(bob.scenes.All<Beacon>().size(), 1u);

  bob.Make(4, true);
  // The room's objects belong to the present master, so the one Anna made is announced as Bob's,
  // before his own with the next number.
  EXPECT_THAT(InRoom("Cleo").Heard(), ElementsAre("joined", "1 of Bob with 2", "2 of Bob with 4"));
}

TEST_F(Rooms, StreamsTenSamplesASecondAndOnlyTheNewestThatWaits) {
  Member& anna = InRoom("Anna");
  Member& bob = InRoom("Bob");
  Beacon* own = anna.Make(0);
  Settle();
  // The reference holds as long as Bob keeps this object.
  std::vector<float>& received = bob.BeaconOf(1001)->received;
  received.clear();
  Run(2);
  EXPECT_EQ(received.size(), 20u);
  EXPECT_THAT(own->received, IsEmpty());

  received.clear();
  for (float x : {1, 2, 3}) {
    // Anna and the carrier are moved on by hand while Bob stands still, so three samples wait for
    // his next frame and the last one replaces the others.
    own->transform->SetPosition({x, 0, 0});
    anna.Frame(0.1);
    carrier.Step(0.1);
  }
  bob.Frame(0.3);
  EXPECT_THAT(received, ElementsAre(3));
}

TEST_F(Rooms, ACallbackMayDisconnectAndConnectAgain) {
  Member& anna = InRoom("Anna");
  Member& bob = InRoom("Bob");
  bob.Make(0);
  Settle();
  Forget();
  bob.ear->afterNote = [&] {
    // Disconnect makes a note too and so calls this again. By then there is no room, which ends
    // the recursion.
    if (!bob.rooms.CurrentRoom()) return;
    bob.rooms.RaiseEvent(2, {}, false);
    bob.rooms.Disconnect();
    bob.rooms.Connect();
  };
  for (int32_t n : {1, 2}) anna.rooms.RaiseEvent(1, {n}, false);
  Run(0.2);
  // The second event was under way when Bob left and must not reach him, though he is connected
  // again.
  EXPECT_THAT(bob.Heard(), ElementsAre("Anna: 1 1", "disconnected OwnRequest"));
  // What he raised just before he left still arrives, and before the news that he is gone.
  EXPECT_THAT(anna.Heard(), ElementsAre("Bob: 2 0", "Bob left"));
  EXPECT_TRUE(bob.rooms.IsConnected());
  EXPECT_THAT(bob.scenes.All<Beacon>(), IsEmpty());
}

TEST(RoomService, HearsThatItsServerIsGone) {
  Member anna("Anna");
  EXPECT_FALSE(anna.rooms.Connect()) << "nobody has given it a way";
  auto carrier = std::make_unique<DirectCarrier>();
  anna.rooms.dial = carrier->Dialer();
  anna.rooms.Connect();
  carrier->Step(0.02);
  anna.Frame(0.02);
  // Server and carrier end before the client, which has to notice within its next frames.
  carrier.reset();
  anna.Run(0.04);
  EXPECT_THAT(anna.Heard(), ElementsAre("disconnected ConnectionLost"));
}

// Announces one value and puts the given bytes in its place unchecked, so they may be cut short,
// unknown or endless.
std::string EventWith(std::string_view value) {
  return WireWriter(Request::RaiseEvent).Flag(true).Byte(1).Count(1).Raw(value).Bytes();
}

// One value as it stands in a payload.
std::string BytesOf(const Value& value) { return WireWriter().Values({value}).Bytes().substr(2); }

// No writer would write it.
std::string BytesOfNaN() { return BytesOf(1.0f).substr(0, 1) + std::string(sizeof(float), '\xff'); }

std::string Making(int32_t viewId, std::string_view path) {
  return WireWriter(Request::Instantiate).Int(viewId).Text(path).Vector({}).Rotation({}).Values({}).Bytes();
}

std::string Nested(int32_t depth) {
  // The kind byte of a dictionary, a count of one and an empty key. The next level follows as its
  // value, and after the last one comes a plain 0.
  const std::string level =
      WireWriter().Raw(BytesOf(New<Dictionary>()).substr(0, 1)).Count(1).Text("").Bytes();
  std::string value;
  for (int32_t n = 0; n < depth; n++) value += level;
  return EventWith(value + BytesOf(0));
}

TEST_F(Rooms, AHostileClientIsDroppedAloneWithOneLine) {
  Member& anna = InRoom("Anna");
  anna.Make(0);
  anna.Make(0, true);
  // The pattern for several rows, which cut it short or lengthen it. It is also sent after each
  // bad message.
  const std::string valid = EventWith(BytesOf("text"));
  const auto sample = [](int32_t viewId) {
    return WireWriter(Request::Sample).Int(viewId).Values({1.0f}).Bytes();
  };
  // Each intruder has the next number, from 2 on.
  const std::pair<std::string, const char*> cases[] = {
      {Making(2001, "../../etc/passwd"), "leads out"},
      {Making(3001, "/etc/passwd"), "leads out"},
      {sample(4001), "not its own"},
      {Making(1002, "Beacon"), "may not give"},
      {Making(2, "Beacon"), "may not give"},
      {Making(-5, "Beacon"), "may not give"},
      {sample(1001), "not its own"},
      {sample(1), "not its own"},
      {EventWith(std::string(10'000'000, 'x')), "too long"},
      {Nested(1'000'000), "too long"},
      {Nested(5000), "too deep"},
      {EventWith(BytesOfNaN()), "not finite"},
      {WireWriter(Request::Sample).Int(14001).Count(1).Raw(BytesOfNaN()).Bytes(), "not finite"},
      {Making(15001, "Plain"), "no template"},
      {Making(16001, "Missing"), "no template"},
      {EventWith("\x63"), "no known kind"},
      {valid.substr(0, valid.size() - 2), "too early"},
      {valid + "x", "after its end"},
      {"", "too early"},
      {"\xff", "no request"},
      {WireWriter(Request::JoinRoom).Text("A").Bytes(), "no request"},
      {WireWriter(Request::SetRoomProperties).Properties({{"a", std::string(9000, 'x')}}).Bytes(),
       "too large"},
  };
  // The order of the rows matters: the intruder in the first row is participant 2, in the second
  // 3, and so on to 14001, 15001 and 16001. A row put in between shifts the ids of those after it.
  for (const auto& [message, why] : cases) {
    SCOPED_TRACE(why);
    const std::unique_ptr<RoomLine> line = Intruder();
    Forget();
    line->Send(message, false);
    // A faultless event behind the bad message. Anna must not hear it, since nothing more is read
    // from a line that is dropped.
    line->Send(valid, false);
    Run(0.04);
    EXPECT_THAT(std::exchange(serverLog, {}), ElementsAre(HasSubstr(why)));
    // Intruders enter without a name, so the note starts with a blank.
    EXPECT_THAT(anna.Heard(), ElementsAre(" left"));
    std::vector<std::string> messages;
    EXPECT_FALSE(line->Receive(messages));
  }
  EXPECT_EQ(anna.rooms.CurrentRoom()->properties->Count(), 0);
}

TEST_F(Rooms, WhoFillsTheRoomsPropertiesGetsNobodyDropped) {
  Member& anna = InRoom("Anna");
  const std::unique_ptr<RoomLine> line = Intruder();
  // Together with its key this fills the properties so far that no second one fits in.
  const std::string filling(protocol::largestProperties - 8, 'x');
  line->Send(WireWriter(Request::SetRoomProperties).Properties({{"a", filling}}).Bytes(), false);
  Settle();
  Forget();

  anna.rooms.SetRoomProperties({{"team0", 1}});
  Settle();
  // Her change is refused, but she stays connected and master, for it wasn't she who filled the
  // room.
  EXPECT_THAT(anna.Heard(), IsEmpty());
  ASSERT_TRUE(anna.rooms.IsMaster());
  EXPECT_FALSE(anna.rooms.CurrentRoom()->properties->Contains("team0"));
  EXPECT_THAT(std::exchange(serverLog, {}), ElementsAre(HasSubstr("is refused")));
}

TEST_F(Rooms, AnyFiniteRotationOfAPeerArrivesAsATurn) {
  Member& anna = InRoom("Anna");
  const std::unique_ptr<RoomLine> intruder = Intruder();
  int32_t viewId = 2000;
  // Zero has no direction at all, and the square of 3e38 is beyond a float, so plain division by
  // the length would fail for both.
  for (const float size : {0.0f, 3.0f, 3e38f}) {
    WireWriter request(Request::Instantiate);
    request.Int(++viewId).Text("Beacon").Vector({}).Rotation({size, 0, 0, size}).Values({});
    intruder->Send(request.Bytes(), false);
    Settle();
    const Quaternion rotation = anna.BeaconOf(viewId)->transform->LocalRotation();
    EXPECT_NEAR(rotation.Dot(rotation), 1, 1e-5f) << size;
  }
}

TEST_F(Rooms, OnlyTemplatesWithAViewAreMade) {
  Member& anna = InRoom("Anna");
  Member& bob = InRoom("Bob");
  Forget();
  // A view on a child alone, no template at all, and a path that leads upwards: the client refuses
  // them before anything is sent.
  for (const char* path : {"Plain", "Missing", "common:../Beacon"})
    EXPECT_EQ(bob.rooms.Instantiate(path, {}, {}, {}, false), nullptr);
  EXPECT_NE(bob.rooms.Instantiate("Tall", {}, {}, {7}, false), nullptr);
  Settle();
  // The refused attempts used up no number, so this is Bob's first view.
  EXPECT_THAT(anna.Heard(), ElementsAre("2001 of Bob with 7"));

  // Claims "Plain" in addition to what the others have. Anna doesn't even hear that he entered, so
  // his request comes from outside the room and is answered with the drop.
  const std::unique_ptr<RoomLine> liar = Intruder({"Beacon", "Plain", "Tall"});
  liar->Send(Making(3001, "Plain"), false);
  Settle();
  EXPECT_THAT(anna.Heard(), IsEmpty());
  EXPECT_THAT(std::exchange(serverLog, {}), ElementsAre(HasSubstr("outside a room")));
}

TEST_F(Rooms, ABodyThatHasGoneWildDoesNotCostItsPlayerTheMatch) {
  Member& anna = InRoom("Anna");
  Member& bob = InRoom("Bob");
  Beacon* own = bob.Make(0);
  {
    ExpectedError error("not finite");
    own->factor = NAN;
    // Just long enough for one sample, which is refused at its sender with one error.
    Run(0.1);
  }
  own->factor = 1;
  Run(0.2);
  // Samples of the time afterwards have arrived, and none but the sound zeros of an object that
  // hasn't moved.
  EXPECT_THAT(anna.BeaconOf(2001)->received, testing::AllOf(testing::Not(IsEmpty()), testing::Each(0)));
}

// Whatever the server hands on, the others must be able to read: else one client could end their match.
TEST_F(Rooms, GarbledRequestsNeverHarmTheOthers) {
  Member& anna = InRoom("Anna");
  Ref<Dictionary> map = New<Dictionary>();
  map->Set("list", std::vector<std::string>{"a"});
  const Params values{1, "two", Vector3{3}, std::vector<int32_t>{4}, map};
  Random random(1);
  // The number is that of the intruder: Anna is 1 and each round brings the next, so that the view
  // asked for below is his own and only the changed byte can be wrong.
  for (int32_t number = 2; number < RunLength(300, 100'000); number++) {
    const std::string requests[] = {
        WireWriter(Request::RaiseEvent).Flag(false).Byte(1).Values(values).Bytes(),
        WireWriter(Request::Introduce).Text("Eve").Properties(*map).Bytes(),
        WireWriter(Request::SetRoomProperties).Properties(*map).Bytes(),
        Making(number * protocol::viewsPerOwner + 1, "Beacon"),
    };
    const std::unique_ptr<RoomLine> line = Intruder();
    std::string message = requests[random.Int(0, std::size(requests))];
    // One byte becomes a number from 0 to 13, small enough to pass often for a kind, a length or a
    // count.
    message[random.Int(0, static_cast<int32_t>(message.size()))] = static_cast<char>(random.Int(0, 14));
    line->Send(message, false);
    Run(frame);
    Forget();
    // Had she been unable to read something the server passed on, her connection would have ended
    // and she would be master no longer.
    ASSERT_TRUE(anna.rooms.IsMaster());
  }
}

}  // namespace
}  // namespace engine::test
