#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Dictionary.h"
#include "engine/objects/Event.h"

namespace engine {

// Stands in for all services that collect events: Client::Current().Of<AnalyticsJournal>(). Each event
// becomes one line of "analytics.jsonl" in the data folder: {"service":...,"event":...,"data":{...}}.
class AnalyticsJournal {
 public:
  AnalyticsJournal();
  ~AnalyticsJournal() { Flush(); }

  void Send(std::string_view service, std::string_view event, Dictionary* data);
  // Keeps it until the next Flush, or until many have come together.
  void Hold(std::string_view service, std::string_view event, Dictionary* data);
  void Flush();

  // The social service takes events only when it is initialised, which lasts until the next frame.
  void InitialiseSocial(const Event<>& done);
  bool IsSocialInitialised() const { return isSocialInitialised_; }

 private:
  std::string file_;
  std::string held_;
  bool isSocialInitialised_ = false;
};

}  // namespace engine
