/*
 * Stores dictionaries as JSON files through bindings of a type to a path, or only in those
 * bindings when Folder() is empty. Collections of records are gathered into one set of changes and
 * go through the folder's journal together with their origin, while a file of the other kind is
 * saved alone by its binding. Reads and existence checks consult the journal too, so Clear must
 * remove a file's entry there as well as its dictionary in memory.
 */
#include "data/files/Files.h"

#include <map>
#include <ranges>
#include <set>

#include "core/helpers/ExtensionMethods.h"
#include "data/files/JsonHelper.h"
#include "data/profile/RecordsOrigin.h"
#include "engine/files/FileSystem.h"
#include "engine/files/Json.h"
#include "engine/objects/Text.h"

namespace Morvik {

using engine::FileResult;
using engine::FileSystem;
using engine::Log;
using engine::Text;
using engine::ToText;

namespace {

constexpr std::string_view noFile = "File '{0}' does not exist!";
constexpr std::string_view noFileOfRecords = "File ref type '{0}' does not exist!";
// A key in the same journal as the paths of the settings, so no binding may take this name.
constexpr const char* originFile = "origin.json";

// A type of its own, by which the client's Of finds it. A std::map keeps the returned references
// valid while journals of other folders are added.
struct JournalsByFolder : std::map<std::string, engine::Journal> {};

}  // namespace

FileSettings* Files::Binding(ReferenceType type) {
  // Going backwards makes the later binding win. The pointer leads into the vector, so it holds
  // only until settings changes in size.
  for (FileSettings& file : settings | std::views::reverse) {
    if (file.referenceType == type) return &file;
  }
  return nullptr;
}

FileSettings* Files::Binding(FileType type) {
  for (FileSettings& file : settings | std::views::reverse) {
    if (file.type == type) return &file;
  }
  return nullptr;
}

std::string Files::Folder() const {
  const std::string& dataFolder = engine::Client::Current().settings.dataFolder;
  // Data folder "/data" with subFolder "/saves" gives "/data/saves". Without a data folder the
  // result is empty even if subFolder is set, and callers take that as the sign to keep everything
  // in memory.
  return dataFolder.empty() ? "" : dataFolder + subFolder;
}

void Files::CheckFolder() {
  if (Folder().empty()) return;
  if (const FileResult made = FileSystem::MakeFolder(Folder()); !made) Log::Error(made.Message(), this);
}

engine::Journal& Files::Journal() const {
  auto& journals = engine::Client::Current().Of<JournalsByFolder>();
  return journals.try_emplace(Folder(), Folder(), "saves.journal").first->second;
}

bool Files::PutIntoFile(ReferenceType type, Dictionary* dictionary) {
  // PutIntoFiles skips an unbound type and can still succeed, so the binding is looked up again to
  // report that case as false.
  return PutIntoFiles({{type, dictionary}}, nullptr) && Binding(type);
}

bool Files::PutIntoFile(FileType type, Dictionary* dictionary) {
  CheckFolder();
  FileSettings* file = Binding(type);
  if (!file) {
    Log::Error(Text::Format(noFile, ToText(type)));
    return false;
  }
  Hand(*file, ToText(type), dictionary);
  return Folder().empty() || file->Save(Folder());
}

bool Files::PutIntoFiles(const Collections& collections, Dictionary* origin) {
  engine::Journal::Changes changes;
  for (const auto& [type, dictionary] : collections) {
    FileSettings* file = Binding(type);
    if (!file) {
      // A fault of the content, which no retry mends and which must not keep the others from being saved.
      Log::Error(Text::Format(noFileOfRecords, ToText(type)));
      continue;
    }
    // Handed over before the folder is tested, as this is all the storing there is in memory.
    Hand(*file, ToText(type), dictionary);
    if (Folder().empty()) continue;
    // A failure here ends the call before the journal is touched, so no file of the set is
    // replaced; bindings already passed keep their new dictionaries.
    if (!file->MakeWay(Folder())) return false;
    changes[file->path] = engine::Json::Write(dictionary);
  }
  if (Folder().empty()) return true;
  if (origin) changes[originFile] = engine::Json::Write(origin);
  return Save(std::move(changes));
}

void Files::Hand(FileSettings& file, const std::string& slot, Dictionary* dictionary) {
  if (debug) {
    Log::Info(Text::Format("Save {0} tp {1}", ExtensionMethods::FormatString(slot, "color:cyan"),
                           ExtensionMethods::FormatString(Folder() + "/" + file.path, "color:yellow")));
  }
  file.SetDictionary(dictionary);
}

bool Files::Save(engine::Journal::Changes changes) {
  const FileResult saved = Journal().Save(std::move(changes));
  if (!saved) Log::Fault(saved.Message());
  return static_cast<bool>(saved);
}

Dictionary* Files::GetOrigin() {
  std::string text;
  if (Folder().empty() || !Journal().Read(originFile, text)) return nullptr;
  return As<Dictionary>(engine::Json::Read(text).value.Get<engine::Object>());
}

bool Files::Exists(ReferenceType type) {
  FileSettings* file = Binding(type);
  if (!file) Log::Error(Text::Format(noFileOfRecords, ToText(type)));
  return Exists(file);
}

bool Files::Exists(FileType type) {
  FileSettings* file = Binding(type);
  if (!file && debug) Log::Error(Text::Format(noFile, ToText(type)));
  return Exists(file);
}

bool Files::Exists(FileSettings* file) {
  CheckFolder();
  if (!file) return false;
  // In memory a file counts as existing once its binding holds a dictionary.
  if (Folder().empty()) return file->Dictionary() != nullptr;
  return Journal().Has(file->path) || FileSystem::Exists(Folder() + "/" + file->path);
}

Dictionary* Files::GetFromFile(ReferenceType type) {
  FileSettings* file = Binding(type);
  if (!file)
    Log::Error(Text::Format("File ref type '{0}' does not exist! Add it to Files prefab!", ToText(type)));
  return Get(file);
}

Dictionary* Files::GetFromFile(FileType type) {
  FileSettings* file = Binding(type);
  if (!file) Log::Error(Text::Format(noFile, ToText(type)));
  return Get(file);
}

Dictionary* Files::Get(FileSettings* file) {
  CheckFolder();
  if (!file) return nullptr;
  if (!Folder().empty()) file->Load(Folder(), &Journal());
  return file->Dictionary();
}

Dictionary* Files::FromJSON(const std::string& text) { return JsonHelper::FromJSON(text); }

std::string Files::ToJSON(Dictionary* dictionary) { return JsonHelper::ToJSON(dictionary); }

void Files::Clear() {
  if (!Folder().empty() && !FileSystem::Exists(Folder())) return;
  engine::Journal::Changes changes;
  for (FileSettings& file : settings) {
    // Bindings without a record type, such as one for FileType::Profile, stay untouched.
    if (file.referenceType == ReferenceType::None) continue;
    file.SetDictionary(nullptr);  // or the next read would bring back what was deleted
    if (Folder().empty()) continue;
    // An entry without text removes the file in Folder() through the journal; the deletion below
    // is for the data folder itself. With subFolder "/saves" these are two places.
    changes[file.path] = std::nullopt;
    const FileResult deleted =
        FileSystem::Delete(engine::Client::Current().settings.dataFolder + "/" + file.path);
    if (!deleted) Log::Error(deleted.Message(), this);
  }
  if (Folder().empty()) return;
  RecordsOrigin origin;
  origin.isCleared = true;
  Dictionary* stored = origin.Serialize();
  // What the backend has yet to hear belongs to the account.
  if (Dictionary* former = GetOrigin()) stored->Set("calls", former->Get<std::string>("calls"));
  // The stored origin is replaced only by the save below, so GetOrigin could still read the old
  // one and its "calls" are carried over.
  changes[originFile] = engine::Json::Write(stored);
  Save(std::move(changes));
}

void Files::Check(engine::Faults& faults) {
  // Without the slash, "/data" and "saves" would join to "/datasaves".
  if (!subFolder.empty() && subFolder[0] != '/') faults.push_back("subFolder must begin with \"/\"");
  std::set<std::string> paths;
  for (const FileSettings& file : settings) {
    if (!FileSystem::IsSafe(file.path))
      faults.push_back(Text::Format("\"{0}\" is no name for a file", file.path));
    if (!paths.insert(file.path).second) faults.push_back(Text::Format("\"{0}\" is bound twice", file.path));
  }
}

void Files::Describe(engine::Type& type) {
  type.Field("settings", &Files::settings);
  type.Field("debug", &Files::debug);
  type.Field("subFolder", &Files::subFolder);
  type.Method("Clear", &Files::Clear);
  type.Rule<&Files::Check>();
}
ENGINE_TYPE(Files)

}  // namespace Morvik
