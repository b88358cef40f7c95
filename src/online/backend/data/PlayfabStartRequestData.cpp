#include "online/backend/data/PlayfabStartRequestData.h"

namespace Morvik {

void PlayfabStartRequestData::Do() {
  PlayFabRequestBase::Do();
  Backend().GetTitleData(MyAuthenticationContext(), {"startData"}, {this, &PlayfabStartRequestData::OnResult},
                         Failure());
}

void PlayfabStartRequestData::OnResult(const engine::TextMap& data) {
  if (ProcessTitleData(data)) OnSuccess();
}

}  // namespace Morvik
