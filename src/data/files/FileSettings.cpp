/*
 * Reads one JSON file into a dictionary and writes it back, without overwriting a file that
 * couldn't be read. Load takes over the new text and dictionary only at its end; on damage it
 * tries to move the file aside and remembers if that failed. Both forms of Save pass through
 * MakeWay, which tries the move again and refuses the write while it fails.
 */
#include "data/files/FileSettings.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Mishaps.h"
#include "engine/files/FileSystem.h"
#include "engine/files/Journal.h"
#include "engine/files/Json.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

using engine::FileResult;
using engine::FileSystem;
using engine::Log;

void FileSettings::Load(const std::string& folder, engine::Journal* journal) {
  fullPath_ = folder + "/" + path;
  isInTheWay_ = false;
  std::string text;
  const FileResult read = journal ? journal->Read(path, text) : FileSystem::Read(fullPath_, text);
  if (read.IsMissing()) {
    return Log::Warning(
        engine::Text::Format("File '{0}' is not found!", ExtensionMethods::Color(fullPath_, "blue")));
  }
  if (!read) return SetAside(read.Message());

  const engine::Json::Result parsed = engine::Json::Read(text);
  if (!parsed)
    return SetAside(
        engine::Text::Format("{0}:{1}:{2}: {3}", fullPath_, parsed.line, parsed.column, parsed.error));
  auto* dictionary = As<engine::Dictionary>(parsed.value.Get<engine::Object>());
  // A parsed value of none is accepted and leaves a null dictionary; a list or a bare number
  // counts as damage.
  if (!dictionary && !parsed.value.IsNone()) return SetAside(fullPath_ + " holds no object");
  // Reached only after all checks, so a failed read keeps the earlier text and dictionary.
  text_ = std::move(text);
  dictionary_ = dictionary;
}

void FileSettings::SetAside(const std::string& damage) {
  std::string newPath;
  const FileResult moved = FileSystem::SetAside(fullPath_, newPath);
  // A file that has vanished meanwhile blocks nothing; only one that exists and can't be moved
  // does.
  isInTheWay_ = !moved && !moved.IsMissing();
  // Only a file tied to a reference type is reported as lost progress.
  if (referenceType != ReferenceType::None) engine::Mishaps::Report(engine::Mishap::ProgressLost);
  Log::Fault(moved ? engine::Text::Format("{0}. The file is now {1}", damage, newPath)
                   : engine::Text::Format("{0}. It can't be moved aside: {1}", damage, moved.Message()));
}

bool FileSettings::MakeWay(const std::string& folder) {
  fullPath_ = folder + "/" + path;
  // What couldn't be read may be all that the player has earned.
  if (isInTheWay_) SetAside(fullPath_ + " could not be read");
  // SetAside has just renewed the flag, so a move that now succeeds lets the write go ahead.
  return !isInTheWay_;
}

bool FileSettings::Save(const std::string& folder) {
  if (!MakeWay(folder)) return false;
  const FileResult written = FileSystem::Replace(fullPath_, engine::Json::Write(dictionary_));
  if (!written) Log::Error(written.Message());
  return static_cast<bool>(written);
}

bool FileSettings::Save(const std::string& folder, engine::Dictionary* dictionary) {
  // Kept even when the write fails, so a later Save of the folder alone tries the same data again.
  dictionary_ = dictionary;
  return Save(folder);
}

void FileSettings::Describe(engine::Type& type) {
  type.Field("path", &FileSettings::path);
  type.Field("type", &FileSettings::type);
  type.Field("referenceType", &FileSettings::referenceType);
}

}  // namespace Morvik
