/*
 * Shared vocabulary of the world tests: short names for common types, a way to send a message as
 * the UI and a way to read back selected messages.
 */
#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <string>
#include <vector>

#include "core/services/ExtensionsBase.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"

namespace Morvik {

using engine::ExpectedError;
using engine::Key;
using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;
using testing::ElementsAre;
using testing::IsEmpty;

inline void Publish(Message message, const Params& parameters = {}) {
  ExtensionsBase::Reaction(StaticType::UI, message, parameters);
}

// The texts of the messages of these kinds, after which the recorder begins anew.
inline std::vector<std::string> Take(MessageRecorder& recorder, const std::vector<Message>& kinds) {
  std::vector<std::string> texts;
  // Texts and entries are matched by index, so both have to be read before the recorder is
  // cleared.
  const std::vector<std::string> all = recorder.Texts();
  for (size_t i = 0; i < all.size(); i++) {
    if (std::ranges::count(kinds, recorder.Entries()[i].message)) texts.push_back(all[i]);
  }
  // Messages of other kinds are dropped as well, so a second Take can't fetch them afterwards.
  recorder.Clear();
  return texts;
}

}  // namespace Morvik
