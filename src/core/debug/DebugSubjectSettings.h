#pragma once

#include "core/debug/DebugSubject.h"
#include "engine/maths/Color.h"

namespace engine {
class Dictionary;
class Type;
}  // namespace engine

namespace Morvik {

// How one channel of the log is written.
struct DebugSubjectSettings {
  DebugSubject subject = DebugSubject::None;
  engine::Color color{1, 1, 1, 1};
  bool enabled = true;  // errors are written anyway
  bool isMine = false;  // the local developer's own: what is addressed to it is always written

  DebugSubject Subject() const { return subject; }
  const engine::Color& Color() const { return color; }
  bool Enabled() const { return enabled; }
  bool IsMine() const { return isMine; }

  // The channel and its two flags, as the settings file has them.
  engine::Dictionary* Serialize() const;
  void Deserialize(engine::Dictionary* dictionary);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
