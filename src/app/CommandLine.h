#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/outside/hosting/HttpsServer.h"
#include "engine/outside/hosting/ServerAddress.h"

namespace Morvik {

// What the person who starts the client asks for.
struct CommandLine {
  std::string project;
  std::string scene = "boot";
  std::string data;  // empty: the project's usual folder
  bool headless = false;
  int32_t width = 0, height = 0;   // 0: as usual
  std::optional<int32_t> quality;  // a number of engine::Detail
  std::string picture;
  int32_t frames = 0;  // 0: until somebody quits
  bool development = false;
  bool phone = false;
  bool verbose = false;
  std::optional<uint64_t> seed;
  std::string packFolder, packFile;                 // set: no client runs
  bool check = false;                               // nor with this; an empty project means all of them
  bool roomServer = false;                          // nor with this
  std::optional<engine::HttpsServer::Place> serve;  // nor with this
  std::optional<engine::ServerAddress> server;      // where to play, in place of this machine's own services

  // Ends the program after --help, and for what it doesn't understand.
  static CommandLine Read(int count, char** arguments, const std::string& contentFolder);
};

}  // namespace Morvik
