#pragma once

#include <string>
#include <vector>

namespace engine {
class Type;
}  // namespace engine

namespace Morvik {

// One time at which a reminder comes.
struct NotificationPart {
  std::string channelId;
  float hours = 0;  // from now

  void Shedule(const std::string& title, const std::string& text) const;

  static void Describe(engine::Type& type);
};

// A reminder to come back.
struct Notification {
  std::string title, text;  // keys
  std::vector<NotificationPart> parts;

  void Shedule() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
