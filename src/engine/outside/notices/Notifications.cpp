/*
 * Keeps notifications in a list sorted by due time, shows what falls due as a strip, and mirrors
 * the list to a JSON file. Send and the cancels change the list and save it, while EachFrame
 * watches its front entry. WhenCreated reads the file back when the component is made.
 */
#include "engine/outside/notices/Notifications.h"

#include <algorithm>
#include <stdexcept>

#include "engine/content/Fields.h"
#include "engine/files/FileSystem.h"
#include "engine/objects/Type.h"
#include "engine/outside/notices/Notice.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Graphic.h"

namespace engine {

namespace {

constexpr float stripSeconds = 5;

std::string NotificationsFile() {
  const std::string& folder = Client::Current().settings.dataFolder;
  return folder.empty() ? "" : folder + "/notifications.json";
}

}  // namespace

Notifications& Notifications::Current() {
  struct Kept {
    Link<Notifications> notifications;
  };
  Link<Notifications>& kept = Client::Current().Of<Kept>().notifications;
  if (!kept) {
    kept = SceneObject::Create("Notifications")->Add<Notifications>();
    kept->object->KeepAcrossScenes();
  }
  return *kept;
}

void Notifications::WhenCreated() {
  std::string json;
  if (!FileSystem::Read(NotificationsFile(), json)) return;
  if (const std::string faults = Fields::FromJson(this, json); !faults.empty()) {
    Log::Warning(NotificationsFile() + ":" + faults);
  }
  // What fell due while the client didn't run has been the device's business.
  std::erase_if(waiting_, [](const Entry& entry) { return !(entry.due > Client::Current().clock.Utc()); });
}

int32_t Notifications::Send(Entry entry) {
  if (!channels_.contains(entry.channel)) throw std::invalid_argument("There is no channel " + entry.channel);
  entry.id = ++lastId_;
  // Behind entries with the same time: with 10, 20 and 30 waiting, a new 20 becomes the third.
  waiting_.insert(std::ranges::upper_bound(waiting_, entry.due, {}, &Entry::due), entry);
  Save();
  return entry.id;
}

void Notifications::Cancel(int32_t id) {
  if (std::erase_if(waiting_, [&](const Entry& entry) { return entry.id == id; })) Save();
}

void Notifications::CancelAll() {
  if (!std::exchange(waiting_, {}).empty()) Save();
}

void Notifications::EachFrame() {
  // The front entry is the earliest, so it answers for all. One is taken per frame.
  if (waiting_.empty() || waiting_.front().due > Client::Current().clock.Utc()) return;
  // A copy, because Cancel erases the entry from the list while its contents are still needed
  // below.
  const Entry entry = waiting_.front();
  Cancel(entry.id);
  Notice* strip = Notice::Show("Outside/Notification", entry.title, entry.text, stripSeconds);
  if (strip && strip->ground) strip->ground->color = entry.color;
  received(entry.channel);
}

void Notifications::Save() {
  if (NotificationsFile().empty()) return;
  if (FileResult result = FileSystem::Replace(NotificationsFile(), Fields::ToJson(this)); !result) {
    Log::Error(result.Message());
  }
}

void Notifications::Entry::Describe(engine::Type& type) {
  type.Field("channel", &Entry::channel);
  type.Field("title", &Entry::title);
  type.Field("text", &Entry::text);
  type.Field("due", &Entry::due);
  type.Field("largeIcon", &Entry::largeIcon);
  type.Field("smallIcon", &Entry::smallIcon);
  type.Field("color", &Entry::color);
  type.Field("id", &Entry::id);
}

void Notifications::Describe(engine::Type& type) {
  // Only these two fields reach the file. Channels don't, so each run must register them before
  // Send. Keeping the last id stops new ids from repeating those still waiting.
  type.Field("waiting", &Notifications::waiting_);
  type.Field("lastId", &Notifications::lastId_);
}
ENGINE_TYPE(Notifications)

}  // namespace engine
