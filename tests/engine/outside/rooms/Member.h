/*
 * Gives the room tests a client that finds its own way to the lobby and writes down what it hears.
 * Member joins a temporary folder with templates to a Client and makes an Ear the listener of its
 * RoomService. Ear answers the early callbacks with the next request and turns the later ones into
 * lines, which Heard hands out and empties. Beacon is the component on the objects that are made:
 * it sends its x and records what arrives, so tests can compare both ends.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/objects/Text.h"
#include "engine/outside/rooms/NetworkView.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/scene/Client.h"
#include "tests/support/TemporaryFolder.h"

namespace engine::test {

// Streams its object's place, and notes what it knew when it was created.
class Beacon : public Component, public virtual Streamed {
 public:
  // For instance "1001 of Anna with 5": view, owner and first number of the data. It shows that
  // these were set before the component was created.
  std::string atCreation;
  std::vector<float> received;
  // Multiplies what is sent but not the position itself, so NAN spoils the samples while the
  // object stays sound.
  float factor = 1;

  void WriteStream(Params& sample) override { sample = {transform->Position().x * factor}; }
  void ReadStream(const Params& sample) override { received.push_back(sample.Get<float>()); }

 protected:
  void WhenCreated() override {
    // Needs a NetworkView on the same object, as the template "Beacon" has it.
    const auto* view = object->Get<NetworkView>();
    atCreation = Text::Format("{0} of {1} with {2}", view->ViewId(), view->Owner()->nickname,
                              view->InstantiationData().Get<int32_t>());
  }
};

// Goes as far as the lobby by itself, and notes the rest.
class Ear : public Object, public virtual RoomListener {
 public:
  std::string name;
  std::vector<std::string> heard;
  std::vector<RoomDescription> list;
  // Counts empty and unchanged lists too, so a test can tell that the lobby has been reached when
  // there are no rooms.
  int32_t lists = 0;
  Params content;  // of the last event
  // Runs after each note with the line already stored, and may itself disconnect or connect.
  std::function<void()> afterNote;

  // The first link of a chain: region, introduction, lobby, list of rooms. It takes the first
  // region, so the list must not be empty.
  void OnRegionListReceived(const std::vector<std::string>& regions) override {
    Rooms().ConnectToRegion(regions[0]);
  }
  void OnConnected() override { Rooms().Introduce(name, {}); }
  void OnConnectedToMaster() override { Rooms().JoinLobby(); }
  void OnDisconnected(DisconnectCause cause) override { Note("disconnected " + ToText(cause)); }
  void OnRoomListUpdate(const std::vector<RoomDescription>& rooms) override {
    list = rooms;
    lists++;
  }
  void OnJoinedRoom() override { Note("joined"); }
  void OnCreateRoomFailed(const std::string& message) override { Note(message); }
  void OnJoinRoomFailed(const std::string& message) override { Note(message); }
  void OnPlayerEnteredRoom(Participant* player) override { Note(player->nickname + " entered"); }
  void OnMasterClientSwitched(Participant* master) override { Note(master->nickname + " is master"); }
  void OnPlayerLeftRoom(Participant* player) override { Note(player->nickname + " left"); }
  void OnRoomPropertiesUpdate() override { Note("changed"); }
  void OnEvent(uint8_t code, const Params& values, Participant* sender) override {
    // Stored before the note, so that afterNote finds the values of this event. An event without a
    // number is noted with 0, as in "Anna: 7 0".
    content = values;
    Note(Text::Format("{0}: {1} {2}", sender->nickname, int32_t{code}, values.Get<int32_t>()));
  }
  void OnInstantiated(NetworkView* view, Participant*) override {
    Note(view->object->Get<Beacon>()->atCreation);
  }

 private:
  // Looks up the service of the current client and not of a stored one, so the callbacks must run
  // while their own client is current.
  static RoomService& Rooms() { return Client::Current().Of<RoomService>(); }
  void Note(std::string line) {
    heard.push_back(std::move(line));
    if (afterNote) afterNote();
  }
};

// A bare client with the templates "Beacon", "Tall", which builds on that, and "Plain", whose root has no
// view.
class Member : private TemporaryFolder, public Client {
 public:
  Ref<Ear> ear = New<Ear>();
  RoomService& rooms = Of<RoomService>();

  // The folder is the first base because its path goes into the Client's constructor; it is also
  // removed after the client has ended.
  explicit Member(const std::string& name) : Client({.overlays = {Path()}}) {
    Write("Beacon.json", R"({"Beacon": {}, "NetworkView": {}})");
    Write("Tall.json", R"({"template": "Beacon"})");
    Write("Plain.json", R"({"children": {"Below": {"template": "Beacon"}}})");
    ear->name = name;
    rooms.listener = ear;
  }

  // What it has heard since the last call.
  std::vector<std::string> Heard() { return std::exchange(ear->heard, {}); }
  // Null when the service refuses, for instance when someone who isn't the master asks for an
  // object of the room. The Scope chooses this client, as tests keep several alive.
  Beacon* Make(int32_t data, bool forRoom = false) {
    Scope scope(*this);
    SceneObject* made = rooms.Instantiate("Beacon", {}, Quaternion::Identity(), {data}, forRoom);
    return made ? made->Get<Beacon>() : nullptr;
  }
  void Disconnect() {
    Scope scope(*this);
    rooms.Disconnect();
  }
  // Null until the view has arrived, so a test can ask again and again while it waits.
  Beacon* BeaconOf(int32_t viewId) {
    NetworkView* view = rooms.FindView(viewId);
    return view ? view->object->Get<Beacon>() : nullptr;
  }
};

}  // namespace engine::test
