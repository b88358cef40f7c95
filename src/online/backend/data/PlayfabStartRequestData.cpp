/*
 * Reads two entries of the title data in one call. The tuning numbers go to RemoteSettings first,
 * whatever ProcessTitleData then makes of the same answer; success is reported only if that
 * returns true.
 */
#include "online/backend/data/PlayfabStartRequestData.h"

#include "engine/maths/Maths.h"
#include "engine/outside/remote/RemoteSettings.h"
#include "engine/scene/Client.h"
#include "online/backend/BackendJson.h"

namespace Morvik {

namespace {

constexpr const char* remoteSettings = "remoteSettings";

void DeliverSettings(const engine::TextMap& titleData) {
  const std::string* text = titleData.find(remoteSettings);
  Dictionary* settings = text ? BackendJson::ObjectIn(*text) : nullptr;
  // Without the entry, or if it holds no JSON object, nothing is delivered.
  if (!settings) return;
  engine::Map<std::string, int32_t> values;
  for (const auto& [id, value] : *settings) {
    // A value that is no number is left out, and the others are still delivered.
    if (const auto number = BackendJson::Number(settings, id))
      values.set(id, engine::Maths::ToInt32(*number));
  }
  engine::Client::Current().Of<engine::RemoteSettings>().Deliver(std::move(values));
}

}  // namespace

void PlayfabStartRequestData::Do() {
  PlayFabRequestBase::Do();
  Backend().GetTitleData(MyAuthenticationContext(), {"startData", remoteSettings},
                         {this, &PlayfabStartRequestData::OnResult}, Failure());
}

void PlayfabStartRequestData::OnResult(const engine::TextMap& data) {
  DeliverSettings(data);
  if (ProcessTitleData(data)) OnSuccess();
}

}  // namespace Morvik
