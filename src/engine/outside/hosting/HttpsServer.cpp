#include "engine/outside/hosting/HttpsServer.h"

#include <arpa/inet.h>
#include <microhttpd.h>
#include <netinet/in.h>

#include <stdexcept>
#include <string_view>
#include <utility>

#include "engine/outside/hosting/ServerKey.h"

namespace engine {

namespace {

constexpr uint32_t threads = 4;
constexpr uint32_t mostConnections = 2000;
constexpr uint32_t idleSeconds = 120;

std::string SenderOf(MHD_Connection* connection) {
  const auto* info = MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CLIENT_ADDRESS);
  const auto* address = reinterpret_cast<const sockaddr_in*>(info->client_addr);
  char text[INET_ADDRSTRLEN] = "";
  inet_ntop(AF_INET, &address->sin_addr, text, sizeof text);
  return text;
}

MHD_Result Send(MHD_Connection* connection, const HttpsServer::Reply& reply) {
  MHD_Response* response = MHD_create_response_from_buffer(
      reply.body.size(), const_cast<char*>(reply.body.data()), MHD_RESPMEM_MUST_COPY);
  if (!response) return MHD_NO;
  const MHD_Result isQueued = MHD_queue_response(connection, static_cast<unsigned>(reply.status), response);
  MHD_destroy_response(response);
  return isQueued;
}

// Called once for the head of a request, for each piece of its body, and at its end. MHD_NO ends the
// connection.
MHD_Result Receive(void* handler, MHD_Connection* connection, const char* path, const char* method,
                   const char*, const char* piece, size_t* size, void** request) {
  try {
    auto* taken = static_cast<HttpsServer::Request*>(*request);
    if (!taken) {
      if (std::string_view(method) != MHD_HTTP_METHOD_POST) return MHD_NO;
      *request = new HttpsServer::Request{SenderOf(connection), path, {}};
      return MHD_YES;
    }
    if (*size == 0) return Send(connection, (*static_cast<const HttpsServer::Handler*>(handler))(*taken));
    if (taken->body.size() + *size > HttpsServer::longestRequest) return MHD_NO;
    taken->body.append(piece, std::exchange(*size, 0));
    return MHD_YES;
  } catch (const std::exception&) {
    return MHD_NO;
  }
}

void Forget(void*, MHD_Connection*, void** request, MHD_RequestTerminationCode) {
  delete static_cast<HttpsServer::Request*>(*request);
  *request = nullptr;
}

}  // namespace

void HttpsServer::Stopper::operator()(MHD_Daemon* daemon) const { MHD_stop_daemon(daemon); }

HttpsServer::HttpsServer(const Place& place, const ServerKey& key, uint32_t mostConnectionsOfOne,
                         Handler handler)
    : handler_(std::move(handler)) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(place.port);
  if (inet_pton(AF_INET, place.address.c_str(), &address.sin_addr) != 1)
    throw std::runtime_error(place.address + " is no address of four numbers");
  daemon_.reset(MHD_start_daemon(
      MHD_USE_EPOLL_INTERNAL_THREAD | MHD_USE_TLS, place.port, nullptr, nullptr, &Receive,
      const_cast<Handler*>(&handler_), MHD_OPTION_SOCK_ADDR, &address, MHD_OPTION_HTTPS_MEM_KEY,
      key.key.c_str(), MHD_OPTION_HTTPS_MEM_CERT, key.certificate.c_str(), MHD_OPTION_HTTPS_PRIORITIES,
      "NORMAL:-VERS-ALL:+VERS-TLS1.3", MHD_OPTION_THREAD_POOL_SIZE, threads, MHD_OPTION_CONNECTION_LIMIT,
      mostConnections, MHD_OPTION_PER_IP_CONNECTION_LIMIT, mostConnectionsOfOne,
      MHD_OPTION_CONNECTION_TIMEOUT, idleSeconds, MHD_OPTION_NOTIFY_COMPLETED, &Forget, nullptr,
      MHD_OPTION_END));
  if (!daemon_)
    throw std::runtime_error("The server can't listen on " + place.address + ":" +
                             std::to_string(place.port));
}

uint16_t HttpsServer::Port() const {
  return MHD_get_daemon_info(daemon_.get(), MHD_DAEMON_INFO_BIND_PORT)->port;
}

}  // namespace engine
