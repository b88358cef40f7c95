/*
 * Gathers analytics events as lines of JSON in memory and appends them to one file in the data
 * folder. Hold waits until enough has piled up, while Send writes at once, together with whatever
 * was held before.
 */
#include "engine/outside/analytics/AnalyticsJournal.h"

#include <filesystem>
#include <fstream>

#include "engine/files/Json.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

constexpr size_t mostHeldBytes = 16 << 10;
constexpr std::streamoff mostJournalBytes = 4 << 20;  // then it begins anew, beside one older file

}  // namespace

AnalyticsJournal::AnalyticsJournal() {
  const std::string& folder = Client::Current().settings.dataFolder;
  // Without a data folder the path stays empty, and Flush then drops the lines it takes.
  if (!folder.empty()) file_ = folder + "/analytics.jsonl";
}

void AnalyticsJournal::Send(std::string_view service, std::string_view event, Dictionary* data) {
  Hold(service, event, data);
  Flush();
}

void AnalyticsJournal::Hold(std::string_view service, std::string_view event, Dictionary* data) {
  held_ += "{\"service\":";
  Json::AppendText(held_, service);
  held_ += ",\"event\":";
  Json::AppendText(held_, event);
  held_ += ",\"data\":" + (data ? Json::Write(data, Json::Compact) : "{}") + "}\n";
  // Writes once more than 16384 bytes are held.
  if (held_.size() > mostHeldBytes) Flush();
}

void AnalyticsJournal::Flush() {
  const std::string lines = std::exchange(held_, {});
  if (lines.empty() || file_.empty()) return;
  std::ofstream out(file_, std::ios::app);
  if (!(out << lines << std::flush)) return Log::Warning(file_ + " can't be written");
  std::error_code ignored;
  // The size is checked after writing, so the file can pass 4194304 bytes by its last batch.
  if (out.tellp() > mostJournalBytes) std::filesystem::rename(file_, file_ + ".old", ignored);
}

void AnalyticsJournal::InitialiseSocial(const Event<>& done) {
  Client::Current().Post([this, done] {
    // Set before the callback, which may already rely on it.
    isSocialInitialised_ = true;
    done();
  });
}

}  // namespace engine
