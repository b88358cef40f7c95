#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Client.h"

namespace engine::test {

// What happened in a client, in order.
struct Trace {
  std::vector<std::string> lines;

  static void Note(std::string line) { Client::Current().Of<Trace>().lines.push_back(std::move(line)); }
  // All lines since the last call, joined.
  static std::string Take() {
    std::string all;
    for (const std::string& line : std::exchange(Client::Current().Of<Trace>().lines, {})) {
      all += (all.empty() ? "" : ", ") + line;
    }
    return all;
  }
};

// A component that notes its callbacks as "name callback" and lets a test act in them.
class Probe : public Component {
 public:
  std::function<void(const std::string& callback)> act;

  static Probe* Create(std::string name, Transform* parent = nullptr) {
    return SceneObject::Create(std::move(name), parent)->Add<Probe>();
  }

 protected:
  void WhenCreated() override { Note("create"); }
  void WhenEnabled() override { Note("enable"); }
  void WhenStarted() override { Note("start"); }
  void EachStep() override { Note("step"); }
  void EachFrame() override { Note("frame"); }
  void WhenDisabled() override { Note("disable"); }
  void WhenDestroyed() override { Note("destroy"); }
  void WhenPaused(bool paused) override { Note(paused ? "pause" : "resume"); }
  void WhenQuitting() override { Note("quit"); }
  void WhenSaving() override { Note("save"); }

 private:
  void Note(const std::string& callback) {
    Trace::Note(object->name + " " + callback);
    if (act) act(callback);
  }
};

}  // namespace engine::test
