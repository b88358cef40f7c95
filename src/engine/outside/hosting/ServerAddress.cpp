/*
 * Writes the address of a server as one line, and takes such a line apart again, refusing whatever
 * doesn't fit.
 */
#include "engine/outside/hosting/ServerAddress.h"

#include "engine/objects/Text.h"

namespace engine {

std::string ServerAddress::Line() const {
  return Text::Format("{0}@{1}:{2}/{3}", project, host, int32_t{port}, fingerprint);
}

std::optional<ServerAddress> ServerAddress::Read(std::string_view line) {
  constexpr std::string_view digits = "0123456789abcdef";
  constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_.";
  const size_t at = line.find('@'), colon = line.find(':'), slash = line.find('/');
  if (at == line.npos || colon == line.npos || slash == line.npos || at > colon || colon > slash) return {};
  const auto port = Text::ParseInt32(line.substr(colon + 1, slash - colon - 1));
  ServerAddress address{.project = std::string(line.substr(0, at)),
                        .host = std::string(line.substr(at + 1, colon - at - 1)),
                        .port = static_cast<uint16_t>(port.value_or(0)),
                        .fingerprint = std::string(line.substr(slash + 1))};
  // The port is checked before narrowing: 65616 would turn into 80, but is refused here. A port
  // that couldn't be parsed is an empty optional, which is less than 0 and fails as well.
  const bool isGood = !address.project.empty() && address.project.find_first_not_of(letters) == line.npos &&
                      !address.host.empty() && address.host.find_first_not_of(letters) == line.npos &&
                      port > 0 && port <= UINT16_MAX && address.fingerprint.size() == 64 &&
                      address.fingerprint.find_first_not_of(digits) == line.npos;
  return isGood ? std::optional(std::move(address)) : std::nullopt;
}

}  // namespace engine
