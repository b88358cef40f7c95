#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/objects/Event.h"
#include "engine/objects/Map.h"
#include "engine/scene/Component.h"

namespace engine {

// The device's notifications. They are kept over a restart; one that falls due while the client runs arrives
// and shows as a strip.
class Notifications : public Component {
 public:
  struct Channel {
    std::string id, name, description;
    int32_t importance = 3;
  };
  struct Entry {
    std::string channel, title, text;
    double due = 0;  // seconds since 1970, UTC
    std::string largeIcon, smallIcon;
    Color color;
    int32_t id = 0;  // given by Send

    static void Describe(engine::Type& type);
  };

  // With its channel.
  Event<std::string> received;

  static Notifications& Current();

  void Register(const Channel& channel) { channels_.set(channel.id, channel); }
  // Raises an error when its channel isn't registered. Returns its id.
  int32_t Send(Entry entry);
  void Cancel(int32_t id);
  void CancelAll();

  // The earliest first.
  const std::vector<Entry>& Waiting() const { return waiting_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void EachFrame() override;

 private:
  void Save();

  Map<std::string, Channel> channels_;
  std::vector<Entry> waiting_;
  int32_t lastId_ = 0;
};

}  // namespace engine
