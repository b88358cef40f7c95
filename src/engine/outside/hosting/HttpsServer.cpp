#include "engine/outside/hosting/HttpsServer.h"

#include <arpa/inet.h>
#include <microhttpd.h>
#include <netinet/in.h>
#include <sys/socket.h>

#include <condition_variable>
#include <map>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <string_view>
#include <thread>
#include <unordered_map>
#include <utility>

#include "engine/outside/hosting/Allowances.h"
#include "engine/outside/hosting/ServerKey.h"

namespace engine {

namespace {

constexpr uint32_t threads = 4;
constexpr uint32_t mostConnections = 2000;
constexpr double connectionsPerSecond = 5;  // of one sender who has made all that he may have
// Without a byte from or to the client: while it connects or a request is under way, and between requests.
constexpr uint32_t secondsInARequest = 15, secondsBetweenRequests = 120;

// In bytes: requests that haven't come whole, and answers that haven't been read.
constexpr size_t mostHeldOfOne = 8 * 1024 * 1024;
constexpr size_t mostHeld = 32 * 1024 * 1024;
constexpr int socketBuffer = 128 * 1024;  // either way, since the system's own grow to megabytes
// Nothing is kept of a request that is too long, but its sender should hear the answer.
constexpr size_t mostIgnored = 8 * 1024 * 1024;

// Who has made too many calls hears it this late, or he would make the next one at once.
constexpr std::chrono::seconds penalty(1);
constexpr size_t mostPenaltiesOfOne = 16;  // at the same time; beyond them his connections are ended

std::string TextOf(const sockaddr* address) {
  char text[INET_ADDRSTRLEN] = "";
  inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(address)->sin_addr, text, sizeof text);
  return text;
}

std::string SenderOf(MHD_Connection* connection) {
  return TextOf(MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CLIENT_ADDRESS)->client_addr);
}

MHD_Result Send(MHD_Connection* connection, const HttpsServer::Reply& reply) {
  MHD_Response* response = MHD_create_response_from_buffer(
      reply.body.size(), const_cast<char*>(reply.body.data()), MHD_RESPMEM_MUST_COPY);
  if (!response) return MHD_NO;
  const MHD_Result isQueued = MHD_queue_response(connection, static_cast<unsigned>(reply.status), response);
  MHD_destroy_response(response);
  return isQueued;
}

}  // namespace

// What the threads of the server share.
class HttpsServer::Traffic {
 public:
  using Clock = Allowances::Clock;

  Traffic(Handler handler, uint32_t mostConnectionsOfOne)
      : handler_(std::move(handler)),
        newConnections_(
            {.atOnce = static_cast<double>(mostConnectionsOfOne), .perSecond = connectionsPerSecond}),
        waker_([this](const std::stop_token& stop) { ResumeLate(stop); }) {}

  // Before the daemon stops: it can't end a connection that is suspended.
  void End() {
    waker_.request_stop();
    waker_.join();
  }

  // The callbacks of the daemon. MHD_NO ends or refuses a connection.
  static MHD_Result Accept(void* traffic, const sockaddr* address, socklen_t) {
    return static_cast<Traffic*>(traffic)->newConnections_.Take(TextOf(address)) ? MHD_YES : MHD_NO;
  }
  static void Tune(void*, MHD_Connection* connection, void**, MHD_ConnectionNotificationCode code) {
    if (code != MHD_CONNECTION_NOTIFY_STARTED) return;
    const int socket = MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd;
    for (int option : {SO_SNDBUF, SO_RCVBUF})
      setsockopt(socket, SOL_SOCKET, option, &socketBuffer, sizeof socketBuffer);
  }
  // Called once for the head of a request, for each piece of its body, and at its end.
  static MHD_Result Receive(void* traffic, MHD_Connection* connection, const char* path, const char* method,
                            const char*, const char* piece, size_t* size, void** exchange) {
    try {
      auto* taken = static_cast<Exchange*>(*exchange);
      if (!taken) {
        if (std::string_view(method) != MHD_HTTP_METHOD_POST) return MHD_NO;
        MHD_set_connection_option(connection, MHD_CONNECTION_OPTION_TIMEOUT, secondsInARequest);
        *exchange = new Exchange{.request = {SenderOf(connection), path, {}}};
        return MHD_YES;
      }
      auto& self = *static_cast<Traffic*>(traffic);
      return *size > 0 ? self.Take(*taken, {piece, std::exchange(*size, 0)})
                       : self.Answer(connection, *taken);
    } catch (const std::exception&) {
      return MHD_NO;
    }
  }
  // After the answer, or when the connection has ended.
  static void Forget(void* traffic, MHD_Connection* connection, void** exchange,
                     MHD_RequestTerminationCode end) {
    if (end == MHD_REQUEST_TERMINATED_COMPLETED_OK)
      MHD_set_connection_option(connection, MHD_CONNECTION_OPTION_TIMEOUT, secondsBetweenRequests);
    const std::unique_ptr<Exchange> over(static_cast<Exchange*>(std::exchange(*exchange, nullptr)));
    if (over) static_cast<Traffic*>(traffic)->Hold(*over, 0);
  }

 private:
  struct Exchange {
    Request request;
    size_t length = 0;                  // of its body so far
    size_t held = 0;                    // bytes, of the body or the answer
    std::optional<Reply> refusal = {};  // its body isn't kept any more
    std::optional<Reply> lateReply = {};
  };

  // False when it would be too much.
  bool Hold(Exchange& exchange, size_t bytes) {
    const std::lock_guard lock(mutex_);
    size_t& ofSender = held_[exchange.request.sender];
    const size_t newOfSender = ofSender - exchange.held + bytes, newTotal = total_ - exchange.held + bytes;
    const bool isGood = bytes <= exchange.held || (newOfSender <= mostHeldOfOne && newTotal <= mostHeld);
    if (isGood) {
      ofSender = newOfSender;
      total_ = newTotal;
      exchange.held = bytes;
    }
    if (ofSender == 0) held_.erase(exchange.request.sender);
    return isGood;
  }

  MHD_Result Take(Exchange& exchange, std::string_view piece) {
    exchange.length += piece.size();
    if (exchange.length > mostIgnored) return MHD_NO;
    std::string& body = exchange.request.body;
    if (!exchange.refusal && exchange.length > longestRequest)
      exchange.refusal = Reply{refused, "The call is too long"};
    if (!exchange.refusal && !Hold(exchange, exchange.length)) exchange.refusal = Reply{tooMany, {}};
    if (exchange.refusal) {
      body = {};
      Hold(exchange, 0);
    } else {
      body += piece;
    }
    return MHD_YES;
  }

  MHD_Result Answer(MHD_Connection* connection, Exchange& exchange) {
    if (exchange.lateReply) return Send(connection, *exchange.lateReply);
    Reply reply = exchange.refusal ? *exchange.refusal : handler_(exchange.request);
    exchange.request.body = {};
    // The call has been carried out: it is answered when it comes again.
    if (!Hold(exchange, reply.body.size())) reply = {tooMany, {}};
    if (reply.status != tooMany) return Send(connection, reply);
    exchange.lateReply = std::move(reply);
    return Suspend(connection, exchange.request.sender);
  }

  MHD_Result Suspend(MHD_Connection* connection, const std::string& sender) {
    const std::lock_guard lock(mutex_);
    if (waker_.get_stop_token().stop_requested() || penalties_[sender] == mostPenaltiesOfOne) return MHD_NO;
    penalties_[sender]++;
    MHD_suspend_connection(connection);
    late_.emplace(Clock::now() + penalty, std::pair(connection, sender));
    wake_.notify_one();
    return MHD_YES;
  }

  void ResumeLate(const std::stop_token& stop) {
    std::unique_lock lock(mutex_);
    while (!stop.stop_requested() || !late_.empty()) {
      if (late_.empty()) {
        wake_.wait(lock, stop, [this] { return !late_.empty(); });
      } else if (const auto due = late_.begin()->first; !stop.stop_requested() && Clock::now() < due) {
        wake_.wait_until(lock, stop, due, [] { return false; });
      } else {
        const auto& [connection, sender] = late_.begin()->second;
        if (--penalties_[sender] == 0) penalties_.erase(sender);
        MHD_resume_connection(connection);
        late_.erase(late_.begin());
      }
    }
  }

  const Handler handler_;
  Allowances newConnections_;

  std::mutex mutex_;  // for all that follows
  std::unordered_map<std::string, size_t> held_;
  size_t total_ = 0;
  std::unordered_map<std::string, size_t> penalties_;  // by sender
  std::multimap<Clock::time_point, std::pair<MHD_Connection*, std::string>> late_;
  std::condition_variable_any wake_;
  std::jthread waker_;  // last: it uses the others
};

void HttpsServer::Stopper::operator()(MHD_Daemon* daemon) const { MHD_stop_daemon(daemon); }

// The daemon polls: with epoll it never rests while a client has stopped half way through its handshake.
HttpsServer::HttpsServer(const Place& place, const ServerKey& key, uint32_t mostConnectionsOfOne,
                         Handler handler)
    : traffic_(std::make_unique<Traffic>(std::move(handler), mostConnectionsOfOne)) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(place.port);
  if (inet_pton(AF_INET, place.address.c_str(), &address.sin_addr) != 1)
    throw std::runtime_error(place.address + " is no address of four numbers");
  daemon_.reset(MHD_start_daemon(
      MHD_USE_POLL_INTERNAL_THREAD | MHD_USE_TLS | MHD_ALLOW_SUSPEND_RESUME, place.port, &Traffic::Accept,
      traffic_.get(), &Traffic::Receive, traffic_.get(), MHD_OPTION_SOCK_ADDR, &address,
      MHD_OPTION_HTTPS_MEM_KEY, key.key.c_str(), MHD_OPTION_HTTPS_MEM_CERT, key.certificate.c_str(),
      MHD_OPTION_HTTPS_PRIORITIES, "NORMAL:-VERS-ALL:+VERS-TLS1.3", MHD_OPTION_THREAD_POOL_SIZE, threads,
      MHD_OPTION_CONNECTION_LIMIT, mostConnections, MHD_OPTION_PER_IP_CONNECTION_LIMIT, mostConnectionsOfOne,
      MHD_OPTION_CONNECTION_TIMEOUT, secondsInARequest, MHD_OPTION_NOTIFY_COMPLETED, &Traffic::Forget,
      traffic_.get(), MHD_OPTION_NOTIFY_CONNECTION, &Traffic::Tune, nullptr, MHD_OPTION_END));
  if (!daemon_)
    throw std::runtime_error("The server can't listen on " + place.address + ":" +
                             std::to_string(place.port));
}

HttpsServer::~HttpsServer() { traffic_->End(); }

uint16_t HttpsServer::Port() const {
  return MHD_get_daemon_info(daemon_.get(), MHD_DAEMON_INFO_BIND_PORT)->port;
}

}  // namespace engine
