#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

#include "core/debug/DebugMode.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugSubjectSettings.h"
#include "core/debug/Printable.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Map.h"

namespace Morvik {

// The log in channels, each with its own colour and switch. Errors always pass.
//
//   DebugTools::Warning(this, DebugSubject::PROG, "No price for {0} at rank {1}", item, rank);
//
// The object in front, which the line is about, may be left out. Parameters are whatever Text::Format takes,
// and objects and Values too; they are formatted only for a line that passes. A message that is no valid
// pattern is written as it stands.
class DebugTools : public BehaviourBase {
 public:
  std::vector<DebugSubjectSettings> owners;  // the channels; that of None stands in for all that are missing

  // The object in the scene, else its template; none when the content has neither.
  static DebugTools* Instance();
  // Stores the flags of the channels on the device, from where the next start reads them.
  void Save();

  template <class... P>
  static void Debug(engine::Object* context, DebugMode level, DebugSubject owner, std::string_view message,
                    const P&... parameters) {
    if (Passes(level, owner)) Write(context, level, owner, Format(message, parameters...));
  }
  template <class... P>
  static void Debug(DebugMode level, DebugSubject owner, std::string_view message, const P&... parameters) {
    Debug(nullptr, level, owner, message, parameters...);
  }
  // Addressed to a second channel, whose name stands in front. It also passes when that one `isMine`.
  template <class... P>
  static void DebugTo(engine::Object* context, DebugMode level, DebugSubject owner, DebugSubject subject,
                      std::string_view message, const P&... parameters) {
    if (Passes(level, owner) || SettingsOf(subject).isMine) {
      Write(context, level, owner, Address(subject) + Format(message, parameters...));
    }
  }

  // Log, Warning and Error are Debug at that level; LogTo, WarningTo and ErrorTo are DebugTo.
#define LEVEL(Level)                                                                        \
  template <class... P>                                                                     \
  static void Level(engine::Object* context, DebugSubject owner, std::string_view message,  \
                    const P&... parameters) {                                               \
    Debug(context, DebugMode::Level, owner, message, parameters...);                        \
  }                                                                                         \
  template <class... P>                                                                     \
  static void Level(DebugSubject owner, std::string_view message, const P&... parameters) { \
    Debug(nullptr, DebugMode::Level, owner, message, parameters...);                        \
  }                                                                                         \
  template <class... P>                                                                     \
  static void Level##To(engine::Object* context, DebugSubject owner, DebugSubject subject,  \
                        std::string_view message, const P&... parameters) {                 \
    DebugTo(context, DebugMode::Level, owner, subject, message, parameters...);             \
  }                                                                                         \
  template <class... P>                                                                     \
  static void Level##To(DebugSubject owner, DebugSubject subject, std::string_view message, \
                        const P&... parameters) {                                           \
    DebugTo(nullptr, DebugMode::Level, owner, subject, message, parameters...);             \
  }
  LEVEL(Log)
  LEVEL(Warning)
  LEVEL(Error)
#undef LEVEL

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  template <class... P>
  static std::string Format(std::string_view message, const P&... parameters) {
    return engine::Text::Format(message, Printable(parameters)...);
  }
  static bool Passes(DebugMode level, DebugSubject owner) {
    return level == DebugMode::Error || SettingsOf(owner).enabled;
  }
  static const DebugSubjectSettings& SettingsOf(DebugSubject subject);
  static std::string Address(DebugSubject subject);
  static void Write(engine::Object* context, DebugMode level, DebugSubject owner, std::string_view text);
  DebugSubjectSettings* Find(DebugSubject subject);

  engine::Map<DebugSubject, size_t> settings_;  // places in `owners`
};

}  // namespace Morvik
