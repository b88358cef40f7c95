/*
 * Carries the calls of a client to the backend of a remote server. Join connects a RemoteBackend
 * to the client's backend line and lets the rooms dial the same server. Ask numbers a call, posts
 * it and repeats it while that may help, then returns the result or raises a Refusal or a Failure.
 * HurryUp sets a deadline, in an atomic, that Ask looks at both during a request and between
 * attempts.
 */
#include "engine/outside/hosting/RemoteBackend.h"

#include <arpa/inet.h>

#include <thread>

#include "engine/files/Crypto.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/store/Calls.h"
#include "engine/outside/hosting/HttpsServer.h"
#include "engine/outside/rooms/EnetLine.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

using namespace std::chrono_literals;

constexpr auto timeBetweenAttempts = 250ms;
constexpr auto patience = 3s;          // with a server that can't be reached, since it may be starting
constexpr auto patienceAtTheEnd = 3s;  // for all calls that are still waiting
constexpr size_t longestRefusal = 200;

std::string TextFor(Mishap mishap, const std::string& cause) {
  switch (mishap) {
    case Mishap::ServerIsAnother:
      return "Another server answers at this address: its key is not the expected one";
    case Mishap::ServerOfOtherVersion:
      return "The server has another version, or another game";
    case Mishap::BackendFailed:
      return "The server has failed";
    default:
      return "The server can't be reached: " + cause;
  }
}

}  // namespace

RemoteBackend::RemoteBackend(const ServerAddress& server, std::string userKey)
    : server_(server),
      userKey_(std::move(userKey)),
      client_(Crypto::ToHex(Crypto::RandomBytes(16))),
      https_(server) {}

void RemoteBackend::Join(Client& client, const ServerAddress& server, std::string userKey) {
  const Client::Scope scope(client);
  const auto remote = std::make_shared<RemoteBackend>(server, std::move(userKey));
  client.Of<Backend>().line.Connect(remote);
  RoomService& rooms = client.Of<RoomService>();
  // The function shares ownership, so the backend lives as long as the rooms can dial. The address
  // is read at each dialling, because it is 0 until Ask has had an answer.
  rooms.hidesToken = true;
  // The ticket has just come from there.
  rooms.dial = [remote] { return EnetLine::OpenTo({remote->PeerAddress(), remote->Port()}); };
}

// Project "arena" with version 3 and protocol 5 gives "/3.5/arena". Ask takes the status `unknown`
// for a server of another version or game.
std::string RemoteBackend::PathFor(const std::string& project, int32_t version) {
  return Text::Format("/{0}.{1}/{2}", version, protocol::version, project);
}

std::string RemoteBackend::Ask(const std::string& request) {
  // Packed once, before the loop: each repetition has the same number, by which the server knows
  // it again. The counter isn't atomic, so only one thread may ask.
  const std::string message = Packer::Pack(client_, ++number_, request);
  if (message.size() > HttpsServer::longestRequest) throw store::Refusal("The call is too long");
  const Clock::time_point start = Clock::now();
  const auto isTooLate = [this] { return Clock::now() > giveUp_.load(); };

  // The pause comes after an attempt, also after `continue`, and not before the first.
  for (;; std::this_thread::sleep_for(timeBetweenAttempts)) {
    HttpsClient::Reply reply = https_.Post(PathFor(server_.project), message, isTooLate);
    Mishap mishap = Mishap::BackendUnreachable;
    if (reply.end == HttpsClient::Reply::Answered) {
      in_addr address{};
      inet_pton(AF_INET, https_.PeerAddress().c_str(), &address);
      peer_ = address.s_addr;
      if (reply.status == HttpsServer::done) return std::move(reply.body);
      if (reply.status == HttpsServer::refused) throw store::Refusal(Text::Left(reply.body, longestRefusal));
      // This has no limit of its own: the call is repeated until it gets another answer or HurryUp
      // is called.
      if (reply.status == HttpsServer::tooMany && !IsEnding()) continue;
      mishap = reply.status == HttpsServer::unknown ? Mishap::ServerOfOtherVersion : Mishap::BackendFailed;
    } else if (reply.end == HttpsClient::Reply::WrongKey) {
      mishap = Mishap::ServerIsAnother;
    }
    // Patience counts from the first attempt. A connection refused at once is tried about a dozen
    // times in 3 seconds, but one that has used up the 5 seconds for connecting isn't tried again.
    // Other mishaps end the call at once.
    const bool mayComeBack = mishap == Mishap::BackendUnreachable && Clock::now() - start < patience;
    if (IsEnding() || !mayComeBack) throw Failure(mishap, TextFor(mishap, reply.body));
  }
}

void RemoteBackend::HurryUp() { giveUp_ = Clock::now() + patienceAtTheEnd; }

// The fingerprint goes into the derivation, so the same name has another secret at another server,
// and also at this one if its key changes.
std::string RemoteBackend::SecretOf(const std::string& name) const {
  return Crypto::ToHex(Crypto::DeriveKey(userKey_, server_.fingerprint + " " + name, 1, 20));
}

}  // namespace engine
