#pragma once

#include <iosfwd>
#include <string>

namespace engine {
class Client;
}

namespace Morvik {

// Where the log of a running client ends, as plain text: all of it in a file, which each start begins anew,
// and on the terminal only faults and errors that escaped.
class LogOutput {
 public:
  // For the rest of the client's life. With `verbose` the terminal gets every line.
  static void Connect(engine::Client& client, std::ostream& terminal, bool verbose);
  // In the client's data folder: "Morvik.log".
  static std::string FileOf(engine::Client& client);
};

}  // namespace Morvik
