#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "Compare.h"
#include "engine/content/Resources.h"
#include "engine/outside/rooms/EnetCarrier.h"
#include "engine/outside/rooms/EnetLine.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/outside/rooms/Wire.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"

namespace engine {
namespace {

// Calls the function again and again in a process of its own, for as long as it exists.
class OtherProgram {
 public:
  explicit OtherProgram(const std::function<void()>& serve) : process_(fork()) {
    while (process_ == 0) serve();
  }
  ~OtherProgram() {
    if (process_ > 0 && kill(process_, SIGKILL) == 0) waitpid(process_, nullptr, 0);
  }

 private:
  pid_t process_;
};

// Goes into the room "A", and counts the events there.
class Guest : public Object, public virtual RoomListener {
 public:
  RoomService& rooms = Client::Current().Of<RoomService>();
  int32_t events = 0;

  void Join(uint16_t port) {
    rooms.listener = this;
    rooms.dial = [port] { return EnetLine::Open([port] { return enet::OnThisMachine(port); }); };
    rooms.Connect();
    while (!rooms.CurrentRoom()) {
      rooms.Receive();
      rooms.Send();
    }
  }
  void OnRegionListReceived(const std::vector<std::string>& regions) override {
    rooms.ConnectToRegion(regions[0]);
  }
  void OnConnectedToMaster() override { rooms.JoinLobby(); }
  void OnJoinedLobby() override { rooms.JoinRoom("A"); }
  void OnJoinRoomFailed(const std::string&) override { rooms.CreateRoom({.name = "A", .places = 2}, {}); }
  void OnEvent(uint8_t, const Params& content, Participant*) override { events += content.Get<int32_t>(); }
};

// Hands each packet to its other peer.
void Relay(ENetHost* host) {
  ENetEvent event;
  if (enet_host_service(host, &event, 100) <= 0 || event.type != ENET_EVENT_TYPE_RECEIVE) return;
  enet_peer_send(&host->peers[event.peer == host->peers], 0, event.packet);
  enet_host_flush(host);
}

enet::Host CallRelay(const ENetAddress& address) {
  enet::Host host = enet::Open(1);
  enet_host_connect(host.get(), &address, 1, 0);
  ENetEvent event;
  while (enet_host_service(host.get(), &event, 100) <= 0) continue;
  enet_host_flush(host.get());
  return host;
}

// From one client through the server's program to another client.
void EventBetweenPrograms(benchmark::State& state) {
  constexpr int32_t calls = 200;
  const Params values{1, 2001, 12.5f, true, "ability.survivor.sprint"};
  const std::string bytes =
      WireWriter(protocol::Request::RaiseEvent).Flag(false).Byte(24).Values(values).Bytes();

  EnetCarrier carrier;
  const enet::Host relay = enet::Open(2);
  const OtherProgram server([&] { carrier.Serve(std::chrono::milliseconds(100)); });
  const OtherProgram bareServer([&] { Relay(relay.get()); });

  const enet::Host from = CallRelay(relay->address), to = CallRelay(relay->address);
  Client one;
  const Ref<Guest> sender = New<Guest>();
  sender->Join(carrier.Port());
  Client other;
  const Ref<Guest> receiver = New<Guest>();
  receiver->Join(carrier.Port());

  Compare(
      state, calls,
      [&] {
        for (int32_t i = 0; i < calls; i++) {
          {
            // What arrives for a client must be made while it is the current one.
            const Client::Scope scope(one);
            sender->rooms.Receive();
            sender->rooms.RaiseEvent(24, values, false);
            sender->rooms.Send();
          }
          for (receiver->events = 0; receiver->events == 0;) receiver->rooms.Receive();
        }
      },
      [&] {
        for (int32_t i = 0; i < calls; i++) {
          ENetEvent event;
          enet_host_service(from.get(), &event, 0);
          enet_peer_send(from->peers, 0,
                         enet_packet_create(bytes.data(), bytes.size(), ENET_PACKET_FLAG_RELIABLE));
          enet_host_flush(from.get());
          while (enet_host_service(to.get(), &event, 0) <= 0) continue;
          enet_packet_destroy(event.packet);
        }
      });
}
COMPARISON(EventBetweenPrograms)->Name("Rooms/EventWithFiveValues");

// Both clients have the services of the framework; the twin is in no room.
void FrameInAQuietRoom(benchmark::State& state) {
  constexpr int32_t frames = 1000;
  EnetCarrier carrier;
  const OtherProgram server([&] { carrier.Serve(std::chrono::milliseconds(100)); });
  Client outside;
  Instantiate(Resources::Load<SceneObject>("System/Services"));
  Client inside;
  Instantiate(Resources::Load<SceneObject>("System/Services"));
  const Ref<Guest> guest = New<Guest>();
  guest->Join(carrier.Port());
  sleep(1);  // until it is quiet
  const auto run = [](Client& client) {
    for (int32_t i = 0; i < frames; i++) client.Frame(1 / 60.0);
  };
  Compare(
      state, frames, [&] { run(inside); }, [&] { run(outside); });
}
COMPARISON(FrameInAQuietRoom)->Name("Rooms/FrameInAQuietRoom");

}  // namespace
}  // namespace engine
