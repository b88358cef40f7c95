/*
 * Runs the backend and the rooms of one game in one program: calls come over HTTPS, rooms are
 * served through ENet, and tickets held by the store let players from one to the other. Answer
 * checks the path of a request and runs AnswerOnce within a transaction of the store. There a call
 * is admitted, counted, perhaps answered from an earlier run, and carried out. Whatever stops it
 * is thrown out of the transaction, and Answer turns it into a status.
 */
#include "engine/outside/hosting/GameServer.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/resource.h>

#include <cmath>
#include <stdexcept>

#include "engine/files/FileSystem.h"
#include "engine/outside/backend/store/Answers.h"
#include "engine/outside/backend/store/Calls.h"
#include "engine/outside/hosting/RemoteBackend.h"
#include "engine/outside/rooms/EnetCarrier.h"

namespace engine {

namespace {

// In bytes. A client that comes again and again must not fill the disk.
constexpr size_t longestLog = 1024 * 1024;

// A longer one counts as several.
constexpr double bytesOfOneCall = 32 * 1024;

// Not a Refusal, so that Answer replies with tooMany and gives no reason.
class TooManyCalls : public std::exception {};

double Now() {
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

// An address by which other machines know this one, or else its own.
std::string OutwardAddress() {
  std::string found = "127.0.0.1";
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return found;
  for (const ifaddrs* each = all; each; each = each->ifa_next) {
    // An interface may come without an address, so the pointer is tested first.
    const bool isUsable = each->ifa_addr && each->ifa_addr->sa_family == AF_INET &&
                          (each->ifa_flags & IFF_UP) && !(each->ifa_flags & IFF_LOOPBACK);
    if (!isUsable) continue;
    char text[INET_ADDRSTRLEN] = "";
    inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(each->ifa_addr)->sin_addr, text, sizeof text);
    found = text;
    break;
  }
  freeifaddrs(all);
  return found;
}

// With a new key nobody would find his progress: clients make their sign-ins from the server's.
ServerKey KeyIn(const std::string& folder) {
  const std::string key = folder + "/server.key", store = folder + "/backend.db";
  // The copy counts as a store too, since StoreFile would restore the players from it.
  if (!FileSystem::Exists(key) && (FileSystem::Exists(store) || FileSystem::Exists(store + ".copy"))) {
    throw std::runtime_error(key + " is missing, and without it no player finds his progress in " + store +
                             ". Put the key back from your backup. To begin without any players, move " +
                             store + " and " + store + ".copy to another folder.");
  }
  return ServerKey::Load(key);
}

// Each connection takes one, and a program begins with fewer than it may have.
void AllowAllOpenFiles() {
  // The soft limit goes up to the hard one, the highest that a program without special rights may
  // set.
  rlimit files{};
  getrlimit(RLIMIT_NOFILE, &files);
  files.rlim_cur = files.rlim_max;
  setrlimit(RLIMIT_NOFILE, &files);
}

// ENet takes the address in network order, as inet_pton writes it, but the port as a plain number.
ENetAddress EnetAddressOf(const HttpsServer::Place& place) {
  in_addr address{};
  inet_pton(AF_INET, place.address.c_str(), &address);
  return {address.s_addr, place.port};
}

}  // namespace

// KeyIn has to run before anything creates the database, whose presence without a key it takes for
// a lost key.
GameServer::GameServer(const Settings& settings, std::shared_ptr<const store::Calls> calls)
    : calls_(std::move(calls)),
      project_(settings.project),
      key_(KeyIn(settings.folder)),
      store_(settings.folder + "/backend.db"),
      callAllowances_(settings.calls),
      newAccounts_(settings.newAccounts),
      log_(settings.folder + "/server.log", longestLog) {
  AllowAllOpenFiles();
  // Another program may have the number for its rooms that was free for the calls.
  for (int32_t tries = 0; !rooms_; tries++) {
    // Rooms and calls share one port number, over UDP and TCP. With port 0 the system chooses it
    // for the calls, and the rooms must get the same. On a new try the next server is made before
    // the last one is dropped, so that the number just found unusable is still taken and isn't
    // chosen again.
    https_ = std::make_unique<HttpsServer>(
        settings.place, key_, settings.connections,
        [this](const HttpsServer::Request& request) { return Answer(request); });
    try {
      rooms_ = std::make_unique<EnetCarrier>(EnetAddressOf({settings.place.address, https_->Port()}));
    } catch (const std::runtime_error&) {
      // A fixed port would be just as taken the next time, so it fails at once. With port 0 the
      // 21st failure is the last.
      if (settings.place.port != 0 || tries == 20) throw;
    }
  }
  rooms_->server.log = [this](const std::string& line) { log_.Write(line); };
  rooms_->server.check = [this](const std::string& appId, const std::string& playerId,
                                const std::string& ticket) {
    // Taking the ticket uses it up, even when it is refused, so this must be asked just once for
    // each arrival.
    return store_.roomTickets.Take(appId, playerId, ticket) ? std::optional(playerId) : std::nullopt;
  };
  address_ = {.project = settings.project,
              .host = settings.place.address == "0.0.0.0" ? OutwardAddress() : settings.place.address,
              .port = https_->Port(),
              .fingerprint = key_.fingerprint};
}

GameServer::~GameServer() = default;

void GameServer::Run(const std::function<bool()>& stop) {
  while (!stop()) rooms_->Serve(std::chrono::milliseconds(100));
}

bool GameServer::IsServed(const std::string& path) const {
  // If the version were 7 and the oldest client 5, the paths for 7, 6 and 5 would be served, and
  // any other is unknown.
  for (int32_t version = store::Calls::version; version >= store::Calls::oldestClient; version--) {
    if (path == RemoteBackend::PathFor(project_, version)) return true;
  }
  return false;
}

HttpsServer::Reply GameServer::Answer(const HttpsServer::Request& request) {
  // AnswerOnce sets this once the request has been charged, so that a refusal after that isn't
  // charged a second time.
  bool isCounted = false;
  // What comes from nobody who is known counts against his address, or guessing would be free.
  const auto refuse = [&](int32_t status, const std::string& why) {
    if (!isCounted && !callAllowances_.Take(request.sender))
      return HttpsServer::Reply{HttpsServer::tooMany, {}};
    return HttpsServer::Reply{status, why};
  };
  if (!IsServed(request.path)) return refuse(HttpsServer::unknown, "");
  try {
    std::string answer;
    store_.Transact(*calls_->title, Now(),
                    [&](store::Transaction& call) { answer = AnswerOnce(call, request, isCounted); });
    // Opening the store, which may write the report, can happen within a call, so it is asked for
    // afterwards.
    if (const std::string report = store_.TakeReport(); !report.empty()) log_.Write(report);
    return {HttpsServer::done, std::move(answer)};
  } catch (const TooManyCalls&) {
    return {HttpsServer::tooMany, {}};
  } catch (const PackingError& error) {
    return refuse(HttpsServer::unclear, error.what());
  } catch (const store::Refusal& refusal) {
    return refuse(HttpsServer::refused, refusal.what());
  } catch (const std::exception& error) {
    // The text may tell about the server's files, so it goes to the log and the client learns only
    // that it failed.
    log_.Write(error.what());
    return {HttpsServer::failed, {}};
  }
}

std::string GameServer::AnswerOnce(store::Transaction& call, const HttpsServer::Request& request,
                                   bool& isCounted) {
  Unpacker reader(request.body);
  const auto client = reader.Take<std::string>();
  const auto number = reader.Take<int64_t>();
  const auto asked = reader.Take<std::string>();
  reader.End();

  Unpacker arguments(asked);
  // Until this has returned nobody is known as the caller, and an error up to here is charged to
  // the address by refuse.
  const store::Calls::Kind& kind = store::Calls::Admit(call, arguments);
  isCounted = true;
  // A known player pays for himself, so that many behind one address don't use up each other's
  // share. 10000 bytes cost 1, 32768 cost 2, and 100000 cost 4.
  if (!callAllowances_.Take(call.caller.empty() ? request.sender : call.caller,
                            1 + std::floor(static_cast<double>(asked.size()) / bytesOfOneCall)))
    throw TooManyCalls();
  if (kind.changes) {
    // A client that got no answer may send the same number again. It gets the kept answer, and the
    // change isn't made twice. This comes after the charge, so repeats are counted too.
    if (std::optional<std::string> earlier = store::Answers::Find(call, client, number)) return *earlier;
  }
  std::string answer = kind.run(*calls_, call, arguments);
  // Only the run shows whether an account was made. The refusal undoes it together with the rest
  // of the call.
  if (call.isNewAccount && !newAccounts_.Take(request.sender))
    throw store::Refusal("There are too many new accounts from this address");
  // Kept in the same transaction as the change, so that neither is there without the other.
  if (kind.changes) store::Answers::Keep(call, client, number, answer);
  return answer;
}

}  // namespace engine
