#pragma once

#include <cstddef>
#include <cstdint>

#include "engine/objects/Enum.h"

// What clients and the room server tell each other. Each message begins with one of the codes below, and goes
// on with what stands behind it. Wire.h says how that is written.
namespace engine::protocol {

// Programs that speak another one never see each other's server.
inline constexpr int32_t version = 2;

// From a client.
enum class Request : uint8_t {
  ListRegions,
  Ping,
  Enter,              // region, application id, version, username, token, paths of its templates with a view
  Introduce,          // nickname, properties
  JoinLobby,          //
  CreateRoom,         // name, places, open, visible, properties, the keys that the lobby shows
  JoinRoom,           // name
  SetOpen,            // flag
  SetVisible,         // flag
  SetRoomProperties,  // properties
  RaiseEvent,         // to its sender too, code, values
  Instantiate,        // view id, path, position, rotation, values
  Sample,             // view id, values
  Leave,
};

// From the server. A "participant" is a number, a checked id, a nickname and properties; a "description" is a
// room's name, places, open, visible and properties.
enum class Notice : uint8_t {
  Regions,         // their codes
  Pong,            // region
  Welcome,         //
  Dropped,         // cause
  Counts,          // online, in rooms
  JoinedLobby,     //
  RoomList,        // count, descriptions
  CreationFailed,  // why
  JoinFailed,      // why
  Joined,          // was created, description, own number, master's number, count, participants
  Entered,         // participant
  Introduced,      // participant
  Left,            // number, master's number
  RoomChanged,     // description
  Event,           // sender's number, code, values
  Instantiated,    // maker's number, then as requested
  Sample,          // as requested
};

// Bounds on what a client may send.
inline constexpr size_t longestRequest = 32 * 1024;
inline constexpr size_t largestProperties = 8 * 1024;  // all of one room or participant, in bytes
inline constexpr size_t longestName = 256;
inline constexpr size_t mostValues = 1024;  // in one payload, list or map
inline constexpr int32_t deepestMap = 8;
inline constexpr size_t largestObjects = 256 * 1024;  // the makings of all of one owner, in bytes
inline constexpr size_t largestListing = 1024;        // the properties of one room that a lobby shows

// Bounds on how much. The master of a full match with bots needs less than a tenth of each. A request counts
// with its own length or with all that it makes the server send, whichever is more: what goes to five clients
// counts five times. Each message has the overhead.
inline constexpr size_t messageOverhead = 128;
inline constexpr double bytesPerSecond = 512 * 1024;  // of all connections of one account together
inline constexpr double bytesAtOnce = 1024 * 1024;
inline constexpr size_t longestBacklog = 4 * 1024 * 1024;  // what may wait for one client, in bytes
inline constexpr size_t mostConnections = 10;              // of one account
inline constexpr double secondsToEnter = 5;

// A view id is its owner's number times this, plus a serial number from 1. The room itself has the number 0.
inline constexpr int32_t viewsPerOwner = 1000;
// Of a participant: it must leave space for his view ids.
inline constexpr int32_t highestNumber = INT32_MAX / viewsPerOwner - 2;

}  // namespace engine::protocol

namespace engine {

// Why a client is no longer connected. Players see these names.
ENGINE_ENUM(DisconnectCause, uint8_t, OwnRequest, ServerUnreachable, ConnectionLost, AuthenticationFailed,
            InvalidMessage, JoinedElsewhere)

}  // namespace engine
