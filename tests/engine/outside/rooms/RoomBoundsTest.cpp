// What a hostile peer can make the room server hold, and what a senseless server can do to a client.

#include "engine/outside/rooms/EnetCarrier.h"
#include "engine/outside/rooms/Wire.h"
#include "tests/engine/outside/rooms/Member.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Network.h"
#include "tests/support/RunLength.h"

namespace engine::test {
namespace {

using protocol::Request;
using testing::HasSubstr;

// The fourth text is the name that the server's check gets, the fifth its token. The list names
// the templates this client claims to have.
std::string EnterAs(const std::string& username) {
  return WireWriter(Request::Enter)
      .Text("local")
      .Text("")
      .Text("")
      .Text(username)
      .Text("")
      .Texts({"Beacon", "Tall"})
      .Bytes();
}

// The size is that of the text alone; the message is a little longer. With toSender the server
// also has to send it back to where it came from.
std::string EventOfSize(size_t bytes, bool toSender = true) {
  return WireWriter(Request::RaiseEvent).Flag(toSender).Byte(1).Values({std::string(bytes, 'x')}).Bytes();
}

// The 8000 bytes are named in the list at the end too, which offers them to the lobby. The same
// property with 9000 bytes would be refused as too large.
std::string LargeRoom(const std::string& name) {
  WireWriter request(Request::CreateRoom);
  return request.Text(name)
      .Byte(5)
      .Flag(true)
      .Flag(true)
      .Properties({{"a", std::string(8000, 'x')}})
      .Texts({"a"})
      .Bytes();
}

// Takes the name as the identity whatever the token, so connections with the same name belong to
// one account.
std::optional<std::string> AnybodyByName(const std::string&, const std::string& username,
                                         const std::string&) {
  return username;
}

class RoomBounds : public testing::Test, public Network<Member> {
 protected:
  using Network::Run;

  // Anna is in the room "A".
  RoomBounds() {
    // Must be in place before Anna connects. The time after that brings her to the lobby, without
    // which she couldn't make the room.
    carrier.server.check = AnybodyByName;
    anna.rooms.credentials = {"anna", ""};
    anna.rooms.Connect();
    Run(0.1);
    anna.rooms.CreateRoom({.name = "A", .places = 5}, {});
    Run(0.1);
  }
  // One name for each call, so what the server counts by account is shared by all her connections.
  std::unique_ptr<RoomLine> Eve(const std::string& request) { return Guest("eve", request); }
  // Sends both messages without waiting for an answer. They are dealt with when the carrier is
  // next run, not within this call.
  std::unique_ptr<RoomLine> Guest(const std::string& name, const std::string& request) {
    std::unique_ptr<RoomLine> line = carrier.Dial();
    line->Send(EnterAs(name), false);
    line->Send(request, false);
    return line;
  }
  // Also takes whatever is waiting on the line and throws it away.
  static bool IsOpen(RoomLine& line) {
    std::vector<std::string> messages;
    return line.Receive(messages);
  }

  Member& anna = Add("Anna");
  const std::string joinAnna = WireWriter(Request::JoinRoom).Text("A").Bytes();
};

TEST_F(RoomBounds, TwiceTheTrafficOfAMasterPassesInAFullRoom) {
  std::vector<std::unique_ptr<RoomLine>> others;
  // Anna, these three and Eve fill the five places, so each event below goes out five times, its
  // sender included.
  for (const char* name : {"bob", "cleo", "dan"}) others.push_back(Guest(name, joinAnna));
  const std::unique_ptr<RoomLine> line = Eve(joinAnna);
  // A master with ten bots sends some 200 messages of 100 bytes in a second.
  for (int32_t step = 0; step < 200; step++) {
    // Eight in each step make 1600 messages in all, or 40 deliveries a step.
    for (int32_t i = 0; i < 8; i++) line->Send(EventOfSize(100), false);
    carrier.Step(frame);
    ASSERT_TRUE(IsOpen(*line));
  }
}

TEST_F(RoomBounds, AMessageCountsAsOftenAsItIsSent) {
  std::vector<std::unique_ptr<RoomLine>> crowd;
  const std::string makeRoom =
      WireWriter(Request::CreateRoom).Text("B").Byte(20).Flag(true).Flag(true).Count(0).Count(0).Bytes();
  // The first one makes the room and must come first; the other fourteen join it.
  for (int32_t i = 0; i < 15; i++)
    crowd.push_back(
        Guest("account" + std::to_string(i), i ? WireWriter(Request::JoinRoom).Text("B").Bytes() : makeRoom));
  Run(frame);
  for (const auto& line : crowd) {
    // Fifteen members with 30 events of 30,000 bytes hand in 13.5 million bytes. Sent to all
    // fifteen, that would be more than 200 million.
    for (int32_t i = 0; i < 30; i++) line->Send(EventOfSize(30'000), false);
  }
  Run(frame);
  size_t sent = 0;
  for (const auto& line : crowd) {
    std::vector<std::string> messages;
    line->Receive(messages);
    for (const std::string& message : messages) sent += message.size();
  }
  // The lower bound shows that the server did pass events on, the upper one that it sent less than
  // one bytesAtOnce for each of the fifteen.
  EXPECT_GT(sent, 5 * protocol::bytesAtOnce);
  EXPECT_LT(sent, 15 * protocol::bytesAtOnce);
}

TEST_F(RoomBounds, WhoSendsOrCausesTooMuchIsDroppedAloneAndGainsNothingByComingBack) {
  // Makes the room's properties large before the flood begins.
  const std::string fill =
      WireWriter(Request::SetRoomProperties).Properties({{"a", std::string(8000, 'x')}}).Bytes();
  // The first kind is dear by its own size, 200 times 30,000 bytes. The second has a few bytes and
  // is dear only by what the server sends out because of it.
  for (const std::string& message : {EventOfSize(30'000), WireWriter(Request::SetOpen).Flag(true).Bytes()}) {
    // Eve's account is the same for both kinds, so time passes before each to let it recover.
    Run(3);
    size_t heard = 0;
    // Five connections in a row under one name: were the count to start afresh with each, she
    // would gain by coming back.
    for (int32_t connection = 0; connection < 5; connection++) {
      const std::unique_ptr<RoomLine> line = Eve(joinAnna);
      line->Send(fill, false);
      for (int32_t i = 0; i < 200; i++) line->Send(message, false);
      Run(frame);
      EXPECT_FALSE(IsOpen(*line));
      heard += anna.Heard().size();
    }
    // Of a thousand messages sent in five connections, fewer than 160 notes may reach Anna, and
    // these include Eve's comings and goings.
    EXPECT_LT(heard, 160u);
    // Taken out of the log, so that the second kind of message is judged by its own lines.
    EXPECT_THAT(std::exchange(serverLog, {}), testing::Each(HasSubstr("too much")));
    EXPECT_TRUE(anna.rooms.IsMaster());
  }
}

TEST_F(RoomBounds, ObjectsConnectionsAndTheTimeToEnterAreBounded) {
  const std::unique_ptr<RoomLine> maker = Eve(joinAnna);
  // Eve is participant 2, so 2001 to 2011 are hers to give. Eleven objects with 30,000 bytes each
  // are more than the server keeps for one client.
  for (int32_t viewId = 2001; viewId < 2012; viewId++) {
    WireWriter request(Request::Instantiate);
    maker->Send(
        request.Int(viewId).Text("Beacon").Vector({}).Rotation({}).Values({std::string(30'000, 'x')}).Bytes(),
        false);
  }
  // Connects but sends nothing, not even the request to enter.
  const std::unique_ptr<RoomLine> stranger = carrier.Dial();
  Run(frame);
  EXPECT_FALSE(IsOpen(*maker));

  std::vector<std::unique_ptr<RoomLine>> lines;
  // Fifteen connections of one account, each with a room of its own, so none takes another's place
  // in a room.
  for (int32_t i = 0; i < 15; i++) lines.push_back(Eve(LargeRoom(std::to_string(i))));
  // Half a second short of the limit the stranger is still there; the further second below takes
  // him past it.
  Run(protocol::secondsToEnter - 0.5);
  EXPECT_EQ(std::ranges::count_if(lines, [](const auto& line) { return IsOpen(*line); }),
            protocol::mostConnections);
  EXPECT_TRUE(IsOpen(*stranger));
  Run(1);
  EXPECT_FALSE(IsOpen(*stranger));
  EXPECT_TRUE(anna.rooms.IsMaster());
}

// A carrier and bare connections to it, served in turn.
class RoomPlaces : public testing::Test {
 protected:
  // Null once the host has no peer left to give, which the crowd test uses to fill a host.
  ENetPeer* Call(ENetHost* host) {
    const ENetAddress address = enet::OnThisMachine(carrier.Port());
    return enet_host_connect(host, &address, 1, 0);
  }
  // False when that takes far too long.
  bool ServeUntil(const std::vector<ENetHost*>& hosts, const std::function<bool()>& condition) {
    for (const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60); !condition();) {
      if (std::chrono::steady_clock::now() > end) return false;
      // Carrier and hosts share this thread, so neither side makes progress unless it is served
      // here. A host left out of the list stays silent.
      carrier.Serve(std::chrono::milliseconds(1));
      for (ENetHost* host : hosts) {
        // A received packet belongs to the caller and has to be destroyed. Events without one
        // carry null, which ENet accepts.
        for (ENetEvent event; enet_host_service(host, &event, 0) > 0;) enet_packet_destroy(event.packet);
      }
    }
    return true;
  }
  ENetPeer* Enter(ENetHost* host, const std::string& request) {
    ENetPeer* peer = Call(host);
    // ENet takes packets only for a connected peer. The two messages are merely queued afterwards,
    // so the caller must serve on before they have an effect.
    EXPECT_TRUE(ServeUntil({host}, [&] { return peer->state == ENET_PEER_STATE_CONNECTED; }));
    enet::Send(peer, EnterAs(""), false);
    enet::Send(peer, request, false);
    return peer;
  }

  EnetCarrier carrier;
};

TEST_F(RoomPlaces, ACrowdThatNeverEntersLeavesPlacesFree) {
  std::vector<enet::Host> crowd;
  for (int32_t socket = 0; socket < 34; socket++) {
    // Each host asks for twenty connections, until its peers are used up, but it gets no more than
    // sixteen.
    ENetHost* host = crowd.emplace_back(enet::Open(20)).get();
    while (Call(host)) continue;
    ASSERT_TRUE(ServeUntil({host}, [&] { return host->connectedPeers >= 16; })) << socket;
  }
  // 34 hosts with 16 connections each would be 544, so earlier ones that haven't entered must have
  // lost their places.
  EXPECT_LE(carrier.server.PeerCount(), 480u);
  EXPECT_LE(crowd.back()->connectedPeers, 16u);
}

TEST_F(RoomPlaces, WhoTakesNothingOfWhatIsSentToHimIsCutOff) {
  const enet::Host deaf = enet::Open(1), loud = enet::Open(8);
  Enter(deaf.get(),
        WireWriter(Request::CreateRoom).Text("A").Byte(9).Flag(true).Flag(true).Count(0).Count(0).Bytes());
  ASSERT_TRUE(ServeUntil({deaf.get()}, [&] { return carrier.server.HasEntered(1); }));
  // One after another, each within his allowance.
  for (int32_t i = 0; carrier.server.HasEntered(1); i++) {
    // The loud host has eight peers, so the server must give up within eight rounds.
    ASSERT_LT(i, 8);
    ENetPeer* peer = Enter(loud.get(), WireWriter(Request::JoinRoom).Text("A").Bytes());
    ASSERT_TRUE(ServeUntil({loud.get()}, [&] { return carrier.server.PeerCount() == 2; }));
    // 30 times 30,000 bytes, not sent back to the sender, pile up for the deaf one alone: 900,000
    // bytes in a round.
    for (int32_t event = 0; event < 30; event++) enet::Send(peer, EventOfSize(30'000, false), false);
    enet::Send(peer, WireWriter(Request::Leave).Bytes(), false);
    ASSERT_TRUE(ServeUntil({loud.get()}, [&] { return carrier.server.PeerCount() < 2; }));
  }
}

TEST_F(RoomPlaces, ASleepOrACorrectedClockEndsNoConnection) {
  const enet::Host host = enet::Open(1);
  ENetPeer* peer = Enter(
      host.get(),
      WireWriter(Request::CreateRoom).Text("A").Byte(9).Flag(true).Flag(true).Count(0).Count(0).Bytes());
  ASSERT_TRUE(ServeUntil({host.get()}, [&] { return carrier.server.HasEntered(1); }));
  // A minute forward and then back again, in milliseconds, which leaves the clock where it would
  // have been.
  for (const int32_t jump : {60'000, -60'000}) {
    enet::Send(peer, EventOfSize(100), false);
    enet_host_flush(host.get());
    // Its answer is under way when the clock jumps.
    carrier.Serve(std::chrono::milliseconds(1));
    enet_time_set(enet_time_get() + jump);
    int32_t rounds = 0;
    // The condition only counts, which gives both sides twenty rounds to exchange messages under
    // the changed clock.
    ServeUntil({host.get()}, [&] { return ++rounds > 20; });
    EXPECT_EQ(peer->state, ENET_PEER_STATE_CONNECTED) << jump;
    EXPECT_TRUE(carrier.server.HasEntered(1)) << jump;
  }
}

// Changes, repeats, loses and swaps what the server says.
class GarblingLine : public RoomLine {
 public:
  // Random numbers and remembered messages are held by reference, so they outlive a single
  // connection: a message from an earlier one can turn up again in a later one.
  GarblingLine(std::unique_ptr<RoomLine> line, Random& random, std::vector<std::string>& everSaid)
      : line_(std::move(line)), random_(random), everSaid_(everSaid) {}

  void Send(std::string_view message, bool isSample) override { line_->Send(message, isSample); }
  void Flush() override {}
  bool Receive(std::vector<std::string>& messages) override {
    std::vector<std::string> said;
    const bool goesOn = line_->Receive(said);
    for (std::string& message : said) {
      // Remembered as it was said, before any damage, and no more than 200 of them.
      if (everSaid_.size() < 200) everSaid_.push_back(message);
      const size_t place = Below(message.size());
      const int32_t extremes[] = {INT32_MAX, INT32_MIN, -1, 0, 1, protocol::highestNumber};
      // Four of the thirty outcomes do something; in the other 26 the message passes unchanged, so
      // that a connection often gets far enough to matter.
      switch (Below(30)) {
        case 0:
          // Small numbers are more likely than arbitrary bytes to be taken for something valid.
          message[place] = static_cast<char>(Below(20));
          break;
        case 1:
          // Near the end fewer than four bytes are left to replace, so the message may grow.
          message.replace(place, sizeof(int32_t),
                          WireWriter().Int(extremes[Below(std::size(extremes))]).Bytes());
          break;
        case 2:
          // The old message is put in front, and the present one still follows.
          messages.push_back(everSaid_[Below(everSaid_.size())]);
          break;
        case 3:
          // Leads on to the next message, so this one is lost.
          continue;
      }
      messages.push_back(message);
    }
    return goesOn;
  }

 private:
  // The count itself is left out, so the result can serve as an index.
  size_t Below(size_t count) { return random_.Int(0, static_cast<int32_t>(count)); }

  const std::unique_ptr<RoomLine> line_;
  Random& random_;
  std::vector<std::string>& everSaid_;
};

TEST_F(RoomBounds, ASenselessAnswerEndsTheConnectionAndNothingElse) {
  ExpectedError errors("The room server can't be understood", ExpectedError::anyNumber);
  // One object of her own and one of the room, so that Bob is told of both kinds when he joins.
  anna.Make(1);
  anna.Make(2, true);
  Member& bob = Add("Bob");
  Random random(1);
  std::vector<std::string> everSaid;
  bob.rooms.dial = [&] { return std::make_unique<GarblingLine>(carrier.Dial(), random, everSaid); };
  int32_t senseless = 0, played = 0;
  for (int32_t connection = 0; connection < RunLength(150, 5000); connection++) {
    bob.rooms.Connect();
    Run(0.08);
    bob.rooms.JoinRoom("A");
    Run(0.04);
    // Make returns an object only where Bob did get into the room, so this counts the connections
    // that came so far.
    played += bob.Make(3) != nullptr;
    bob.rooms.RaiseEvent(1, {4}, true);
    bob.rooms.SetRoomOpen(true);
    Run(0.1);
    bob.Disconnect();
    Run(frame);
    senseless += static_cast<int32_t>(std::ranges::count(bob.Heard(), "disconnected InvalidMessage"));
    ASSERT_TRUE(anna.rooms.IsMaster());
  }
  // Both counts guard the test itself: with too little damage no answer would be senseless, with
  // too much nobody would ever play.
  EXPECT_GT(senseless, 20);
  EXPECT_GT(played, 20);
}

}  // namespace
}  // namespace engine::test
