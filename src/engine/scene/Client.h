#pragma once

#include <cstddef>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/ListRing.h"
#include "engine/objects/Log.h"
#include "engine/objects/Records.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scenes.h"

namespace engine {

// What a client is started with.
struct ClientSettings {
  std::string project = {};  // whose content is looked up first; none: only the common one
  std::string contentFolder = "content";
  std::string dataFolder = {};             // for what the player's device keeps; none: nothing is kept
  std::string fontFolder = "/usr/share";   // below which the packages with fonts install them
  bool development = true;                 // a development build
  std::vector<std::string> overlays = {};  // folders whose content lies over all other, the first on top
  std::optional<uint64_t> seed = {};       // of all random sources; none: no two runs agree
};

// One running client: its scenes, clocks, random sources and all other state that would elsewhere be a static
// variable. Several may live in one process; one of them is current, and code always works on that one.
class Client {
 public:
  explicit Client(ClientSettings settings = {});
  ~Client();
  Client(const Client&) = delete;
  Client& operator=(const Client&) = delete;

  // The client whose code is running.
  static Client& Current() {
    if (!current_) [[unlikely]]
      RaiseNoClient();
    return *current_;
  }
  static Client* Find() { return current_; }

  // Makes a client current while it exists. A new client is current from its start.
  class Scope {
   public:
    explicit Scope(Client& client) : previous_(std::exchange(current_, &client)) {}
    ~Scope() { current_ = previous_; }
    Scope(const Scope&) = delete;

   private:
    Client* previous_;
  };

  // Runs one frame that lasts this many real seconds.
  void Frame(double seconds);
  // Frames of one physics step's length, for as long as that takes.
  void Run(double seconds);
  // Calls the function at the start of the next frame, with other results from outside, in their order.
  void Post(std::function<void()> result);

  // The application goes to the background or comes back.
  void Pause(bool paused);
  bool IsPaused() const { return paused_; }
  // Ends after the current frame.
  void RequestQuit() { quitRequested_ = true; }
  bool IsQuitRequested() const { return quitRequested_; }

  // The client's own T, made when it is first asked for. Everything that is shared by a whole client and by
  // nobody else stands in such a class.
  template <class T>
  T& Of() {
    void*& part = parts_[PartNumber<T>()];
    if (!part) [[unlikely]]
      AddPart(part, new T(), [](void* part) { delete static_cast<T*>(part); });
    return *static_cast<T*>(part);
  }
  // Whether Of has made the thing at this address.
  bool IsPart(const void* address) const;

  const ClientSettings settings;
  Log log;
  Records records;
  ListRing lists;
  Clock clock;
  Random random;
  Routines routines;
  Scenes scenes;

 private:
  struct Part {
    void** place;
    void* part;
    void (*end)(void*);
  };

  // Numbers are given before main runs, one for each T that is asked for anywhere.
  static size_t partCount_;
  template <class T>
  inline static const size_t partNumber_ = partCount_++;
  template <class T>
  static size_t PartNumber() {
    return partNumber_<T>;
  }
  void AddPart(void*& place, void* part, void (*end)(void*));
  [[noreturn]] static void RaiseNoClient();

  inline static Client* current_ = nullptr;

  std::vector<void*> parts_;
  std::vector<Part> made_;
  std::vector<std::function<void()>> results_;
  Client* previous_;  // current again when this one ends
  bool quitRequested_ = false;
  bool paused_ = false;
};

}  // namespace engine
