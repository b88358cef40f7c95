/*
 * Keeps the highest progress of each achievement as a float in the client's preferences, under a
 * key that Report and Progress both build from the id.
 */
#include "engine/outside/achievements/Achievements.h"

#include <algorithm>
#include <cmath>

#include "engine/files/Preferences.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

std::string KeyOfAchievement(std::string_view id) { return "achievement." + std::string(id); }

}  // namespace

void Achievements::Report(std::string_view id, double progress, const Event<bool>& done) {
  Client& client = Client::Current();
  const bool isValid = !id.empty() && !std::isnan(progress);
  const auto reached = static_cast<float>(std::clamp(progress, 0.0, 100.0));
  // A report of 40 after one of 60 writes nothing, yet the callback still hears true.
  if (isValid && reached > Progress(id)) client.Of<Preferences>().SetFloat(KeyOfAchievement(id), reached);
  client.Post([done, isValid] { done(isValid); });
}

float Achievements::Progress(std::string_view id) const {
  return Client::Current().Of<Preferences>().GetFloat(KeyOfAchievement(id));
}

}  // namespace engine
